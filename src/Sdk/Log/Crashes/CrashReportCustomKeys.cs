using System.Globalization;
using System.Text;

namespace TovraSDK;

/// <summary>
/// Named texts that go with every crash report. What is set before the crash reporter may be used is kept and sent to it then.
/// </summary>
public static class CrashReportCustomKeys
{
    const int Longest = 1024, CutAtOnce = 8;

    static readonly ITovraCustomLogger log = ULogPrefixer.Get("CustomKeys");
    static readonly Dictionary<Key, Stack<string>> CachedValues = [];
    static readonly SortedDictionary<string, int> InFlightCloudFunctions = [];

    static bool _initialized;

    static CrashReportCustomKeys() => App.OnReset(() =>
    {
        CachedValues.Clear();
        InFlightCloudFunctions.Clear();
        _initialized = false;
    });

    /// <summary>The keys; a report names them as they are written here.</summary>
    public enum Key
    {
        CloudState, RemoteConfigState, BuildType, EnvironmentType, Language, Culture, Region, Timezone, ScenarioNum,
        WebViewPackageName, WebViewVersionName, BackgroundState, InFlightFunctions, StreakWindow, AccountType, FirstRun, SharedSignInState,
        RewardedAdState, RewardedLastNetworkLoaded, RewardedLastCidLoaded, RewardedLastNetworkDisplayed, RewardedLastCidDisplayed,
        InterstitialAdState, InterstitialLastNetworkLoaded, InterstitialLastCidLoaded, InterstitialLastNetworkDisplayed, InterstitialLastCidDisplayed,
        BannerAdState, BannerLastNetworkLoaded, BannerLastCidLoaded, BannerVisible,
        AdMediatorInternalState, AdMediatorLastShownNetwork, AdMediatorLastShownAdType, AdMediatorLastShownCid,
        ActiveScene, LoadedScenes, DisplayedLevel, RealLevel, TovraWebViewState, PlatformGameState, TovraPrefState, CrashTestType, ShareServiceState,
    }

    /// <summary>Sends what was kept, then everything at once; from now on some keys follow the app by themselves.</summary>
    public static void Initialize()
    {
        _initialized = true;
        foreach (var (key, values) in CachedValues)
        {
            if (values.TryPeek(out var value)) Set(key, value);
        }
        CachedValues.Clear();
        Describe();
        Follow();
    }

    /// <summary>Gives a key one value and forgets those it had. A long text is cut.</summary>
    public static void Set(Key key, string value)
    {
        ThreadDetect.ThrowIfNotMainThread();
        var values = ValuesOf(key);
        values.Clear();
        values.Push(value = TruncIfNeeded(key, value));
        Write(key, value, $"{key} = {value}", $"cached key '{key}' to '{value}'");
    }

    /// <summary>Gives a key the empty text.</summary>
    public static void Unset(Key key) => Set(key, "");

    /// <summary>Gives a key a value for a while: <see cref="Pop"/> brings back the one it had.</summary>
    public static void Push(Key key, string value)
    {
        ThreadDetect.ThrowIfNotMainThread();
        var values = ValuesOf(key);
        values.Push(value);
        Write(key, value, $"Pushed key '{key}' to '{value}' (stack size {values.Count})", $"cached key '{key}' pushes '{value}'");
    }

    /// <inheritdoc cref="Push"/>
    public static void Pop(Key key)
    {
        ThreadDetect.ThrowIfNotMainThread();
        if (!CachedValues.TryGetValue(key, out var values) || !values.TryPop(out _))
        {
            CrashReports.SetKey(key.ToString(), "");
            return;
        }
        var value = values.FirstOrDefault("");
        Write(key, value, $"Popped key '{key}' to '{value}' (stack size {values.Count})", $"popped key '{key}'");
    }

    /// <summary>What was set, by name, for people who look for a fault.</summary>
    public static string GetCurrentlySetKeys()
    {
        if (!App.Running)
        {
            Log.Error("GetCurrentlySetKeys only works in play mode");
            return "";
        }
        var text = new StringBuilder();
        foreach (var (key, values) in CachedValues.OrderBy(entry => entry.Key.ToString()))
        {
            if (values.Count > 1) text.Append($"{key} [{values.Count}]:\n\t{string.Join("\n\t", values)}\n\n");
            else text.Append($"{key} = {values.FirstOrDefault("<empty>")}\n");
        }
        return text.ToString();
    }

    /// <summary>Writes it to the log.</summary>
    public static void ListCurrentlySetKeys() => Log.Info($"Crash report currently set keys:\n{GetCurrentlySetKeys()}");

    static Stack<string> ValuesOf(Key key) => CachedValues.TryGetValue(key, out var values) ? values : CachedValues[key] = [];

    static void Write(Key key, string value, string written, string kept)
    {
        if (_initialized) CrashReports.SetKey(key.ToString(), value);
        log.LogVerbose(_initialized ? written : $"{kept} (not initialized yet)");
    }

    // Key and value together must fit.
    static string TruncIfNeeded(Key key, string value)
    {
        if (value.Length > Longest) value = value[..Longest];
        var (room, whole) = (Longest - Encoding.UTF8.GetByteCount(key.ToString()), value.Length);
        while (value.Length > CutAtOnce && Encoding.UTF8.GetByteCount(value) > room) value = value[..^CutAtOnce];
        return value.Length == whole ? value : value[..^3] + "...";
    }

    // What the keys tell about the app by themselves.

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
        TellWebView();
        if (TestLoops.IsTestScenario) Set(Key.ScenarioNum, TestLoops.ScenarioNum.ToString());
    }

    static void Follow()
    {
        WebPages.DrawnByChanged += TellWebView;
        Scenes.ActiveChanged += (_, active) => TellActiveScene(active);
        Scenes.Loaded += (_, _) => TellLoadedScenesFireAndForget();
        Scenes.Unloaded += _ => TellLoadedScenesFireAndForget();
        PlatformGameManager.OnGameStateChanged += (state, _) => Set(Key.PlatformGameState, state.ToString());
        OnFocusChanged(true);
        TellLoadedScenesFireAndForget();
        TellActiveScene(Scenes.All.Count == 0 ? null : Scenes.Active);
    }

    static void TellWebView()
    {
        Set(Key.WebViewPackageName, EnvironmentHelper.WebViewPackageName);
        Set(Key.WebViewVersionName, EnvironmentHelper.WebViewVersionName);
    }

    static void TellActiveScene(Scene? active) => Set(Key.ActiveScene, active?.Name ?? "null");

    // A frame later, when the scenes that come and go together are through.
    static async void TellLoadedScenesFireAndForget()
    {
        await Task.Yield();
        if (App.Running) Set(Key.LoadedScenes, string.Join(',', Scenes.All.Select(scene => scene.Name).Order()));
    }

    // Which cloud functions are on their way.

    /// <summary>A call of a function has begun.</summary>
    public static void AddInFlightCloudFunction(string functionName)
    {
        ThreadDetect.ThrowIfNotMainThread();
        if (string.IsNullOrEmpty(functionName)) return;
        var calls = InFlightCloudFunctions[functionName] = InFlightCloudFunctions.GetValueOrDefault(functionName) + 1;
        log.LogVerbose($"Adding in-flight cloud function '{functionName}', instances {calls}");
        UpdateInFlightCloudFunctionValue();
    }

    /// <summary>A call of a function has ended.</summary>
    public static void RemoveInFlightCloudFunction(string functionName)
    {
        ThreadDetect.ThrowIfNotMainThread();
        if (string.IsNullOrEmpty(functionName) || !InFlightCloudFunctions.TryGetValue(functionName, out var calls)) return;
        if (calls > 1) InFlightCloudFunctions[functionName] = calls - 1;
        else InFlightCloudFunctions.Remove(functionName);
        UpdateInFlightCloudFunctionValue();
    }

    static void UpdateInFlightCloudFunctionValue() =>
        Set(Key.InFlightFunctions, string.Join(", ", InFlightCloudFunctions.Select(calls => $"{calls.Key}:{calls.Value}")));
}
