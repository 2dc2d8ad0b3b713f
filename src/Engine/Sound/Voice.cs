namespace Pelmora.Engine;

/// <summary>One sound while it plays. Free when it has no clip.</summary>
struct Voice(SoundClip clip, float volume, AudioSource? source, bool isMain, SoundGroup? group = null)
{
    /// <summary>The gain may change this much a frame: all the way in 2 ms, too short to soften an attack and long enough not to click.</summary>
    const float Slope = 500f / Mixer.Rate;

    public SoundClip? Clip = clip;
    public readonly AudioSource? Source = source;
    public readonly SoundGroup? Group = group;

    /// <summary>The source's own clip, which may loop; others are played once over it.</summary>
    public readonly bool IsMain = isMain;

    /// <summary>Whether the sound stands still, to go on later.</summary>
    public bool Held;

    /// <summary>Whether the sound fades away; then the voice frees itself.</summary>
    public bool Ending;

    int position;
    float gain;

    public readonly bool IsPlaying => Clip is not null && !Ending;

    public readonly bool IsLoop => IsMain && Source!.Loop;

    /// <summary>How much of the clip is still to come; 0 when the voice is free.</summary>
    public readonly int FramesLeft => Clip is null ? 0 : IsLoop ? int.MaxValue : Clip.Count - position;

    /// <summary>Adds the next stretch of the clip to the mix and moves on.</summary>
    public void MixInto(Span<Vector2> mix, float master)
    {
        var clip = Clip!;
        var loudness = Loudness(master);
        var end = IsLoop ? int.MaxValue : clip.Count;
        foreach (ref var frame in mix)
        {
            var wanted = Held || Ending ? 0 : MathF.Min(loudness, (end - position) * Slope);
            gain = Math.Clamp(wanted, gain - Slope, gain + Slope);
            if (gain == 0 && (Held || Ending))
            {
                if (Ending) this = default;
                return;
            }
            frame += clip[position] * gain;
            if (!MoveOn(1)) return;
        }
    }

    /// <summary>Moves on unheard.</summary>
    public void Skip(long count, float master)
    {
        gain = Held ? 0 : Loudness(master);
        if (Ending) this = default;
        else if (!Held) MoveOn(count);
    }

    bool MoveOn(long count)
    {
        var length = Clip!.Count;
        if (position + count < length) position += (int)count;
        else if (IsLoop) position = (int)((position + count) % length);
        else this = default;
        return Clip is not null;
    }

    readonly float Loudness(float master) => master * volume * (Source?.Volume ?? 1);
}
