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
        seen = Keep(element);
    }

    protected override void Paint(Painter painter, Rect area, Color color) => painter.Image(seen, screen, area);

    protected override void Destroyed() => seen.Dispose();

    /// <summary>
    /// Makes a picture of the whole window, which is painted when it is first seen, and only once. All are of one size, so that the
    /// graphics memory of the last one serves again.
    /// </summary>
    static SKImage Keep(SceneObject element)
    {
        using var recorder = new SKPictureRecorder();
        var (window, view) = (Screen.Window, Painter.UpwardsFrom(Screen.Size.Y));
        var calls = recorder.BeginRecording(new(window.X, 0, window.Max.X, window.Height));
        Screen.Paint(calls, new(), new() { IsBeside = true, OnlyGrounds = true }, (painter, canvas) =>
        {
            painter.Begin(canvas, view);
            Canvas.PaintOnly(painter, element);
            painter.End();
        });
        using var picture = recorder.EndRecording();
        return SKImage.FromPicture(picture, new((int)window.Width, (int)window.Height), SKMatrix.CreateTranslation(-window.X, 0));
    }
}
