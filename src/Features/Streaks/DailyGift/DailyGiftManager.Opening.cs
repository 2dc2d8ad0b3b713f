/*
 * Runs the gift from closed window to counted balance. OpenRewardWindow keeps the old balance in
 * CurrentNumber and ties the gift's button to Open. Open refreshes the player's data, then sets
 * the range from InitialNumber to DesiredNumber, through which CountUp moves CurrentNumber. Both
 * SetUpPoints and Open replace userReward after an await, so they test it for null again before
 * use.
 */
namespace TovraSDK;

// How the gift is opened, and the balance that counts up then.
public sealed partial class DailyGiftManager
{
    /// <summary>
    /// Set by Open once the new balance is known, and recomputed by CountUp at each step.
    /// </summary>
    bool pointsChanging;

    /// <summary>The balance, which counts up.</summary>
    public required Label NumPoints { get; init; }

    /// <summary>Takes all presses while the player has to wait.</summary>
    public required SceneObject loadScreen { get; init; }
    public required CoinFlyAnimation coinAnimation { get; init; }

    /// <summary>Which part of the way the balance counts up in a second.</summary>
    public float AnimationTime { get; init; } = 0.6f;
    public double InitialNumber { get; set; }
    public double CurrentNumber { get; set; }
    public double DesiredNumber { get; set; }

    /// <summary>Notes the balance from before the gift.</summary>
    public async void SetUpPoints()
    {
        userReward = await UserDataManager.Instance.GetUserRewardConfig();
        if (IsDestroyed || !IsDailyGiftAvailable || userReward is null) return;
        Preferences.SetInt(FollowButtonManager.CurrentPointsKey, userReward.TovraPoints);
        (InitialNumber, DesiredNumber) = (CurrentNumber, userReward.TovraPoints);
    }

    /// <summary>Shows the gift, still closed.</summary>
    public void OpenRewardWindow()
    {
        try
        {
            // A null userReward throws here, and the catch turns that into the failure alert
            // before the window is shown.
            CurrentNumber = userReward!.TovraPoints;
            var gift = rewardWindow.Children[0];
            var open = gift.Find("Icon - Reward")!.Get<Button>()!.Clicked;
            // The window can be opened again; without clearing, one press would run Open once for
            // each earlier opening.
            open.Clear();
            open.Add(Open);
            gift.Children[0].Find("amount")!.Get<Label>()!.Text = $"{DailyGiftReward}";
            rewardWindow.Active = true;
        }
        catch (Exception e)
        {
            Log.Error($"DailyGiftManager - Exception:{e}");
            TellFailure();
        }
    }

    async void Open()
    {
        if (userReward is null || DailyGiftReward == 0)
        {
            Log.Info("DailyGiftManager: Daily Gift Reward is 0 or userReward is null");
            return;
        }
        Log.Info("DailyGiftManager: User opened gift.");
        loadScreen.Active = true;
        await UserDataManager.Instance.UpdateUserRewardConfig(); // The balance with the gift.
        userReward = await UserDataManager.Instance.GetUserRewardConfig();
        if (IsDestroyed) return;
        // Comes before the next check, so that its early return doesn't leave the screen taking
        // presses.
        loadScreen.Active = false;
        if (NotifyRewardDailyGiftReward <= 0 || userReward is null)
        {
            Log.Info($"DailyRewardManager: NotifyRewardDailyGiftReward{NotifyRewardDailyGiftReward}");
            return;
        }
        (InitialNumber, DesiredNumber, pointsChanging) = (CurrentNumber, userReward.TovraPoints, true);
        // CurrentNumber still holds the balance from OpenRewardWindow, so 500 before and 650 now
        // logs a gift of 150.
        Log.Info($"Daily Gift Manager: User received gift on: {Now:D}; at {Now:T}. Gift Amount:  {DesiredNumber - InitialNumber}");
        coinAnimation.Animate();
        rewardWindow.Children[0].Get<PlayAudio>()?.PlaySound();
    }

    void CountUp()
    {
        CurrentNumber = FollowButtonManager.Approach(CurrentNumber, InitialNumber, DesiredNumber, AnimationTime);
        // The cast cuts off the fraction: 149.9 is shown as 149.
        NumPoints.Text = Formatting.FormatTovraPoints((int)CurrentNumber);
        // An exact comparison: counting ends only when Approach returns DesiredNumber itself, not
        // a value near it.
        pointsChanging = CurrentNumber != DesiredNumber;
    }

    static void TellFailure() => new Alert("Daily Gift Reward Failed", "Oops..something went wrong on our end. Please try again.", cancelable: true)
        .SetPositiveButton("Try Again", null, dismissOnClick: true).Show();
}
