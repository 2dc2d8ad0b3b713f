using TovraSDK.Constants;

namespace TovraSDK;

/// <summary>
/// The screen between two games: what the player has, what can still be earned, and the way into the next game. It is built anew
/// for each player and each change of the rewards; how each card shows them is the card's own affair.
/// </summary>
public sealed class DashboardManager : SingleInstance<DashboardManager>
{
    static readonly ITovraCustomLogger log = ULogPrefixer.Get<DashboardManager>();

    UserDataManager _userDataManager = null!;
    UserRewardConfig? _userRewardConfig;
    Auth.UserSnapshot? _userSnapshot;
    Routine? uncovering;
    bool _settingUpUI, HasClickedPlay;

    static DashboardManager() => App.OnReset(() => OnUIConfigured = delegate { });

    public delegate void DashboardUIEvent();

    /// <summary>The screen has been built, or that has failed.</summary>
    public static event DashboardUIEvent OnUIConfigured = delegate { };

    public required PointsView PointsView { get; init; }
    public required CashOutView CashOutView { get; init; }
    public required PartyPowerView PartyPowerView { get; init; }
    public required PlayView PlayView { get; init; }

    /// <summary>The player's avatar on the way to the account.</summary>
    public required UserAvatarHandler settingsButtonAvatar { get; init; }

    /// <summary>Fills the window with the maker's other games.</summary>
    public required TovraGamesHandler tovraGamesHandler { get; init; }

    /// <summary>Shows other games while play is locked.</summary>
    public required CrossPromotionContainer crossPromotionContainerScript { get; init; }

    /// <summary>Loads the loading screen, which leads to the game.</summary>
    public required SceneLoader Loader { get; init; }

    /// <summary>Names the back end, unless it is the players' own.</summary>
    public required Label StagingLabel { get; init; }

    /// <summary>The version of the application.</summary>
    public required Label VersionText { get; init; }

    UserCashoutConfig? userCashoutConfig => _userDataManager.LastUserCashoutConfig;

    /// <summary>Ends when the screen has been built the next time, or fails when that takes too long.</summary>
    public static async Task<bool> WaitForUIConfiguredAsync(CancellationTokenSource cancelSource, TimeSpan delay)
    {
        if (!IsCreated) throw new InvalidOperationException("DashboardHandler is not created yet.");
        var configured = MainThread.Completion<bool>();
        OnUIConfigured += Complete;
        return await configured.Task.WithTimeout(cancelSource.Token, delay, () =>
        {
            OnUIConfigured -= Complete;
            Log.Error("it timed out, welp");
        });

        void Complete()
        {
            OnUIConfigured -= Complete;
            configured.TrySetResult(true);
        }
    }

    /// <summary>Asks for the loading screen, or uncovers this one; that only the first time.</summary>
    public void ShowLoadingScreen(bool show)
    {
        Log.Info($"DashboardManager: Toggled loading screen to {show}");
        if (show) GameEventMessage.Send(Events.ON_SHOW_LOADING_SCREEN);
        else uncovering ??= Run(LoadingCover.Remove(() => HasClickedPlay));
    }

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

    // The ways to other screens, the game before all.

    /// <summary>The player wants to play.</summary>
    public void OnPlayButtonPressed()
    {
        Log.Info("DashboardManager: Play Button pressed");
        if (SoundEffects.Instance is { } sounds) sounds.PlaySound(sounds.playButton);
        else Log.Info("no SoundEffects instance found, something is probably wrong");
        log.LogEvent("clicked_play", new AnalyticsParameter("signed_in", 1));
        if (HasClickedPlay) return;
        HasClickedPlay = true;
        Log.Info("DashboardHandler: Resetting Play session to 0");
        Preferences.SetInt("PlaySession", 0);
        Preferences.Save();
        Log.Info("DashboardHandler: Go to loading screen");
        Loader.LoadSceneAsyncUnique(out _);
    }

    /// <summary>The player wants to cash out.</summary>
    public void OnCashoutButtonPressed()
    {
        Log.Info("DashboardManager: Cash Out Button pressed");
        SoundEffects.Play(sounds => sounds.cashOutButton);
        log.LogEvent("clicked_cashout", new AnalyticsParameter("can_cash_out", CashOutView.CashOutUnavailableButtons.Any(button => button.ActiveInScene) ? 0 : 1));
        if (userCashoutConfig is not null && CashOutView.CashOutPendingReview.Any(mark => mark.ActiveInScene))
            Alert.Tell("Pending Review", userCashoutConfig.PendingReviewMessage ?? "");
        else if (!Auth.User.IsLimitedAccount && Auth.User.Email == "")
            Alert.Tell("No Tovra Email", "Please connect an email to your Tovra account in order to cash out.", dismissed: OnAccountSettingsButtonPressed);
        else Turn(UIController.View.CashOut, UIController.ShowAnimation.FromBottom, UIController.HideAnimation.ToTop).ToCashOut();
    }

    /// <summary>The player wants to sign in.</summary>
    public void OnAuthButtonPressed()
    {
        Log.Info("DashboardHandler.OnAuthButtonPressed()");
        SoundEffects.PlayClick();
        Turn(UIController.View.Auth, UIController.ShowAnimation.FromBottom, UIController.HideAnimation.ToTop).ToAuth();
    }

    /// <summary>The player wants to see the account.</summary>
    public void OnAccountSettingsButtonPressed()
    {
        Log.Info("DashboardManager: Account Settings Button pressed");
        SoundEffects.PlayClick();
        Turn(UIController.View.Account, UIController.ShowAnimation.FromRight, UIController.HideAnimation.ToLeft).ToSettings();
    }

    /// <summary>The player wants to give the account an e-mail address, or another one.</summary>
    public void LinkEmail()
    {
        OnAccountSettingsButtonPressed();
        AccountSettings.Instance!.ToggleEmailSetup(active: true, cancellable: true);
    }

    /// <summary>Opens a window, or closes it.</summary>
    public void OnToggleWindowButtonPressed(SceneObject window)
    {
        Log.Info($"DashboardHandler: OnToggleWindowPressed({window.Name}) set to {!window.Active}");
        if (window.Active) SoundEffects.PlayClick();
        window.Active = !window.Active;
    }

    protected override void OnObjectCreated()
    {
        base.OnObjectCreated();
        _userDataManager = UserDataManager.Instance;
        AdMediator.EnsureCreatedIfNotBootedNormally();
        CrossPromotionCheck.EnsureCreated();
        RateHandler.EnsureCreated();
        DisplayLevelManager.SetAnalyticsKeys();
        PartyPowerView.Refill.onTimerEnd.Add(() => _userDataManager.UpdateUserRewardConfigFireAndForget(forceUpdate: true));
    }

    protected override void Started() => Run(Begin());

    protected override void Step()
    {
        if (PlayView.CountDown(_userRewardConfig)) RefreshUI(updateUrc: true);
        crossPromotionContainerScript.Show(PlayView.PlayResetTimer.Active);
        if (CashOutView.CountDown(userCashoutConfig)) RefreshUI(updateUrc: false);
        if (PointsView.CountDown(_userRewardConfig)) _userDataManager.UpdateUserRewardConfigFireAndForget(forceUpdate: true);
    }

    protected override void Disabled()
    {
        PlayHandler.OnDismissPopup -= OnPlayDismissed;
        GameEventMessage.Sent -= OnMessage;
        UserDataManager.UserRewardConfigUpdated -= OnUserRewardConfigUpdated;
        UserDataManager.OnUserCashoutConfigUpdated -= OnUserCashoutConfigUpdated;
        CheckNetworkHandler.OnConnectionFound -= AskForNews;
        Auth.IdentityChanged -= OnUserIdentityChanged;
    }

    static UIController Turn(UIController.View to, UIController.ShowAnimation show, UIController.HideAnimation hide) =>
        UIController.Instance!.PrepareTurn(UIController.View.Dashboard, hide, to, show);

    IEnumerator<Wait> Begin()
    {
        Log.Info($"DashboardManager: Initializing for [{GameConfig.GameName}]");
        VersionText.Text = $"V{App.Version}";
        Log.Info("DashboardManager: Wait for Remote Config to be ready...");
        while (!RemoteConfig.IsReady) yield return Wait.NextFrame;
        Log.Info("DashboardManager: Fetch latest remote configs...");
        RemoteConfig.Instance.UpdateConfigs();
        StagingLabel.Object.Active = EnvironmentHelper.IsStaging;
        StagingLabel.Text = EnvironmentHelper.StagingLabelText;
        if (EnvironmentHelper.IsEmulated) StagingLabel.Color = new(0, 0, 1);
        Object.Add<UpgradeCheck>();
        // The first frames have enough to do.
        yield return Wait.NextFrame;
        yield return Wait.NextFrame;
        Log.Info("DashboardHandler: Play again notification");
        NotificationHandler.SendNotification(NotificationHandler.NotificationId.ComePlayAgain, App.Clock.GetLocalNow().DateTime.AddDays(3));
        SetUpFirst();
    }

    // However this ends, the screen has to hear what happens from then on: the cure for a failure may be somebody else signing in.
    async void SetUpFirst()
    {
        UserDataManager.OnUserCashoutConfigUpdated += OnUserCashoutConfigUpdated;
        await Rebuild();
        if (!IsRunning) return;
        Log.Info("DashboardManager: Subscribed to events!");
        PlayHandler.OnDismissPopup += OnPlayDismissed;
        GameEventMessage.Sent += OnMessage;
        UserDataManager.UserRewardConfigUpdated += OnUserRewardConfigUpdated;
        CheckNetworkHandler.OnConnectionFound += AskForNews;
        Auth.IdentityChanged += OnUserIdentityChanged;
        if (!Auth.User.IsSame(_userSnapshot)) OnUserIdentityChanged(Auth.User);
    }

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
            log.Log(e, nameof(SetupUI));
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
        PartyPowerView.TellOfRefill(_userRewardConfig);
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
        if (rewards.HasFollowReward) FollowButtonManager.Instance?.CheckForReward(rewards);
    }

    void SetUpFor(Auth.IProxyUser user)
    {
        Log.Info($"DashboardHandler: {(user.IsAuthenticated ? "SetupAuth" : "SetupUnAuth")}()");
        if (user.IsStandardAccount) CredentialHandler.LastEmailSignedIn = user.Email;
        PlayView.ConfigurePlayButton();
        PointsView.LoyaltyPoints.Active = PartyPowerView.StaminaBar.Active = user.IsAuthenticated;
        ShowCashOut();
        if (user.IsAuthenticated)
        {
            RateHandler.PossiblyPromptForRating(RateHandler.RateContext.DashboardAuth);
            if (FollowButtonManager.Instance is { } follow) follow.SetUp();
            else Log.Error("DashboardManager: FollowButtonManager.Instance is null!");
        }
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
        }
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

    void OnUserCashoutConfigUpdated(UserCashoutConfig config) => ShowCashOut();

    // Nobody tells by themselves that a cash-out has arrived or a new day has begun. Each time the back end is found to be there, it is asked.
    async void AskForNews()
    {
        if (_userRewardConfig is { IsOutdated: true }) _userDataManager.UpdateUserRewardConfigFireAndForget();
        if (userCashoutConfig is { LastCashOut.IsOnItsWay: true }) await InitCashoutConfig();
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

    void OnPlayDismissed() => HasClickedPlay = false;

    static bool ShowsTheSame(UserRewardConfig? next, UserRewardConfig? last) => next is not null && last is not null
        && next.TovraPoints == last.TovraPoints
        && next.PartyPower == last.PartyPower
        && next.StreakConfig.Points == last.StreakConfig.Points
        && QuestConfig.AreQuestsEqual(next.QuestConfig, last.QuestConfig)
        && !QuestConfig.HaveQuestsReset(next.QuestConfig, last.QuestConfig)
        && next.Multiplier.Approximately(last.Multiplier);
}
