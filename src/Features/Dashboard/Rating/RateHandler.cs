using System.Globalization;

namespace TovraSDK;

/// <summary>Asks the player to rate the app: at a good moment, once a run at most, and not again for a week.</summary>
public sealed partial class RateHandler : Singleton<RateHandler, DefaultFactory<RateHandler>>
{
    const string kLAST_RATING_SHOWN = "lastRatingShown";
    const int kDAYS_BETWEEN_RATING_REQUESTS = 7;

    static readonly ICustomLogger log = ULogPrefixer.Get<RateHandler>();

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
}
