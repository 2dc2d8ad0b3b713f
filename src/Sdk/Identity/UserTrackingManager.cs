namespace TovraSDK;

/// <summary>The ids by which the back end knows this device and this install.</summary>
[LinkedSingleton(typeof(UserDataManager))]
public sealed class UserTrackingManager : Singleton<UserTrackingManager, DefaultFactory<UserTrackingManager>>
{
    const string kAPP_DEVICE_GUID = "appDeviceGUID", kTOVRA_DEVICE_GUID = "tovraDeviceGUID";
    const string Untracked = "00000000-0000-0000-0000-000000000000";

    static UserTrackingManager() => App.OnReset(() => (AppDeviceGuid, TovraDeviceGuid, Luid) = ("", "", ""));

    /// <summary>The id of this install.</summary>
    public static string AppDeviceGuid { get; private set; } = "";

    /// <summary>The id that all apps of the maker on this device share.</summary>
    public static string TovraDeviceGuid { get; private set; } = "";

    /// <summary>The guest account of this device; empty when there is none.</summary>
    public static string Luid { get; private set; } = "";

    /// <summary>The device's id for advertisers; all zeros when the player isn't followed.</summary>
    public string AdvertisingId => Untracked;

    /// <summary>Whether that is a real one.</summary>
    public bool AdvertiserIdTracking => AdvertisingId != Untracked;

    /// <summary>The id that the apps of one maker share for advertisers.</summary>
    public string AppSetId => Untracked;

    /// <summary>Waits until all ids are known.</summary>
    public Task WaitForReadyAsync() => Task.CompletedTask;

    /// <inheritdoc/>
    protected override void OnObjectCreated()
    {
        base.OnObjectCreated();
        if (!WasInitialized) return;
        AppDeviceGuid = Kept(kAPP_DEVICE_GUID, () => Guid.NewGuid().ToString());
        TovraDeviceGuid = Kept(kTOVRA_DEVICE_GUID, () => System.Security.Cryptography.RandomNumberGenerator.GetString(
            "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789", 28));
    }

    static string Kept(string key, Func<string> make)
    {
        if (!Preferences.Has(key)) Preferences.SetText(key, make());
        return Preferences.GetText(key);
    }
}
