namespace Pelmora.Dashboard;

/// <summary>
/// Lets what scrolls in its element dissolve into the wall at the edges behind which there is more. An arrow points down there for who
/// hasn't scrolled yet.
/// </summary>
sealed class SoftEdges : Graphic
{
    // How far an edge fades, and how far the wall reaches over it: a pixel there may show a part of a card.
    const float Most = 70, Over = 4;
    const float Arrow = 56, Dip = 8;

    readonly Sprite arrow = Icons.Sprite("more");

    public SoftEdges() => TakesPointer = false;

    public required SceneObject Content { get; init; }

    public required Wall Wall { get; init; }

    protected override void Paint(Painter painter, Rect area, Color color)
    {
        var all = Content.Area!.Bounds.Move(Content.LocalPosition);
        var (above, below) = (MathF.Min(all.Max.Y - area.Max.Y, Most), MathF.Min(area.Y - all.Y, Most));
        if (above > 0) Wall.PaintOver(painter, Object, area with { Y = area.Max.Y - above, Height = above + Over }, below: color.WithAlpha(0), above: color);
        if (below <= 0) return;
        Wall.PaintOver(painter, Object, area with { Y = area.Y - Over, Height = below + Over }, below: color, above: color.WithAlpha(0));
        var height = Arrow / 2 + Dip * (1 - Inviting.Swell);
        painter.Image(arrow, Rect.Around(new(area.Center.X, area.Y + height), new(Arrow)), color.WithAlpha(MathF.Min(below, Most - above) / Most));
    }
}
