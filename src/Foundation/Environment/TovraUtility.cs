namespace RizizeZUZ;

/// <summary>Asks the device for troubles on purpose, to test how they are reported, and for what shows its web pages.</summary>
public static class TovraUtility
{
    /// <summary>Makes the app hang until the system notices.</summary>
    public static void GenerateUiThreadAnr() => Provoke("ANR", Device.Hang);

    /// <summary>Makes one frame take some milliseconds.</summary>
    public static void GenerateJankFrame(int jankFrameDurationMs) =>
        Provoke("Jank Frame", () => Device.Hold(TimeSpan.FromMilliseconds(jankFrameDurationMs)));

    /// <summary>The name of what shows web pages, or "unknown".</summary>
    public static string GetWebViewPackageName() => Ask("package name", () => WebPages.DrawnBy.Program);

    /// <summary>The version of what shows web pages, or "unknown".</summary>
    public static string GetWebViewVersionName() => Ask("version name", () => WebPages.DrawnBy.Version);

    /// <summary>Fails where the app doesn't count as one for Android.</summary>
    public static void ThrowIfNotAndroidDevice()
    {
        if (!EnvironmentHelper.IsAndroid) throw new NotImplementedException("supported only on Android devices");
    }

    static void Provoke(string what, Action trouble)
    {
        ThrowIfNotAndroidDevice();
        try { trouble(); }
        catch (Exception e) { Log.Error($"failed to call native {what}: {e}"); }
    }

    static string Ask(string what, Func<string> question)
    {
        try
        {
            ThreadDetect.ThrowIfNotMainThread();
            return question();
        }
        catch (Exception e)
        {
            Log.Error($"failed to get webview {what}: {e}");
            return "unknown";
        }
    }
}
