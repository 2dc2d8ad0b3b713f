using System.Runtime.CompilerServices;
using TovraSDK.Constants;

namespace TovraSDK;

/// <summary>What the app is called, where its pages are and how it counts levels; chosen once by its bundle id.</summary>
public static class GameConfig
{
    static AppRow row = new();
    static bool isReady;

    static GameConfig() => App.OnReset(() => (row, isReady) = (new(), false));

    /// <summary>The name that players see.</summary>
    public static string GameName { get => Row().GameName; set => row.GameName = value; }

    /// <summary>Whether the game counts numbered levels.</summary>
    public static bool HasLevels { get => Row().HasLevels; set => row.HasLevels = value; }

    /// <summary>How many levels there are before they repeat.</summary>
    public static int NumLevels { get => Row().NumLevels; set => row.NumLevels = value; }

    /// <summary>The first level that repeats.</summary>
    public static int LevelOffset { get => Row().LevelOffset; set => row.LevelOffset = value; }

    /// <summary>The level from which players are asked for a rating.</summary>
    public static int MinRatingLevel { get => Row().MinRatingLevel; set => row.MinRatingLevel = value; }

    /// <summary>The wins before players are asked for a rating.</summary>
    public static int MinRatingWins => Row().MinRatingWins;

    /// <summary>Whether all levels are played in one scene.</summary>
    public static bool SameGameScene { set => row.SameGameScene = value; }

    /// <summary>The brand that publishes the app.</summary>
    public static string Publisher { get => Row().Publisher; set => row.Publisher = value; }

    /// <summary>The app's page in the store.</summary>
    public static string RateURL { get => URLs.Page(Row().RateURL); set => row.RateURL = value; }

    /// <summary>The app's page about terms and privacy.</summary>
    public static string TermsURL { get => URLs.Page(Row().TermsURL); set => row.TermsURL = value; }

    /// <summary>The page about terms and privacy that the dashboard and the account screen open.</summary>
    public static string DashboardTermsURL { get => URLs.Page(Row().DashboardTermsURL); set => row.DashboardTermsURL = value; }

    /// <summary>The app's help centre.</summary>
    public static string SupportURL { get => URLs.Page(Row().SupportURL); set => row.SupportURL = value; }

    /// <summary>How the attribution service knows the app.</summary>
    public static string AttributionAppToken { get => Row().AttributionAppToken; set => row.AttributionAppToken = value; }

    /// <summary>How web pages know the app.</summary>
    public static string GameIDString { get => Row().GameIDString; set => row.GameIDString = value; }

    /// <summary>What the app counts as: "Android" or "iOS".</summary>
    public static string GamePlatform { get => Row().GamePlatform; set => row.GamePlatform = value; }

    /// <summary>What links to the app end with on iOS.</summary>
    public static string IosUrlSuffix { get => Row().IosUrlSuffix; set => row.IosUrlSuffix = value; }

    /// <summary>The build of the reward layer.</summary>
    public static int BuildNumber => SdkVersion.buildNumber;

    /// <summary>The version of the reward layer.</summary>
    public static string SDKversion => SdkVersion.SDKversion;

    static RizizeZUZ.Version SdkVersion => Assets.Get("TovraSDK_version", VersionFormat.Default.Version);

    /// <summary>Chooses the app's row; one that is missing leaves all texts empty.</summary>
    public static void InitData()
    {
        Log.Info("GameConfig: InitData()");
        if (AppFamily.Instance.Apps.FirstOrDefault(app => app.BundleId == Device.BundleId) is { } own)
        {
            Log.Info($"GameConfig: InitData() => {own.GameName} [{own.GamePlatform}]");
            row = own;
        }
        else Log.Error("GameConfig: Missing bundle ID!");
        ErrorCheck();
        isReady = true;
    }

    /// <summary>Tells developers what is missing in the row, and all its values.</summary>
    public static void ErrorCheck()
    {
        if (EnvironmentHelper.IsProduction && !App.IsDebugBuild) return;
        string[] needed = [row.Publisher, row.SupportURL, row.RateURL, row.TermsURL, row.GameName, row.GamePlatform];
        for (var i = 0; i < needed.Length; i++)
        {
            if (needed[i] == "") Log.Error($"GameConfig: ErrorCheck() => Missing parameter at stringConfigs[{i}]");
        }
        if (row.GameIDString == "") Log.Error("GameConfig: ErrorCheck() => Missing Game ID String!");
        (string Name, object Value)[] values =
        [
            (nameof(GameName), row.GameName), (nameof(HasLevels), row.HasLevels), (nameof(NumLevels), row.NumLevels),
            (nameof(SameGameScene), row.SameGameScene), (nameof(MinRatingLevel), row.MinRatingLevel), (nameof(MinRatingWins), row.MinRatingWins),
            (nameof(Publisher), row.Publisher), (nameof(SupportURL), row.SupportURL), (nameof(TermsURL), row.TermsURL), (nameof(RateURL), row.RateURL),
            (nameof(GameIDString), row.GameIDString), (nameof(GamePlatform), row.GamePlatform), (nameof(IosUrlSuffix), row.IosUrlSuffix),
        ];
        foreach (var (name, value) in values) Log.Info($"GameConfig: {name}: {value}");
    }

    static AppRow Row([CallerMemberName] string reader = "")
    {
        if (isReady) return row;
        Log.Info($"GameConfig: {reader} isn't ready, calling InitData()");
        InitData();
        return row;
    }
}
