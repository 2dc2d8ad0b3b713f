using System.Globalization;

namespace TovraSDK;

// What the keys tell about the app by themselves.
public static partial class CrashReportCustomKeys
{
    /// <summary>Tells whether the player is here or elsewhere.</summary>
    internal static void OnFocusChanged(bool receivedFocus) => Set(Key.BackgroundState, receivedFocus ? "foreground" : "background");

    static void Describe()
    {
        Set(Key.BuildType, App.IsDebugBuild ? "Development" : "Release");
        Set(Key.EnvironmentType, EnvironmentHelper.Environment.ToString());
        Set(Key.Language, Device.Language);
        Set(Key.Culture, CultureInfo.CurrentCulture.Name);
        Set(Key.Region, RegionInfo.CurrentRegion.TwoLetterISORegionName);
        Set(Key.Timezone, App.Clock.LocalTimeZone.StandardName);
        Set(Key.WebViewPackageName, EnvironmentHelper.WebViewPackageName);
        Set(Key.WebViewVersionName, EnvironmentHelper.WebViewVersionName);
        if (TestLoops.IsTestScenario) Set(Key.ScenarioNum, TestLoops.ScenarioNum.ToString());
    }

    static void Follow()
    {
        Scenes.ActiveChanged += (_, active) => TellActiveScene(active);
        Scenes.Loaded += (_, _) => TellLoadedScenesFireAndForget();
        Scenes.Unloaded += _ => TellLoadedScenesFireAndForget();
        PlatformGameManager.OnGameStateChanged += (state, _) => Set(Key.PlatformGameState, state.ToString());
        OnFocusChanged(true);
        TellLoadedScenesFireAndForget();
        TellActiveScene(Scenes.All.Count == 0 ? null : Scenes.Active);
    }

    static void TellActiveScene(Scene? active) => Set(Key.ActiveScene, active?.Name ?? "null");

    // A frame later, when the scenes that come and go together are through.
    static async void TellLoadedScenesFireAndForget()
    {
        await Task.Yield();
        if (App.Running) Set(Key.LoadedScenes, string.Join(',', Scenes.All.Select(scene => scene.Name).Order()));
    }
}
