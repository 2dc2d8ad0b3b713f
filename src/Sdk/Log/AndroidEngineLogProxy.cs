namespace TovraSDK;

/// <summary>Takes the lines of the device's library into this log.</summary>
public sealed class AndroidEngineLogProxy : IDeviceLogProxy
{
    const string Prefix = "Android: ";
    static bool _initialized;

    static AndroidEngineLogProxy() => App.OnReset(() => _initialized = false);

    /// <summary>Begins to take them, once.</summary>
    public static void Initialize()
    {
        if (_initialized) return;
        DeviceLog.SetProxy(new AndroidEngineLogProxy());
        _initialized = true;
    }

    public void log(string message) => ULog.LogLongThreadSafeQueued(Prefix + message);

    public void warn(string message) => ULog.LogWarningThreadSafeQueued(Prefix + message);

    public void error(string message) => ULog.LogErrorThreadSafeQueued(Prefix + message);

    public void verbose(string message) => ULog.LogVerboseThreadSafeQueued(Prefix + message);

    public void debug(string message) => ThreadHelper.RunOnMainThread(() =>
    {
        if (App.IsDebugBuild) ULog.LogLong(message);
    });
}
