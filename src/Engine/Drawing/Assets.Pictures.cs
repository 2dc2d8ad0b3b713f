using System.Collections.Concurrent;

namespace Pelmora.Engine;

public static partial class Assets
{
    static readonly ConcurrentDictionary<string, Lazy<Sprite>> pictures = new();

    /// <summary>The picture in a PNG or JPEG file; decoded once, so best on another thread before it is needed.</summary>
    public static Texture Texture(string path) => Sprite(path).Texture;

    /// <summary>The picture in a PNG or JPEG file as a sprite, with its pivot in the middle and 100 pixels a unit.</summary>
    public static Sprite Sprite(string path)
    {
        var sprite = pictures.GetOrAdd(path, static path => new(() => new(ReadTexture(path)))).Value;
        if (!sprite.IsDestroyed) return sprite;
        pictures.TryRemove(path, out _);
        return Sprite(path);
    }

    static Texture ReadTexture(string path)
    {
        using var file = Open(path);
        return Engine.Texture.Decode(file, path) ?? throw new InvalidDataException($"The asset {path} is no picture.");
    }
}
