using SkiaSharp;

namespace Pelmora.Engine;

public sealed partial class Painter
{
    /// <summary>
    /// Keeps what is painted on the screen as a picture, and where it lies. It is painted when it is first seen, and only once.
    /// </summary>
    internal static (SKImage? Picture, SKPoint Corner) Keep(Action<Painter> paint)
    {
        using var recorder = new SKPictureRecorder();
        var (window, view) = (Screen.Window, UpwardsFrom(Screen.Size.Y));
        // With the tree the result knows which part of the window it covers.
        var calls = recorder.BeginRecording(new(window.X, 0, window.Max.X, window.Height), useRTree: true);
        Screen.Paint(calls, new(), new() { IsBeside = true, OnlyGrounds = true }, (painter, canvas) =>
        {
            painter.Begin(canvas, view);
            paint(painter);
            painter.End();
        });
        using var picture = recorder.EndRecording();
        var seen = SKRectI.Ceiling(picture.CullRect, outwards: true);
        return (seen.IsEmpty ? null : SKImage.FromPicture(picture, seen.Size, SKMatrix.CreateTranslation(-seen.Left, -seen.Top)), seen.Location);
    }

    /// <summary>Paints what was kept of a screen of some size, stretched over an area, in one transparency.</summary>
    internal void Again(SKImage kept, SKPoint corner, Vector2 screen, Rect area)
    {
        if (OnlyCompares((kept.UniqueId, area)) || Shade(Color.White) is not { Alpha: > 0 } shade) return;
        Flush();
        var scale = area.Size / screen;
        Use(new Matrix3x2(scale.X, 0, 0, -scale.Y, area.X, area.Max.Y) * place);
        ink.Color = shade;
        canvas.DrawImage(kept, corner, Texture.Smooth, ink);
    }
}
