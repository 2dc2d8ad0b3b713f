namespace Game.Tests.Menu;

public class SettingsTests
{
    [Fact]
    public void The_switches_show_and_change_what_is_stored()
    {
        using var app = new Headless();
        Preferences.SetInt("Vibration", 0);
        var (sound, vibration) = Open();
        app.Step(2);
        Assert.Equal((true, false), (sound.On, vibration.On));

        (sound.On, vibration.On) = (false, true);

        Assert.Equal((0, 1), (Preferences.GetInt("Sound"), Preferences.GetInt("Vibration")));
    }

    [Fact]
    public void Ticking_ends_with_the_sound_and_does_not_begin_without_it()
    {
        using var app = new Headless();
        var sounds = Setup.Place(new SoundManager { timeSfx = SoundClip.FromSamples("tick", 48000, new float[4800]) });
        sounds.PlayTimerSound();
        app.Run(1);
        Assert.True(sounds.efxSource.IsPlaying);

        GameManager.Sound = false;
        Assert.False(sounds.efxSource.IsPlaying);
        sounds.PlayTimerSound();
        Assert.False(sounds.efxSource.IsPlaying);
    }

    [Theory]
    [InlineData(2.9, true)]
    [InlineData(3.1, false)]
    public void Back_twice_within_three_seconds_quits(double between, bool quits)
    {
        using var app = new Headless();
        Setup.Place(new GeneralFunction());
        var toast = Scenes.Active.Add(Setup.Toast()).Get<Toast>()!;
        app.Step();

        app.Tap(Key.Escape);
        Assert.True(toast.isShowing); // Also right after the start.
        app.Run(between);
        app.Tap(Key.Escape);
        app.Run(0.5);

        Assert.Equal(!quits, toast.isShowing);
    }

    static (Switch, Switch) Open()
    {
        var (sound, vibration) = (new Switch(), new Switch());
        Setup.Place(sound);
        Setup.Place(vibration);
        Setup.Place(new SettingUI { UIParent = new(), bg = new(), soundToggle = sound, vibrationToggle = vibration });
        return (sound, vibration);
    }
}
