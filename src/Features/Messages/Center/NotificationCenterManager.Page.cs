namespace TovraSDK;

// What the page asks for.
public sealed partial class NotificationCenterManager
{
    int deeds;

    /// <summary>Whether something is still under way that a page has asked for, such as a gift that is being revealed.</summary>
    public bool IsActing => deeds > 0;

    /// <summary>Does what a message of the page asks for. A page that leaves with the window has nothing more to say.</summary>
    public async void HandleIncomingJsMessage(string message)
    {
        console.Log($"received js message: {message.WithMaskedCode}");
        if (isClosing) return;
        try
        {
            if (NotificationCenterEventProcessorConfig.Retrieve() is { } processor) await Count(processor.HandleJsMessage(message, new(this)));
        }
        catch (Exception e)
        {
            log.Log(e, nameof(HandleIncomingJsMessage));
        }
    }

    /// <summary>Does what a link of the page asks for: an action such as "msgcenter://close", or anything else that a link into the app can do.</summary>
    public async void HandleIncomingDeepLinkFromWebView(string url)
    {
        var shown = url.WithMaskedCode;
        console.Log($"received url: {shown}");
        if (isClosing) return;
        try
        {
            CrashReportCustomKeys.Set(StateKey, "deep_link_received");
            var (link, args) = (DeepLinkInfo.Create(url), new NotificationCenterArgs(this));
            var isHandled = await Count(Offer(NotificationCenterEventProcessorConfig.Retrieve())) || await Offer(DeepLinkEventProcessorConfig.Retrieve());
            if (!isHandled) log.LogWarning($"did not find any handler for '{shown}'");
            CrashReportCustomKeys.Set(StateKey, "deep_link_handled");

            Task<bool> Offer<THandler, TSealed>(BaseEventProcessorConfig<DeepLinkInfo, THandler, TSealed>? processor)
                where THandler : SequentialEventHandler<DeepLinkInfo>
                where TSealed : SettingsAsset =>
                processor?.Handle(link, args, ignoreErrorReportFlag: true) ?? Task.FromResult(false);
        }
        catch (Exception e)
        {
            log.LogError($"failed to handle deep link: {shown}");
            log.Log(e, nameof(HandleIncomingDeepLinkFromWebView));
        }
    }

    async Task<bool> Count(Task<bool> deed)
    {
        deeds++;
        try
        {
            return await deed;
        }
        finally
        {
            deeds--;
        }
    }
}
