namespace TovraSDK;

/// <summary>Tells its listeners some time after it was triggered.</summary>
public sealed class DelayedEvent : Component
{
    bool pending;

    public float delaySeconds { get; init; }

    /// <summary>Whether the time also passes while the game is paused.</summary>
    public bool useUnscaledTime { get; init; }

    /// <summary>Whether each trigger counts, also while another one waits.</summary>
    public bool allowConcurrentPendingEvents { get; init; }

    public Signal onDelayComplete { get; init; } = new();

    /// <summary>Whether it is triggered whenever it is switched on.</summary>
    public bool startOnEnable { get; init; }

    /// <summary>Lets the time run.</summary>
    public void Trigger()
    {
        if (pending && !allowConcurrentPendingEvents) return;
        if (Object.ActiveInScene) Run(Delay());
        else Log.Error($"{Object.Name} cannot trigger event because it is inactive", this);
    }

    protected override void Enabled()
    {
        if (startOnEnable) Trigger();
    }

    protected override void Disabled() => pending = false;

    IEnumerator<Wait> Delay()
    {
        pending = true;
        yield return useUnscaledTime ? new WaitForSecondsUnscaled(delaySeconds) : Wait.Seconds(delaySeconds);
        pending = false;
        onDelayComplete.Raise();
    }
}
