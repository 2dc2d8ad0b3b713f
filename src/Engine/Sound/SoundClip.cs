using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Pelmora.Engine;

/// <summary>A sound, decoded and ready to play. Make it on any thread: decoding a long one takes a while.</summary>
public sealed unsafe class SoundClip
{
    SoundClip(string name, SDL_AudioSpec format, byte* data, int length)
    {
        var wanted = Mixer.Format;
        wanted.format = SDL_AUDIO_S16; // Half the memory of fractions, and all that the files hold.
        byte* converted = null;
        int size;
        if (!SDL_ConvertAudioSamples(&format, data, length, &wanted, &converted, &size))
            throw Unreadable(name);
        Name = name;
        Frames = new ReadOnlySpan<SoundFrame>(converted, size / sizeof(SoundFrame)).ToArray();
        SDL_free(converted);
    }

    /// <summary>What log lines call the sound.</summary>
    public string Name { get; }

    /// <summary>How long the sound lasts, in seconds.</summary>
    public float Length => Frames.Length / (float)Mixer.Rate;

    /// <summary>Left and right of each moment, at the mixer's rate.</summary>
    internal SoundFrame[] Frames { get; }

    /// <summary>Reads a WAV file: whole numbers or fractions of any common width, any rate, one channel or more.</summary>
    /// <exception cref="InvalidDataException">The file is damaged or no WAV file.</exception>
    public static SoundClip Load(string name, Stream wav)
    {
        using var file = new MemoryStream();
        wav.CopyTo(file);
        SDL_AudioSpec format;
        byte* data = null;
        uint length;
        fixed (byte* bytes = file.GetBuffer())
            if (!SDL_LoadWAV_IO(SDL_IOFromConstMem((nint)bytes, (nuint)file.Length), true, &format, &data, &length))
                throw Unreadable(name);
        try
        {
            return new(name, format, data, checked((int)length));
        }
        finally
        {
            SDL_free(data);
        }
    }

    /// <summary>A computed sound: one channel of values from -1 to 1, <paramref name="rate"/> of them a second.</summary>
    public static SoundClip FromSamples(string name, int rate, ReadOnlySpan<float> samples)
    {
        var bytes = MemoryMarshal.AsBytes(samples);
        fixed (byte* data = bytes)
            return new(name, new() { format = SDL_AUDIO_F32, channels = 1, freq = rate }, data, bytes.Length);
    }

    public override string ToString() => Name;

    static InvalidDataException Unreadable(string name) => new($"Sound \"{name}\" can't be read: {SDL_GetError()}");
}

/// <summary>One moment of a sound: both channels, in 16 bits each.</summary>
internal readonly record struct SoundFrame(short Left, short Right)
{
    /// <summary>Left and right from -1 to 1.</summary>
    public Vector2 Value => new Vector2(Left, Right) / -short.MinValue;
}
