namespace TovraSDK;

/// <summary>What the back end last reported about a player's rewards. Moments are milliseconds since 1970.</summary>
public sealed class UserRewardConfig
{
    /// <summary>The player whose rewards these are.</summary>
    public required Auth.UserSnapshot User { get; init; }

    /// <summary>How many more rewards this period has.</summary>
    public int PartyPower { get; init; }

    /// <summary>The points that the next reward will bring.</summary>
    public int NextReward { get; init; }

    /// <summary>The party power that a period begins with.</summary>
    public int MaxPartyPower { get; init; }

    /// <summary>Whether this period has no more rewards.</summary>
    public bool HasEarnedMaxLoyaltyPoints { get; init; }

    /// <summary>When this period began, in milliseconds since 1970.</summary>
    public long LastRewardPeriodResetAt { get; init; }

    /// <summary>When the next period begins, in milliseconds since 1970.</summary>
    public long NextRewardPeriodResetAt { get; init; }

    /// <summary>Whether nothing can be earned until the next period begins.</summary>
    public bool IsWaitingForNextPeriod => HasEarnedMaxLoyaltyPoints && LastRewardPeriodResetAt < NextRewardPeriodResetAt
        && App.Clock.GetUtcNow().ToUnixTimeMilliseconds() <= NextRewardPeriodResetAt;

    public bool SurveysEnabled { get; init; }

    /// <summary>By what points are multiplied now; 1 is none.</summary>
    public float Multiplier { get; init; }

    /// <summary>Until when points are multiplied, in milliseconds since 1970.</summary>
    public long MultiplierExpiresAt { get; init; }

    /// <summary>The player's balance. It can be corrected until the next report.</summary>
    public int TovraPoints { get; set; }

    /// <summary>The balance's worth in Bitcoin, as it is shown.</summary>
    public string? TovraPointsBTCValue { get; init; }

    /// <summary>The balance's worth in dollars, as it is shown.</summary>
    public string? TovraPointsUSDValue { get; init; }

    /// <summary>When the player agreed to the terms, as the back end knows it, in milliseconds since 1970.</summary>
    public double TermsAgreedAt { get; init; }

    /// <summary>The version of the terms that the player agreed to, as the back end knows it.</summary>
    public string? TermsVersion { get; init; }

    /// <summary>Whether the player may be asked to rate the app.</summary>
    public bool IsRatingAvailable { get; init; }

    /// <summary>The network on which the player is asked to follow us.</summary>
    public string? FollowNetwork { get; init; }

    /// <summary>The points that the player gets for following us.</summary>
    public int FollowTovraReward { get; init; }

    /// <summary>The network for which a reward for following us is still to be announced.</summary>
    public string? NotifyRewardFollowNetwork { get; init; }

    /// <summary>The points of a reward for following us that is still to be announced; 0 when there is none.</summary>
    public int NotifyRewardFollowTovraReward { get; init; }

    /// <summary>Whether a reward for following us is still to be announced.</summary>
    public bool HasFollowReward => NotifyRewardFollowNetwork is not (null or "") && NotifyRewardFollowTovraReward != 0;

    public int CreatorPoints { get; init; }

    public int TimeUntilNextRewardSeconds { get; init; }

    public int TimeUntilNextAdSeconds { get; init; }

    /// <summary>The ids of the places for ads that this player sees.</summary>
    public required AdUnitConfig AdUnits { get; init; }

    /// <summary>What the notification centre has for this player, as it was sent.</summary>
    public IReadOnlyDictionary<string, object?>? NotificationCenterData { get; init; }

    /// <summary>Whether the notification centre has unread messages.</summary>
    public bool HasNewMessages { get; init; }

    /// <summary>Whether the player was a guest when the rewards were read.</summary>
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

    /// <summary>Whether there are messages that pop up by themselves.</summary>
    public bool HasPopupMessages() => PopupMessages() is { Count: > 0 };

    /// <summary>Whether these are the rewards of the player who is signed in now.</summary>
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

    /// <summary>Reads the reply of a function that reports the rewards: all of it, or it fails.</summary>
    public static UserRewardConfig From(Auth.UserSnapshot requestingUser, CallResult result)
    {
        ArgumentNullException.ThrowIfNull(requestingUser);
        var data = result.Reply(nameof(UserRewardConfig));
        var adUnits = data.Dictionary("adUnitIdList") ?? throw new ArgumentException("UserRewardConfig::From: result is missing ad unit ids");
        return new()
        {
            User = requestingUser,
            Profile = data.ContainsKey("profile") ? UserProfile.From(data) : null,
            StreakConfig = StreakConfig.From(data),
            QuestConfig = QuestConfig.From(data),
            PartyPower = data.Int("partyPower"),
            NextReward = data.Int("nextReward"),
            MaxPartyPower = data.Int("maxPartyPower"),
            LastRewardPeriodResetAt = data.Long("lastRewardPeriodResetAt"),
            NextRewardPeriodResetAt = data.Long("nextRewardPeriodResetAt"),
            HasEarnedMaxLoyaltyPoints = data.Flag("hasEarnedMaxLoyaltyPoints"),
            SurveysEnabled = data.Flag("surveysEnabled"),
            Multiplier = data.Float("multiplier"),
            MultiplierExpiresAt = data.Long("multiplierExpiresAt"),
            TovraPoints = data.Int("tovraPoints"),
            TovraPointsBTCValue = data.Text("tovraPointsBTCValue"),
            TovraPointsUSDValue = data.Text("tovraPointsUSDValue"),
            TermsAgreedAt = data.Long("termsAgreedAt"),
            TermsVersion = data.Text("termsVersion"),
            IsRatingAvailable = data.Flag("isRatingAvailable"),
            FollowNetwork = data.Text("followNetwork"),
            FollowTovraReward = data.Int("followTovraReward"),
            NotifyRewardFollowNetwork = data.Text("notifyRewardFollowNetwork"),
            NotifyRewardFollowTovraReward = data.Int("notifyRewardFollowTovraReward"),
            CreatorPoints = data.Int("creatorPoints"),
            TimeUntilNextRewardSeconds = data.Int("timeUntilNextRewardSeconds"),
            TimeUntilNextAdSeconds = data.Int("timeUntilNextAdSeconds"),
            AdUnits = AdUnitConfig.From(adUnits),
            NotificationCenterData = data.Dictionary("notificationCenter"),
            HasNewMessages = data.Flag("newMessages"),
            IsLimitedAccount = Auth.User.IsLimitedAccount,
            B3Balance = data.Double("b3Balance"),
        };
    }
}
