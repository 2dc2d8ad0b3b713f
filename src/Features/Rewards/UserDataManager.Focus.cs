namespace TovraSDK;

// Players who come back to the app see fresh rewards.
public sealed partial class UserDataManager
{
    const float kFOCUS_EVENT_DELAY_SECONDS = 0.1f, kURC_UPDATE_TIMEOUT_SECONDS = 20;
    bool _firstLoad, _isWaitingToIssueUrcFocusUpdate;

    /// <inheritdoc/>
    protected override async void AppFocused(bool focused)
    {
        if (SceneChecker.IsBoot) return;
        log.Log(focused ? "application is now focused." : "Application was not focused.");
        if (!focused) return;
        if (!_firstLoad)
        {
            _firstLoad = true;
            return;
        }
        if (AdMediator.IsCreated && AdMediator.Instance.WasWatchingAd) return;
        if (_isWaitingToIssueUrcFocusUpdate)
        {
            log.LogWarning("OnAppFocus() => already waiting for URC update or one is in progress; skipping this one");
            return;
        }
        _isWaitingToIssueUrcFocusUpdate = true;
        try
        {
            await RefreshOnFocus();
        }
        catch (OperationCanceledException)
        {
            log.LogWarning("OnAppFocus() => task was canceled");
        }
        catch (Exception e)
        {
            log.Log(e, "OnAppFocus");
        }
        finally
        {
            _isWaitingToIssueUrcFocusUpdate = false;
        }
    }

    // A sign-in that another app shares may begin now, too; it would bring the rewards of somebody else.
    async Task RefreshOnFocus()
    {
        var player = Auth.User.Snapshot();
        if (SharedSignIn.WillAttemptSharedSignInOnFocus) await Delay(kFOCUS_EVENT_DELAY_SECONDS);
        var start = Time.SinceStart;
        if (SharedSignIn.IsSharedSignInAttemptInProgress)
            ULog.LogWarning("OnAppFocus() => waiting for SharedSignIn to finish before issuing URC update");
        while (SharedSignIn.IsSharedSignInAttemptInProgress && Time.SinceStart - start < kURC_UPDATE_TIMEOUT_SECONDS) await Delay(0.01f);
        if (SharedSignIn.IsSharedSignInAttemptInProgress) log.LogWarning("Timeout waiting for SharedSignIn to finish.");
        if (Auth.User.IsSame(player)) await UpdateUserRewardConfig(forceUpdate: true);
        else
        {
            log.LogWarning("OnAppFocus() => user changed while waiting for shared sign in to finish, " +
                "skipping URC update since it would have been recently updated anyway");
        }

        static Task Delay(float seconds) => Task.Delay(TimeSpan.FromSeconds(seconds), App.Clock, App.Exit);
    }
}
