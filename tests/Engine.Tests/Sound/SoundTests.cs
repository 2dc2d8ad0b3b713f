using System.Runtime.InteropServices;
using static SDL.SDL3;

namespace Engine.Tests;

public sealed class SoundTests : IDisposable
{
    static readonly SoundClip half = SoundClip.FromSamples("half a second", 24000, new float[12000]);
    readonly Headless app = new();
    readonly AudioSource source = new() { Clip = half };
    readonly SceneObject radio;

    public SoundTests() => radio = Scenes.Active.Add(new("Radio") { Components = [source] });

    public void Dispose() => app.Dispose();

    [Fact]
    public void Without_a_device_a_clip_plays_for_its_length_by_the_clock()
    {
        source.Play();
        app.Run(0.48);
        Assert.True(source.IsPlaying);
        app.Run(0.04);
        Assert.False(source.IsPlaying);

        source.Loop = true;
        source.Play();
        app.Run(60);
        Assert.True(source.IsPlaying);
        source.Stop();
        Assert.False(source.IsPlaying);
    }

    [Fact]
    public void Playing_again_begins_anew_and_leaves_what_plays_over_it()
    {
        source.Play();
        app.Run(0.3);
        source.PlayOnce(half);
        source.Play();
        app.Run(0.3);
        Assert.True(source.IsPlaying);
        app.Run(0.25);
        Assert.False(source.IsPlaying);
    }

    [Fact]
    public void A_source_is_silent_from_when_its_object_goes()
    {
        source.Play();
        radio.Active = false;
        Assert.False(source.IsPlaying);
        source.Play();
        radio.Active = true;
        Assert.False(source.IsPlaying);

        source.Play();
        radio.DestroyNow();
        Assert.False(source.IsPlaying);
    }

    [Fact]
    public void What_cannot_sound_does_nothing()
    {
        var loose = new AudioSource { Clip = half };
        loose.Play();
        loose.Stop();
        new SoundGroup("sound").Play(null);
        source.PlayOnce(null);
        Assert.False(loose.IsPlaying || source.IsPlaying);
    }

    [Fact]
    public void A_group_that_is_switched_off_is_not_heard_and_the_others_are()
    {
        var (effects, music) = (new SoundGroup("effects"), new SoundGroup("music"));
        var (voice, band) = (new AudioSource { Clip = half, Group = effects }, new AudioSource { Clip = half, Group = music });
        Scenes.Active.Add(new("Stage") { Components = [voice, band] });
        voice.Play();
        band.Play();

        effects.On = false;
        Assert.True(voice.IsPlaying);
        effects.Stop();
        Assert.Equal((false, true), (voice.IsPlaying, band.IsPlaying));
        voice.Play();
        Assert.False(voice.IsPlaying);

        Assert.False(new SoundGroup("effects").On);
        effects.On = true;
        voice.Play();
        Assert.True(voice.IsPlaying);
    }

    [Fact]
    public void While_the_app_is_paused_sounds_stand_still()
    {
        source.Play();
        app.Run(0.3);
        app.Pause(true);
        app.Run(10);
        app.Pause(false);
        Assert.True(source.IsPlaying);
        app.Run(0.25);
        Assert.False(source.IsPlaying);
    }

    [Fact]
    public void Under_a_cover_what_plays_once_is_heard_and_music_waits()
    {
        var music = new AudioSource { Clip = half, Loop = true };
        Scenes.Active.Add(new("Band") { Components = [music] });
        var cover = Scenes.Active.Add(new("Ad"));
        music.Play();
        app.Run(0.3);

        App.Cover = cover;
        source.Play();
        app.Run(0.45);
        Assert.True(source.IsPlaying);
        app.Run(0.35);
        Assert.False(source.IsPlaying);

        cover.Destroy();
        music.Loop = false;
        app.Run(0.15);
        Assert.True(music.IsPlaying);
        app.Run(0.1);
        Assert.False(music.IsPlaying);
    }

    [Fact]
    public void A_device_gets_what_is_played()
    {
        var file = Path.GetTempFileName();
        SDL_SetHint(SDL_HINT_LOGGING, "quiet"u8);
        SDL_SetHint(SDL_HINT_AUDIO_DRIVER, "disk"u8);
        SDL_SetHint(SDL_HINT_AUDIO_DISK_OUTPUT_FILE, file);
        SDL_SetHint(SDL_HINT_AUDIO_DISK_TIMESCALE, "0"u8);
        try
        {
            AudioDevice.Open();
            source.Clip = SoundClip.FromSamples("flat", Mixer.Rate, [.. Enumerable.Repeat(0.5f, 4800)]);
            source.Play();
            Waits.For(() => !source.IsPlaying);
            AudioDevice.Close();

            var heard = MemoryMarshal.Cast<byte, Vector2>(File.ReadAllBytes(file));
            Assert.Equal(new(0.5f), heard[heard.IndexOf(new Vector2(0.5f)) + 4000]);
        }
        finally
        {
            SDL_ResetHint(SDL_HINT_AUDIO_DRIVER);
            File.Delete(file);
        }
    }
}
