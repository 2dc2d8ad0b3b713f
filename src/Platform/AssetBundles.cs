namespace Pelmora.Platform;

/// <summary>
/// Assets that belong together, to be got ready before a screen needs them. On a desktop they all ship with the app, so what is
/// left to do is to decode them. On the main thread only.
/// </summary>
public static class AssetBundles
{
    static readonly Dictionary<string, HashSet<string>> missing = [];

    static AssetBundles() => App.OnReset(missing.Clear);

    /// <summary>Puts pictures and sounds under a label.</summary>
    public static void Add(string label, params IEnumerable<string> paths)
    {
        if (!missing.TryGetValue(label, out var files)) missing[label] = files = [];
        files.UnionWith(paths);
    }

    /// <summary>How many assets under a label aren't ready yet.</summary>
    public static int Missing(string label) => missing.GetValueOrDefault(label)?.Count ?? 0;

    /// <summary>Gets all under a label ready, on other threads.</summary>
    public static async Task GetReadyAsync(string label)
    {
        if (!missing.TryGetValue(label, out var files)) return;
        await Task.WhenAll(files.Select(path => Task.Run(() => Assets.Prepare(path))));
        missing.Remove(label);
    }
}
