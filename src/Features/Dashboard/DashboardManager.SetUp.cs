namespace TovraSDK;

// How the screen is built for a player, and when it is built anew.
public sealed partial class DashboardManager
{
    UserRewardConfig? _userRewardConfig;
    Auth.UserSnapshot? _userSnapshot;
    UserDataManager _userDataManager = null!;
    bool _settingUpUI;

    UserCashoutConfig? userCashoutConfig => _userDataManager.LastUserCashoutConfig;

    /// <summary>Builds the screen anew, with fresh rewards if wanted.</summary>
    public async void RefreshUI(bool updateUrc)
    {
        try
        {
            if (updateUrc) await _userDataManager.UpdateUserRewardConfig(forceUpdate: true);
        }
        catch (Exception e)
        {
            Log.Error($"DashboardManager: Error updating user reward config: {e.Message}");
        }
        await Rebuild();
    }

    /// <summary>Shows by what points are multiplied, if by anything.</summary>
    public void SetUpMultiplierWidget() => PointsView.SetUpMultiplierWidget(_userRewardConfig);

    // A failure is logged: the screen then keeps what it shows. One that the player has left asks for nothing more.
    async Task Rebuild()
    {
        if (IsDestroyed) return;
        try
        {
            await SetupUI();
        }
        catch (Exception e)
        {
            ULog.Log(e, nameof(SetupUI));
        }
    }

    async Task SetupUI()
    {
        _settingUpUI = true;
        try
        {
            await SetupUIWithSDK();
            Log.Info("DashboardManager: SetupUI is complete!");
        }
        finally
        {
            _settingUpUI = false;
            if (App.Running && !IsDestroyed) ShowLoadingScreen(false);
            if (App.Running) OnUIConfigured();
            if (App.Running) DeepLinkManager.EnsureCreated(); // From now on links are answered.
        }
    }

    async Task SetupUIWithSDK()
    {
        using var life = this.DestroyedOrExitedCancellationToken(out var token);
        Log.Info($"DashboardManager: SetupUI() config = {_userRewardConfig is not null}");
        var user = _userSnapshot = Auth.User.Snapshot();
        _userRewardConfig ??= await _userDataManager.GetUserRewardConfig(exceptionHandler: new RewardsRescue(Life).HandleUserRewardConfigInitFailure);
        if (token.IsCancellationRequested) return;
        ShowRewards(_userRewardConfig ?? throw new InvalidOperationException("DashboardManager: something went wrong fetching user reward data"));
        TellOfRefill(_userRewardConfig);
        SetUpFor(Auth.User);
        if (Auth.User.IsAuthenticated) await InitCashoutConfig();
        if (token.IsCancellationRequested) return;
        Log.Info("DashboardManager: Setting up cross promotion...");
        tovraGamesHandler.Initialize();
        if (Auth.User.IsSame(user)) return;
        Log.Warning("DashboardManager: user changed during setup!");
        if (_userRewardConfig?.IsForCurrentUser() == false) _userRewardConfig = null;
        await SetupUIWithSDK();
    }

    void ShowRewards(UserRewardConfig rewards)
    {
        settingsButtonAvatar.InitializeFromProfile(rewards.Profile, setUninitializedSpriteWhileDownloading: true);
        PartyPowerView.Show(rewards);
        SetUpMultiplierWidget();
        HoldBackFollowReward(rewards);
    }

    static void TellOfRefill(UserRewardConfig rewards)
    {
        var refill = DateTimeOffset.FromUnixTimeMilliseconds(rewards.NextRewardPeriodResetAt);
        if (refill <= App.Clock.GetUtcNow()) return;
        Log.Info("DashboardHandler: Party power notification");
        NotificationHandler.SendNotification(NotificationHandler.NotificationId.PartyPowerRefilled, refill.LocalDateTime);
    }

    void SetUpFor(Auth.IProxyUser user)
    {
        Log.Info($"DashboardHandler: {(user.IsAuthenticated ? "SetupAuth" : "SetupUnAuth")}()");
        if (user.IsStandardAccount) CredentialHandler.LastEmailSignedIn = user.Email;
        PlayView.ConfigurePlayButton();
        PointsView.LoyaltyPoints.Active = PartyPowerView.StaminaBar.Active = user.IsAuthenticated;
        ShowCashOut();
        if (user.IsAuthenticated) RateHandler.PossiblyPromptForRating(RateHandler.RateContext.DashboardAuth);
        SetUpFollowFeature();
        CommunityVerificationLinkHandler.SubmitStoredCode();
    }

    // A guest sees the way to the cash-out only with enough points.
    void ShowCashOut()
    {
        var points = _userRewardConfig?.TovraPoints ?? 0;
        var isOffered = Auth.User.IsAuthenticated && (!Auth.User.IsLimitedAccount || points >= userCashoutConfig?.MinRequiredPoints);
        CashOutView.Show(userCashoutConfig, points, isOffered);
    }

    async Task InitCashoutConfig()
    {
        Log.Info("DashboardManager: Fetching user cash out config...");
        try
        {
            await _userDataManager.UpdateUserCashoutConfig();
        }
        catch (OperationCanceledException)
        {
            Log.Warning("DashboardManager: User cash out config fetch was cancelled.");
            return;
        }
        if (!IsDestroyed) ShowCashOut();
    }

    async void OnUserRewardConfigUpdated(UserRewardConfig? config)
    {
        Log.Info("DashboardManager: OnUserRewardConfigUpdated()");
        settingsButtonAvatar.InitializeFromProfile(config?.Profile, setUninitializedSpriteWhileDownloading: true);
        var isRepeat = ShowsTheSame(config, _userRewardConfig) && Auth.User.IsSame(_userSnapshot);
        (_userRewardConfig, _userSnapshot) = (config, Auth.User.Snapshot());
        if (isRepeat) return;
        // A set-up on its way may have written the old values already.
        if (!_settingUpUI) await Rebuild();
        else if (config is not null) ShowRewards(config);
    }

    async void OnUserIdentityChanged(Auth.IProxyUser user)
    {
        _userRewardConfig = null;
        Log.Info("user identity changed; clearing previous user reward config");
        await Rebuild();
    }

    async void OnMessage(string message)
    {
        Log.Info($"DashboardHandler: OnMessage({message})");
        if (message != "dashboard") return;
        try
        {
            await Auth.User.ReloadAsync();
        }
        finally
        {
            if (IsRunning) RateHandler.PossiblyPromptForRating(RateHandler.RateContext.EnteredDashboard);
        }
    }

    static bool ShowsTheSame(UserRewardConfig? next, UserRewardConfig? last) => next is not null && last is not null
        && next.TovraPoints == last.TovraPoints
        && next.PartyPower == last.PartyPower
        && next.StreakConfig.Points == last.StreakConfig.Points
        && QuestConfig.AreQuestsEqual(next.QuestConfig, last.QuestConfig)
        && !QuestConfig.HaveQuestsReset(next.QuestConfig, last.QuestConfig)
        && next.Multiplier.Approximately(last.Multiplier);
}
