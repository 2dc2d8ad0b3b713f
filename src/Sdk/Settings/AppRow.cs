using System.Text.Json.Serialization;

namespace TovraSDK;

/// <summary>
/// What differs between the maker's apps and is fixed when they are built; read from "TovraSDK_apps.json". Web pages are
/// addresses, or paths on the back end.
/// </summary>
sealed class AppRow
{
    public string BundleId { get; set; } = "";
    public string GameName { get; set; } = "";
    public bool HasLevels { get; set; }
    public int NumLevels { get; set; } = 100;
    public int LevelOffset { get; set; } = 30;
    public int MinRatingLevel { get; set; } = 12;
    public int MinRatingWins { get; set; } = 5;
    public bool SameGameScene { get; set; }
    public string Publisher { get; set; } = "";
    public string RateURL { get; set; } = "";
    public string TermsURL { get; set; } = "";
    public string DashboardTermsURL { get; set; } = "";
    public string SupportURL { get; set; } = "";
    public string AttributionAppToken { get; set; } = "";
    public Dictionary<string, string> EventTokens { get; set; } = [];
    public string GameIDString { get; set; } = "";
    public string GamePlatform { get; set; } = "";
    public string IosUrlSuffix { get; set; } = "";
    public string[] LinkDomains { get; set; } = [];
}

/// <summary>The settings file of the family: its apps, the pages they share and who else signs players in.</summary>
sealed record AppFamily(
    AppRow[] Apps, string SupportURL, string TermsURL, string CashoutWebURL, ProviderSettings Google, ProviderSettings Facebook, string BreachedPasswordsURL = "",
    string PrivateRelayDomain = "", string StoreURL = "", string B3URL = "", string ReferralURL = "", string LedgerURL = "", string StagingLedgerURL = "")
{
    public static AppFamily Instance => Assets.Get("TovraSDK_apps", AppFamilyJson.Default.AppFamily);
}

// Read before the first picture, so without examining the records at run time.
[JsonSerializable(typeof(AppFamily))]
sealed partial class AppFamilyJson : JsonSerializerContext;
