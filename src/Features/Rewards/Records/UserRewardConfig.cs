namespace TovraSDK;

/// <summary>
/// What the back end last reported about a player's rewards. Each value is read where it stands: all of them, or it fails. Moments are
/// milliseconds since 1970.
/// </summary>
public sealed class UserRewardConfig(Auth.UserSnapshot user, IReadOnlyDictionary<string, object?> data)
{
    readonly DateTimeOffset receivedAt = App.Clock.GetUtcNow();

    /// <summary>The player whose rewards these are.</summary>
    public Auth.UserSnapshot User { get; } = user;

    /// <summary>How many more rewards this period has.</summary>
    public int PartyPower { get; } = data.Int("partyPower");

    /// <summary>The points that the next reward will bring.</summary>
    public int NextReward { get; } = data.Int("nextReward");

    /// <summary>The party power that a period begins with.</summary>
    public int MaxPartyPower { get; } = data.Int("maxPartyPower");

    /// <summary>Whether this period has no more rewards.</summary>
    public bool HasEarnedMaxLoyaltyPoints { get; } = data.Flag("hasEarnedMaxLoyaltyPoints");

    /// <summary>When this period began, in milliseconds since 1970.</summary>
    public long LastRewardPeriodResetAt { get; } = data.Long("lastRewardPeriodResetAt");

    /// <summary>When the next period begins, in milliseconds since 1970.</summary>
    public long NextRewardPeriodResetAt { get; } = data.Long("nextRewardPeriodResetAt");

    /// <summary>Whether nothing can be earned until the next period begins.</summary>
    public bool IsWaitingForNextPeriod => HasEarnedMaxLoyaltyPoints && LastRewardPeriodResetAt < NextRewardPeriodResetAt
        && App.Clock.GetUtcNow().ToUnixTimeMilliseconds() <= NextRewardPeriodResetAt;

    public bool SurveysEnabled { get; } = data.Flag("surveysEnabled");

    /// <summary>By what points are multiplied now; 1 is none.</summary>
    public float Multiplier { get; } = data.Float("multiplier");

    /// <summary>Until when points are multiplied, in milliseconds since 1970.</summary>
    public long MultiplierExpiresAt { get; } = data.Long("multiplierExpiresAt");

    /// <summary>The player's balance. It can be corrected until the next report.</summary>
    public int TovraPoints { get; set; } = data.Int("tovraPoints");

    /// <summary>The balance's worth in Bitcoin, as it is shown.</summary>
    public string? TovraPointsBTCValue { get; } = data.Text("tovraPointsBTCValue");

    /// <summary>The balance's worth in dollars, as it is shown.</summary>
    public string? TovraPointsUSDValue { get; } = data.Text("tovraPointsUSDValue");

    /// <summary>When the player agreed to the terms, as the back end knows it, in milliseconds since 1970.</summary>
    public double TermsAgreedAt { get; } = data.Long("termsAgreedAt");

    /// <summary>The version of the terms that the player agreed to, as the back end knows it.</summary>
    public string? TermsVersion { get; } = data.Text("termsVersion");

    /// <summary>Whether the player may be asked to rate the app.</summary>
    public bool IsRatingAvailable { get; } = data.Flag("isRatingAvailable");

    /// <summary>The network on which the player is asked to follow us.</summary>
    public string? FollowNetwork { get; } = data.Text("followNetwork");

    /// <summary>The points that the player gets for following us.</summary>
    public int FollowTovraReward { get; } = data.Int("followTovraReward");

    /// <summary>The network for which a reward for following us is still to be announced.</summary>
    public string? NotifyRewardFollowNetwork { get; } = data.Text("notifyRewardFollowNetwork");

    /// <summary>The points of a reward for following us that is still to be announced; 0 when there is none. It can be corrected until the next report.</summary>
    public int NotifyRewardFollowTovraReward { get; set; } = data.Int("notifyRewardFollowTovraReward");

    /// <summary>Whether a reward for following us is still to be announced.</summary>
    public bool HasFollowReward => NotifyRewardFollowNetwork is not (null or "") && NotifyRewardFollowTovraReward != 0;

    public int CreatorPoints { get; } = data.Int("creatorPoints");

    public int TimeUntilNextRewardSeconds { get; } = data.Int("timeUntilNextRewardSeconds");

    public int TimeUntilNextAdSeconds { get; } = data.Int("timeUntilNextAdSeconds");

    /// <summary>The ids of the places for ads that this player sees.</summary>
    public AdUnitConfig AdUnits { get; } =
        AdUnitConfig.From(data.Dictionary("adUnitIdList") ?? throw new ArgumentException("UserRewardConfig::From: result is missing ad unit ids"));

    /// <summary>What the notification centre has for this player, as it was sent.</summary>
    public IReadOnlyDictionary<string, object?>? NotificationCenterData { get; } = data.Dictionary("notificationCenter");

    /// <summary>Whether the notification centre has unread messages.</summary>
    public bool HasNewMessages { get; } = data.Flag("newMessages");

    /// <summary>Whether the player was a guest when the rewards were read.</summary>
    public bool IsLimitedAccount { get; } = Auth.User.IsLimitedAccount;

    /// <summary>The public profile, if there is one.</summary>
    public UserProfile? Profile { get; } = data.ContainsKey("profile") ? UserProfile.From(data) : null;

    public QuestConfig QuestConfig { get; } = QuestConfig.From(data);

    public StreakConfig StreakConfig { get; } = StreakConfig.From(data);

    /// <summary>Whether a new day or a new period has begun since. What had begun before only tells that the clocks differ.</summary>
    public bool IsOutdated => HasComeSince(QuestConfig.NextResetTimeUtc) || HasComeSince(DateTimeOffset.FromUnixTimeMilliseconds(NextRewardPeriodResetAt));

    public double B3Balance { get; } = data.Double("b3Balance");

    /// <summary>The multiplier with at most three decimals.</summary>
    public string FormattedMultiplier => GetFormattedMultiplier(Multiplier);

    /// <summary>Reads the reply of a function that reports the rewards.</summary>
    public static UserRewardConfig From(Auth.UserSnapshot requestingUser, CallResult result)
    {
        ArgumentNullException.ThrowIfNull(requestingUser);
        return new(requestingUser, result.Reply(nameof(UserRewardConfig)));
    }

    /// <summary>A multiplier with at most three decimals.</summary>
    public static string GetFormattedMultiplier(float multiplier) => multiplier.ToString("0.###");

    /// <summary>The messages that pop up by themselves, by key, as they were sent.</summary>
    public IReadOnlyDictionary<string, object?>? PopupMessages() => NotificationCenterData?.Dictionary("popupMessages");

    /// <summary>Whether there are messages that pop up by themselves.</summary>
    public bool HasPopupMessages() => PopupMessages() is { Count: > 0 };

    /// <summary>Whether these are the rewards of the player who is signed in now.</summary>
    public bool IsForCurrentUser() => Auth.User.IsSame(User);

    bool HasComeSince(DateTimeOffset moment) => moment > receivedAt && moment <= App.Clock.GetUtcNow();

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
