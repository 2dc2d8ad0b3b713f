namespace TovraSDK;

/// <summary>Questions about which keys a dictionary has.</summary>
public static class DictionaryExtensions
{
    static readonly ITovraCustomLogger log = ULogPrefixer.Get(nameof(DictionaryExtensions));

    /// <summary>
    /// Whether all keys are there. Only builds for testing look: others always say yes. The missing ones are told, with commas between them.
    /// </summary>
    public static bool CheckHasKeys(this IReadOnlyDictionary<string, object?>? thisDict, Action<string> runIfNot, params IReadOnlyList<string> values)
    {
        if (!EnvironmentHelper.IsStaging) return true;
        var missing = values.Where(key => thisDict is null || !thisDict.ContainsKey(key)).ToArray();
        if (missing.Length == 0) return true;
        runIfNot(thisDict is null ? "<null dict>" : string.Join(',', missing));
        return false;
    }

    /// <summary>Logs which keys are missing, in builds for testing.</summary>
    public static void LogIfMissingKeys(this IReadOnlyDictionary<string, object?>? thisDict, string message, params IReadOnlyList<string> values) =>
        thisDict.CheckHasKeys(missing => log.LogError($"{message}; missing keys are {missing}"), values);

    /// <summary>Whether these keys are there and no others.</summary>
    public static bool HasExactKeys(this IReadOnlyDictionary<string, object?> thisDict, params IReadOnlyList<string> requiredKeys)
    {
        ArgumentNullException.ThrowIfNull(thisDict);
        return thisDict.Count == requiredKeys.Count && requiredKeys.All(thisDict.ContainsKey);
    }

    /// <summary>The same keys and values as texts; two keys that read the same are an error.</summary>
    public static Dictionary<string, string> ToStringDict<TKey, TValue>(this IReadOnlyDictionary<TKey, TValue> dict) where TKey : notnull
    {
        ArgumentNullException.ThrowIfNull(dict);
        return dict.ToDictionary(entry => entry.Key.ToString() ?? "", entry => entry.Value?.ToString() ?? "");
    }
}
