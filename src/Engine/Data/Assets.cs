using System.Collections.Concurrent;
using System.Text.Json;
using System.Text.Json.Serialization.Metadata;

namespace Pelmora.Engine;

/// <summary>What ships with the app, by its path below the assets folder, with "/" between folders. Any thread may ask.</summary>
public static class Assets
{
    static readonly string folder = Path.Combine(AppContext.BaseDirectory, "assets");
    static readonly ConcurrentDictionary<string, object> objects = new();
    static readonly ConcurrentDictionary<string, Lazy<Sprite>> pictures = new();
    static readonly ConcurrentDictionary<string, Lazy<SoundClip>> sounds = new();

    static Assets() => App.OnReset(objects.Clear);

    /// <summary>Whether the file exists.</summary>
    public static bool Has(string path) => File.Exists(Path.Combine(folder, path));

    /// <summary>The file's content, to be disposed by the caller.</summary>
    public static Stream Open(string path) => Has(path) ? File.OpenRead(Path.Combine(folder, path)) : throw Missing(path);

    /// <summary>The file as bytes.</summary>
    public static byte[] Bytes(string path) => Has(path) ? File.ReadAllBytes(Path.Combine(folder, path)) : throw Missing(path);

    /// <summary>Puts an object made by code, such as a template, under a path.</summary>
    public static void Register(string path, object thing) => objects[path] = thing;

    /// <summary>The one object under a path: what was registered there, else a record read from the file "path.json".</summary>
    /// <param name="path">The path, without the end of the file's name.</param>
    /// <param name="format">How to read the record; without it only what was registered is found.</param>
    public static T Get<T>(string path, JsonTypeInfo<T>? format = null) where T : class => TryGet(path, format) ?? throw Missing($"{path} ({typeof(T).Name})");

    /// <summary>The one object under a path, or none when there is none of this type.</summary>
    public static T? TryGet<T>(string path, JsonTypeInfo<T>? format = null) where T : class
    {
        if (format is not null && !objects.ContainsKey(path) && Has(path + ".json")) objects.TryAdd(path, ReadRecord(path, format));
        return objects.GetValueOrDefault(path) as T;
    }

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

    /// <summary>The sound in a WAV file; decoded once, so best on another thread before it is needed.</summary>
    public static SoundClip Sound(string path) => sounds.GetOrAdd(path, static path => new(() =>
    {
        using var file = Open(path);
        return SoundClip.Load(path, file);
    })).Value;

    /// <summary>Decodes a picture or a sound, on the calling thread, so that asking for it later costs nothing.</summary>
    public static void Prepare(string path)
    {
        switch (Path.GetExtension(path))
        {
            case ".png" or ".jpg":
                Texture(path).Prepare();
                break;
            case ".wav":
                Sound(path);
                break;
        }
    }

    static Texture OpenTexture(string path) => Engine.Texture.Open(path) ?? throw new InvalidDataException($"The asset {path} is no picture.");

    static T ReadRecord<T>(string path, JsonTypeInfo<T> format) where T : class
    {
        try
        {
            return Json.Read(File.ReadAllText(Path.Combine(folder, path + ".json")), format);
        }
        catch (JsonException e)
        {
            throw new InvalidDataException($"The asset {path}.json is no {typeof(T).Name}: {e.Message}", e);
        }
    }

    static FileNotFoundException Missing(string path) => new($"There is no asset {path}.", path);
}
