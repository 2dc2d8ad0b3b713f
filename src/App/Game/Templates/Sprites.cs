namespace Pelmora.Game;

/// <summary>Pictures as things of the world: how large they are there and by which point they are placed.</summary>
static class Sprites
{
    /// <summary>Width of every target, whatever it looks like.</summary>
    public const float TargetWidth = 3.2f;

    const float KnifeHeight = 1, AppleWidth = 0.56f;

    public static Sprite Target(string path) => Wide(path, TargetWidth);

    public static Sprite Apple(string path) => Wide(path, AppleWidth);

    /// <summary>A knife, placed by a point behind its tip: as deep as it sticks.</summary>
    public static Sprite Knife(string path)
    {
        var texture = Assets.Texture(path);
        return new(texture) { PixelsPerUnit = texture.Height / KnifeHeight, Pivot = new(0.5f, 0.85f) };
    }

    /// <summary>A picture that is placed by its middle.</summary>
    public static Sprite Wide(string path, float width)
    {
        var texture = Assets.Texture(path);
        return new(texture) { PixelsPerUnit = texture.Width / width };
    }
}
