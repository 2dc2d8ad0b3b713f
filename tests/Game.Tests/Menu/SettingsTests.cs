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
    public void Ticking_can_be_ended_after_the_sound_was_switched_off()
    {
        using var app = new Headless();
        var ticking = new AudioSource { Loop = true };
        var sounds = new SoundManager { efxSource = ticking, timeSfx = SoundClip.FromSamples("tick", 48000, new float[4800]) };
        Scenes.Active.Add(new("Sounds") { Components = [ticking, sounds] });
        sounds.PlayTimerSound();
        Assert.True(ticking.IsPlaying);

        GameManager.Sound = false;
        sounds.StopTimerSound();
        sounds.PlayTimerSound();

        Assert.False(ticking.IsPlaying);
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
