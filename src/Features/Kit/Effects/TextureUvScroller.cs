namespace TovraSDK;

/// <summary>Lets a texture run through a raw image without end.</summary>
public sealed class TextureUvScroller : Component
{
    Texture? copy;

    public required RawImage target { get; init; }

    /// <summary>The texture; one that isn't repeated beyond its edges is copied.</summary>
    public Texture? textureToScroll { get => field.Alive(); init; }

    /// <summary>How fast it runs, in its widths and heights a second.</summary>
    public Vector2 scrollSpeed { get; init; }

    /// <summary>Whether it also runs while the game is paused.</summary>
    public bool useUnscaledTime { get; init; }

    /// <summary>Shows the texture, or a copy that is repeated.</summary>
    public void CopyTextureIfNeeded()
    {
        if (textureToScroll is not { } texture)
        {
            Log.Error("textureToScroll is null, can't scroll UVs", this);
            Active = false;
            return;
        }
        if (!texture.Repeats)
        {
            copy = texture.CreateReadableCopy()!;
            copy.Repeats = true;
        }
        target.Texture = copy ?? texture;
    }

    /// <summary>Lets go of the copy, and shows the texture as it is.</summary>
    public void ReleaseTextureIfNeeded()
    {
        copy?.Dispose();
        copy = null;
        target.Texture = textureToScroll;
    }

    protected override void Enabled() => CopyTextureIfNeeded();

    protected override void Step()
    {
        var (part, way) = (target.Part, scrollSpeed * (useUnscaledTime ? TimeEx.unscaledDeltaTime : Time.Delta));
        target.Part = part with { X = (part.X + way.X).Repeat(part.Width), Y = (part.Y + way.Y).Repeat(part.Height) };
    }

    protected override void Disabled() => ReleaseTextureIfNeeded();
}
