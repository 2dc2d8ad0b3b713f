/*
 * Listens for reward configs while enabled, and checks each against the player's points and the
 * state of the dashboard. The first that passes starts the redirect, which lays a blocking
 * overlay, polls until nothing else is on show, opens the window through the panel and waits for
 * its visibility event. The static flag and user snapshot are shared by all instances and cleared
 * when the app resets.
 */
namespace TovraSDK;

/// <summary>
/// Takes the player to the streak window when there are points to fetch: once in a run of the app, and not before nothing else occupies
/// the dashboard.
/// </summary>
public sealed class RedirectToStreakWindow : Component
{
    const double kTIMEOUT_MS = 5000;
    const int CheckMs = 250;

    static readonly ITovraCustomLogger log = ULogPrefixer.Get<RedirectToStreakWindow>();

    /// <summary>
    /// Set as soon as a redirect starts and not taken back if it fails, so a timeout or
    /// cancellation also uses up the one attempt until the app resets.
    /// </summary>
    static bool _redirectedThisSession;
    static Auth.UserSnapshot? _userSnapshot;

    static RedirectToStreakWindow() => App.OnReset(() => (_redirectedThisSession, _userSnapshot) = (false, null));

    /// <summary>The way to the window.</summary>
    public required StreakPointPanelDisplay streakPanel { get; init; }

    /// <summary>The panel's button: what the player couldn't press isn't pressed either.</summary>
    public required Button panelButton { get; init; }

    static bool AreCloudsVisible => SceneChecker.IsLoading;
    static bool IsPointsAnimationVisible => PointsAnimation.IsCreated && PointsAnimation.Instance.IsBusyPlayingAnimation;
    static bool IsNotificationCenterVisible => NotificationCenterManager.IsCreated && NotificationCenterManager.Instance!.IsNotificationCenterVisible();
    /// <summary>
    /// Without a UIController the comparison is null == false, which is false: the player then
    /// counts as viewing the dashboard. When this is true, an instance exists.
    /// </summary>
    static bool IsNotViewingDashboard => UIController.Instance?.IsViewingDashboard() == false;

    /// <summary>For the panel, when it is ready.</summary>
    public void OnPanelSetup() => OnUserRewardConfigUpdated(UserDataManager.Instance.UserRewardConfig);

    protected override void Enabled() => UserDataManager.UserRewardConfigUpdated += OnUserRewardConfigUpdated;

    /// <summary>
    /// The event is static and would go on calling a disabled component if the handler stayed on
    /// it.
    /// </summary>
    protected override void Disabled() => UserDataManager.UserRewardConfigUpdated -= OnUserRewardConfigUpdated;

    void OnUserRewardConfigUpdated(UserRewardConfig? urc)
    {
        if (UserDataManager.IsShuttingDown || urc is null || _redirectedThisSession) return;
        // With 0 points, or points that can't be redeemed yet, nothing happens, and the flag stays
        // unset so that a later config can still redirect.
        if (urc.StreakConfig is not { CanRedeem: true, Points: >= 1 } || CashOutFlow.IsQueued || SignInFlow.IsQueued) return;
        // These refusals don't set the flag either; the next config update or OnPanelSetup tries
        // again.
        if (!SceneChecker.IsInDashboard) Stay("not in dashboard");
        else if (!panelButton.Interactable) Stay("panel button is not interactable");
        else if (IsNotViewingDashboard) Stay("not in dashboard view (busy doing something)");
        else RedirectPlayerToStreakWindow(Life);

        static void Stay(string why) => Log.Info($"RedirectToStreakWindow: player has claimable streak points, but {why}");
    }

    async void RedirectPlayerToStreakWindow(CancellationToken token)
    {
        Log.Info("Redirecting player to streak window");
        // Set before the first await, so that a config arriving during the wait can't start a
        // second redirect.
        _redirectedThisSession = true;
        if (TestLoops.IsTestScenario)
        {
            Log.Info("Redirect to streak window ignored; currently in a test scenario");
            return;
        }
        var overlay = BlockingOverlay.CreateBlockingOverlay(persistent: false);
        if (SceneChecker.GetScene("dashboard", out var dashboard)) dashboard.Add(overlay);
        try
        {
            Log.Info("waiting until clear to show streak window");
            // Taken before the wait, which has no time limit, so that a change of account in the
            // meantime is noticed afterwards.
            _userSnapshot = Auth.User.Snapshot();
            if (!await WaitUntilClearToShowAsync(overlay, token)) return;
            Log.Info("clear to show streak window");
            if (IsNotViewingDashboard) UIController.Instance!.ToDashboard();
            if (!await OpenAsync(token)) log.LogError("timed out waiting for streak window to appear");
        }
        catch (OperationCanceledException)
        {
            Log.Info("RedirectToStreakWindow: cancelled");
        }
        catch (Exception e)
        {
            log.Log(e, nameof(RedirectPlayerToStreakWindow));
        }
        finally
        {
            _userSnapshot = null;
            overlay.Destroy();
        }
    }

    static async Task<bool> WaitUntilClearToShowAsync(SceneObject overlay, CancellationToken token)
    {
        // What the player has opened is left to them; behind it the dashboard waits.
        while (true)
        {
            // Set anew on each round, every 250 ms: the overlay gives way while the notification
            // centre is open and returns when it closes.
            overlay.Active = !IsNotificationCenterVisible;
            // Two ways out: the player has left the dashboard scene, or all four obstacles are
            // gone. The check after the loop tells them apart, and only the second can give true.
            if (!SceneChecker.IsInDashboard || !IsNotViewingDashboard && !AreCloudsVisible && !IsPointsAnimationVisible && !IsNotificationCenterVisible) break;
            await Task.Delay(TimeSpan.FromMilliseconds(CheckMs), App.Clock, token);
        }
        if (Auth.User.IsSame(_userSnapshot)) return SceneChecker.IsInDashboard;
        log.LogError("user has changed");
        return false;
    }

    // Answers whether the window has come.
    async Task<bool> OpenAsync(CancellationToken token)
    {
        var appeared = MainThread.Completion<bool>();
        // Subscribed before the panel is opened, or an event raised during Open would be missed
        // and the wait would run its full 5000 ms.
        StreakWindow.VisibilityChanged += Appear;
        try
        {
            streakPanel.Open();
            return await appeared.Task.WithTimeout(token, TimeSpan.FromMilliseconds(kTIMEOUT_MS));
        }
        catch (TimeoutException)
        {
            // A timeout becomes a plain false, which the caller logs; cancellation passes through
            // to the caller's own catch.
            return false;
        }
        finally
        {
            StreakWindow.VisibilityChanged -= Appear;
        }

        // TrySetResult lets the event come more than once, where SetResult would throw the second
        // time.
        void Appear(bool isVisible) => appeared.TrySetResult(true);
    }
}
