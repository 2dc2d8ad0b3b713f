namespace TovraSDK;

/// <summary>Counts for how long an ad is watched, in real time.</summary>
public sealed class AdWatchTimer
{
    double start;
    float counted;

    public bool IsRunning { get; private set; }

    /// <summary>What was counted since the last start, also when it was stopped.</summary>
    public float Seconds => IsRunning ? (float)(Time.SinceStart - start) : counted;

    public void Restart() => (start, IsRunning) = (Time.SinceStart, true);

    public void Stop() => (counted, IsRunning) = (Seconds, false);

    public void Reset() => (counted, IsRunning) = (0, false);
}
