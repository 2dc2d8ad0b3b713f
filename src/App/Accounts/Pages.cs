namespace Pelmora.Accounts;

/// <summary>Shows one of its children at a time. The next one slides in from its side, and the last one makes way.</summary>
sealed class Pages : Component
{
    const float Way = 260, Seconds = 0.28f;

    SceneObject? shown;
    Timeline? turning;

    /// <summary>Shows a page; the first one is there at once.</summary>
    public void Show(int page)
    {
        turning?.Complete();
        var (next, last) = (Object.Children[page], shown);
        if (next == last) return;
        (shown, next.Active, next.Alpha, next.Area!.Position) = (next, true, 1, default);
        if (last is null) return;
        var side = Object.Children.Take(page).Contains(last) ? Way : -Way;
        last.Active = false;
        turning = next.MoveToX(0, Seconds, Ease.OutCubic, from: side).At(0, next.FadeTo(1, Seconds, from: 0)).InRealTime().Play();
    }

    // Whoever comes back begins anew.
    protected override void Disabled()
    {
        turning?.Complete();
        shown?.Active = false;
        shown = null;
    }
}
