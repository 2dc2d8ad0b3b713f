namespace TovraSDK;

/// <summary>What the back end last reported about a player's rewards. Moments are milliseconds since 1970.</summary>
public sealed partial class UserRewardConfig
{
    /// <summary>Whom it was asked for.</summary>
    public required Auth.UserSnapshot User { get; init; }

    /// <summary>How many more rewards this period has.</summary>
    public int PartyPower { get; init; }

    /// <summary>The points that the next reward will bring.</summary>
    public int NextReward { get; init; }

    /// <summary>The party power that a period begins with.</summary>
    public int MaxPartyPower { get; init; }

    /// <summary>Whether this period has no more rewards.</summary>
    public bool HasEarnedMaxLoyaltyPoints { get; init; }

    /// <summary>When this period began.</summary>
    public long LastRewardPeriodResetAt { get; init; }

    /// <summary>When the next one begins.</summary>
    public long NextRewardPeriodResetAt { get; init; }

    public bool SurveysEnabled { get; init; }

    /// <summary>By what points are multiplied now; 1 is none.</summary>
    public float Multiplier { get; init; }

    /// <summary>Until when.</summary>
    public long MultiplierExpiresAt { get; init; }

    /// <summary>The balance. It can be corrected until the next report.</summary>
    public int TovraPoints { get; set; }

    /// <summary>The balance's worth in Bitcoin, as it is shown.</summary>
    public string? TovraPointsBTCValue { get; init; }

    /// <summary>The balance's worth in dollars, as it is shown.</summary>
    public string? TovraPointsUSDValue { get; init; }

    /// <summary>When the player agreed to the terms, as the back end knows it.</summary>
    public double TermsAgreedAt { get; init; }

    /// <summary>To which version of them.</summary>
    public string? TermsVersion { get; init; }

    /// <summary>Whether the player may be asked to rate the app.</summary>
    public bool IsRatingAvailable { get; init; }

    /// <summary>The network on which the player is asked to follow us.</summary>
    public string? FollowNetwork { get; init; }

    /// <summary>The points for that.</summary>
    public int FollowTovraReward { get; init; }

    /// <summary>The network for which a reward is still to be announced.</summary>
    public string? NotifyRewardFollowNetwork { get; init; }

    /// <summary>The points of that; 0 when there is nothing to announce.</summary>
    public int NotifyRewardFollowTovraReward { get; init; }

    public int CreatorPoints { get; init; }

    public int TimeUntilNextRewardSeconds { get; init; }

    public int TimeUntilNextAdSeconds { get; init; }

    /// <summary>The ads of this player.</summary>
    public required AdUnitConfig AdUnits { get; init; }

    /// <summary>What the notification centre has for this player, as it was sent.</summary>
    public IReadOnlyDictionary<string, object?>? NotificationCenterData { get; init; }

    /// <summary>Whether the notification centre has unread messages.</summary>
    public bool HasNewMessages { get; init; }

    /// <summary>Whether the player was a guest when this was read.</summary>
    public bool IsLimitedAccount { get; init; }

    /// <summary>The public profile, if there is one.</summary>
    public UserProfile? Profile { get; init; }

    public required QuestConfig QuestConfig { get; init; }

    public required StreakConfig StreakConfig { get; init; }

    public double B3Balance { get; init; }

    /// <summary>The multiplier with at most three decimals.</summary>
    public string FormattedMultiplier => GetFormattedMultiplier(Multiplier);

    /// <summary>A multiplier with at most three decimals.</summary>
    public static string GetFormattedMultiplier(float multiplier) => multiplier.ToString("0.###");

    /// <summary>The messages that pop up by themselves, by key, as they were sent.</summary>
    public IReadOnlyDictionary<string, object?>? PopupMessages() => NotificationCenterData?.Dictionary("popupMessages");

    /// <summary>Whether there are any.</summary>
    public bool HasPopupMessages() => PopupMessages() is { Count: > 0 };

    /// <summary>Whether the player is still the one it was asked for.</summary>
    public bool IsForCurrentUser() => Auth.User.IsSame(User);

    /// <summary>The values, for the log.</summary>
    public override string ToString() => string.Join(", ",
        $"PartyPower: {PartyPower}, NextReward: {NextReward}, MaxPartyPower: {MaxPartyPower}",
        $"HasEarnedMaxLoyaltyPoints: {HasEarnedMaxLoyaltyPoints}",
        $"LastRewardPeriodResetAt: {LastRewardPeriodResetAt}, NextRewardPeriodResetAt: {NextRewardPeriodResetAt}",
        $"SurveysEnabled: {SurveysEnabled}, Multiplier: {Multiplier}, MultiplierExpiresAt: {MultiplierExpiresAt}",
        $"TovraPoints: {TovraPoints}, TovraPointsBTCValue: {TovraPointsBTCValue}, TovraPointsUSDValue: {TovraPointsUSDValue}",
        $"TermsAgreedAt: {TermsAgreedAt}, TermsVersion: {TermsVersion}, IsRatingAvailable: {IsRatingAvailable}",
        $"FollowNetwork: {FollowNetwork}, FollowTovraReward: {FollowTovraReward}",
        $"NotifyRewardFollowNetwork: {NotifyRewardFollowNetwork}, NotifyRewardFollowTovraReward: {NotifyRewardFollowTovraReward}",
        $"AdUnits: {AdUnits}");
}
