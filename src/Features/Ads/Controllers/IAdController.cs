namespace TovraSDK;

/// <summary>How the ads of a format stand. Analytics and crash reports know the states by name.</summary>
public enum ControllerState
{
    /// <summary>Nothing is loaded, and nothing is on its way.</summary>
    Idle,

    LoadingAd,

    /// <summary>An ad can be shown.</summary>
    Ready,

    /// <summary>The last load has failed; the next one waits.</summary>
    ExpBackoffDelay,

    /// <summary>A banner is on screen for its time.</summary>
    DisplayInterval,
}

/// <summary>Leads the ads of one format.</summary>
public interface IAdController
{
    /// <summary>Shows the ad now; true when it is being shown.</summary>
    bool Show(string? customData);

    /// <summary>Takes away what can be: a banner.</summary>
    void Hide();

    /// <summary>Stops counting how long the ad is watched.</summary>
    void CancelWatchTimer();

    /// <summary>Whether an ad can be shown at once.</summary>
    bool AdReady { get; }

    /// <summary>The id of the place for ads; "NA" for a format that is switched off.</summary>
    string AdUnitId { get; }

    /// <summary>The ad that was loaded last.</summary>
    AdInfo? LastLoadedAdInfo { get; }

    /// <summary>How long the ad on screen, or the last one, has been watched.</summary>
    float LastAdWatchTimeSeconds { get; }

    /// <summary>How the latest ad was looked for that anything is known of.</summary>
    AdWaterfall? LastKnownWaterfall { get; }

    ControllerState State { get; }

    /// <summary>How the format has behaved in this run.</summary>
    IAdMetrics Metrics { get; }

    /// <summary>The seconds since the load began that is under way; 0 when none is.</summary>
    float AdWaitTime { get; }

    /// <summary>Whether a banner is on screen.</summary>
    bool AdVisible { get; }
}
