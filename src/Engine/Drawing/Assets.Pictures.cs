using System.Collections.Concurrent;

namespace Pelmora.Engine;

public static partial class Assets
{
    static readonly ConcurrentDictionary<string, Lazy<Sprite>> pictures = new();

    /// <summary>The picture in a PNG or JPEG file; decoded when it is first seen, unless <see cref="Prepare"/> did that before.</summary>
    public static Texture Texture(string path) => Sprite(path).Texture;

    /// <summary>The picture in a PNG or JPEG file as a sprite, with its pivot in the middle and 100 pixels a unit.</summary>
    public static Sprite Sprite(string path)
    {
        var sprite = pictures.GetOrAdd(path, static path => new(() => new(OpenTexture(path)))).Value;
        if (!sprite.IsDestroyed) return sprite;
        pictures.TryRemove(path, out _);
        return Sprite(path);
    }

    static Texture OpenTexture(string path) => Engine.Texture.Open(path) ?? throw new InvalidDataException($"The asset {path} is no picture.");
}
