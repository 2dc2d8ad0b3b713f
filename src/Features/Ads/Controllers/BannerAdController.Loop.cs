/*
 * Runs one asynchronous loop that shows a banner, waits for the configured time, loads the next
 * one and swaps it in when it is ready. Show starts the loop and Hide cancels it; its finally
 * block hides the banner, settles State and starts a new loop if Show was called meanwhile. The
 * loop learns of a ready banner from State or from the NewBannerAvailable event that OfferBanner
 * raises.
 */
using static TovraSDK.CrashReportCustomKeys;
using Key = TovraSDK.CrashReportCustomKeys.Key;

namespace TovraSDK;

// One banner after the other, until nobody wants one any more.
public sealed partial class BannerAdController
{
    /// <summary>
    /// Set while a loop runs, so Show starts no second one; set but cancelled means that the loop
    /// is still ending.
    /// </summary>
    CancellationTokenSource? _cancelAutoRefresh;
    /// <summary>
    /// Show sets it while a cancelled loop is ending and Hide clears it, so the later call wins.
    /// </summary>
    bool _isWantedAgain;

    /// <summary>Begins to show banners; the first one may still be on its way. While that runs, only the custom data is taken.</summary>
    public override bool Show(string? customData)
    {
        ads.CustomData = customData;
        if (_cancelAutoRefresh is null) BeginToShow();
        else if (_cancelAutoRefresh.IsCancellationRequested) _isWantedAgain = true;
        else if (_bannerIsDisplayed) Pelmora.Engine.Log.Error("banner ad is already active");
        return true;
    }

    /// <inheritdoc/>
    public override void Hide()
    {
        _isWantedAgain = false;
        _cancelAutoRefresh?.Cancel();
    }

    void BeginToShow()
    {
        _isWantedAgain = false;
        ShowBannersWithAutoRefreshAsync().FireAndForget(e => Log.LogError($"banner ad auto-refresh failed: {e}"));
    }

    async Task ShowBannersWithAutoRefreshAsync()
    {
        if (!App.Running)
        {
            Log.LogWarning("not starting banner auto-refresh because application is not playing");
            return;
        }
        Log.Log($"starting auto-refresh sequence ({State})");
        var (showDuration, shown) = (RemoteConfig.BannerShowTimeSpan, 0);
        using var own = _cancelAutoRefresh = new();
        using var life = (AdMediator.IsCreated ? AdMediator.Instance : null).DestroyedOrExitedCancellationToken(out var ended);
        using var either = CancellationTokenSource.CreateLinkedTokenSource(own.Token, ended);
        ToggleAdWatchTimer(true);
        try
        {
            await WaitUntilBannerCanBeShownAsync(either.Token);
            while (true)
            {
                Log.Log($"showing banner #{++shown} in auto refresh sequence");
                ShowLoadedBanner();
                Log.LogVerbose($"waiting {showDuration.TotalSeconds} seconds");
                State = ControllerState.DisplayInterval;
                await Task.Delay(showDuration, App.Clock, either.Token);
                Log.LogVerbose("loading next banner ad");
                State = ControllerState.Idle;
                PrepareNextAd(true);
                await WaitUntilBannerCanBeShownAsync(either.Token); // The old one stays until then.
                Log.LogVerbose("next banner ad is ready");
            }
        }
        catch (OperationCanceledException)
        {
            Log.Log($"auto-refresh task finished; showed {shown} banners total");
        }
        finally
        {
            // Cleared before BeginToShow, which stores the source of the new loop here; it also
            // keeps Hide from cancelling a source that is about to be disposed.
            _cancelAutoRefresh = null;
            HideBanner();
            ToggleAdWatchTimer(false);
            // A cancel during the display time leaves a loaded banner, so the next Show can use it
            // without a new load.
            if (State == ControllerState.DisplayInterval)
            {
                Log.LogVerbose("was in display interval when cancelled, so banner is still ready");
                State = ControllerState.Ready;
            }
            // When no banner was shown this counts as a failed load, so the base class pauses
            // first: 2 seconds after a first failure, since 2 to the power of 1 is 2.
            if (App.Running && State == ControllerState.Idle) PrepareNextAd(shown > 0);
            if (_isWantedAgain) BeginToShow();
        }
    }

    void ShowLoadedBanner()
    {
        if (!_bannerIsDisplayed) Set(Key.BannerVisible, "True");
        _bannerIsDisplayed = true;
        ads.Show();
        LogAdShowForMostRecentlyLoadedAd();
        ads.RefreshesItself = false;
    }

    /// <summary>
    /// Answers from State but also changes it: Idle starts a load and DisplayInterval goes back to
    /// Ready. While loading or in backoff the answer is false and the caller waits.
    /// </summary>
    bool IsBannerReadyToShow()
    {
        switch (State)
        {
            case ControllerState.Idle:
                Log.LogError("idle; starting load");
                PrepareNextAd(true);
                return false;
            case ControllerState.DisplayInterval:
                Log.LogError("in DisplayInterval - state wasn't reset. Already ready");
                State = ControllerState.Ready;
                return true;
            default:
                return State == ControllerState.Ready;
        }
    }

    async Task WaitUntilBannerCanBeShownAsync(CancellationToken token)
    {
        if (IsBannerReadyToShow()) return;
        var available = MainThread.Completion<bool>();
        NewBannerAvailable += Complete;
        try
        {
            // If the token is already cancelled, Register runs this at once and the await below
            // throws. The Try methods let the first of banner and cancel win and ignore the other.
            using var cancelled = token.Register(() =>
            {
                Log.LogWarning("canceling wait for banner to load");
                available.TrySetCanceled(token);
            });
            await available.Task;
        }
        finally
        {
            NewBannerAvailable -= Complete;
        }

        void Complete() => available.TrySetResult(true);
    }
}
