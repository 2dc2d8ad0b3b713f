namespace Pelmora.Engine;

/// <summary>How the native window opens. Sizes are in units of the desktop; a display that is too small for the first size gets a smaller window of the same shape.</summary>
public sealed record WindowSettings
{
    public string Title { get; init; } = "Pelmora";
    public Vector2 Size { get; init; } = new(540, 960);
    public Vector2 SmallestSize { get; init; } = new(360, 640);

    /// <summary>One picture for each refresh of the display; off, as many as the machine can draw.</summary>
    public bool VerticalSync { get; init; } = true;
}
