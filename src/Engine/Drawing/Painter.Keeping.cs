using SkiaSharp;

namespace Pelmora.Engine;

public sealed partial class Painter
{
    /// <summary>
    /// Keeps what is painted on the screen as a picture of the whole window. It is painted when it is first seen, and only once. All are
    /// of one size, so that the graphics memory of the last one serves again.
    /// </summary>
    internal static SKImage Keep(Action<Painter> paint)
    {
        using var recorder = new SKPictureRecorder();
        var (window, view) = (Screen.Window, UpwardsFrom(Screen.Size.Y));
        var calls = recorder.BeginRecording(new(window.X, 0, window.Max.X, window.Height));
        Screen.Paint(calls, new(), new() { IsBeside = true, OnlyGrounds = true }, (painter, canvas) =>
        {
            painter.Begin(canvas, view);
            paint(painter);
            painter.End();
        });
        using var picture = recorder.EndRecording();
        return SKImage.FromPicture(picture, new((int)window.Width, (int)window.Height), SKMatrix.CreateTranslation(-window.X, 0));
    }

    /// <summary>Paints what was kept of a screen of some size, stretched over an area, in one transparency.</summary>
    internal void Again(SKImage kept, Vector2 screen, Rect area)
    {
        if (OnlyCompares((kept.UniqueId, area)) || Shade(Color.White) is not { Alpha: > 0 } shade) return;
        Flush();
        var scale = area.Size / screen;
        Use(new Matrix3x2(scale.X, 0, 0, -scale.Y, area.X, area.Max.Y) * place);
        ink.Color = shade;
        canvas.DrawImage(kept, MathF.Ceiling((screen.X - kept.Width) / 2), 0, Texture.Smooth, ink);
    }
}
