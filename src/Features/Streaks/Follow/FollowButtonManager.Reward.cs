namespace TovraSDK;

// The thanks for a visit, and the balance that counts up then.
public sealed partial class FollowButtonManager
{
    internal const string CurrentPointsKey = "CurrentPoints";

    double _desiredNumber;
    bool _rewardShown, _pointsChanging, _claiming;

    /// <summary>Where the balance begins to count up.</summary>
    public double InitialNumber { get; set; }

    /// <summary>What the balance shows while it counts up.</summary>
    public double CurrentNumber { get; set; }

    /// <summary>Whether the balance on the dashboard waits for the thanks, or counts up after them: then it belongs to nobody else.</summary>
    public bool HoldsBalance => _claiming || _pointsChanging || UserDataManager.Instance.UserRewardConfig?.HasFollowReward == true;

    /// <summary>The balance from before a visit, which outlasts the app.</summary>
    static int HeldPoints
    {
        set
        {
            Preferences.SetInt(CurrentPointsKey, value);
            Preferences.Save();
        }
    }

    /// <summary>The balance to show until the player has been thanked. A visit on another device has left none here.</summary>
    public static int PointsBefore(UserRewardConfig rewards) =>
        Preferences.GetInt(CurrentPointsKey, rewards.TovraPoints - rewards.NotifyRewardFollowTovraReward);

    /// <summary>Lets the player wait for the thanks, if there are any.</summary>
    public async void SetUpPoints()
    {
        if (IsDestroyed) return;
        Log.Info("FollowButtonManager : Setting Up Dashboard points");
        _userReward = UserDataManager.Instance.UserRewardConfig ?? await UserDataManager.Instance.GetUserRewardConfig();
        if (IsDestroyed || _rewardShown || _userReward is not { HasFollowReward: true }) return;
        LoadScreenVisible = true;
        (InitialNumber, _desiredNumber) = (CurrentNumber, _userReward.TovraPoints);
        Log.Info($"FollowButtonManager: CurrentNumber = {CurrentNumber}");
    }

    /// <summary>Thanks the player for a visit that nobody has told of yet.</summary>
    public async void CheckForReward(UserRewardConfig? userReward)
    {
        if (IsDestroyed || rewardWindow.ActiveInScene) return;
        Log.Info("FollowButtonManager : Checking for Reward");
        _userReward = userReward ?? await UserDataManager.Instance.GetUserRewardConfig();
        if (IsDestroyed || rewardWindow.ActiveInScene) return;
        if (_claiming || !ShowReward || _userReward is not { HasFollowReward: true })
        {
            ULog.Log("FollowButtonManager: Reward not found");
            LoadScreenVisible = _claiming;
            return;
        }
        Log.Info("FollowButtonManager: Reward found");
        if (alertWindow.Active)
        {
            ULog.Log("FollowButtonManager: Delete open alert window during follow reward");
            alertWindow.Active = false;
        }
        Thank(_userReward);
    }

    /// <inheritdoc/>
    protected override void Step()
    {
        if (!_pointsChanging) return;
        CurrentNumber = Approach(CurrentNumber, InitialNumber, _desiredNumber, AnimationTime);
        NumPoints.Text = Formatting.FormatTovraPoints((int)CurrentNumber);
        _pointsChanging = CurrentNumber != _desiredNumber;
    }

    /// <summary>Where a counter stands a frame later that goes a part of its whole way in a second.</summary>
    internal static double Approach(double current, double initial, double desired, float partPerSecond)
    {
        var step = partPerSecond * Time.Delta * Math.Abs(desired - initial);
        return current + Math.Clamp(desired - current, -step, step);
    }

    void Thank(UserRewardConfig reward)
    {
        var button = rewardWindow.Children[0];
        var claimed = button.Get<Button>()!.Clicked;
        claimed.Clear();
        claimed.Add(Claim);
        if (medias.LastOrDefault(media => media.networkName == reward.NotifyRewardFollowNetwork) is { } page)
            button.Children[0].Children[0].Get<Label>()!.Text = page.allowFollow ? "Thanks for following us!" : "Thanks for visiting our page!";
        LoadScreenVisible = false;
        button.Children[0].Find("amount")!.Get<Label>()!.Text = $"{reward.NotifyRewardFollowTovraReward}";
        RewardWindowVisible = true;
    }

    // However this ends, the player can go on: what failed is offered again when the dashboard is set up the next time.
    async void Claim()
    {
        var network = _userReward?.NotifyRewardFollowNetwork;
        _claiming = LoadScreenVisible = true;
        try
        {
            await CloudFunctions.CallHttpsFunctionAsync(UserNotifiedOfFollowRewardFunc, new() { ["followNetwork"] = network }, CloudFunctions.Paying);
            _userReward = await UserDataManager.Instance.GetUserRewardConfig(forceUpdate: true);
            if (!IsDestroyed && _userReward is not null) CountUp(network, _userReward.TovraPoints);
        }
        catch (Exception e)
        {
            if (!IsDestroyed) TellFailure(e);
        }
        finally
        {
            _claiming = false;
            if (!IsDestroyed) LoadScreenVisible = false;
        }
    }

    void CountUp(string? network, int points)
    {
        HeldPoints = points;
        (InitialNumber, _desiredNumber, _pointsChanging) = (CurrentNumber, points, true);
        coinAnimation.Animate();
        rewardWindow.Children[0].Get<PlayAudio>()?.PlaySound();
        ULog.Log($"FollowButtonManager: User received reward for: {network}  Earned points: {points - InitialNumber}");
    }

    static void TellFailure(Exception e)
    {
        ULog.LogError($"FollowButtonManager : ReceiveFollowReward() - Error - {e.Message}");
        new Alert("Follow Reward Failed", "Oops..something went wrong on our end. Please try again.", cancelable: true).SetPositiveButton("Try Again", null, dismissOnClick: true).Show();
    }
}
