using System.Security.Cryptography;

namespace TovraSDK;

// How the ids of the device are found, made and kept. A trouble with one of them must not cost the others.
public sealed partial class UserTrackingManager
{
    const string TovraDeviceGuidKey = "tovraDeviceGUID", LuidKey = "appAccountLUID", AppDeviceGuidKey = "appDeviceGUID";
    const string GuidLetters = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789";
    const int GuidLength = 28;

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
