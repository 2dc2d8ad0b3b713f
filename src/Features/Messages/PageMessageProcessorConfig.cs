using System.Text.Json;
using System.Text.Json.Nodes;

namespace TovraSDK;

/// <summary>A handler that takes messages of web pages, too.</summary>
public interface IPageMessageHandler<TArgs>
{
    /// <summary>Answers whether the handler took the message, which names its action under "action".</summary>
    Task<bool> Handle(string? rawJsMessage, JsonNode? message, TArgs args);
}

/// <summary>A processor that also takes the JSON messages of a web page to what answers them.</summary>
/// <typeparam name="THandler">The kind of the handlers.</typeparam>
/// <typeparam name="TArgs">What the handlers need besides the message: the window with the page.</typeparam>
/// <typeparam name="TSealed">The processor itself.</typeparam>
public abstract class PageMessageProcessorConfig<THandler, TArgs, TSealed> : BaseEventProcessorConfig<DeepLinkInfo, THandler, TSealed>
    where THandler : SequentialEventHandler<DeepLinkInfo>, IPageMessageHandler<TArgs>
    where TArgs : EventArgs
    where TSealed : SettingsAsset
{
    const string ActionKey = "action";
    static readonly ICustomLogger log = ULogPrefixer.Get<TSealed>();

    public override string GetEventDescription(DeepLinkInfo evt) => evt.LogText;

    /// <summary>Offers a message to the handlers, and answers whether one took it. What can't be read is offered as a text.</summary>
    public async Task<bool> HandleJsMessage(string? rawMessage, TArgs args)
    {
        JsonNode? message = rawMessage;
        try
        {
            if (!IsWord(rawMessage)) message = JsonNode.Parse(rawMessage!);
            if (IsText(message)) message = new JsonObject { [ActionKey] = message };
            if (message is not JsonObject options || !IsText(options[ActionKey]))
            {
                log.LogError($"could not parse '{rawMessage?.WithMaskedCode}'");
                return false;
            }
        }
        catch (Exception e)
        {
            log.LogError($"couldn't parse '{rawMessage?.WithMaskedCode}' to JSON due to: {e.Message}");
        }
        foreach (var handler in handlers)
        {
            if (await handler.Handle(rawMessage, message, args)) return true;
        }
        if (reportUnhandledEvent) log.LogError($"did not handle '{rawMessage?.WithMaskedCode}'");
        return false;
    }

    static bool IsText(JsonNode? node) => node?.GetValueKind() == JsonValueKind.String;

    // A page may post the bare name of an action.
    static bool IsWord(string? text) => text is not (null or "" or "true" or "false" or "null") && text.All(char.IsAsciiLetter);
}
