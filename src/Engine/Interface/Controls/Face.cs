namespace Pelmora.Engine;

/// <summary>What a control paints of itself.</summary>
internal sealed class Face(Action<Painter, Rect, Color> paint) : Graphic
{
    protected override void Paint(Painter painter, Rect area, Color color) => paint(painter, area, color);
}
