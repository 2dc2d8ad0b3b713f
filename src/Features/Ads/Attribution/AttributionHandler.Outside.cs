namespace TovraSDK;

// What the service brings from outside: the link that has led the player here, and the answer whether they may be followed.
public sealed partial class AttributionHandler
{
    /// <summary>Raised when the player has answered whether they may be followed across apps.</summary>
    public static event Action OnUserClosedAttDialog = delegate { };

    /// <summary>Asks the player whether they may be followed across apps.</summary>
    public static void AskForTrackingPermission() => Instance.attribution.AskToTrack(status =>
    {
        string[] told =
        [
            "User has not been asked for app tracking.", "User is not allowing app tracking in Settings.",
            "User does not consent to app tracking.", "User consents to app tracking.",
        ];
        if (told.ElementAtOrDefault(status) is { } line) Log.Info($"AttributionHandler: {line}");
        if (status == 3) SocialNetwork.AllowsAdvertiserTracking = true;
        Log.Info("User selected option in popup window");
        OnUserClosedAttDialog();
    });

    async void ProcessDeferredDeepLinkAsync(string link)
    {
        try
        {
            _log.LogWarning($"OnDeferredDeepLink: '{link.WithMaskedCode}'");
            if (!await DeepLinkManager.Instance.ProcessExternalDeepLinkAsync(link))
                _log.LogWarning("AttributionHandler: Deep link was not processed by DeepLinkManager");
        }
        catch (Exception e)
        {
            _log.Log(e, nameof(ProcessDeferredDeepLinkAsync));
        }
    }
}
