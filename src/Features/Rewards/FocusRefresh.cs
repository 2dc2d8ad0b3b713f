namespace TovraSDK;

/// <summary>Lets players who come back to the app see fresh rewards.</summary>
/// <param name="refresh">Fetches them.</param>
sealed class FocusRefresh(Func<Task> refresh)
{
    const float kFOCUS_EVENT_DELAY_SECONDS = 0.1f, kURC_UPDATE_TIMEOUT_SECONDS = 20;

    static readonly ITovraCustomLogger log = ULogPrefixer.Get<UserDataManager>();

    bool hasStarted, isRefreshing;

    /// <summary>The app has got the focus, or lost it. The first time belongs to its start, and an ad takes it for a while.</summary>
    public async void OnAppFocus(bool focused)
    {
        if (SceneChecker.IsBoot) return;
        log.Log(focused ? "application is now focused." : "Application was not focused.");
        if (!focused) return;
        if (!hasStarted)
        {
            hasStarted = true;
            return;
        }
        if (AdMediator.IsCreated && AdMediator.Instance.WasWatchingAd) return;
        if (isRefreshing)
        {
            log.LogWarning("OnAppFocus() => already waiting for URC update or one is in progress; skipping this one");
            return;
        }
        isRefreshing = true;
        try
        {
            await Refresh();
        }
        catch (OperationCanceledException)
        {
            log.LogWarning("OnAppFocus() => task was canceled");
        }
        catch (Exception e)
        {
            log.Log(e, nameof(OnAppFocus));
        }
        finally
        {
            isRefreshing = false;
        }
    }

    // A sign-in that another app shares may begin now, too; it would bring the rewards of somebody else.
    async Task Refresh()
    {
        var player = Auth.User.Snapshot();
        if (SharedSignIn.WillAttemptSharedSignInOnFocus) await Delay(kFOCUS_EVENT_DELAY_SECONDS);
        var start = Time.SinceStart;
        if (SharedSignIn.IsSharedSignInAttemptInProgress) log.LogWarning("OnAppFocus() => waiting for SharedSignIn to finish before issuing URC update");
        while (SharedSignIn.IsSharedSignInAttemptInProgress && Time.SinceStart - start < kURC_UPDATE_TIMEOUT_SECONDS) await Delay(0.01f);
        if (SharedSignIn.IsSharedSignInAttemptInProgress) log.LogWarning("Timeout waiting for SharedSignIn to finish.");
        if (Auth.User.IsSame(player)) await refresh();
        else
        {
            log.LogWarning("OnAppFocus() => user changed while waiting for shared sign in to finish, " +
                "skipping URC update since it would have been recently updated anyway");
        }

        static Task Delay(float seconds) => Task.Delay(TimeSpan.FromSeconds(seconds), App.Clock, App.Exit);
    }
}
