using SkiaSharp;

namespace Pelmora.Engine;

public sealed partial class Painter
{
    /// <summary>Keeps what is painted on the screen as a list of calls, which can be made again later.</summary>
    internal static SKPicture Keep(Action<Painter> paint)
    {
        using var recorder = new SKPictureRecorder();
        var (window, view) = (Screen.Window, UpwardsFrom(Screen.Size.Y));
        // With the tree the result knows which part of the screen it covers; only that has to be blended when it fades.
        var calls = recorder.BeginRecording(new(window.X, 0, window.Max.X, window.Height), useRTree: true);
        Screen.Paint(calls, new(), new() { IsBeside = true, OnlyGrounds = true }, (painter, canvas) =>
        {
            painter.Begin(canvas, view);
            paint(painter);
            painter.End();
        });
        return recorder.EndRecording();
    }

    /// <summary>Paints what was kept of a screen of some size, stretched over an area, in one transparency.</summary>
    internal void Again(SKPicture kept, Vector2 screen, Rect area)
    {
        if (OnlyCompares((kept.UniqueId, area)) || Shade(Color.White) is not { Alpha: > 0 } shade) return;
        Flush();
        var scale = area.Size / screen;
        Use(new Matrix3x2(scale.X, 0, 0, -scale.Y, area.X, area.Max.Y) * place);
        ink.Color = shade;
        canvas.DrawPicture(kept, shade.Alpha == byte.MaxValue ? null : ink);
    }
}
