/*
 * Starts the ad quality service once per run and lets callers wait for the outcome. The first call
 * to InitializeAsync does the start; a call that comes meanwhile polls the shared State until it
 * leaves Initializing. The start races the service's callback against a timeout, and a failed
 * start shows only in State, not as an exception to the caller. State has no lock, so
 * InitializeAsync insists on the main thread.
 */
namespace TovraSDK;

/// <summary>Starts the service that looks at ads, once a run. Ads come also without it.</summary>
public static class AdQualityMediator
{
    const int LongestStart = 60;
    static readonly ITovraCustomLogger log = ULogPrefixer.Get(nameof(AdQualityMediator));

    static AdQualityMediator() => App.OnReset(() => State = InitializationState.NotInitialized);

    public enum InitializationState { NotInitialized, Initializing, Initialized, Failed }

    /// <summary>How the start stands.</summary>
    public static InitializationState State { get; private set; }

    /// <summary>Starts the service for some places for ads; ends when that is done, well or not, or takes too long.</summary>
    public static async Task InitializeAsync(AdUnitConfig adUnits)
    {
        ThreadDetect.ThrowIfNotMainThread();
        if (adUnits is null) throw new ArgumentNullException(nameof(adUnits), "AdUnitConfig cannot be null");
        if (adUnits.IsEmpty || adUnits.AreAllNA)
            throw new ArgumentException("AdUnitConfig is empty or all ad units are set to 'NA'. Please provide valid ad unit configurations.", nameof(adUnits));
        // InitializeInternalAsync sets Initializing before its first await, so a second caller
        // skips the start and falls through to the loop. After Failed both lines are passed at
        // once: there is no retry within a run.
        if (State == InitializationState.NotInitialized) await InitializeInternalAsync(adUnits);
        while (State == InitializationState.Initializing) await Task.Yield();
    }

    static async Task InitializeInternalAsync(AdUnitConfig adUnits)
    {
        State = InitializationState.Initializing;
        var started = MainThread.Completion<bool>();
        using var inTime = CancellationTokenSource.CreateLinkedTokenSource(App.Exit);
        try
        {
            var settings = SettingsFor(adUnits);
            // Subscribed before Start, so a reply raised during Start itself is not missed.
            AdQuality.Started.Add(OnStarted);
            log.LogVerboseQueued("Initializing the ad quality service");
            AdQuality.Start(settings);
            if (await Task.WhenAny(started.Task, Task.Delay(TimeSpan.FromSeconds(LongestStart), App.Clock, inTime.Token)) != started.Task)
            {
                log.LogErrorQueued($"timed out after {LongestStart} seconds.");
                State = InitializationState.Failed;
            }
            // Ends the delay that lost the race; otherwise its timer would run on for the rest of
            // the 60 seconds.
            inTime.Cancel();
        }
        catch (Exception e)
        {
            log.Log(e, nameof(InitializeInternalAsync));
            AdQuality.Started.Remove(OnStarted);
            // The reply may have come before the exception did; a service that has started keeps
            // Initialized.
            if (State != InitializationState.Initialized) State = InitializationState.Failed;
        }

        void OnStarted(string message)
        {
            AdQuality.Started.Remove(OnStarted);
            started.TrySetResult(true);
            // After a timeout the handler is still subscribed, so a late reply gets here. It
            // leaves Failed as it is and throws to whoever raised the event.
            if (State == InitializationState.Failed)
                throw new InvalidOperationException($"ad quality initialization already marked as failed (probably timed out): {message}");
            State = InitializationState.Initialized;
            log.LogLongQueued($"initialized: {message}");
        }
    }

    /// <summary>
    /// A format set to NA gets an empty list, so with only a banner configured, Interstitials and
    /// Rewarded are both empty. A missing key throws inside the caller's try and so ends as Failed.
    /// </summary>
    static AdQualitySettings SettingsFor(AdUnitConfig adUnits)
    {
        var key = SerializedGameConfig.Retrieve()?.AdQualityApiKey;
        if (string.IsNullOrEmpty(key)) throw new InvalidOperationException("The ad quality API key is not set. Please set it in the GameConfig.");
        return new(key)
        {
            Banners = adUnits.Banner.IsNA() ? [] : [new(adUnits.Banner!, -1, -1, "BottomCenter")],
            Interstitials = adUnits.Interstitial.IsNA() ? [] : [adUnits.Interstitial!],
            Rewarded = adUnits.Rewarded.IsNA() ? [] : [adUnits.Rewarded!],
        };
    }
}
