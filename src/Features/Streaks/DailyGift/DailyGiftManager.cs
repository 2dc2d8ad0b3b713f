namespace TovraSDK;

/// <summary>
/// A gift for each day of a season in December 2021. It rests: the back end has no such gifts, so nobody sets what would make one
/// available.
/// </summary>
public sealed class DailyGiftManager : SingleInstance<DailyGiftManager>
{
    const string CurrentPointsKey = "CurrentPoints";

    static readonly DateTime firstDay = December(14), end = December(26);

    readonly Countdown untilGift = new(left => left.ToString(left.Days > 0 ? @"dd\:hh\:mm\:ss" : @"hh\:mm\:ss"));
    UserRewardConfig? userReward;
    DailyGiftInactiveButton? inactiveGiftButton;
    bool resetDay, startDailyGiftCountDown, startDailyGiftActiveCountdown;

    /// <summary>When the season begins and ends, in December 2021.</summary>
    public int startDay, startHour, startMinute, startSecond, endDay, endHour, endMinute, endSecond;

    /// <summary>Shows the gift. Its first child has a button "Icon - Reward"; that child's first child tells the "amount".</summary>
    public required SceneObject rewardWindow { get; init; }

    public required Template<DailyGiftActiveButton> dailyGiftButtonActiveTemplate { get; init; }

    public required Template<DailyGiftInactiveButton> dailyGiftButtonInactiveTemplate { get; init; }

    /// <summary>The place of the button, hidden while there is no gift.</summary>
    public required SceneObject dailyGiftCointainer { get; init; }

    /// <summary>Whether the season is on.</summary>
    public bool active { get; set; }

    public bool IsDailyGiftEnabled { get; set; }

    public bool IsDailyGiftAvailable { get; set; }

    /// <summary>The points of today's gift.</summary>
    public int DailyGiftReward { get; set; }

    /// <summary>When the next gift comes, in milliseconds since 1970.</summary>
    public long NextDailyGiftAvailableAt { get; set; }

    /// <summary>The points of a gift that is still to be announced.</summary>
    public int NotifyRewardDailyGiftReward { get; set; }

    static DateTime Now => App.Clock.GetUtcNow().UtcDateTime;

    /// <summary>Shows what there is today.</summary>
    public async void CheckForGift()
    {
        Log.Info("DailyGiftManager: Checking for gift");
        userReward = await UserDataManager.Instance.GetUserRewardConfig();
        if (IsDestroyed) return;
        ClearGiftButtons();
        if (rewardWindow.Active) Log.Info("DailyGift: Delete open alert window during media swap");
        rewardWindow.Active = false;
        Initialize();
    }

    /// <summary>Shows what there is on a new day.</summary>
    public async void CheckForDailyReset()
    {
        if (!active)
        {
            Log.Info("DailyGiftManager: Daily gift is no longer active");
            return;
        }
        await UserDataManager.Instance.UpdateUserRewardConfig();
        if (!IsDestroyed) CheckForGift();
    }

    /// <summary>Makes the button for the gift, or for the time until there is one.</summary>
    public void Initialize()
    {
        if (userReward is null) return;
        ClearGiftButtons();
        if (!IsDailyGiftEnabled)
        {
            Log.Info($"DailyGiftManager: date not between start and end date - Date:{Now}");
            dailyGiftCointainer.Active = false;
            return;
        }
        var isSeason = Now >= firstDay && Now < end;
        (startDailyGiftCountDown, startDailyGiftActiveCountdown) = (!IsDailyGiftAvailable, IsDailyGiftAvailable);
        if (IsDailyGiftAvailable)
        {
            var day = isSeason ? Now.Day - firstDay.Day + 1 : 0;
            dailyGiftCointainer.Active |= isSeason;
            dailyGiftButtonActiveTemplate.Spawn(dailyGiftCointainer).CreateDailyGiftActiveButton(day, DailyGiftReward);
            Log.Info($"DailyGiftManager: Creating daily gift active button; Current day = {day}");
            return;
        }
        dailyGiftCointainer.Active |= isSeason || Now >= December(startDay, startHour, startMinute, startSecond) && Now <= December(endDay, endHour, endMinute, endSecond);
        inactiveGiftButton = dailyGiftButtonInactiveTemplate.Spawn(dailyGiftCointainer);
        inactiveGiftButton.CreateDailyGiftInactiveButton();
        Log.Info("DailyGiftManager: Creating daily gift inactive button");
    }

    protected override void Step()
    {
        if (startDailyGiftCountDown || startDailyGiftActiveCountdown) WatchTheDay();
    }

    static DateTime December(int day, int hour = 0, int minute = 0, int second = 0) => new(2021, 12, day, hour, minute, second, DateTimeKind.Utc);

    void WatchTheDay()
    {
        if (userReward is null || NextDailyGiftAvailableAt <= 0) return;
        if (untilGift.Show(NextDailyGiftAvailableAt, startDailyGiftCountDown && inactiveGiftButton is { } button ? [button.timeRemainingText] : []) || resetDay) return;
        Log.Info("DailyGift: Day reset");
        (resetDay, startDailyGiftCountDown) = (true, false);
        CheckForDailyReset();
    }

    void ClearGiftButtons()
    {
        dailyGiftCointainer.DestroyAllChildren();
        inactiveGiftButton = null;
    }

    // How the gift is opened, and the balance that counts up then.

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
        Preferences.SetInt(CurrentPointsKey, userReward.TovraPoints);
        (InitialNumber, DesiredNumber) = (CurrentNumber, userReward.TovraPoints);
    }

    /// <summary>Shows the gift, still closed.</summary>
    public void OpenRewardWindow()
    {
        try
        {
            CurrentNumber = userReward!.TovraPoints;
            var gift = rewardWindow.Children[0];
            gift.Find("Icon - Reward")!.Get<Button>()!.Clicked.Replace(Open);
            gift.Children[0].Find("amount")!.Get<Label>()!.Text = $"{DailyGiftReward}";
            rewardWindow.Active = true;
        }
        catch (Exception e)
        {
            Log.Error($"DailyGiftManager - Exception:{e}");
            Alert.Tell("Daily Gift Reward Failed", "Oops..something went wrong on our end. Please try again.", "Try Again");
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
        loadScreen.Active = false;
        if (NotifyRewardDailyGiftReward <= 0 || userReward is null)
        {
            Log.Info($"DailyRewardManager: NotifyRewardDailyGiftReward{NotifyRewardDailyGiftReward}");
            return;
        }
        (InitialNumber, DesiredNumber) = (CurrentNumber, userReward.TovraPoints);
        Log.Info($"Daily Gift Manager: User received gift on: {Now:D}; at {Now:T}. Gift Amount:  {DesiredNumber - InitialNumber}");
        coinAnimation.Animate();
        rewardWindow.Children[0].Get<PlayAudio>()?.PlaySound();
        Timeline.Change(() => 0, CountUp, 1, 1 / AnimationTime, from: 0).OwnedBy(this).Play();
    }

    void CountUp(float part)
    {
        CurrentNumber = double.Lerp(InitialNumber, DesiredNumber, part);
        NumPoints.Text = Formatting.FormatTovraPoints((int)CurrentNumber);
    }
}
