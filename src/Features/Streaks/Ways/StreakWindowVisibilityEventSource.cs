namespace TovraSDK;

/// <summary>Tells an object when the streak window comes and goes.</summary>
public sealed class StreakWindowVisibilityEventSource : Component
{
    /// <summary>Raised with whether the window is there.</summary>
    public Signal<bool> onVisibilityChanged { get; init; } = new();
    public Signal onVisible { get; init; } = new();
    public Signal onHidden { get; init; } = new();

    protected override void Created() => StreakWindow.VisibilityChanged += Tell;

    protected override void Destroyed() => StreakWindow.VisibilityChanged -= Tell;

    void Tell(bool isVisible)
    {
        onVisibilityChanged.Raise(isVisible);
        (isVisible ? onVisible : onHidden).Raise();
    }
}
