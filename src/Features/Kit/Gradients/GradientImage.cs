namespace TovraSDK;

/// <summary>Shows a gradient in the image beside it, from left to right, from below to above, or both mixed.</summary>
public sealed class GradientImage : Component
{
    /// <summary>The longest side of a gradient's texture.</summary>
    public const int kMAX_DIMENSION = 4096;

    Task<Texture>? job;
    (int Width, int Height) jobSize;
    Texture? texture;
    bool textureHasAlpha;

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

    protected override void Enabled() => MaybeGenerateGradient(false);

    protected override void Resized() => MaybeGenerateGradient(false);

    protected override void LateStep() => FinishJob();

    protected override void Disabled()
    {
        FinishJob();
        if (!preserveTextureOnDisable) Remove();
    }

    protected override void Destroyed() => Remove();

    /// <summary>Makes the gradient if there is none that goes with the image's size, or in any case.</summary>
    public void MaybeGenerateGradient(bool forceGenerate)
    {
        if (!IsRunning || HasHorizontalGradient && horizontalGradient is null || HasVerticalGradient && verticalGradient is null) return;
        var size = TargetImage.Object.Area!.Size;
        var width = HasHorizontalGradient ? Side(setAbsoluteWidth ? absoluteWidth : size.X) : 1;
        var height = HasVerticalGradient ? Side(setAbsoluteHeight ? absoluteHeight : size.Y) : 1;
        if (!forceGenerate && !MustGenerateNewTexture(alphaChannel, width, height)) return;
        if (job is { IsCompleted: false } && jobSize == (width, height)) return;
        FinishJob();
        LaunchTextureGenerationJob(width, height);
    }

    static int Side(float length) => float.IsFinite(length) ? (int)Math.Clamp(MathF.Abs(MathF.Floor(length)), 1, kMAX_DIMENSION) : 1;

    bool MustGenerateNewTexture(bool requireAlpha, int requiredWidth, int requiredHeight) =>
        texture is null || (texture.Width, texture.Height) != (requiredWidth, requiredHeight) || textureHasAlpha != requireAlpha;

    void LaunchTextureGenerationJob(int requiredWidth, int requiredHeight)
    {
        if (style == 0)
        {
            Remove();
            Log.Error("no gradient style selected", this);
            return;
        }
        if (style is not (Style.Horizontal or Style.Vertical or Style.Both))
            throw new ArgumentOutOfRangeException(nameof(style), $"{style} is not a valid gradient style");
        var texels = new GradientTexels(requiredWidth, requiredHeight, HasHorizontalGradient ? horizontalGradient : null,
            HasVerticalGradient ? verticalGradient : null, gradientMixFactor, alphaChannel, compress);
        var name = $"{Object.Name}-generated-{style}";
        (jobSize, textureHasAlpha) = ((requiredWidth, requiredHeight), alphaChannel);
        job = style == Style.Both && multithreaded ? Task.Run(() => texels.Make(name)) : Task.FromResult(texels.Make(name));
        if (job.IsCompleted) FinishJob();
    }

    /// <summary>Shows what was begun, and waits for it if need be.</summary>
    void FinishJob()
    {
        if (job is null) return;
        var made = job.GetAwaiter().GetResult();
        job = null;
        Remove();
        texture = made;
        TargetImage.OverrideSprite = new(made, new(0, 0, jobSize.Width, jobSize.Height));
        estimatedMemoryUseMb = made.GetEstimatedMemoryUseMegaBytes(includeCpuMemory: true);
        generatedTextureDimensions = (made.Width, made.Height);
    }

    void Remove()
    {
        if (Get<Image>() is { } image) image.OverrideSprite = null;
        texture?.Dispose();
        texture = null;
        (estimatedMemoryUseMb, generatedTextureDimensions) = (0, default);
    }
}
