using TovraSDK.Constants;

namespace TovraSDK;

/// <summary>
/// The screen between two games: what the player has, what can still be earned, and the way into the next game. It is built anew
/// for each player and each change of the rewards; how each card shows them is the card's own affair.
/// </summary>
public sealed partial class DashboardManager : SingleInstance<DashboardManager>
{
    const float kLOADING_CHECK_SECONDS = 8;
    const int kMAX_LOADING_RETRIES = 2;
    bool FirstLoad = true;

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

    /// <summary>Names the back end, unless it is the players' own.</summary>
    public required Label StagingLabel { get; init; }

    /// <summary>The version of the application.</summary>
    public required Label VersionText { get; init; }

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
        else if (FirstLoad)
        {
            FirstLoad = false;
            Run(HideLoadingScreen());
        }
    }

    /// <inheritdoc/>
    protected override void OnObjectCreated()
    {
        base.OnObjectCreated();
        _userDataManager = UserDataManager.Instance;
        AdMediator.EnsureCreatedIfNotBootedNormally();
        CrossPromotionCheck.EnsureCreated();
        RateHandler.EnsureCreated();
        DisplayLevelManager.SetAnalyticsKeys();
    }

    /// <inheritdoc/>
    protected override void Started() => Run(Begin());

    /// <inheritdoc/>
    protected override void Step()
    {
        if (PlayView.CountDown(_userRewardConfig)) RefreshUI(updateUrc: true);
        crossPromotionContainerScript.Show(PlayView.PlayResetTimer.Active);
        CashOutView.CountDown(userCashoutConfig);
        if (PointsView.CountDown(_userRewardConfig)) _userDataManager.UpdateUserRewardConfigFireAndForget(forceUpdate: true);
    }

    /// <inheritdoc/>
    protected override void Disabled() => StopListening();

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
        await Rebuild();
        if (!IsRunning) return;
        Log.Info("DashboardManager: Subscribed to events!");
        PlayHandler.OnDismissPopup += OnPlayDismissed;
        GameEventMessage.Sent += OnMessage;
        UserDataManager.UserRewardConfigUpdated += OnUserRewardConfigUpdated;
        Auth.IdentityChanged += OnUserIdentityChanged;
        if (!Auth.User.IsSame(_userSnapshot)) OnUserIdentityChanged(Auth.User);
    }

    void StopListening()
    {
        PlayHandler.OnDismissPopup -= OnPlayDismissed;
        GameEventMessage.Sent -= OnMessage;
        UserDataManager.UserRewardConfigUpdated -= OnUserRewardConfigUpdated;
        Auth.IdentityChanged -= OnUserIdentityChanged;
    }

    IEnumerator<Wait> HideLoadingScreen()
    {
        for (var retries = 0; retries <= kMAX_LOADING_RETRIES; retries++)
        {
            if (retries > 0) Log.Error("DashboardManager: Loading screen is still active - retrying...");
            Log.Info("DashboardManager: Hide loading screen");
            GameEventMessage.Send(Events.ON_HIDE_LOADING_SCREEN);
            yield return Wait.Seconds(kLOADING_CHECK_SECONDS);
            if (!SceneChecker.IsLoading || HasClickedPlay) yield break;
        }
        Log.Info("DashboardManager: Loading screen force unload");
        if (SceneChecker.GetScene("loading", out var loading)) Scenes.Unload(loading);
    }
}
