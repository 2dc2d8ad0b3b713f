namespace TovraSDK;

/// <summary>Tells when its element is swiped.</summary>
public sealed class SwipeListener : Component, IDrag
{
    double began;

    /// <summary>How far a swipe to the side goes at least.</summary>
    public float horizontalSwipeThreshold { get; init; } = 0.4f;

    /// <summary>How far a swipe up or down goes at least.</summary>
    public float verticalSwipeThreshold { get; init; } = 0.4f;

    /// <summary>Whether these lengths are parts of the screen's width and height; otherwise they are pixels.</summary>
    public bool thresholdsAreFractionsOfResolution { get; init; } = true;

    /// <summary>How long a swipe takes at most, in seconds.</summary>
    public float swipeDurationThreshold { get; init; } = 0.25f;

    /// <summary>Whether a slow drag is no swipe.</summary>
    public bool useSwipeDurationThreshold { get; init; }

    public Signal swipeLeft { get; init; } = new();
    public Signal swipeRight { get; init; } = new();
    public Signal swipeUp { get; init; } = new();
    public Signal swipeDown { get; init; } = new();

    public void BeginDrag(Pointer pointer) => began = Time.Now;

    public void Drag(Pointer pointer) { }

    public void EndDrag(Pointer pointer)
    {
        if (useSwipeDurationThreshold && Time.Now - began > swipeDurationThreshold) return;
        var way = pointer.Position - pointer.PressPosition;
        var least = Vector2.Abs(new(horizontalSwipeThreshold, verticalSwipeThreshold));
        if (thresholdsAreFractionsOfResolution) least *= Screen.Size;
        if (MathF.Abs(way.X) > least.X) (way.X < 0 ? swipeLeft : swipeRight).Raise();
        if (MathF.Abs(way.Y) > least.Y) (way.Y < 0 ? swipeDown : swipeUp).Raise();
    }
}
