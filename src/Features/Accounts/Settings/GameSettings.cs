namespace TovraSDK;

/// <summary>The switches for music and sound effects. Each time they come into view they show what is stored.</summary>
public sealed class GameSettings : Component
{
    const string MUSIC_PREFS_KEY = "Music";

    /// <summary>The music that follows its switch; by default that of the dashboard.</summary>
    public AudioSource? music { get => field ?? DashboardMusic.Instance?.Source; init; }

    public required Switch musicToggle { get; init; }

    /// <summary>None where something else has the switch for the effects.</summary>
    public Switch? effectsToggle { get; init; }

    /// <summary>How loud music is: 1, or 0 for players who want none.</summary>
    public static int MusicLevel => Preferences.GetInt(MUSIC_PREFS_KEY, 1);

    /// <summary>Applies what is stored.</summary>
    public void InitSound()
    {
        Log.Info($"GameSettings: music {MusicLevel}, effects {SoundEffects.VolumeLevel}");
        musicToggle.On = MusicLevel != 0;
        effectsToggle?.On = !SoundEffects.IsMuted;
        SetMusic(musicToggle.On);
    }

    /// <summary>The player wants music, or none.</summary>
    public void OnMusicButtonPressed(bool on)
    {
        SetMusic(on);
        SoundEffects.Play(sounds => sounds.uiSwitch);
    }

    /// <summary>The player wants sound effects, or none.</summary>
    public void OnEffectsButtonPressed(bool on)
    {
        SoundEffects.SetEnabled(on);
        SoundEffects.Play(sounds => sounds.uiSwitch);
    }

    protected override void Enabled()
    {
        InitSound();
        musicToggle.Changed.Add(OnMusicButtonPressed);
        effectsToggle?.Changed.Add(OnEffectsButtonPressed);
    }

    protected override void Disabled()
    {
        musicToggle.Changed.Remove(OnMusicButtonPressed);
        effectsToggle?.Changed.Remove(OnEffectsButtonPressed);
    }

    void SetMusic(bool on)
    {
        Preferences.SetInt(MUSIC_PREFS_KEY, on ? 1 : 0);
        Preferences.Save();
        music?.Volume = MusicLevel;
    }
}
