using SkiaSharp;

namespace Pelmora.Engine;

public sealed partial class Painter
{
    /// <summary>
    /// Paints a text whose box has its lower left corner at a point. Parts with a colour of their own take only the transparency of
    /// the tint.
    /// </summary>
    public void Text(TextBlock text, Vector2 corner, Color tint)
    {
        if (OnlyCompares((text.Version, text.OutlineWidth, text.Outline, corner, tint)) || Shade(tint).Alpha == 0) return;
        Flush();
        Use(new Matrix3x2(1, 0, 0, -1, corner.X, corner.Y + text.Box.Y) * place);
        if (text.OutlineWidth > 0)
        {
            (ink.Style, ink.StrokeWidth) = (SKPaintStyle.Stroke, text.OutlineWidth * 2);
            Letters(text, text.Outline.WithAlpha(text.Outline.A * tint.A), own: false);
        }
        ink.Style = SKPaintStyle.Fill;
        Letters(text, tint, own: true);
    }

    void Letters(TextBlock text, Color tint, bool own)
    {
        var pieces = text.Pieces;
        for (var i = 0; i < pieces.Count; i++)
        {
            var color = own && pieces[i].Color is { } itsOwn ? itsOwn.WithAlpha(itsOwn.A * tint.A) : tint;
            ink.Color = Shade(color);
            canvas.DrawText(pieces[i].Letters, 0, 0, ink);
        }
    }
}
