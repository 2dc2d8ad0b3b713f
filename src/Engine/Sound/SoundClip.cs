using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Pelmora.Engine;

/// <summary>A sound, decoded and ready to play. Make it on any thread: decoding a long one takes a while.</summary>
public sealed unsafe class SoundClip
{
    readonly short* samples;
    readonly int length, channels;

    SoundClip(string name, SDL_AudioSpec format, byte* data, int length)
    {
        var wanted = Mixer.Format;
        // What the files hold: a quarter of the memory that two channels of fractions would take.
        (wanted.format, wanted.channels) = (SDL_AUDIO_S16, Math.Min(format.channels, wanted.channels));
        byte* converted = null;
        int size;
        if (!SDL_ConvertAudioSamples(&format, data, length, &wanted, &converted, &size))
            throw Unreadable(name);
        (Name, channels) = (name, wanted.channels);
        samples = (short*)converted; // Among managed objects they would only be carried around.
        this.length = size / sizeof(short);
    }

    ~SoundClip() => SDL_free(samples);

    /// <summary>What log lines call the sound.</summary>
    public string Name { get; }

    /// <summary>How long the sound lasts, in seconds.</summary>
    public float Length => Count / (float)Mixer.Rate;

    /// <summary>How many moments there are, at the mixer's rate.</summary>
    internal int Count => length / channels;

    /// <summary>Left and right of a moment, from -1 to 1.</summary>
    internal Vector2 this[int moment] => new Vector2(samples[moment * channels], samples[moment * channels + channels - 1]) / -short.MinValue;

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
