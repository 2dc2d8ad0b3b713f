namespace Engine.Tests;

/// <summary>What comes out of the mixer, in place of an ear.</summary>
public class MixerTests
{
    const float SmallStep = 0.011f; // full loudness in 2 ms: a click is far above it
    readonly Mixer mixer = new();

    [Fact]
    public void A_clip_is_heard_to_its_end_without_clicks()
    {
        mixer.Play(new(Flat(0.1f), 0.5f, null, false));
        var heard = Mix(0.12f);

        Assert.Equal(0.5f, heard[2400], 0.001f);
        Assert.Equal(4799, Array.FindLastIndex(heard, value => value != 0));
        Assert.True(BiggestStep(heard) < SmallStep);
    }

    [Fact]
    public void A_loop_has_no_seam()
    {
        var source = new AudioSource { Loop = true };
        mixer.Play(new(Tone(0.1f), 1, source, true));
        var heard = Mix(1);

        Assert.True(mixer.IsPlaying(source));
        Assert.True(BiggestStep(heard) <= 0.5f * MathF.Tau * 100 / Mixer.Rate + SmallStep / 2);
        Assert.Equal(heard[4800..9600], heard[^4800..]);
    }

    [Fact]
    public void Stopping_makes_no_click()
    {
        var source = new AudioSource { Loop = true };
        mixer.Play(new(Flat(1), 0.5f, source, true));
        var before = Mix(0.1f);
        mixer.Stop(source);
        Assert.False(mixer.IsPlaying(source));
        var after = Mix(0.1f);

        Assert.True(BiggestStep([.. before, .. after]) < SmallStep);
        Assert.All(after[100..], value => Assert.Equal(0, value));
    }

    [Fact]
    public void What_is_too_loud_is_bent_and_not_cut()
    {
        for (var i = 0; i < 20; i++) mixer.Play(new(Tone(0.5f), 0.2f, null, false));
        var heard = Mix(0.5f);

        Assert.InRange(heard.Max(), 0.95f, 1);
        Assert.InRange(heard.Min(), -1, -0.95f);
        Assert.True(BiggestStep(heard) < 0.1f);
    }

    [Fact]
    public void What_is_held_goes_on_where_it_stood()
    {
        var source = new AudioSource();
        mixer.Play(new(Flat(0.1f), 0.5f, source, true));
        Mix(0.05f);
        mixer.Hold(_ => true);
        var held = Mix(5);
        Assert.All(held[100..], value => Assert.Equal(0, value));
        Assert.True(mixer.IsPlaying(source));

        mixer.Hold(_ => false);
        var rest = Mix(0.1f);
        Assert.InRange(Array.FindLastIndex(rest, value => value != 0), 2200, 2400);
        Assert.False(mixer.IsPlaying(source));
    }

    [Fact]
    public void The_newest_sound_is_heard_among_too_many()
    {
        var loop = new AudioSource { Loop = true };
        mixer.Play(new(Flat(0.1f), 0, loop, true));
        for (var i = 0; i < 200; i++) mixer.Play(new(Flat(0.1f), 0, null, false));
        mixer.Play(new(Flat(0.1f), 0.5f, null, false));

        Assert.Equal(0.5f, Mix(0.05f)[^1], 0.001f);
        Assert.True(mixer.IsPlaying(loop));
    }

    [Fact]
    public void Playing_allocates_nothing()
    {
        var clip = Flat(0.01f);
        var part = new Vector2[512];
        for (var i = 0; i < 100; i++) PlayOne();
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 100; i++) PlayOne();
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());

        void PlayOne()
        {
            mixer.Play(new(clip, 1, null, false));
            mixer.Mix(part);
        }
    }

    float[] Mix(float seconds)
    {
        var frames = new Vector2[(int)MathF.Round(seconds * Mixer.Rate)];
        // As a device asks: in parts that don't divide anything evenly.
        for (var i = 0; i < frames.Length; i += 441) mixer.Mix(frames.AsSpan(i, Math.Min(441, frames.Length - i)));
        return [.. frames.Select(frame => frame.X)];
    }

    static float BiggestStep(float[] heard) => heard.Zip(heard.Skip(1), (a, b) => MathF.Abs(a - b)).Prepend(MathF.Abs(heard[0])).Max();

    static SoundClip Flat(float seconds) => Clip(seconds, _ => 1);

    static SoundClip Tone(float seconds) => Clip(seconds, time => 0.5f * MathF.Sin(MathF.Tau * 100 * time));

    static SoundClip Clip(float seconds, Func<float, float> value) => SoundClip.FromSamples("test", Mixer.Rate,
        [.. Enumerable.Range(0, (int)MathF.Round(seconds * Mixer.Rate)).Select(i => value(i / (float)Mixer.Rate))]);
}
