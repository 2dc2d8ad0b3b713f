namespace TovraSDK;

public sealed partial class GradientImage
{
    Task<Texture>? job;
    (int Width, int Height) jobSize;
    Texture? texture;
    bool textureHasAlpha;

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
