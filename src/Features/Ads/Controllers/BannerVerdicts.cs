namespace TovraSDK;

/// <summary>
/// What was found out about the banner that was loaded last. Nothing says to which load a verdict belongs, so they are matched by their
/// times.
/// </summary>
sealed class BannerVerdicts(ICustomLogger log)
{
    CancellationTokenSource? _waitForVerdict;
    DateTime _mostRecentlyLoadedTime, _mostRecentlyAnalyzedTime, _mostRecentlyBlockedTime;

    public bool IsRecentlyAnalyzed => BelongsToLoad(_mostRecentlyAnalyzedTime);

    public bool IsRecentlyBlocked => BelongsToLoad(_mostRecentlyBlockedTime);

    public bool IsRecentlyLoaded => _mostRecentlyLoadedTime <= Latest ? Latest.Approximately(_mostRecentlyLoadedTime, AnalysisTimeout)
        : Now.Approximately(_mostRecentlyLoadedTime, BannerAdController.RecentEventThreshold);

    /// <summary>Whether the verdict came first.</summary>
    public bool CameBeforeLoad => Latest < _mostRecentlyLoadedTime;

    static DateTime Now => App.Clock.GetUtcNow().UtcDateTime;

    static TimeSpan AnalysisTimeout => RemoteConfig.AdQualityAnalysisTimeSpan;

    DateTime Latest => _mostRecentlyAnalyzedTime > _mostRecentlyBlockedTime ? _mostRecentlyAnalyzedTime : _mostRecentlyBlockedTime;

    /// <summary>A banner was loaded.</summary>
    public void Load() => _mostRecentlyLoadedTime = Now;

    /// <summary>The banner may be shown.</summary>
    public void Analyze() => Judge(out _mostRecentlyAnalyzedTime);

    /// <summary>The banner must not be shown.</summary>
    public void Block() => Judge(out _mostRecentlyBlockedTime);

    /// <summary>Begins anew, with the next load.</summary>
    public void Forget()
    {
        log.LogVerbose("clearing event timestamps");
        _mostRecentlyLoadedTime = _mostRecentlyAnalyzedTime = _mostRecentlyBlockedTime = DateTime.MinValue;
    }

    /// <summary>Waits for a verdict on the banner that has just been loaded; false when none comes in time.</summary>
    public async Task<bool> HasVerdict()
    {
        _waitForVerdict?.Cancel();
        if (IsRecentlyAnalyzed || IsRecentlyBlocked)
        {
            log.LogVerbose("recently saw ad quality event, no need to wait");
            return true;
        }
        log.LogVerbose("waiting for ad quality analyze/block event or timeout");
        using var own = _waitForVerdict = CancellationTokenSource.CreateLinkedTokenSource(App.Exit);
        try
        {
            await Task.Delay(AnalysisTimeout, App.Clock, own.Token);
            return false;
        }
        catch (OperationCanceledException)
        {
            log.LogVerbose($"cancelled wait for ad quality events after {Age(_mostRecentlyLoadedTime):F2}s");
            return App.Running;
        }
        finally
        {
            if (_waitForVerdict == own) _waitForVerdict = null;
        }
    }

    public override string ToString() => $"recent {IsRecentlyLoaded} ({Age(_mostRecentlyLoadedTime)})/analyzed {IsRecentlyAnalyzed} ({Age(_mostRecentlyAnalyzedTime)})" +
        $"/blocked {IsRecentlyBlocked} ({Age(_mostRecentlyBlockedTime)})";

    static double Age(DateTime time) => Math.Min((Now - time).TotalSeconds, 999.99);

    bool BelongsToLoad(DateTime verdict) =>
        verdict.Approximately(_mostRecentlyLoadedTime, verdict > _mostRecentlyLoadedTime ? AnalysisTimeout : BannerAdController.RecentEventThreshold);

    void Judge(out DateTime time)
    {
        time = Now;
        if (IsRecentlyLoaded) log.LogVerbose($"Time spent analyzing ad: {(time - _mostRecentlyLoadedTime).TotalSeconds:F2}s");
        _waitForVerdict?.Cancel();
    }
}
