namespace TovraSDK;

/// <summary>Shows a gradient in the image beside it, from left to right, from below to above, or both mixed.</summary>
public sealed partial class GradientImage : Component
{
    /// <summary>The longest side of a gradient's texture.</summary>
    public const int kMAX_DIMENSION = 4096;

    /// <summary>Along which sides the colours run.</summary>
    [Flags]
    public enum Style { Horizontal = 1, Vertical = 2, Both = -1 }

    public Style style { get; set; } = Style.Both;

    /// <summary>The colours from left to right.</summary>
    public ColorGradient? horizontalGradient { get; set; }

    /// <summary>The colours from below to above.</summary>
    public ColorGradient? verticalGradient { get; set; }

    /// <summary>Whether the gradient can be transparent.</summary>
    public bool alphaChannel { get; set; }

    /// <summary>How much there is of the second gradient where both are.</summary>
    public float gradientMixFactor { get; set; } = 0.5f;

    /// <summary>Whether a mixed gradient is worked out on another thread.</summary>
    public bool multithreaded { get; init; } = true;

    /// <summary>Whether the gradient stays when the component is switched off.</summary>
    public bool preserveTextureOnDisable { get; init; }

    /// <summary>Whether the texture's sides are raised to multiples of 4.</summary>
    public bool compress { get; init; }

    /// <summary>Whether the texture is <see cref="absoluteWidth"/> wide, however wide the image is.</summary>
    public bool setAbsoluteWidth { get; init; }

    /// <summary>Whether the texture is <see cref="absoluteHeight"/> high, however high the image is.</summary>
    public bool setAbsoluteHeight { get; init; }

    public int absoluteWidth { get; init; } = 256;
    public int absoluteHeight { get; init; } = 256;

    /// <summary>How much memory the texture takes, in megabytes.</summary>
    public float estimatedMemoryUseMb { get; private set; }

    /// <summary>Width and height of the texture.</summary>
    public (int Width, int Height) generatedTextureDimensions { get; private set; }

    public bool HasHorizontalGradient => (style & Style.Horizontal) != 0;
    public bool HasVerticalGradient => (style & Style.Vertical) != 0;

    /// <summary>The image that shows the gradient.</summary>
    public Image TargetImage
    {
        get
        {
            if (field.Alive() is { } image) return image;
            if (Get<Image>() is { } found) return field = found;
            Active = false;
            throw new InvalidOperationException("GradientImage requires an Image component to work");
        }
    }

    /// <summary>Makes the gradient anew, for those who changed its settings.</summary>
    public void ForceGenerate() => MaybeGenerateGradient(true);

    /// <inheritdoc/>
    protected override void Enabled() => MaybeGenerateGradient(false);

    /// <inheritdoc/>
    protected override void Resized() => MaybeGenerateGradient(false);

    /// <inheritdoc/>
    protected override void LateStep() => FinishJob();

    /// <inheritdoc/>
    protected override void Disabled()
    {
        FinishJob();
        if (!preserveTextureOnDisable) Remove();
    }

    /// <inheritdoc/>
    protected override void Destroyed() => Remove();
}
