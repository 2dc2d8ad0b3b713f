namespace TovraSDK;

/// <summary>A counter to which coins can fly, known to the <see cref="TargetList"/> for as long as it lives.</summary>
public abstract class TrackedTarget : Component
{
    bool _tracked;

    /// <summary>Whether the counter is only known while it is switched on.</summary>
    public bool trackOnlyWhenActive { get; init; }

    /// <summary>The rank of the counter: coins fly to the one with the lowest.</summary>
    public int order { get; init; }

    /// <summary>Makes the counter known, so that coins can fly to it.</summary>
    public void StartTracking()
    {
        if (_tracked || trackOnlyWhenActive && !Object.ActiveInScene) return;
        _tracked = true;
        InsertIntoTargetList();
    }

    /// <summary>Lets no coins fly to the counter until it is switched on anew.</summary>
    public void StopTracking()
    {
        if (!_tracked) return;
        _tracked = false;
        RemoveFromTargetList();
    }

    /// <summary>Enters the counter in the list of its kind.</summary>
    protected abstract void InsertIntoTargetList();

    /// <summary>Takes the counter out of the list of its kind.</summary>
    protected abstract void RemoveFromTargetList();

    protected override void Enabled() => StartTracking();

    protected override void Disabled()
    {
        if (trackOnlyWhenActive) StopTracking();
    }

    protected override void Destroyed() => StopTracking();
}

/// <summary>A counter of streak points.</summary>
public sealed class StreakCoinTarget : TrackedTarget
{
    protected override void InsertIntoTargetList() => TargetList.AddStreakCoinTarget(this, order);

    protected override void RemoveFromTargetList() => TargetList.RemoveStreakCoinTarget(this);
}

/// <summary>A counter of points; it shows that coins are on their way, and pulses when they arrive.</summary>
public sealed class TovraCoinTarget : TrackedTarget
{
    /// <summary>Raised when coins set out (true) and when all have arrived (false).</summary>
    public Signal<bool> activated { get; init; } = new();

    /// <summary>What pulses when a coin arrives.</summary>
    public required ScaleOnEventEffect scaleOnEventEffect { get; init; }

    /// <summary>Whether the counter still pulses.</summary>
    public bool IsScaled => scaleOnEventEffect.IsScaled;

    /// <summary>Tells the counter whether coins are on their way.</summary>
    public void Activate(bool tf) => activated.Raise(tf);

    /// <summary>Lets the counter pulse for a coin that has arrived.</summary>
    public void Hit() => scaleOnEventEffect.Hit();

    protected override void InsertIntoTargetList() => TargetList.AddTovraPointCoinTarget(this, order);

    protected override void RemoveFromTargetList() => TargetList.RemoveTovraPointCoinTarget(this);
}
