namespace Pelmora.Engine;

/// <summary>
/// How the native window opens. Sizes are in units of the desktop; a display that is too small for <see cref="Size"/> gets a
/// smaller window of the same shape.
/// </summary>
public sealed record WindowSettings
{
    /// <summary>The text in the title bar.</summary>
    public string Title { get; init; } = "Pelmora";

    /// <summary>The picture, among the assets, that stands for the window; none is the system's own.</summary>
    public string? Icon { get; init; }

    /// <summary>How large the window opens.</summary>
    public Vector2 Size { get; init; } = new(540, 960);
    /// <summary>How small the player can make the window.</summary>
    public Vector2 SmallestSize { get; init; } = new(360, 640);

    /// <summary>Whether there is one picture for each refresh of the display; otherwise as many as the machine can draw.</summary>
    public bool VerticalSync { get; init; } = true;
}
