using System.Security.Cryptography;

namespace TovraSDK;

/// <summary>The ids by which the back end and the maker's other apps know this device and this install.</summary>
public sealed class UserTrackingManager : Singleton<UserTrackingManager, DefaultFactory<UserTrackingManager>>
{
    const float ReadyTimeoutSeconds = 10;
    const string Untracked = "00000000-0000-0000-0000-000000000000";
    const string TovraDeviceGuidKey = "tovraDeviceGUID", LuidKey = "appAccountLUID", AppDeviceGuidKey = "appDeviceGUID";
    const string GuidLetters = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789";
    const int GuidLength = 28;

    static readonly ITovraCustomLogger log = ULogPrefixer.Get<UserTrackingManager>();
    static readonly TimeSpan patience = TimeSpan.FromSeconds(7.5);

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

    /// <summary>Keeps the guest account of this device, or forgets it with the empty text. On a full disk it counts for this run.</summary>
    /// <param name="luid">The guest's uid.</param>
    /// <param name="replicate">Whether the maker's other apps take it over.</param>
    public static void SetLuid(string? luid, bool replicate)
    {
        if (!EnvironmentHelper.IsLimitedAccountEnabled) return;
        Luid = luid ?? "";
        log.LogLongQueued($"saving luid '{Luid.Masked}'{(replicate ? " and replicating to other apps" : " without replication")}");
        try { TovraPreferences.WriteString(LuidKey, Luid, replicate); }
        catch (Exception e) { log.LogErrorQueued($"failed to save the luid: {e.GetType().Name}"); }
    }

    /// <summary>Whether a stored text can be the guest account of a device.</summary>
    internal static bool IsLuid(string text) => CloudUserExtensions.CanBeUserId(text) && Auth.HasLimitedAccountSuffix(text);

    /// <summary>Takes an id from the device: all zeros when it fails or is late. An answer that comes later still counts.</summary>
    internal async void Fetch(string name, Func<Task<string>> query, Action<string> take)
    {
        using var life = this.DestroyedOrExitedCancellationToken(out var token);
        var answer = Take();
        try
        {
            await answer.WaitAsync(patience, App.Clock, token);
        }
        catch (TimeoutException)
        {
            log.LogError($"timed out waiting for {name} after {patience.TotalSeconds}s");
            take(Untracked);
        }
        catch (OperationCanceledException)
        {
            log.LogWarning($"{name} cancelled");
        }

        async Task Take()
        {
            var id = "";
            try
            {
                id = await query();
                if (string.IsNullOrEmpty(id)) log.LogWarning($"returned {name} is empty");
            }
            catch (Exception e)
            {
                log.Log(e, name);
            }
            if (string.IsNullOrEmpty(id)) id = Untracked;
            take(id);
            log.Log($"{name} = {id}");
        }
    }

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

    // Asked for once the player may be followed. The device may fail to tell them, or never answer.
    void UpdateAdvertisingIds()
    {
        Fetch(nameof(AdvertisingId), Device.AdvertisingIdAsync, id => (AdvertisingId, AdvertiserIdTracking) = (id, id != Untracked));
        Fetch(nameof(AppSetId), Device.AppSetIdAsync, id => AppSetId = id);
    }

    // A trouble with one of them must not cost the others.
    void LoadIds()
    {
        if (EnvironmentHelper.IsLimitedAccountEnabled) Load(nameof(LoadLuid), LoadLuid);
        Load(nameof(LoadAppDeviceGuid), LoadAppDeviceGuid);
        Load(nameof(LoadTovraDeviceGuid), LoadTovraDeviceGuid);
        Idfv = Untracked;
    }

    static void Load(string name, Action step)
    {
        using var profile = SimpleProfile.Create(name, log);
        try { step(); }
        catch (Exception e) { log.LogQueued(e, name); }
    }

    static void LoadLuid()
    {
        string[] found = [.. Known(LuidKey, IsLuid).OrderByDescending(item => item.ProviderVersionCode).Select(item => item.Value).Distinct()];
        Luid = found.FirstOrDefault("");
        if (Luid == "")
        {
            log.LogQueued("No LUIDs found in prefs");
            return;
        }
        if (found.Length > 1)
        {
            log.LogErrorQueued($"Multiple luids found in prefs: {string.Join(", ", found.Select(luid => luid.Masked))}");
            log.LogQueued($"Overwriting with '{Luid.Masked}'");
            SetLuid(Luid, replicate: true);
        }
        log.LogQueued($"loaded luid '{Luid.Masked}'");
        var own = TovraPreferences.ReadStringSolo(LuidKey);
        if (own == Luid) return;
        if (own == "") log.Log("Saving found luid to prefs");
        else log.LogWarningQueued("LUIDs in prefs are out of sync");
        SetLuid(Luid, replicate: true);
    }

    static void LoadAppDeviceGuid()
    {
        AppDeviceGuid = Guid.NewGuid().ToString(); // Serves this run when the stored one can't be read.
        if (Preferences.GetText(AppDeviceGuidKey) is not "" and var stored) AppDeviceGuid = stored;
        else Preferences.SetText(AppDeviceGuidKey, AppDeviceGuid);
    }

    static void LoadTovraDeviceGuid()
    {
        log.LogLongQueued("Loading Tovra device GUID from prefs");
        try
        {
            string[] found = [.. Known(TovraDeviceGuidKey, IsTovraDeviceGuid).Select(item => item.Value).Distinct()];
            if (found.Length > 0) TakeTovraDeviceGuid(found);
            else log.LogQueued("No Tovra device GUID found in prefs");
        }
        catch (Exception e)
        {
            log.LogErrorQueued($"loadTovraDeviceGuid: {e}");
        }
        if (TovraDeviceGuid == "") RestoreOrMakeTovraDeviceGuid();
        Preferences.SetText(TovraDeviceGuidKey, TovraDeviceGuid); // For the day on which the shared file is damaged.
    }

    // The guest account hangs on the device's id: one that can't be read just now must not be replaced, least of all in the other apps.
    static void RestoreOrMakeTovraDeviceGuid()
    {
        var guid = Preferences.GetText(TovraDeviceGuidKey) is var last && IsTovraDeviceGuid(last) ? last : NewTovraDeviceGuid();
        try
        {
            TovraDeviceGuid = TovraPreferences.ReadStringSolo(TovraDeviceGuidKey);
            if (!IsTovraDeviceGuid(TovraDeviceGuid)) SetTovraDeviceGuid(guid);
        }
        catch (Exception e)
        {
            TovraDeviceGuid = guid;
            log.LogErrorQueued($"the stored device GUID can't be read; this app goes on with its own copy or a new one: {e.GetType().Name}");
        }
    }

    static void TakeTovraDeviceGuid(string[] found)
    {
        TovraDeviceGuid = found[0];
        if (found.Length > 1)
        {
            log.LogWarningQueued($"Multiple device guids found, overwriting with first value '{TovraDeviceGuid.Masked}'");
            SetTovraDeviceGuid(TovraDeviceGuid);
        }
        else if (TovraPreferences.ReadStringSolo(TovraDeviceGuidKey) != TovraDeviceGuid)
        {
            log.LogQueued("Copying Tovra device GUID to local tovra prefs");
            TovraPreferences.WriteStringSolo(TovraDeviceGuidKey, TovraDeviceGuid);
        }
        log.LogLongQueued($"Loaded Tovra device GUID from prefs: {TovraDeviceGuid.Masked}");
    }

    static string NewTovraDeviceGuid()
    {
        var guid = RandomNumberGenerator.GetString(GuidLetters, GuidLength);
        log.LogLongQueued($"Generated new Tovra device GUID of '{guid.Masked}'");
        return guid;
    }

    // Where the id can't be stored, it serves this run.
    static void SetTovraDeviceGuid(string guid)
    {
        TovraDeviceGuid = guid;
        try
        {
            TovraPreferences.WriteString(TovraDeviceGuidKey, guid, replicate: true);
            log.LogQueued("Replicated new Tovra device GUID to other apps");
        }
        catch (Exception e)
        {
            log.LogErrorQueued($"failed to replicate new Tovra device GUID to other apps: {e.GetType().Name}");
        }
    }

    // Any app can write here, and files get damaged: what has another form isn't believed, nor passed on.
    static IEnumerable<TovraPrefItem> Known(string key, Func<string, bool> isId) => TovraPreferences.ReadString(key).Where(item => isId(item.Value));

    static bool IsTovraDeviceGuid(string text) => text.Length == GuidLength && text.All(char.IsAsciiLetterOrDigit);
}
