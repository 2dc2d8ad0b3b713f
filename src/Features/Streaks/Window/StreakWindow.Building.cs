namespace TovraSDK;

// Builds the window, and builds it anew when something has changed. At most one window is being built at a time.
public sealed partial class StreakWindow
{
    static SemaphoreSlim UiSetupSemaphore = new(1, 1);
    UserRewardConfig? _lastUserRewardConfig;
    StreakConfig? _streakConfig;
    QuestConfig? _questConfig;
    Auth.UserSnapshot? _userSnapshot;
    bool _isBuilding, _hasNews, _couldRedeem;

    static DateTime Now => App.Clock.GetUtcNow().UtcDateTime;

    /// <summary>Shows the streak as it is known now. While a window is being built, a new one waits, and news are shown afterwards.</summary>
    public async void CreateInterface(bool isCreatingWindow)
    {
        if (!isCreatingWindow && UiSetupSemaphore.CurrentCount == 0)
        {
            _hasNews = true;
            return;
        }
        var semaphore = UiSetupSemaphore;
        using var life = this.DestroyedOrExitedCancellationToken(out var token);
        try
        {
            _isBuilding = isCreatingWindow;
            await semaphore.WaitAsync(token);
            (_isBuilding, _hasNews) = (true, false);
            try
            {
                await Build(isCreatingWindow, token);
            }
            finally
            {
                _isBuilding = false;
                closeButton?.Interactable = true;
                if (!IsDestroyed) questListDisplay.LoadingIndicatorsShown = false;
                semaphore.Release();
            }
            if (_hasNews) CreateInterface(isCreatingWindow: false);
        }
        catch (OperationCanceledException e)
        {
            Log.Warning($"Task canceled: {e.Message}"); // The window is gone.
        }
        catch (Exception e)
        {
            log.Log(e, "Initialize");
            SomethingWentWrongCloseWindow();
        }
    }

    async Task Build(bool isCreatingWindow, CancellationToken token)
    {
        var config = UserDataManager.Instance.UserRewardConfig;
        if (Missing(config) is { } what)
        {
            log.LogError(what);
            SomethingWentWrongCloseWindow();
            return;
        }
        if (_lastUserRewardConfig is { } last && last.StreakConfig.Equals(config!.StreakConfig) && !AreThereNewQuests(config.QuestConfig))
        {
            Log.Info("No visible change in streak config; skipping ui update");
            return;
        }
        _lastUserRewardConfig = config;
        using var profile = SimpleProfile.Create("StreakWindow.CreateInterface");
        Layout.Rebuild(ownCanvas.Object);
        (_streakConfig, _questConfig, _userSnapshot) = (config!.StreakConfig, config.QuestConfig, Auth.User.Snapshot());
        _couldRedeem = _streakConfig.CanRedeem;
        collectionDayTimer.SetEndTime(_streakConfig.NextRedeemableTimeUtc, notifyStart: true);
        questResetTimer.SetEndTime(_questConfig.NextResetTimeUtc, notifyStart: true);
        StreakPoints = _streakConfig.Points;
        claimButton.Claimable = _streakConfig.CanRedeem;
        await Task.WhenAll(progressionDisplay.SetupAsync(_streakConfig), questListDisplay.SetupAsync(_questConfig, new Command(Leave), isCreatingWindow,
            OnQuestClaimAttempt, OnQuestClaimed, CachedProgressFromLastVisit.GetPreviouslySeenProgress));
        token.ThrowIfCancellationRequested();
        questListDisplay.AllowedToEnterGame = !_streakConfig.CanRedeem;
        if (Object.ActiveInScene) ownAnimator.Set("Loading", false);
        await Task.Yield();
        token.ThrowIfCancellationRequested();
        if (SceneChecker.IsInGameScene) Run(HideLingeringElements());
        UpdateStreakPointLock(isCreatingWindow);
        UpdateQuestLock(isCreatingWindow);
        VisibilityChanged(true);
        if (NotificationCenterManager.Instance?.IsNotificationCenterVisible() != true) return;
        log.LogWarning("NC visible; closing streak window immediately");
        Close();
    }

    static string? Missing(UserRewardConfig? config) =>
        config is null ? "user reward config is null" : config.StreakConfig.IsEmpty ? "StreakConfig is empty" : null;

    // Quests whose time is over already would only be asked for again and again.
    bool AreThereNewQuests(QuestConfig quests) =>
        _questConfig is not null && QuestConfig.HaveQuestsReset(quests, _questConfig) && quests.NextResetTimeUtc > Now;

    void SomethingWentWrongCloseWindow() => Alert.SomethingWentWrong(Close).Show();

    // What the last level has earned would lie over the window.
    static IEnumerator<Wait> HideLingeringElements()
    {
        yield return Wait.RealSeconds(kLINGERING_QUOTE_AND_POINT_ANIMATION_TIME);
        if (LevelRewardQuote.IsCreated && LevelRewardQuote.Instance.IsVisible)
        {
            Log.Info("Hiding quote because it's lingering");
            LevelRewardQuote.Instance.HidePanel();
        }
        if (!PointsAnimation.IsCreated) yield break;
        Log.Info("Hiding points because they're lingering");
        PointsAnimation.Instance.HidePoints();
    }
}
