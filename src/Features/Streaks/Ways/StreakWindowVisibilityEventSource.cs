namespace TovraSDK;

/// <summary>Tells an object when the streak window comes and goes.</summary>
public sealed class StreakWindowVisibilityEventSource : Component
{
    /// <summary>Raised with whether the window is there.</summary>
    public Signal<bool> onVisibilityChanged { get; init; } = new();
    public Signal onVisible { get; init; } = new();
    public Signal onHidden { get; init; } = new();

    /// <inheritdoc/>
    protected override void Created() => StreakWindow.VisibilityChanged += Tell;

    /// <inheritdoc/>
    protected override void Destroyed() => StreakWindow.VisibilityChanged -= Tell;

    void Tell(bool isVisible)
    {
        onVisibilityChanged.Raise(isVisible);
        (isVisible ? onVisible : onHidden).Raise();
    }
}
