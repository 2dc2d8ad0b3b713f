namespace TovraSDK;

/// <summary>Turns all streak points into points, once it is time. The window that reveals them is there while the back end is asked.</summary>
public sealed class StreakPointClaimButton : Component
{
    const string kCLAIM_STREAK_POINTS_FUNC_NAME = "tovrasdk-redeemStreakPoints",
        kTOO_SOON_ERROR = "It's not time yet to collect your streak points. Check back when the timer runs out!",
        kBELOW_MINIMUM_POINTS_ERROR = "Looks like you don't have any streak points to claim right now. Keep playing to earn more!";
    const float kSTREAM_NORMAL_TIME = 3, kSTREAM_TIME_100_K_OR_MORE = 6, kSTREAM_TIME_MILLION_OR_MORE = 10;
    const int kFAKE_DELAY_WHEN_TESTING = 500, kFAKE_STREAK_POINTS_WHEN_TESTING = 12345;

    static readonly ITovraCustomLogger log = ULogPrefixer.Get<StreakPointClaimButton>();

    bool _claimable;

    /// <summary>Raised when the points are claimed.</summary>
    public Signal onStreakPointsClaimed { get; init; } = new();

    public required ClaimButton ownButton { get; init; }

    public required LockDisplay lockDisplay { get; init; }

    /// <summary>Lets the button shine while "Shining" is on.</summary>
    public required Animator ownAnimator { get; init; }

    public required Template<RedeemTovraPointGiftWindow> redeemTovraPointWindowTemplate { get; init; }

    public required SoundClip clickSound { get; init; }

    public required SoundClip rejectSound { get; init; }

    public required SoundEffectsChannel soundEffectsChannel { get; init; }

    /// <summary>Whether there are points to claim, and it is time.</summary>
    public bool Claimable
    {
        set
        {
            ownButton.SetState(value ? ClaimButton.State.Claimable : ClaimButton.State.NotClaimable, "");
            lockDisplay.IsLocked = !value;
            _claimable = value;
            ShowShining();
        }
    }

    public void SetClaimable() => Claimable = true;

    public void SetNotClaimable() => Claimable = false;

    /// <summary>The player wants the points.</summary>
    public void OnClaimButtonPressed() => ClaimStreakPoints(testing: false);

    /// <summary>Shows what a claim looks like, for developers.</summary>
    public void TestClaimAnimation() => ClaimStreakPoints(testing: true);

    /// <summary>How long points stream in, in seconds.</summary>
    public static float GetDuration(int points) => points switch
    {
        < 100_000 => kSTREAM_NORMAL_TIME,
        < 1_000_000 => kSTREAM_TIME_100_K_OR_MORE,
        _ => kSTREAM_TIME_MILLION_OR_MORE,
    };

    protected override void Enabled() => ShowShining();

    static void HandleResponseCode(StreakRewardStatusCode code, RedeemTovraPointGiftWindow window)
    {
        switch (code)
        {
            case StreakRewardStatusCode.Redeemed: break;
            case StreakRewardStatusCode.TooSoon: Tell(kTOO_SOON_ERROR); break;
            case StreakRewardStatusCode.BelowMinimumPoints: Tell(kBELOW_MINIMUM_POINTS_ERROR); break;
            default: Alert.SomethingWentWrong(window.CloseAndDestroy).Show(); break;
        }

        void Tell(string message) => new Alert("Error", message, cancelable: true).SetPositiveButton("Okay", window.CloseAndDestroy).Show();
    }

    void ShowShining()
    {
        if (ownAnimator.Object.ActiveInScene) ownAnimator.Set("Shining", _claimable);
    }

    async void ClaimStreakPoints(bool testing)
    {
        if (!testing && !_claimable)
        {
            soundEffectsChannel.PlaySound(rejectSound);
            lockDisplay.Jiggle();
            return;
        }
        soundEffectsChannel.PlaySound(clickSound);
        var window = redeemTovraPointWindowTemplate.Spawn();
        using var life = this.DestroyedOrExitedCancellationToken(out var token);
        try
        {
            ownButton.Interactable = false;
            var previous = UserDataManager.Instance.UserRewardConfig!.TovraPoints;
            token.ThrowIfCancellationRequested();
            if (testing)
            {
                await Task.Delay(TimeSpan.FromMilliseconds(kFAKE_DELAY_WHEN_TESTING), App.Clock, token);
                window.SetComplete(previous, previous + kFAKE_STREAK_POINTS_WHEN_TESTING, kSTREAM_NORMAL_TIME);
                onStreakPointsClaimed.Raise();
            }
            else await Claim(window, previous, token);
        }
        catch (Exception e)
        {
            log.Log(e, nameof(ClaimStreakPoints));
            if (App.Running) Alert.SomethingWentWrong(window.CloseAndDestroy).Show();
        }
        finally
        {
            if (!ownButton.IsDestroyed) ownButton.Interactable = true;
        }
    }

    async Task Claim(RedeemTovraPointGiftWindow window, int previous, CancellationToken token)
    {
        log.Log($"Attempting claim of {UserDataManager.Instance.UserRewardConfig?.StreakConfig.Points ?? 0} streak points");
        var answer = await CloudFunctions.CallHttpsFunctionAsync<RedeemStreakPointsResponse, RedeemStreakPointsResult, StreakRewardStatusCode>(
            kCLAIM_STREAK_POINTS_FUNC_NAME, options: CloudFunctions.Paying);
        token.ThrowIfCancellationRequested();
        if (!answer.Success)
        {
            log.LogError($"Failed to claim streak points: {answer.ResponseCode}");
            HandleResponseCode(answer.ResponseCode, window);
            UserDataManager.Instance.UpdateUserRewardConfigFireAndForget();
            return;
        }
        var result = answer.Result;
        log.LogEvent("claimed_streak_pts");
        log.Log($"Successfully claimed {result.RedeemedStreakPoints} streak points");
        log.Log($"New tovra point total: {result.UpdatedTovraPoints} (from {previous})");
        UserDataManager.Instance.UpdateUserRewardConfigFireAndForget(forceUpdate: true);
        window.SetComplete(previous, result.UpdatedTovraPoints, GetDuration(result.RedeemedStreakPoints));
        onStreakPointsClaimed.Raise();
    }

    // What the back end says to a claim.

    /// <summary>How the back end answers a claim.</summary>
    public enum StreakRewardStatusCode { Redeemed, TooSoon, BelowMinimumPoints }

    /// <summary>What a claim has brought.</summary>
    /// <param name="StatusCode">How the back end has answered.</param>
    /// <param name="RedeemedStreakPoints">The streak points that became points.</param>
    /// <param name="UpdatedTovraPoints">The player's points now.</param>
    public sealed record RedeemStreakPointsResult(StreakRewardStatusCode StatusCode, int RedeemedStreakPoints, int UpdatedTovraPoints);

    /// <summary>The answer to a claim.</summary>
    public sealed class RedeemStreakPointsResponse : ServerResponse<RedeemStreakPointsResult, StreakRewardStatusCode>
    {
        /// <summary>Knows the texts of all outcomes.</summary>
        public RedeemStreakPointsResponse()
        {
            AddResponseMapping("REDEEMED", StreakRewardStatusCode.Redeemed);
            AddResponseMapping("TOO_SOON", StreakRewardStatusCode.TooSoon);
            AddResponseMapping("BELOW_MINIMUM_POINTS", StreakRewardStatusCode.BelowMinimumPoints);
        }

        public override bool Success => ResponseCode == StreakRewardStatusCode.Redeemed;

        protected override string ResultCodeKeyName => "status";

        protected override RedeemStreakPointsResult ParseResultFrom(IReadOnlyDictionary<string, object?> data) =>
            new(ResponseCode, data.Int("redeemedStreakPoints"), data.Int("updatedTovraPoints"));
    }
}
