namespace TovraSDK;

// The values by name.
public sealed partial class RemoteConfig
{
    public static string GetLatestLiveBuild() => App.Version;
    public static float InterstitialRate => 0;
    public static bool VerboseLoggingEnabled => false;
    public static bool ReferralsEnabled => false;
    public static string WexlorAppleAuthUrl => "";
    public static long CacheSizeBytes => 26_214_400;

    /// <summary>The text of a key; empty when there is none.</summary>
    public static string GetConfig(string key) => "";
}
