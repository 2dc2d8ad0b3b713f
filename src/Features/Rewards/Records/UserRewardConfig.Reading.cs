/*
 * Turns the reply of a reward call into a UserRewardConfig that belongs to the player who asked.
 * The nested records for streak, quest and profile read from the same reply dictionary as the
 * plain values, so one reply fills the whole object. LevelCompletedResult.From passes its own
 * reply through here too.
 */
namespace TovraSDK;

public sealed partial class UserRewardConfig
{
    /// <summary>Reads the reply of a function that reports the rewards: all of it, or it fails.</summary>
    public static UserRewardConfig From(Auth.UserSnapshot requestingUser, CallResult result)
    {
        // Checked before the reply is read, because IsForCurrentUser later compares this snapshot
        // with the player who is signed in.
        ArgumentNullException.ThrowIfNull(requestingUser);
        var data = result.Reply(nameof(UserRewardConfig));
        // Looked up ahead of the other values, so that a reply without ad units fails with this
        // message before anything is built; a missing profile, by contrast, only leaves Profile
        // null.
        var adUnits = data.Dictionary("adUnitIdList") ?? throw new ArgumentException("UserRewardConfig::From: result is missing ad unit ids");
        // UserProfile.From gets the whole reply, not the "profile" entry, while AdUnitConfig.From
        // gets just its own dictionary. IsLimitedAccount is the one value taken from Auth.User at
        // the moment of reading, not from the reply or requestingUser.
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
