using SkiaSharp;

namespace Pelmora.Engine;

/// <summary>Where the app is seen and used: a native window, or memory where there is none. Main thread only.</summary>
internal abstract class Host : IDisposable
{
    /// <summary>The whole surface in pixels.</summary>
    public abstract Vector2 Size { get; }

    /// <summary>The system's clipboard; empty when it holds no text.</summary>
    public abstract string Clipboard { get; }

    /// <summary>Puts a text on the system's clipboard; false when it refuses.</summary>
    public abstract bool Copy(string text);

    /// <summary>
    /// Replaces the list's content by what happened since the last call. While the window is minimised
    /// this waits for up to a quarter of a second, so that a paused loop doesn't spin.
    /// </summary>
    public abstract void Poll(List<InputEvent> events);

    /// <summary>Shows what the call paints on a black surface. Pass a cached delegate.</summary>
    public abstract void Present(Action<SKCanvas> paint);

    /// <summary>Whether the last picture is still to be seen, so that the same one needn't be painted again.</summary>
    public virtual bool ShowsLast => false;

    /// <summary>Lets the time of a picture pass while the last one stays.</summary>
    public virtual void Rest() { }

    /// <summary>Lets text events come. The area of the text, in pixels as pointer positions are, keeps the system's input aids off it.</summary>
    public abstract void StartTextInput(Rect area);

    public abstract void StopTextInput();

    /// <summary>Has the system open an address that was checked before; false when it can't.</summary>
    public abstract bool OpenAddress(string address);

    /// <summary>Brings the window before the others, also when it is minimised. From any thread.</summary>
    public virtual void ComeForward() { }

    /// <summary>Takes the window from the screen before the application ends: that may take a moment, in which it would stand still.</summary>
    public virtual void Hide() { }

    public abstract void Dispose();

    /// <summary>Paints from a clean state, also after a call that failed halfway.</summary>
    protected static void Paint(SKCanvas canvas, Action<SKCanvas> paint)
    {
        canvas.RestoreToCount(1);
        canvas.Save();
        canvas.Clear(SKColors.Black);
        paint(canvas);
    }
}
