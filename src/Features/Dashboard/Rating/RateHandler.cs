using System.Globalization;

namespace TovraSDK;

/// <summary>Asks the player to rate the app: at a good moment, once a run at most, and not again for a week.</summary>
public sealed class RateHandler : Singleton<RateHandler, DefaultFactory<RateHandler>>
{
    const string kLAST_RATING_SHOWN = "lastRatingShown";
    const int kDAYS_BETWEEN_RATING_REQUESTS = 7;

    static readonly ITovraCustomLogger log = ULogPrefixer.Get<RateHandler>();

    static RateHandler() => App.OnReset(() => HasRequestedRating = false);

    /// <summary>What the player has just done.</summary>
    public enum RateContext { DashboardAuth, EnteredDashboard, GameWin }

    /// <summary>Whether the player was asked in this run.</summary>
    public static bool HasRequestedRating { get; set; }

    // Kept as one number, which also tells that it is UTC. One that can't be read counts as never.
    static DateTime LastRatingShown
    {
        get
        {
            if (!long.TryParse(Preferences.GetText(kLAST_RATING_SHOWN, ""), NumberStyles.Integer, CultureInfo.InvariantCulture, out var packed)) return DateTime.UnixEpoch;
            try { return DateTime.FromBinary(packed); }
            catch (ArgumentException) { return DateTime.UnixEpoch; }
        }
        set
        {
            Preferences.SetText(kLAST_RATING_SHOWN, value.ToBinary().ToString(CultureInfo.InvariantCulture));
            Preferences.Save();
        }
    }

    /// <summary>Asks the player if this is a good moment: the registered <see cref="IRateConditionController"/> decides, or the default one.</summary>
    public static void PossiblyPromptForRating(RateContext context)
    {
        if (HasRequestedRating)
        {
            log.LogVerbose("cannot rate because rating was already requested in this session");
            return;
        }
        var conditions = Instance.ResolveService<IRateConditionController>() ?? new DefaultRateConditionController();
        if (conditions.CanUserRateGame(context)) Instance.ShowRateDialog();
    }

    /// <summary>Asks the player now. It counts even if the store fails.</summary>
    public void ShowRateDialog()
    {
        LastRatingShown = App.Clock.GetUtcNow().UtcDateTime;
        HasRequestedRating = true;
        RequestRatingAndroid();
    }

    /// <summary>Lets the store ask the player, whatever was asked before.</summary>
    public void RequestRatingAndroid() => Run(Review());

    IEnumerator<Wait> Review()
    {
        Log.Info("RequestReviewFlow");
        var store = new ReviewManager();
        var request = store.RequestReviewFlow();
        yield return Wait.Until(() => request.IsCompleted);
        if (request.Result != ReviewError.None)
        {
            Log.Info($"review info error: {request.Result}");
            yield break;
        }
        Log.Info("LaunchReviewFlow");
        var launch = store.LaunchReviewFlow();
        yield return Wait.Until(() => launch.IsCompleted);
        if (launch.Result != ReviewError.None) Log.Info($"review launch error: {launch.Result}");
        else log.LogEvent("requested_rating", new("platform", GameConfig.GamePlatform), new("app_bundle_id", Device.BundleId.ToLowerInvariant()));
    }

    // When the moment is good.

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
