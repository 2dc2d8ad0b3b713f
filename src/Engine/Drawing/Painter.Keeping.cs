using SkiaSharp;

namespace Pelmora.Engine;

public sealed partial class Painter
{
    /// <summary>Keeps what is painted on a picture of some size as a list of calls, which can be made again later.</summary>
    internal static SKPicture Keep(Vector2 size, Action<Painter> paint)
    {
        using var recorder = new SKPictureRecorder();
        var painter = new Painter();
        // With the tree the result knows which part of the picture it covers; only that has to be blended when it fades.
        painter.Begin(recorder.BeginRecording(new(0, 0, size.X, size.Y), useRTree: true), UpwardsFrom(size.Y));
        paint(painter);
        painter.End();
        return recorder.EndRecording();
    }

    /// <summary>Paints a whole picture that was kept, stretched over an area, in one transparency.</summary>
    internal void Again(SKPicture kept, Vector2 size, Rect area)
    {
        if (OnlyCompares((kept.UniqueId, area)) || Shade(Color.White) is not { Alpha: > 0 } shade) return;
        Flush();
        var scale = area.Size / size;
        Use(new Matrix3x2(scale.X, 0, 0, -scale.Y, area.X, area.Max.Y) * place);
        ink.Color = shade;
        canvas.DrawPicture(kept, shade.Alpha == byte.MaxValue ? null : ink);
    }
}
