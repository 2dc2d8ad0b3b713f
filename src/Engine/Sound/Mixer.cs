using SDL;
using static SDL.SDL3;

namespace Pelmora.Engine;

/// <summary>Adds up all that sounds. The game starts and stops voices while the device's thread mixes them.</summary>
sealed class Mixer
{
    public const int Rate = 48000;

    readonly Voice[] voices = new Voice[64];
    readonly Lock gate = new();

    /// <summary>What clips are converted to and the device is fed with.</summary>
    public static SDL_AudioSpec Format => new() { format = SDL_AUDIO_F32, channels = 2, freq = Rate };

    public float Volume { get; set; } = 1;

    /// <summary>Starts a sound; a source's main one takes the place of its last. When all voices are taken, the one nearest its end gives way.</summary>
    public void Play(in Voice voice)
    {
        if (voice.Clip!.Count == 0) return;
        lock (gate)
        {
            ref var place = ref voices[0];
            foreach (ref var other in voices.AsSpan())
            {
                if (voice.IsMain && other.IsMain && other.Source == voice.Source) other.Ending = true;
                if (other.FramesLeft < place.FramesLeft) place = ref other;
            }
            place = voice;
        }
    }

    /// <summary>Fades out what a source or a group plays.</summary>
    public void Stop(object player)
    {
        lock (gate)
            foreach (ref var voice in voices.AsSpan())
                if (voice.Source == player || voice.Group == player) voice.Ending = true;
    }

    /// <summary>Cuts everything off.</summary>
    public void Clear()
    {
        lock (gate) Array.Clear(voices);
    }

    public bool IsPlaying(AudioSource source)
    {
        lock (gate)
            foreach (ref var voice in voices.AsSpan())
                if (voice.IsPlaying && voice.Source == source) return true;
        return false;
    }

    /// <summary>Lets some voices stand still, and the others go on.</summary>
    public void Hold(Func<Voice, bool> isHeld)
    {
        lock (gate)
            foreach (ref var voice in voices.AsSpan())
                voice.Held = isHeld(voice);
    }

    /// <summary>Fills the next stretch of what is heard.</summary>
    public void Mix(Span<Vector2> mix)
    {
        mix.Clear();
        lock (gate)
            foreach (ref var voice in voices.AsSpan())
                if (voice.Clip is not null) voice.MixInto(mix, Volume);
        foreach (ref var frame in mix) frame = new(Soften(frame.X), Soften(frame.Y));
    }

    /// <summary>Lets time pass without a listener.</summary>
    public void Skip(long frames)
    {
        lock (gate)
            foreach (ref var voice in voices.AsSpan())
                if (voice.Clip is not null) voice.Skip(frames, Volume);
    }

    /// <summary>Many sounds at once add up to more than a device can play: bends the peaks instead of cutting them off.</summary>
    static float Soften(float value)
    {
        const float Straight = 0.8f;
        var above = MathF.Abs(value) - Straight;
        return above <= 0 ? value : MathF.CopySign(Straight + (1 - Straight) * MathF.Tanh(above / (1 - Straight)), value);
    }
}
