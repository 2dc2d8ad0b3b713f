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
        var poses = text.Pose is null ? null : text.PoseLetters();
        var skips = OnlyCompares((text.Version, text.OutlineWidth, text.Outline, corner, tint));
        for (var i = 0; i < poses?.Count; i++) OnlyCompares(poses[i]);
        if (skips || Shade(tint).Alpha == 0) return;
        Flush();
        var page = new Matrix3x2(1, 0, 0, -1, corner.X, corner.Y + text.Box.Y) * place;
        Use(page);
        if (text.OutlineWidth > 0)
        {
            (ink.Style, ink.StrokeWidth) = (SKPaintStyle.Stroke, text.OutlineWidth * 2);
            Letters(text, text.Outline.WithAlpha(text.Outline.A * tint.A), own: false, poses, page);
        }
        ink.Style = SKPaintStyle.Fill;
        Letters(text, tint, own: true, poses, page);
    }

    void Letters(TextBlock text, Color tint, bool own, IReadOnlyList<Matrix3x2>? poses, in Matrix3x2 page)
    {
        var pieces = text.Pieces;
        for (var i = 0; i < pieces.Count; i++)
        {
            var color = own && pieces[i].Color is { } itsOwn ? itsOwn.WithAlpha(itsOwn.A * tint.A) : tint;
            ink.Color = Shade(color);
            if (poses is not null) Use(poses[i] * page);
            canvas.DrawText(pieces[i].Letters, 0, 0, ink);
        }
    }
}
