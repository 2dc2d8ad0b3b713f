using System.Text.Json.Nodes;

namespace TovraSDK;

/// <summary>Answers an action that a page of the referral panel posts.</summary>
public abstract class ReferralBaseHandler : ActionHandler, IPageMessageHandler<ReferralHandler.ReferralArgs>
{
    const string kREFERRAL_ACTION_KEY = "action";
    static readonly ITovraCustomLogger log = ULogPrefixer.Get<ReferralBaseHandler>();

    /// <summary>Never answers: links ask for nothing here.</summary>
    public sealed override Task<bool> Handle(DeepLinkInfo deepLink, EventArgs? args) => throw new NotImplementedException();

    public sealed override Task<bool> HandleAction(DeepLinkInfo link, EventArgs? args) => throw new NotImplementedException();

    public Task<bool> Handle(string? rawJsMessage, JsonNode? message, ReferralHandler.ReferralArgs args)
    {
        if (message.Text(kREFERRAL_ACTION_KEY) is { Length: > 0 } action)
            return string.Equals(action, ActionName, StringComparison.OrdinalIgnoreCase) ? HandleAction(rawJsMessage, message!, args) : Task.FromResult(false);
        log.LogError($"'{rawJsMessage?.WithMaskedCode}' is not formatted correctly");
        return Task.FromResult(false);
    }

    /// <summary>Does what the page asks for, and answers whether that took the message.</summary>
    public abstract Task<bool> HandleAction(string? rawJsMessage, JsonNode message, ReferralHandler.ReferralArgs args);
}
