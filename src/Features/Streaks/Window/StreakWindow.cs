using static TovraSDK.IndividualQuestConfig;

namespace TovraSDK;

/// <summary>
/// The window of the streak: the player's tier and the way to the next one, the streak points and the quests of the day. What waits
/// to be claimed keeps it open until the player has tried.
/// </summary>
public sealed partial class StreakWindow : Component
{
    const float kLINGERING_QUOTE_AND_POINT_ANIMATION_TIME = 2;

    static readonly ITovraCustomLogger log = ULogPrefixer.Get<StreakWindow>();
    static SemaphoreSlim UiSetupSemaphore = new(1, 1);

    Command? _closeWindowCommand;
    UserRewardConfig? _lastUserRewardConfig;
    bool _isBuilding, _couldRedeem;

    static StreakWindow() => App.OnReset(() => (VisibilityChanged, UiSetupSemaphore, CachedProgressFromLastVisit) = (delegate { }, new(1, 1), new()));

    /// <summary>Raised with true when a window has been built, and with false when one is closed.</summary>
    public static event Action<bool> VisibilityChanged = delegate { };

    /// <summary>How far the player saw the quests the last time.</summary>
    public static QuestProgressCache CachedProgressFromLastVisit { get; private set; } = new();

    public required Canvas ownCanvas { get; init; }
    public required ProgressionDisplay progressionDisplay { get; init; }
    public required QuestListDisplay questListDisplay { get; init; }
    public required Label streakPointsText { get; init; }
    public required CountdownTimer collectionDayTimer { get; init; }
    public required StreakPointClaimButton claimButton { get; init; }
    public required CountdownTimer questResetTimer { get; init; }

    /// <summary>Covers the window while "Loading" is on.</summary>
    public required Animator ownAnimator { get; init; }
    public required ClaimButton closeButton { get => field.Alive()!; init; }

    /// <summary>Takes the place of <see cref="closeButton"/> while there are streak points to claim.</summary>
    public required Button forcedCollectButton { get; init; }

    /// <summary>Takes the place of <see cref="closeButton"/> while there are quests to claim.</summary>
    public required Button forcedQuestClaimButton { get; init; }
    public required Template<StreakInfoWindow> infoWindowTemplate { get; init; }

    public int StreakPoints { set => streakPointsText.Text = $"{value}"; }

    static DateTime Now => App.Clock.GetUtcNow().UtcDateTime;

    ClaimLock Lock => field ??= new(closeButton.Object, forcedCollectButton.Object, forcedQuestClaimButton.Object, questListDisplay);

    bool CanRedeem => _lastUserRewardConfig is { StreakConfig.CanRedeem: true };

    /// <summary>Builds the window, which is still switched off.</summary>
    /// <param name="canvasCamera">The camera of the scene.</param>
    /// <param name="closeCommand">Removes the window.</param>
    public void Setup(Camera? canvasCamera, Command closeCommand)
    {
        ArgumentNullException.ThrowIfNull(canvasCamera.Alive(), nameof(canvasCamera));
        ArgumentNullException.ThrowIfNull(closeCommand);
        Object.Name = "Streak Display Window";
        (_lastUserRewardConfig, _closeWindowCommand) = (null, closeCommand);
        CreateInterface(isCreatingWindow: true);
    }

    /// <summary>Shows the streak as it is known now. At most one window is built at a time; the others wait.</summary>
    public async void CreateInterface(bool isCreatingWindow)
    {
        var semaphore = UiSetupSemaphore;
        using var life = this.DestroyedOrExitedCancellationToken(out var token);
        try
        {
            _isBuilding |= isCreatingWindow;
            await semaphore.WaitAsync(token);
            _isBuilding = true;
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

    /// <summary>Closes the window.</summary>
    public void Close()
    {
        if (!UserDataManager.IsShuttingDown) UserDataManager.Instance.UpdateUserRewardConfigFireAndForget();
        var close = _closeWindowCommand;
        _closeWindowCommand = null;
        close?.Execute();
        if (_lastUserRewardConfig is { } shown) CachedProgressFromLastVisit.RememberSeenProgress(shown.QuestConfig);
        VisibilityChanged(false);
        CrashReportCustomKeys.Unset(CrashReportCustomKeys.Key.StreakWindow);
    }

    /// <summary>The player wants to know more.</summary>
    public void OnInfoButtonPressed()
    {
        if (_lastUserRewardConfig is { } shown) infoWindowTemplate.Spawn(Object).Setup(shown.StreakConfig);
    }

    /// <summary>The player has tried to collect the streak points; whether that has worked or not, the way out is open.</summary>
    public void OnAttemptedToCollectStreakPoints() => Lock.UpdateStreakPointLock(false);

    /// <summary>The player wants the rewards of all quests.</summary>
    public void OnCollectAllQuestsPressed()
    {
        Lock.UpdateQuestLock(false);
        questListDisplay.ClaimAll();
    }

    /// <summary>The time until streak points can be collected is over.</summary>
    public void OnCollectionTimerExpired()
    {
        // A timer that was set to a time in the past ends, too. Then the lock is as it should be, and may have been opened.
        if (_couldRedeem) return;
        _couldRedeem = CanRedeem;
        if (!_couldRedeem)
        {
            Log.Warning("Collection timer expired, but player can't collect their streak points yet");
            return;
        }
        Log.Warning("Collection timer expired; player can now collect their streak points");
        claimButton.Claimable = true;
        Lock.UpdateStreakPointLock(true, canLock: true);
    }

    /// <summary>The time of the quests is over.</summary>
    public async void OnQuestTimerExpired()
    {
        Log.Warning("Quest timer expired; updating URC");
        try
        {
            questListDisplay.Alive()?.LoadingIndicatorsShown = true;
            await UserDataManager.Instance.UpdateUserRewardConfig(forceUpdate: true); // An answer under way may still know the old quests.
        }
        catch (Exception e)
        {
            log.Log(e, nameof(OnQuestTimerExpired));
        }
        // A build hides them itself. There is none when nothing has changed, or nobody has answered.
        if (!_isBuilding) questListDisplay.Alive()?.LoadingIndicatorsShown = false;
    }

    /// <summary>Shows the window as if there were points to collect, for developers.</summary>
    public void TestCollectionCounter()
    {
        claimButton.Claimable = true;
        Lock.UpdateStreakPointLock(true, canLock: true);
    }

    /// <summary>Asks the back end for the streak as it is, for developers.</summary>
    public void ForceUpdateUrc() => UserDataManager.Instance.UpdateUserRewardConfigFireAndForget(forceUpdate: true);

    protected override void Enabled()
    {
        progressionDisplay.ExpectsMore = () => questListDisplay.IsClaiming;
        UserDataManager.UserRewardConfigUpdated += OnUserRewardConfigUpdated;
        Auth.IdentityChanged += OnUserIdentityChanged;
        CashOutFlow.Queued += Close;
        SignInFlow.Queued += Close;
        NotificationCenterManager.BecameVisible += OnNotificationCenterVisible;
        ownAnimator.Set("Loading", _isBuilding);
        closeButton.Interactable = !_isBuilding;
        AdMediator.EnableBanners(false);
        CrashReportCustomKeys.Set(CrashReportCustomKeys.Key.StreakWindow, "open");
    }

    protected override void Disabled()
    {
        AdMediator.EnableBanners(true);
        UserDataManager.UserRewardConfigUpdated -= OnUserRewardConfigUpdated;
        Auth.IdentityChanged -= OnUserIdentityChanged;
        CashOutFlow.Queued -= Close;
        SignInFlow.Queued -= Close;
        NotificationCenterManager.BecameVisible -= OnNotificationCenterVisible;
    }

    async Task Build(bool isCreatingWindow, CancellationToken token)
    {
        var (before, config) = (_lastUserRewardConfig, UserDataManager.Instance.UserRewardConfig);
        if (config is null or { StreakConfig.IsEmpty: true })
        {
            log.LogError(config is null ? "user reward config is null" : "StreakConfig is empty");
            SomethingWentWrongCloseWindow();
            return;
        }
        var (streak, quests) = (config.StreakConfig, config.QuestConfig);
        // Quests whose time is over already would only be asked for again and again.
        if (before is not null && before.StreakConfig.Equals(streak) && !(QuestConfig.HaveQuestsReset(quests, before.QuestConfig) && quests.NextResetTimeUtc > Now))
        {
            Log.Info("No visible change in streak config; skipping ui update");
            questListDisplay.Complete(quests);
            return;
        }
        _lastUserRewardConfig = config;
        using var profile = SimpleProfile.Create("StreakWindow.CreateInterface");
        Layout.Rebuild(ownCanvas.Object);
        _couldRedeem = streak.CanRedeem;
        collectionDayTimer.SetEndTime(streak.NextRedeemableTimeUtc, notifyStart: true);
        questResetTimer.SetEndTime(quests.NextResetTimeUtc, notifyStart: true);
        StreakPoints = streak.Points;
        claimButton.Claimable = streak.CanRedeem;
        await Task.WhenAll(progressionDisplay.SetupAsync(streak), questListDisplay.SetupAsync(quests, new Command(Close), isCreatingWindow,
            OnQuestClaimAttempt, OnQuestClaimed, CachedProgressFromLastVisit.GetPreviouslySeenProgress));
        token.ThrowIfCancellationRequested();
        questListDisplay.AllowedToEnterGame = !streak.CanRedeem;
        if (Object.ActiveInScene) ownAnimator.Set("Loading", false);
        await Task.Yield();
        token.ThrowIfCancellationRequested();
        if (SceneChecker.IsInGameScene) Run(HideLingeringElements());
        Lock.UpdateStreakPointLock(streak.CanRedeem, isCreatingWindow);
        Lock.UpdateQuestLock(quests.Any(static quest => quest.CanBeClaimed), isCreatingWindow);
        VisibilityChanged(true);
        if (NotificationCenterManager.Instance?.IsNotificationCenterVisible() != true) return;
        log.LogWarning("NC visible; closing streak window immediately");
        Close();
    }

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

    void SomethingWentWrongCloseWindow() => Alert.SomethingWentWrong(Close).Show();

    void OnUserRewardConfigUpdated(UserRewardConfig? config)
    {
        if (config is null) return;
        var shown = _lastUserRewardConfig;
        var streakChanged = shown?.StreakConfig.Equals(config.StreakConfig) != true;
        var questsChanged = shown is null || !QuestConfig.AreQuestsEqual(shown.QuestConfig, config.QuestConfig) || QuestConfig.HaveQuestsReset(config.QuestConfig, shown.QuestConfig);
        if (!streakChanged && !questsChanged && shown!.IsForCurrentUser())
        {
            log.Log("URC updated, but do not need to update streak window ui");
            return;
        }
        log.Log($"URC changes detected; streak/quest {streakChanged}/{questsChanged}");
        CreateInterface(isCreatingWindow: false);
    }

    void OnQuestClaimAttempt(IndividualQuestConfig quest) =>
        Lock.UpdateQuestLock(_lastUserRewardConfig?.QuestConfig.Any(other => other.QuestId != quest.QuestId && other.CanBeClaimed) == true);

    async void OnQuestClaimed(QuestRewardDisplay reward, QuestDisplay.QuestCompleteResult result)
    {
        if (_lastUserRewardConfig is not { StreakConfig: var streak } shown) return;
        Lock.UpdateQuestLock(shown.QuestConfig.Any(static quest => quest.CanBeClaimed));
        streak.Tokens = Math.Max(streak.Tokens, result.TotalTokens);
        if (result.Reward is RewardType.StreakTokens or RewardType.KeepStreak)
        {
            progressionDisplay.CollectReward(reward, result);
            return;
        }
        try
        {
            // The answer may know of tokens that are claimed besides and still have to fly. News would even build the window anew without them.
            await Wait.Until(() => IsDestroyed || !questListDisplay.IsClaiming && !progressionDisplay.IsCollecting).AsTaskAsync();
            if (IsDestroyed) return;
            progressionDisplay.UpdateProgress(_lastUserRewardConfig.StreakConfig);
            await UserDataManager.Instance.UpdateUserRewardConfig();
        }
        catch (Exception e)
        {
            log.Log(e, nameof(OnQuestClaimed));
        }
    }

    void OnNotificationCenterVisible()
    {
        log.LogError("NC visible; closing streak window");
        Close();
    }

    void OnUserIdentityChanged(Auth.IProxyUser user) => Close();
}
