namespace TovraSDK;

/// <summary>Does what the page of the notification centre asks for, and knows what of that is still under way.</summary>
sealed class PageRequests
{
    static readonly ITovraCustomLogger log = ULogPrefixer.Get<NotificationCenterManager>();

    int running;

    /// <summary>Whether something is still under way, such as a gift that is being revealed.</summary>
    public bool AreRunning => running > 0;

    /// <summary>Does what a message asks for.</summary>
    public async void Take(string message, NotificationCenterManager.NotificationCenterArgs args)
    {
        try
        {
            if (NotificationCenterEventProcessorConfig.Retrieve() is { } processor) await Count(processor.HandleJsMessage(message, args));
        }
        catch (Exception e)
        {
            log.Log(e, "HandleIncomingJsMessage");
        }
    }

    /// <summary>Does what a link asks for: an action such as "msgcenter://close", or anything else that a link into the app can do.</summary>
    public async void Follow(string url, NotificationCenterManager.NotificationCenterArgs args)
    {
        try
        {
            CrashReportCustomKeys.Set(CrashReportCustomKeys.Key.TovraWebViewState, "deep_link_received");
            var link = DeepLinkInfo.Create(url);
            var isHandled = await Count(Offer(NotificationCenterEventProcessorConfig.Retrieve())) || await Offer(DeepLinkEventProcessorConfig.Retrieve());
            if (!isHandled) log.LogWarning($"did not find any handler for '{url.WithMaskedCode}'");
            CrashReportCustomKeys.Set(CrashReportCustomKeys.Key.TovraWebViewState, "deep_link_handled");

            Task<bool> Offer<THandler, TSealed>(BaseEventProcessorConfig<DeepLinkInfo, THandler, TSealed>? processor)
                where THandler : SequentialEventHandler<DeepLinkInfo>
                where TSealed : SettingsAsset =>
                processor?.Handle(link, args, ignoreErrorReportFlag: true) ?? Task.FromResult(false);
        }
        catch (Exception e)
        {
            log.LogError($"failed to handle deep link: {url.WithMaskedCode}");
            log.Log(e, "HandleIncomingDeepLinkFromWebView");
        }
    }

    async Task<bool> Count(Task<bool> request)
    {
        running++;
        try
        {
            return await request;
        }
        finally
        {
            running--;
        }
    }
}
