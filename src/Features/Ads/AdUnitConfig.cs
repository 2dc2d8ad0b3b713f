using System.Collections;

namespace TovraSDK;

/// <summary>The ids of the places for ads, one a format; "NA" switches a format off.</summary>
public sealed class AdUnitConfig : IEnumerable<string?>, IEquatable<AdUnitConfig>
{
    const string RewardedKey = "lastRewardedAdUnitId", InterstitialKey = "lastInterstitialAdUnitId", BannerKey = "lastBannerAdUnitId";
    static readonly ITovraCustomLogger log = ULogPrefixer.Get("AdUnitInfo");

    /// <summary>The ids as long as none is known. All share this record: don't write to it.</summary>
    public static readonly AdUnitConfig Empty = new() { Rewarded = "", Interstitial = "", Banner = "" };

    /// <summary>The ids when all formats are switched off. All share this record: don't write to it.</summary>
    public static readonly AdUnitConfig AllNa = new() { Rewarded = "NA", Interstitial = "NA", Banner = "NA" };

    public AdUnitConfig() { }

    public AdUnitConfig(AdUnitConfig other)
    {
        ArgumentNullException.ThrowIfNull(other);
        (Rewarded, Interstitial, Banner) = (other.Rewarded, other.Interstitial, other.Banner);
    }

    /// <summary>The id for ads that the player watches for a reward.</summary>
    public string? Rewarded { get; set; }

    /// <summary>The id for ads between two games.</summary>
    public string? Interstitial { get; set; }

    /// <summary>The id for ads at the edge of a game.</summary>
    public string? Banner { get; set; }

    /// <summary>Whether any id is unknown.</summary>
    public bool IsEmpty => string.IsNullOrEmpty(Rewarded) || string.IsNullOrWhiteSpace(Interstitial) || string.IsNullOrEmpty(Banner);

    /// <summary>Whether all formats are switched off.</summary>
    public bool AreAllNA => Rewarded.IsNA() && Interstitial.IsNA() && Banner.IsNA();

    /// <summary>The ids that were saved last.</summary>
    public static AdUnitConfig Load()
    {
        var saved = new AdUnitConfig
        {
            Rewarded = Preferences.GetText(RewardedKey, ""),
            Interstitial = Preferences.GetText(InterstitialKey, ""),
            Banner = Preferences.GetText(BannerKey, ""),
        };
        log.LogVerbose(saved.IsEmpty ? "no ad unit info is in prefs." : $"Loaded ad unit info from prefs: {saved}");
        return saved;
    }

    /// <summary>Reads the ids from the back end's answer; fails when a value is no text.</summary>
    public static AdUnitConfig From(IReadOnlyDictionary<string, object?> data)
    {
        ArgumentNullException.ThrowIfNull(data);
        data.LogIfMissingKeys("AdUnitConfig::From", "rewarded", "interstitial", "banner");
        return new()
        {
            Rewarded = data.Text("rewarded"),
            Interstitial = data.Text("interstitial"),
            Banner = data.Text("banner"),
        };
    }

    /// <summary>Keeps the ids for the next start.</summary>
    public void Save()
    {
        Preferences.SetText(RewardedKey, Rewarded ?? "");
        Preferences.SetText(InterstitialKey, Interstitial ?? "");
        Preferences.SetText(BannerKey, Banner ?? "");
        Preferences.Save();
        log.LogVerbose($"Saved ad unit ids to prefs {this}");
    }

    /// <summary>Another record with the same ids.</summary>
    public AdUnitConfig Clone() => new(this);

    public override string ToString() =>
        $"AdUnitIds: Rewarded '{Rewarded}', Interstitial '{Interstitial}', Banner '{Banner}, Limited: {Auth.User.IsLimitedAccount}";

    /// <summary>The three ids, with commas between them.</summary>
    public string ToShortString() => string.Join(",", this);

    public IEnumerator<string?> GetEnumerator()
    {
        yield return Rewarded;
        yield return Interstitial;
        yield return Banner;
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public bool Equals(AdUnitConfig? other) => other is not null && this.SequenceEqual(other);

    public override bool Equals(object? obj) => Equals(obj as AdUnitConfig);

    public override int GetHashCode() => HashCode.Combine(Rewarded, Interstitial, Banner);
}
