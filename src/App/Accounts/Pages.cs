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
        var side = Object.Children.Take(page).Contains(last) ? Way : -Way;
        if (last is not null) Leave(last, new(-side, 0));
        (shown, next.Active, next.Alpha, next.Area!.Position) = (next, true, 1, default);
        if (last is null) return;
        turning = next.MoveToX(0, Seconds, Ease.OutCubic, from: side).At(0, next.FadeTo(1, Seconds / 2, from: 0)).InRealTime().Play();
    }

    /// <summary>
    /// Lets a page glide away. Only a picture of it does: what can be pressed or typed there is gone at once. That lies above all else, so
    /// there is none of a page below another view.
    /// </summary>
    public static void Leave(SceneObject page, Vector2 way)
    {
        if (page.ActiveInScene && page.AlphaInScene > 0 && !Canvas.IsCovered(page))
        {
            var canvas = page.GetInParents<Canvas>()!.Root.Object;
            var picture = canvas.Add(new("Page that leaves") { Area = Area.Fill(), Components = [new Afterimage(page)] });
            picture.MoveTo(way, Seconds, Ease.OutCubic, from: default).At(0, picture.FadeTo(0, Seconds / 3)).Then(() => picture.Destroy()).InRealTime().Play();
        }
        page.Active = false;
    }

    // Whoever comes back begins anew.
    protected override void Disabled()
    {
        turning?.Complete();
        shown?.Active = false;
        shown = null;
    }
}
