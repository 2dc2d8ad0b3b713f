namespace TovraSDK;

public sealed partial class ScrollSnapRect
{
    // What is nearer than half a unit has arrived.
    const float Near = 0.25f;
    Vector2 target, dragStart;
    double dragBegan;
    bool gliding;

    /// <summary>Turns to the next page, and from the last one to the first.</summary>
    public void NextScreen()
    {
        Log.Info($"Current page: {currentPage}");
        Log.Info($"Page count: {pageCount}");
        var next = currentPage + 1 < pageCount ? currentPage + 1 : 0;
        Log.Info($"next screen is {(next == 0 ? 1 : next)}");
        LerpToPage(next);
    }

    /// <summary>Turns to the page before, and from the first one to the last.</summary>
    public void PreviousScreen() => LerpToPage(currentPage > 0 ? currentPage - 1 : pageCount);

    /// <summary>Glides to a page.</summary>
    public void LerpToPage(int aPageIndex)
    {
        Log.Info($"Go to page {aPageIndex}");
        if (pageCount == 0) return;
        currentPage = Math.Clamp(aPageIndex, 0, pageCount - 1);
        (target, gliding) = (pagePositions[currentPage], true);
    }

    /// <inheritdoc/>
    public void BeginDrag(Pointer pointer)
    {
        if (!initialized) return;
        // Here the view hasn't moved its content yet; a quick swipe can be a single step.
        (gliding, dragBegan, dragStart) = (false, Time.RealNow, container!.Area!.Position);
    }

    /// <inheritdoc/>
    public void Drag(Pointer pointer)
    {
        if (initialized && marks.Count > 0) SetPageSelection(GetNearestPage());
    }

    /// <inheritdoc/>
    public void EndDrag(Pointer pointer)
    {
        if (!initialized) return;
        var way = dragStart - container!.Area!.Position;
        var distance = horizontal ? way.X : -way.Y;
        var isFast = Time.RealNow - dragBegan < fastSwipeThresholdTime && MathF.Abs(distance) > fastSwipeThresholdDistance && MathF.Abs(distance) < pageLength;
        if (!isFast) LerpToPage(GetNearestPage());
        else if (distance > 0) NextScreen();
        else PreviousScreen();
    }

    /// <inheritdoc/>
    protected override void Step()
    {
        if (!initialized || !gliding) return;
        view.Velocity = Vector2.Zero; // The view would coast on after a drag.
        var area = container!.Area!;
        area.Position = Vector2.Lerp(area.Position, target, Math.Clamp(decelerationRate * Time.Delta, 0, 1));
        if (Vector2.DistanceSquared(area.Position, target) < Near)
        {
            Log.Info($"lerpTo {target}");
            area.Position = target;
            gliding = false;
        }
        if (marks.Count > 0) SetPageSelection(GetNearestPage());
    }
}
