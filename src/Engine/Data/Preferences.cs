namespace Pelmora.Engine;

/// <summary>Small values that outlive the app, by key. They live in memory and belong to the main thread.</summary>
public static class Preferences
{
    const double SecondsBeforeSaving = 1;

    static Task<StoredPreferences>? reading;
    static Task<HashSet<string>> writing = Task.FromResult<HashSet<string>>([]); // Ends with what it couldn't write; the next one tries again.
    static HashSet<string> changed = [];
    static double? due;

    static Preferences() => App.OnReset(Reload);

    static Dictionary<string, Preference> Values => Prepare().Result.Values;

    /// <summary>What had to be done at the start because the stored values were damaged; nothing as a rule.</summary>
    public static PreferencesRepair? Repair => Prepare().Result.Repair;

    /// <summary>Whether a value of any kind is stored under the key.</summary>
    public static bool Has(string key) => Values.ContainsKey(key);

    /// <summary>The whole number under the key; the fallback when there is none, or a value of another kind.</summary>
    public static int GetInt(string key, int fallback = 0) => Values.GetValueOrDefault(key).Int ?? fallback;

    /// <summary>The fraction under the key; the fallback when there is none, or a value of another kind.</summary>
    public static float GetFloat(string key, float fallback = 0) => Values.GetValueOrDefault(key).Float ?? fallback;

    /// <summary>The text under the key; the fallback when there is none, or a value of another kind.</summary>
    public static string GetText(string key, string fallback = "") => Values.GetValueOrDefault(key).Text ?? fallback;

    /// <summary>Stores a whole number in place of whatever the key held.</summary>
    public static void SetInt(string key, int value) => Set(key, new() { Int = value });

    /// <summary>Stores a fraction in place of whatever the key held.</summary>
    public static void SetFloat(string key, float value) => Set(key, new() { Float = value });

    /// <summary>Stores a text in place of whatever the key held.</summary>
    public static void SetText(string key, string value) => Set(key, new() { Text = value });

    /// <summary>Forgets one key.</summary>
    public static void Delete(string key)
    {
        if (Values.Remove(key)) changed.Add(key);
    }

    /// <summary>
    /// Writes what has changed to disk: in the background while the app runs, otherwise before the call returns. What another process has
    /// written under other keys stays.
    /// </summary>
    public static void Save()
    {
        if (reading is null)
            return;
        var (path, copy, keys) = (PreferencesFile.Location, new Dictionary<string, Preference>(Values), changed);
        (changed, due) = ([], null);
        writing = writing.ContinueWith(before => PreferencesFile.Write(path, copy, [.. before.Result, .. keys]), TaskScheduler.Default);
        if (!App.Running)
            writing.Wait();
    }

    /// <summary>Begins to read the file in the background, so that the first use needn't wait for it.</summary>
    internal static Task<StoredPreferences> Prepare() => reading ??= Task.Run(PreferencesFile.Read);

    /// <summary>To be called every frame: saves one second after the first change that isn't saved yet.</summary>
    internal static void SaveIfDue(double realSeconds)
    {
        if (changed.Count == 0)
            return;
        due ??= realSeconds + SecondsBeforeSaving;
        if (realSeconds >= due)
            Save();
    }

    /// <summary>Forgets what isn't saved; the next use reads the file again.</summary>
    internal static void Reload() => (reading, changed, due) = (null, [], null);

    static void Set(string key, Preference value)
    {
        if (Values.TryGetValue(key, out var before) && before == value) return; // Another process may know better by now.
        Values[key] = value;
        changed.Add(key);
    }
}
