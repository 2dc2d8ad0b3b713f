namespace TovraSDK;

/// <summary>Answers a <see cref="SwipeDown"/> with a certain number of fingers.</summary>
public sealed class SwipeDownListener : Component
{
    public int numFingers { get; init; }

    public Signal onSwipe { get; init; } = new();

    /// <summary>Called with the number of fingers of each swipe.</summary>
    public void SwipeDownDetected(int numFingers)
    {
        if (numFingers == this.numFingers) onSwipe.Raise();
    }

    protected override void Enabled() => SwipeDown.OnSwipeDown += SwipeDownDetected;

    protected override void Disabled() => SwipeDown.OnSwipeDown -= SwipeDownDetected;
}
