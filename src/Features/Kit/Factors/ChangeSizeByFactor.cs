namespace TovraSDK;

/// <summary>Leads the scale or the size of its object from one to another; what changes in a frame is seen in the next one.</summary>
public sealed class ChangeSizeByFactor : ChangeByFactor
{
    bool dirty;

    /// <summary>What is led.</summary>
    [Flags]
    public enum DrivenProperties { None = 0, Scale = 1, Width = 2, Height = 4, PreferredWidth = 8, PreferredHeight = 16 }

    public DrivenProperties propertiesToDrive { get; init; }
    public Vector2 minScale { get; init; }
    public Vector2 maxScale { get; init; } = Vector2.One;
    public float minWidth { get; init; }
    public float maxWidth { get; init; }
    public float minHeight { get; init; }
    public float maxHeight { get; init; }

    /// <summary>The element whose preferred sizes are led.</summary>
    public LayoutElement? layoutElement { get; init; }
    public float preferredWidthMin { get; init; }
    public float preferredWidthMax { get; init; }
    public float preferredHeightMin { get; init; }
    public float preferredHeightMax { get; init; }

    protected override void ApplyFactor(float normalizedFactor) => dirty = true;

    protected override void Enabled()
    {
        if (layoutElement is null && (Drives(DrivenProperties.PreferredWidth) || Drives(DrivenProperties.PreferredHeight)))
            Log.Error("driving preferred width and height, but there is no layout element", this);
    }

    protected override void Step()
    {
        if (!dirty) return;
        dirty = false;
        var factor = NormalizedFactor;
        if (Drives(DrivenProperties.Scale)) Object.LocalScale = Vector2.Lerp(minScale, maxScale, factor);
        if (Drives(DrivenProperties.PreferredWidth)) layoutElement?.PreferredWidth = float.Lerp(preferredWidthMin, preferredWidthMax, factor);
        if (Drives(DrivenProperties.PreferredHeight)) layoutElement?.PreferredHeight = float.Lerp(preferredHeightMin, preferredHeightMax, factor);
        if (Object.Area is not { } area) return;
        var size = area.Size;
        if (Drives(DrivenProperties.Width)) size.X = float.Lerp(minWidth, maxWidth, factor);
        if (Drives(DrivenProperties.Height)) size.Y = float.Lerp(minHeight, maxHeight, factor);
        if (size != area.Size) area.Size = size;
    }

    bool Drives(DrivenProperties property) => (propertiesToDrive & property) != 0;
}
