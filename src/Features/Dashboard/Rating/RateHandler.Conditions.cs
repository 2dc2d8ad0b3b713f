namespace TovraSDK;

// When the moment is good.
public sealed partial class RateHandler
{
    /// <summary>Decides whether the player is asked; a registered service with this interface takes the place of the default.</summary>
    public interface IRateConditionController
    {
        /// <summary>Whether to ask the player now.</summary>
        bool CanUserRateGame(RateContext context);
    }

    /// <summary>Asks players who have an account and some wins, a week after the last time at the earliest.</summary>
    public class DefaultRateConditionController : IRateConditionController
    {
        /// <summary>Whether the back end lets players be asked.</summary>
        public virtual bool IsRatingAvailable => UserDataManager.Instance.UserRewardConfig is { IsRatingAvailable: true };

        /// <summary>Whether guests are asked, too.</summary>
        public virtual bool LimitedAccountsAllowed => false;

        /// <summary>Whether the player knows the game well enough.</summary>
        public virtual bool HasMadeEnoughProgress
        {
            get
            {
                if (GameConfig.HasLevels) return Preferences.GetInt("OpenLevel", 1) >= GameConfig.MinRatingLevel;
                var wins = Preferences.GetInt("NumWins", 0);
                Log.Info($"Rating - Won games: {wins}/{GameConfig.MinRatingWins}");
                return wins >= GameConfig.MinRatingWins;
            }
        }

        /// <summary>Whether the player was left in peace for long enough.</summary>
        public bool HasEnoughTimeElapsed => (App.Clock.GetUtcNow().UtcDateTime - LastRatingShown).TotalDays >= kDAYS_BETWEEN_RATING_REQUESTS;

        /// <summary>Whether the player isn't annoyed by a loss. In this game everybody loses in the end, so that doesn't count.</summary>
        public bool HasWonLastLevelPlayed => UserDataManager.Instance.WonLastLevelPlayed || GameConfig.GameName == "Pelmora";

        /// <inheritdoc/>
        public virtual bool CanUserRateGame(RateContext context)
        {
            var obstacle = !UserDataManager.IsCreated ? "udm is null"
                : !LimitedAccountsAllowed && Auth.User.IsLimitedAccount ? "limited account not allowed to rate"
                : !HasWonLastLevelPlayed ? "user did not win the last level"
                : !HasEnoughTimeElapsed ? "not enough time has passed"
                : !IsRatingAvailable ? "rating is not available"
                : !HasMadeEnoughProgress ? "user hasn't made enough progress yet"
                : null;
            if (obstacle is not null) log.LogVerbose(obstacle);
            return obstacle is null;
        }
    }
}
