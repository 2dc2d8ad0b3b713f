namespace TovraSDK;

/// <summary>Gets the assets of those screens ready that any start may lead to, before one of them asks.</summary>
public static class AssetBundleBootstrapper
{
    const string Label = "boot";
    static bool _initialized;

    static AssetBundleBootstrapper() => App.OnReset(() => _initialized = false);

    /// <summary>Begins, once; a screen that comes earlier, or after a failure, gets its assets by itself.</summary>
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
            ULog.LogLongThreadSafeQueued($"must get {AssetBundles.Missing(Label)} assets ready for {Label}");
            await AssetBundles.GetReadyAsync(Label).MeasureTime("AssetBundleBootstrapper.Initialize");
        }
        catch (Exception e)
        {
            ULog.LogErrorThreadSafeQueued($"failed to initialize asset bundles: {e.Message}");
        }
    }
}
