using SkiaSharp;

namespace Pelmora.Engine;

/// <summary>
/// Shows an element of the interface as it was when this was made, in its place of the picture; that one may be gone by now.
/// It belongs on something that fills its canvas, and takes no pointer.
/// </summary>
public sealed class Afterimage : Graphic
{
    readonly Vector2 screen = Screen.Size;
    readonly SKImage seen;

    /// <summary>Keeps the look of an element, with all that is seen as a part of it.</summary>
    public Afterimage(SceneObject element)
    {
        TakesPointer = false;
        seen = Painter.Keep(painter => Canvas.PaintOnly(painter, element));
    }

    /// <inheritdoc/>
    protected override void Paint(Painter painter, Rect area, Color color) => painter.Again(seen, screen, area);

    /// <inheritdoc/>
    protected override void Destroyed() => seen.Dispose();
}
