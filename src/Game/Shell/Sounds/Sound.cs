namespace Velkard;

/// <summary>The sounds of the dialogs, with a switch of their own.</summary>
public sealed class Sound : Component
{
    static readonly SoundGroup group = new("sound_enabled");

    /// <summary>The clicks of a dialog's buttons.</summary>
    public enum Button { Default }

    /// <summary>The sounds of dialogs that aren't clicks.</summary>
    public enum Others { Other1, Other2 }

    /// <summary>The component that plays the dialogs' sounds in the latest scene.</summary>
    public static Sound? instance { get => field.Alive(); private set; }

    /// <summary>The source of short sounds.</summary>
    public AudioSource audioSource => field ??= Object.Add(new AudioSource { Group = group });

    /// <summary>The source of longer sounds, which <see cref="StopLooping"/> can end.</summary>
    public AudioSource loopAudioSource => field ??= Object.Add(new AudioSource { Group = group });

    /// <summary>The clicks of buttons, in the order of <see cref="Button"/>.</summary>
    public SoundClip[] buttonClips { get; set; } = [];

    /// <summary>The sounds that aren't clicks, in the order of <see cref="Others"/>.</summary>
    public SoundClip[] otherClips { get; set; } = [];

    /// <summary>Whether the dialogs' sounds are heard.</summary>
    public static bool IsEnabled() => group.On;

    /// <summary>Whether the dialogs' sounds are switched off.</summary>
    public static bool IsMuted() => !IsEnabled();

    /// <summary>Switches the dialogs' sounds on or off, also those that sound already.</summary>
    public void SetEnabled(bool enabled)
    {
        group.On = enabled;
        UpdateSetting();
    }

    /// <summary>Ends the dialogs' sounds if they are switched off.</summary>
    public void UpdateSetting()
    {
        if (IsMuted()) group.Stop();
    }

    /// <summary>Plays a clip once.</summary>
    public void Play(SoundClip? clip) => audioSource.PlayOnce(clip);

    /// <summary>Lets a source play, unless the dialogs' sounds are switched off.</summary>
    public static void Play(AudioSource source)
    {
        if (IsEnabled()) source.Play();
    }

    /// <summary>Plays the click of a button.</summary>
    public void PlayButton(Button type = Button.Default) => Play(buttonClips.ElementAtOrDefault((int)type));

    /// <summary>Plays a sound that isn't a click.</summary>
    public void Play(Others type, float volume = 1) => Play(audioSource, type, volume);

    /// <summary>Plays a sound that <see cref="StopLooping"/> can end.</summary>
    public void PlayLooping(Others type, float volume = 1) => Play(loopAudioSource, type, volume);

    /// <summary>Ends the sounds that <see cref="PlayLooping"/> has begun.</summary>
    public void StopLooping() => loopAudioSource.Stop();

    protected override void Created() => instance = this;

    void Play(AudioSource source, Others type, float volume)
    {
        source.Volume = volume;
        source.PlayOnce(otherClips.ElementAtOrDefault((int)type));
    }
}
