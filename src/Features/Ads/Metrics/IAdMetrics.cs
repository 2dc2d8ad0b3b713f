namespace TovraSDK;

/// <summary>How the ads of one format have behaved in this run.</summary>
public interface IAdMetrics
{
    /// <summary>What can happen to a format's ads.</summary>
    enum MetricEventType { AdLoadFailed, AdNotReady, DisplayFailed, AdLoadSuccess }

    /// <summary>Hears of what happened, with the ad and the error if there are any.</summary>
    delegate void AdMetricEvent(IAdController controller, AdType adType, MetricEventType type, AdInfo? adInfo, AdError? errorInfo);

    event AdMetricEvent OnMetricEvent;

    /// <summary>How often in a row an ad was wanted and none was there.</summary>
    int ConsecutiveNotReadyCount { get; }

    float AverageLoadTime { get; }

    float MaxLoadTime { get; }

    /// <summary>How long it took on average until a load had failed.</summary>
    float AverageFailTime { get; }

    int DisplayFailureCount { get; }

    /// <summary>How often an ad was loaded.</summary>
    int LoadCount { get; }

    /// <summary>The longest row of loads that failed.</summary>
    int MaxConsecutiveLoadFailures { get; }

    /// <summary>The part of all loads that went well, from 0 to 1.</summary>
    float SuccessRatio { get; }
}
