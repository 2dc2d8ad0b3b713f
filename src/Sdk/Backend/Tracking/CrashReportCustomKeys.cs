using System.Text;

namespace TovraSDK;

/// <summary>
/// Named texts that go with every crash report. What is set before the crash reporter may be used is kept and sent to it then.
/// </summary>
public static partial class CrashReportCustomKeys
{
    const int Longest = 1024, CutAtOnce = 8;
    static readonly ICustomLogger Log = DebugLogPrefixer.Get("CustomKeys");
    static readonly Dictionary<Key, Stack<string>> CachedValues = [];

    static CrashReportCustomKeys() => App.OnReset(() =>
    {
        CachedValues.Clear();
        InFlightCloudFunctions.Clear();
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

    /// <summary>Gives a key one value and forgets those it had. A long text is cut.</summary>
    public static void Set(Key key, string value)
    {
        ThreadDetect.ThrowIfNotMainThread();
        var text = TruncIfNeeded(key.ToString(), value);
        var values = ValuesOf(key);
        values.Clear();
        values.Push(text);
        Write(key);
    }

    /// <summary>Gives a key the empty text.</summary>
    public static void Unset(Key key) => Set(key, "");

    /// <summary>Gives a key a value for a while: <see cref="Pop"/> brings back the one it had.</summary>
    public static void Push(Key key, string value)
    {
        ThreadDetect.ThrowIfNotMainThread();
        ValuesOf(key).Push(value);
        Write(key);
    }

    /// <inheritdoc cref="Push"/>
    public static void Pop(Key key)
    {
        ThreadDetect.ThrowIfNotMainThread();
        ValuesOf(key).TryPop(out _);
        Write(key);
    }

    static Stack<string> ValuesOf(Key key) => CachedValues.TryGetValue(key, out var values) ? values : CachedValues[key] = [];

    static void Write(Key key) => Log.LogVerbose($"{key} = {ValuesOf(key).FirstOrDefault("")}");

    static string TruncIfNeeded(string keyStr, string valueStr)
    {
        if (valueStr.Length > Longest) valueStr = valueStr[..Longest];
        var room = Longest - Encoding.UTF8.GetByteCount(keyStr);
        var whole = valueStr.Length;
        while (valueStr.Length > CutAtOnce && Encoding.UTF8.GetByteCount(valueStr) > room) valueStr = valueStr[..^CutAtOnce];
        return valueStr.Length == whole ? valueStr : valueStr[..^3] + "...";
    }
}
