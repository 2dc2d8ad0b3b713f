/*
 * Fills the balance display from the player's reward config and drives the cash-out animator.
 * SetUpUIForUser is the main path: it waits until running animations are over, shows the balance
 * already known, fetches the config, then updates number and cash-out state. A scene load or a
 * change of user leads into it. While _waitingForAnimations is set, the number is left to the
 * animation.
 */
namespace TovraSDK;

// The balance and whether it can be cashed out, while no level has just earned something.
public sealed partial class PointsAnimation
{
    const float CachedSeconds = 5;

    UserRewardConfig? _userRewardConfig;
    /// <summary>
    /// The first stays false until UpdateCanCashOutAnimationState has run once; the second holds
    /// the result of its last run.
    /// </summary>
    bool _initialSetupFinished, _lastCanCashOut;

    /// <summary>Shows the balance as it was fetched last.</summary>
    public void GetCurrentPoints()
    {
        if (_waitingForAnimations) return;
        var points = _userRewardConfig?.TovraPoints ?? 0;
        ULog.Log($"PointsAnimation: GetCurrentPoints() => Setting the number points to {points}");
        ShowBalance(points);
    }

    /// <summary>Shows another balance until the next one is fetched.</summary>
    public void OverridePoints(int newPointsValue)
    {
        // Changes the held config itself, so later calls of GetCurrentPoints show this value too,
        // until SetUpUIForUser puts another config in its place.
        _userRewardConfig?.TovraPoints = newPointsValue;
        GetCurrentPoints();
    }

    async void SetUpUIForUser(bool skipFancyCashOutReadyAnimation)
    {
        Log.Info("PointsAnimation: SetupUI()");
        using var life = this.DestroyedOrExitedCancellationToken(out var token);
        if (_waitingForAnimations) Log.Info("PointsAnimation: SetupUI => animation is currently playing, waiting");
        await WaitWhileBusy(token);
        if (token.IsCancellationRequested) return;
        try
        {
            if (UserDataManager.Instance.UserRewardConfig is { } known) ShowBalance(known.TovraPoints);
            else NumPoints.Text = "?";
            // If the fetch yields null, the config held so far stays. If it throws, the error is
            // logged and the steps below go on with that same config.
            _userRewardConfig = await UserDataManager.Instance.GetUserRewardConfigCached(CachedSeconds) ?? _userRewardConfig;
        }
        catch (Exception e)
        {
            ULog.Log(e, "PointsAnimation:SetupUI");
        }
        // A level may have ended during the fetch, so the state is checked again; otherwise the
        // fetched balance would overwrite the number being animated.
        if (token.IsCancellationRequested || _waitingForAnimations) return;
        GetCurrentPoints();
        PointsEarned?.Text = _pointsPerGame.ToString();
        UpdateCanCashOutAnimationState(skipFancyCashOutReadyAnimation);
    }

    void UpdateCanCashOutAnimationState(bool instantAnimation)
    {
        CashOutProgress.RefreshProgress(CurrentUserRewardConfig);
        var able = CashOutProgress.IsAbleToCashOut(CurrentUserRewardConfig);
        // The first run yields false even if the balance is enough. If it stays enough, the second
        // run sets CanCashOut, and the third finds _lastCanCashOut true and bounces, unless the
        // instant animation was asked for.
        var canNow = able && _initialSetupFinished;
        Log.Info($"PointsAnimation: able to cash out {able}; initial setup {!_initialSetupFinished}; can now cash out {canNow}");
        _initialSetupFinished = true;

        canCashOutAnim.Set("CanCashOut", canNow);
        if (canNow && instantAnimation) canCashOutAnim.Fire("ReadyInstant");
        else
        {
            if (canNow && _lastCanCashOut)
            {
                Log.Info("PointsAnimation: cash out ready animation has already played, so just trigger bounce");
                canCashOutAnim.Fire("Bounce");
            }
            canCashOutAnim.Reset("ReadyInstant");
        }
        _lastCanCashOut = canNow;
    }

    void OnUserRewardConfigUpdated(UserRewardConfig? urc)
    {
        if (IsShuttingDown) return;
        // Fills only what is empty: the first config after a start or a change of user becomes
        // both current and previous, and later ones change neither here.
        CurrentUserRewardConfig ??= urc;
        PreviousUserRewardConfig ??= urc;
    }

    async void OnUserIdentityChanged(Auth.IProxyUser user)
    {
        if (!_initialSetupFinished) return;
        using var life = this.DestroyedOrExitedCancellationToken(out var token);
        await WaitWhileBusy(token);
        if (token.IsCancellationRequested) return;
        // All three must go, or the fallback to the held config and the ??= in
        // OnUserRewardConfigUpdated would keep the values of the previous user.
        CurrentUserRewardConfig = PreviousUserRewardConfig = _userRewardConfig = null;
        SetUpUIForUser(true);
    }

    void OnSceneLoaded(Scene scene, SceneMode mode)
    {
        if (!SceneChecker.GameScenes.Contains(scene.Name)) return;
        ShowBalance(_currentNumber);
        SetUpUIForUser(!OffScreen);
    }
}
