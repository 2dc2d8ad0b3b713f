namespace TovraSDK;

/// <summary>Fits an element into the part of the screen that nothing of the system covers.</summary>
public class SafeAreaPanel : Component
{
    (Rect Area, Vector2 Screen) seen;

    /// <summary>Whether changes are logged.</summary>
    public bool Logging { get; init; }

    /// <summary>Whether the element keeps clear of what covers the left and right side.</summary>
    public bool ConformX { get; init; } = true;

    /// <summary>Whether the element keeps clear of what covers the upper and lower side.</summary>
    public bool ConformY { get; init; } = true;

    /// <summary>The element's rectangle.</summary>
    protected Area Panel => Object.Area!;

    /// <summary>Fits the element; the anchors are the area's corners as fractions of the screen.</summary>
    protected virtual void ApplyAnchors(Rect safeArea, Vector2 anchorMin, Vector2 anchorMax) =>
        (Panel.AnchorMin, Panel.AnchorMax, Panel.Extra, Panel.Position) = (anchorMin, anchorMax, Vector2.Zero, Vector2.Zero);

    protected override void Created() => Apply();

    protected override void LateStep()
    {
        if (seen != (Screen.SafeArea, Screen.Size)) Apply();
    }

    void Apply()
    {
        var (area, size) = seen = (Screen.SafeArea, Screen.Size);
        if (!ConformX) area = area with { X = 0, Width = size.X };
        if (!ConformY) area = area with { Y = 0, Height = size.Y };
        ApplyAnchors(area, area.Min / size, area.Max / size);
    }
}
