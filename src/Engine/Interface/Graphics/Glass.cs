namespace Pelmora.Engine;

/// <summary>
/// Shows what lies below it as its material changes it, such as blurred. That picture is taken once, small, when the glass comes
/// up; what moves below stands still in it.
/// </summary>
public sealed class Glass : Graphic
{
    // How many pixels high the picture is, on any screen: enough for materials that blur.
    const float Height = 240;
    Texture? below, changed;
    Vector2 taken;
    int version;

    /// <summary>How the picture is changed; without one the glass is clear.</summary>
    public Material? Material { get; set; }

    protected override bool IsGround => true;

    protected override void Paint(Painter painter, Rect area, Color color)
    {
        if (Material is null) return;
        if (below is null || taken != Screen.Size) Take();
        var whole = new Rect(0, 0, below!.Width, below.Height);
        if (version != Material.Version)
        {
            changed?.Dispose();
            changed = Texture.Draw(below.Width, below.Height, small => small.Image(below, whole, whole, Color.White, Material), "glass");
            version = Material.Version;
        }
        var scale = below.Size / Screen.Size;
        painter.Image(changed, Rect.Between(Canvas.ToPicture(Object, area.Min) * scale, Canvas.ToPicture(Object, area.Max) * scale), area, color);
    }

    protected override void Disabled()
    {
        below?.Dispose();
        changed?.Dispose();
        (below, changed, version) = (null, null, 0);
    }

    void Take()
    {
        Disabled();
        (below, taken) = (DrawList.PaintBelow(this, Height / Screen.Size.Y), Screen.Size);
    }
}
