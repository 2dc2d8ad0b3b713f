namespace TovraSDK;

/// <summary>
/// The window of the streak: the player's tier and the way to the next one, the streak points and the quests of the day. What waits
/// to be claimed keeps it open until the player has tried.
/// </summary>
public sealed partial class StreakWindow : Component
{
    const float kLINGERING_QUOTE_AND_POINT_ANIMATION_TIME = 2;
    static readonly ITovraCustomLogger log = ULogPrefixer.Get<StreakWindow>();
    Command? _closeWindowCommand;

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

    /// <summary>Lets the window go in its own way, which ends with <see cref="Close"/>.</summary>
    public required Action Leave { get; init; }

    public int StreakPoints { set => streakPointsText.Text = $"{value}"; }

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

    /// <summary>Closes the window.</summary>
    public void Close()
    {
        if (!UserDataManager.IsShuttingDown) UserDataManager.Instance.UpdateUserRewardConfigFireAndForget();
        var close = _closeWindowCommand;
        _closeWindowCommand = null;
        close?.Execute();
        if (_questConfig is not null) CachedProgressFromLastVisit.RememberSeenProgress(_questConfig);
        VisibilityChanged(false);
        CrashReportCustomKeys.Unset(CrashReportCustomKeys.Key.StreakWindow);
    }

    /// <summary>The player wants to know more.</summary>
    public void OnInfoButtonPressed()
    {
        if (_streakConfig is not null) infoWindowTemplate.Spawn().Setup(_streakConfig);
    }

    /// <summary>Shows the window as if there were points to collect, for developers.</summary>
    public void TestCollectionCounter()
    {
        (closeButton.Object.Active, forcedCollectButton.Object.Active) = (false, true);
        claimButton.Claimable = true;
        questListDisplay.AllowedToEnterGame = false;
    }

    /// <summary>Asks the back end for the streak as it is, for developers.</summary>
    public void ForceUpdateUrc() => UserDataManager.Instance.UpdateUserRewardConfigFireAndForget(forceUpdate: true);

    /// <inheritdoc/>
    protected override void Enabled()
    {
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

    /// <inheritdoc/>
    protected override void Disabled()
    {
        AdMediator.EnableBanners(true);
        UserDataManager.UserRewardConfigUpdated -= OnUserRewardConfigUpdated;
        Auth.IdentityChanged -= OnUserIdentityChanged;
        CashOutFlow.Queued -= Close;
        SignInFlow.Queued -= Close;
        NotificationCenterManager.BecameVisible -= OnNotificationCenterVisible;
    }

    void OnNotificationCenterVisible()
    {
        log.LogError("NC visible; closing streak window");
        Close();
    }

    void OnUserIdentityChanged(Auth.IProxyUser user) => Close();
}
