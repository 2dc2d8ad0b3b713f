/*
 * Checks when Music starts and stops its audio source, and that SoundManager and GameMaster exist
 * once however often a scene is loaded. The music tests run the application for set times and look
 * at the source between them, since a change of music takes time while switching off does not.
 */
namespace Game.Tests.Shell;

public class MusicTests
{
    [Fact]
    public void Music_fades_out_before_it_begins_anew_and_is_silent_at_once_when_switched_off()
    {
        using var app = new Headless();
        var music = Player();
        var source = music.audioSource;

        music.Play(Music.Type.None);
        music.Play(Music.Type.MainMusic);
        app.Run(0.3);
        // The change is still under way after 0.3 seconds and done after 0.6, at full volume.
        Assert.False(source.IsPlaying);
        app.Run(0.3);
        Assert.Equal((true, 1f), (source.IsPlaying, source.Volume));

        music.SetEnabled(false, updateMusic: true);
        Assert.False(source.IsPlaying);
        music.Play();
        app.Run(1);
        Assert.False(source.IsPlaying);

        music.SetEnabled(true, updateMusic: true);
        app.Run(1);
        Assert.True(source.IsPlaying);
    }

    [Fact]
    public void Music_chosen_just_before_it_is_switched_off_is_heard_when_it_is_wanted_again()
    {
        using var app = new Headless();
        var music = Player();

        music.Play(Music.Type.MainMusic);
        // Both calls fall into one frame, before the source has started, so the choice itself has
        // to be remembered.
        music.SetEnabled(false, updateMusic: true);
        app.Run(1);
        Assert.False(music.audioSource.IsPlaying);
        music.SetEnabled(true, updateMusic: true);
        app.Run(1);
        Assert.True(music.audioSource.IsPlaying);
    }

    [Fact]
    public void The_first_sound_manager_and_master_stay_for_all_scenes()
    {
        using var app = new Headless();
        Scenes.Add(new("one", () => [new("Sounds") { Components = [new SoundManager()] }, new("Leader") { Components = [new HomeController { gameMaster = master }] }]));
        app.Load("one");
        var first = (SoundManager.instance, GameMaster.instance);
        // Without this, two missing masters would count as equal below.
        Assert.NotNull(first.Item2);

        // Loading again builds a second SoundManager and HomeController, which must not take the
        // place of the first.
        app.Load("one");
        app.Step();

        Assert.Equal(first, (SoundManager.instance, GameMaster.instance));
        Assert.Single(Scenes.FindAll<SoundManager>());
        Assert.Single(Scenes.FindAll<GameMaster>());
    }

    static Music Player() => Setup.Place(new Music { musicClips = [null, SoundClip.FromSamples("piece", 48000, new float[48000])] });

    static readonly Template master = new(() => new("Master") { Components = [new GameMaster()] });
}
