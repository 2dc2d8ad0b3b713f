using static TovraSDK.Constants.GameUnique;

namespace TovraSDK;

/// <summary>
/// Texts that the maker's apps on this device share. Each app has a store of its own ("solo"), which the others can read; they may
/// also write into it. Only for the main thread.
/// </summary>
public static class TovraPreferences
{
    const string Unknown = "UNKNOWN";

    static FamilyStore? store;

    static TovraPreferences() => App.OnReset(() => store = null);

    /// <summary>The apps that are trusted on this device.</summary>
    internal static Family Family => new(APP_BUNDLE_ID.ALL_BUNDLE_IDS, Device.BundleId);

    // A store that couldn't be opened is tried again the next time.
    static FamilyStore Store => store ??= Open();

    /// <summary>Whether this app holds the key.</summary>
    public static bool HasKeySolo(string key) => Run(nameof(HasKeySolo), key, () => Store.Has(key));

    /// <summary>This app's own value, or the default.</summary>
    public static string ReadStringSolo(string key, string defaultValue = "") => Run(nameof(ReadStringSolo), key, () => Store.Read(key, defaultValue));

    /// <summary>Stores a value for this app; the others see it at once.</summary>
    public static void WriteStringSolo(string key, string data) => WriteString(key, data, replicate: false, nameof(WriteStringSolo));

    /// <summary>Takes a value from this app; the others no longer find it here.</summary>
    public static void DeleteKeySolo(string key) => Run(nameof(DeleteKeySolo), key, () =>
    {
        Store.Delete(key);
        return true;
    });

    /// <summary>Stores a value for this app and, if wanted, for every other one on this device.</summary>
    public static void WriteString(string key, string data, bool replicate) => WriteString(key, data, replicate, nameof(WriteString));

    /// <summary>
    /// What each app holds under the key, this one first. Never empty: when no app has it, or the stores can't be read, it is the default,
    /// as if this app held it.
    /// </summary>
    public static IReadOnlyCollection<TovraPrefItem> ReadString(string key, string defaultValue = "") => Run<IReadOnlyCollection<TovraPrefItem>>(nameof(ReadString), key, () =>
    {
        List<TovraPrefItem> found = [];
        try
        {
            found = Store.Query(key).ConvertAll(item => item.EnvironmentName == "" ? WithoutEnvironment(item) : item);
        }
        catch (Exception e)
        {
            Log.Error($"Failed to query {key}: {e}");
        }
        return found.Count > 0 ? found : [new(Device.BundleId, GetProviderVersionCode(), EnvironmentHelper.Environment.ToString(), defaultValue)];
    });

    /// <summary>How new this app's part of the stores is.</summary>
    public static int GetProviderVersionCode() => FamilyStore.VersionCode;

    static void WriteString(string key, string data, bool replicate, string operation) => Run(operation, key, () =>
    {
        Store.Write(key, data, replicate);
        return true;
    });

    static TovraPrefItem WithoutEnvironment(TovraPrefItem item)
    {
        Log.Warning($"{item.BundleId}:{item.ProviderVersionCode} did not provide an environment name, using {Unknown}");
        return item with { EnvironmentName = Unknown };
    }

    static FamilyStore Open()
    {
        using var profile = SimpleProfile.Create("TovraPreferences.Create");
        return new(Family, EnvironmentHelper.Environment.ToString());
    }

    // A crash report tells which operation was under way.
    static T Run<T>(string operation, string key, Func<T> work)
    {
        ThreadDetect.ThrowIfNotMainThread();
        using var profile = SimpleProfile.Create($"TovraPreferences.{operation}({key})");
        CrashReportCustomKeys.Set(CrashReportCustomKeys.Key.TovraPrefState, operation);
        try { return work(); }
        finally { CrashReportCustomKeys.Unset(CrashReportCustomKeys.Key.TovraPrefState); }
    }
}
