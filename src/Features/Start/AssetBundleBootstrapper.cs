namespace TovraSDK;

/// <summary>Gets the assets of those screens ready that any start may lead to, before one of them asks.</summary>
public static class AssetBundleBootstrapper
{
    const string Label = "boot";
    static readonly ITovraCustomLogger log = ULogPrefixer.Get(nameof(AssetBundleBootstrapper));
    static bool _initialized;

    static AssetBundleBootstrapper() => App.OnReset(() => _initialized = false);

    /// <summary>Begins to get the assets ready, once; a screen that comes earlier, or after a failure, gets its assets by itself.</summary>
    public static async void InitializeFireAndForget()
    {
        if (_initialized)
        {
            Log.Error("already initialized or initializing asset bundles");
            return;
        }
        _initialized = true;
        try
        {
            await Task.Yield();
            Log.Info("Initializing asset bundles");
            if (AssetBundles.Missing(Label) is var missing and > 0) log.LogLongQueued($"must get {missing} assets ready for {Label}");
            else log.LogLongQueued($"{Label} assets cached, skipping download");
            await AssetBundles.GetReadyAsync(Label).MeasureTime("AssetBundleBootstrapper.Initialize");
        }
        catch (Exception e)
        {
            log.LogErrorQueued($"failed to initialize asset bundles: {e.Message}");
        }
    }
}
