namespace TovraSDK;

/// <summary>The ids by which the back end and the maker's other apps know this device and this install.</summary>
public sealed partial class UserTrackingManager : Singleton<UserTrackingManager, DefaultFactory<UserTrackingManager>>
{
    const float ReadyTimeoutSeconds = 10;
    const string Untracked = "00000000-0000-0000-0000-000000000000";

    static readonly ITovraCustomLogger log = ULogPrefixer.Get<UserTrackingManager>();

    static bool _ready;

    static UserTrackingManager() => App.OnReset(() => (AppDeviceGuid, TovraDeviceGuid, Luid, _ready) = ("", "", "", false));

    /// <summary>The id of this install.</summary>
    public static string AppDeviceGuid { get; private set; } = "";

    /// <summary>The id that all apps of the maker on this device share. It opens the guest's account: never to be logged.</summary>
    public static string TovraDeviceGuid { get; private set; } = "";

    /// <summary>The guest account of this device; empty when there is none. Never to be logged.</summary>
    public static string Luid { get; private set; } = "";

    /// <summary>The device's id for advertisers; all zeros when the player isn't followed, empty until known.</summary>
    public string AdvertisingId { get; private set; } = "";

    /// <summary>Whether <see cref="AdvertisingId"/> is a real one, not all zeros.</summary>
    public bool AdvertiserIdTracking { get; private set; }

    /// <summary>
    /// The id that the apps of one maker share for advertisers; all zeros when the player isn't followed, empty until known.
    /// </summary>
    public string AppSetId { get; private set; } = "";

    /// <summary>The id that another kind of telephone has for the apps of one maker; all zeros here.</summary>
    public string Idfv { get; private set; } = "";

    bool HasAllIds => AdvertisingId != "" && (AppSetId != "" || Idfv != "") && TovraDeviceGuid != "" && AppDeviceGuid != "";

    /// <summary>Waits until all ids are known, at most ten seconds; the caller goes on with those that are there.</summary>
    public async Task WaitForReadyAsync()
    {
        if (_ready) return;
        using var life = this.DestroyedExitedTimeOutCancellationToken(ReadyTimeoutSeconds, out var token);
        try
        {
            while (!HasAllIds)
            {
                await Task.Yield();
                token.ThrowIfCancellationRequested();
            }
        }
        catch (OperationCanceledException)
        {
            if (App.Running)
            {
                log.LogErrorQueued($"timed out waiting for user tracking data! adid {AdvertisingId}; appsetid {AppSetId}; idfv {Idfv}; " +
                    $"tovraDeviceGuid {TovraDeviceGuid.Masked}; appDeviceGuid {AppDeviceGuid}");
            }
            else log.LogWarning("cancelled waiting for user tracking data");
            SetUntracked();
        }
        finally
        {
            _ready = true;
        }
    }

    /// <inheritdoc/>
    protected override void OnObjectCreated()
    {
        base.OnObjectCreated();
        if (!WasInitialized) return;
        if (!PrivacyManager.IsTrackingAllowed) AppSetId = AdvertisingId = Untracked;
        using (SimpleProfile.Create("LoadData", log)) LoadIds();
        PrivacyManager.WhenTrackingAllowed += UpdateAdvertisingIds;
    }

    void SetUntracked()
    {
        if (AdvertisingId == "") (AdvertisingId, AdvertiserIdTracking) = (Untracked, false);
        if (AppSetId == "") AppSetId = Untracked;
        if (Idfv == "") Idfv = Untracked;
    }
}
