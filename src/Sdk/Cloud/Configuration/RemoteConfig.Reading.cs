namespace TovraSDK;

// The values by key: the fetched one, else the default, else the empty text.
public sealed partial class RemoteConfig
{
    /// <summary>All keys that have a value.</summary>
    public static IEnumerable<string> AllKeys => HostedSettings.Keys;

    /// <summary>A value as text.</summary>
    public static string GetConfig(string key) => HostedSettings.Text(key);

    /// <inheritdoc cref="GetConfig"/>
    public static string GetConfigString(string key) => GetConfig(key);

    /// <summary>A value as truth value; fails on another text.</summary>
    public static bool GetConfigBool(string key) => HostedSettings.Bool(key);

    /// <summary>A value as whole number; fails on another text.</summary>
    public static long GetConfigLong(string key) => HostedSettings.Long(key);

    /// <summary>A value as number; fails on another text.</summary>
    public static double GetConfigDouble(string key)
    {
        try
        {
            return HostedSettings.Double(key);
        }
        catch (FormatException)
        {
            Log.Error($"could not get double from '{GetConfig(key)}' - do you have a default set for {key}?");
            throw;
        }
    }

    /// <summary>All values as texts, by key.</summary>
    public static Dictionary<string, string> GetAllKeyValuePairs() => AllKeys.ToDictionary(key => key, GetConfig);

    /// <summary>The keys of the experiments that this player is part of.</summary>
    public static IEnumerable<string> GetAbTestKeys() => HostedSettings.KeysWith(AbTestPrefix);

    /// <summary>The player's groups in the experiments, by the key of each.</summary>
    public static Dictionary<string, string> GetAbTestKeyValuePairs() => GetAbTestKeys().ToDictionary(key => key, GetConfig);

    /// <summary>Tells the back end with a call to which groups the player belongs; what is in the data already stays.</summary>
    public static void InsertAbTestKvps(Dictionary<string, object?>? data)
    {
        if (data is null || !IsReady) return;
        foreach (var (key, group) in GetAbTestKeyValuePairs())
        {
            if (!data.TryAdd(key, group) && EnvironmentHelper.IsStaging)
                Log.Error($"RemoteConfig: InsertAbTestKeysInto: key '{key}' already exists in data, skipping");
        }
    }
}
