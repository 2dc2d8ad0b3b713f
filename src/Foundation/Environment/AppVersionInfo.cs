namespace RizizeZUZ;

/// <summary>The versions of the app and of its libraries.</summary>
public static class AppVersionInfo
{
    /// <summary>The app's version.</summary>
    public static string AppVersion => App.Version;

    /// <summary>The app's version and build, marked when it isn't for players.</summary>
    public static string FullVersion => $"{AppVersion} ({BuildNumber}){(EnvironmentHelper.IsProduction ? "" : " [STAGING]")}";

    /// <summary>The number of the build.</summary>
    public static int BuildNumber => Shared.buildNumber;

    /// <summary>The version of this library.</summary>
    public static string RizizeZuzVersion => Shared.SDKversion;

    /// <summary>The version of the reward layer; fails where that isn't part of the app.</summary>
    public static string TovraSdkVersion => Read("TovraSDK_version", "Tovra SDK").SDKversion;

    static Version Shared => Read("RizizeZUZ_version", "Shared SDK");

    static Version Read(string resource, string library) =>
        Assets.TryGet(resource, VersionFormat.Default.Version) ?? throw new InvalidOperationException($"{library} is not present");
}
