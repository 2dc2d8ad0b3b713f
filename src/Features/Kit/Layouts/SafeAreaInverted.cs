namespace TovraSDK;

/// <summary>Covers the strip at the top of the screen that the system covers, too, or grows by its height.</summary>
public sealed class SafeAreaInverted : SafeAreaPanel
{
    public enum Mode { TopCutout, BottomCutout, MatchUnsafeHeightTop, AddUnsafeHeight }

    public Mode mode { get; init; }

    /// <summary>The least height of the strip, in pixels.</summary>
    public float minVerticalSpacePixels { get; init; } = 16;

    /// <summary>The greatest height of the strip, in pixels.</summary>
    public float maxVerticalSpacePixels { get; init; } = 128;

    /// <summary>What is added where the element takes a height of its own.</summary>
    public float additionalHeight { get; init; }

    /// <summary>Whether <see cref="initialHeight"/> is the height with which the element is made.</summary>
    public bool dynamicallyDetermineInitialHeight { get; init; } = true;
    public float initialHeight { get; set; }

    protected override void Created()
    {
        if (dynamicallyDetermineInitialHeight) initialHeight = Panel.Size.Y;
        base.Created();
    }

    protected override void ApplyAnchors(Rect safeArea, Vector2 anchorMin, Vector2 anchorMax)
    {
        var unsafeHeight = MathF.Max(0, Screen.Size.Y - Screen.SafeArea.Max.Y);
        switch (mode)
        {
            case Mode.TopCutout: CoverTop(safeArea, anchorMin.X, anchorMax.Y); break;
            case Mode.BottomCutout: throw new NotImplementedException("A strip at the bottom isn't available.");
            case Mode.MatchUnsafeHeightTop: SetHeight(unsafeHeight + additionalHeight); break;
            case Mode.AddUnsafeHeight: SetHeight(unsafeHeight + initialHeight + additionalHeight); break;
            default: throw new ArgumentOutOfRangeException(nameof(mode), mode, null);
        }
    }

    void CoverTop(Rect safeArea, float left, float top)
    {
        var screen = Screen.Size;
        var (least, most) = (MathF.Min(1, minVerticalSpacePixels / screen.Y), MathF.Min(1, maxVerticalSpacePixels / screen.Y));
        base.ApplyAnchors(safeArea, new(left, MathF.Max(1 - most, MathF.Min(1 - least, top))), Vector2.One);
        if (!Logging) return;
        Log.Info($"New inverted safe area applied to {Object.Name}: x={safeArea.X}, y={safeArea.Y}, w={safeArea.Width}, h={safeArea.Height} on full extents w={screen.X}, h={screen.Y}");
    }

    void SetHeight(float height) => Panel.Size = Panel.Size with { Y = height };
}
