using System.Collections.Concurrent;

namespace Pelmora.Engine;

public static partial class Assets
{
    static readonly ConcurrentDictionary<string, Lazy<SoundClip>> sounds = new();

    /// <summary>The sound in a WAV file; decoded once, so best on another thread before it is needed.</summary>
    public static SoundClip Sound(string path) => sounds.GetOrAdd(path, static path => new(() =>
    {
        using var file = Open(path);
        return SoundClip.Load(path, file);
    })).Value;
}
