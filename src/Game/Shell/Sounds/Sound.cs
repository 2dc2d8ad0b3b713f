namespace Velkard;

/// <summary>The sounds of the dialogs, with a switch of their own.</summary>
public sealed class Sound : Component
{
    static readonly SoundGroup group = new("sound_enabled");

    /// <summary>Which click of a button.</summary>
    public enum Button { Default }

    /// <summary>Which other sound.</summary>
    public enum Others { Other1, Other2 }

    /// <summary>The one of the latest scene.</summary>
    public static Sound? instance { get => field.Alive(); private set; }

    /// <summary>Plays short sounds.</summary>
    public AudioSource audioSource => field ??= Object.Add(new AudioSource { Group = group });

    /// <summary>Plays longer sounds.</summary>
    public AudioSource loopAudioSource => field ??= Object.Add(new AudioSource { Group = group });

    /// <summary>The clicks, in the order of <see cref="Button"/>.</summary>
    public SoundClip[] buttonClips { get; set; } = [];

    /// <summary>The other sounds, in the order of <see cref="Others"/>.</summary>
    public SoundClip[] otherClips { get; set; } = [];

    /// <summary>Whether they are heard.</summary>
    public static bool IsEnabled() => group.On;

    /// <summary>Whether they are unheard.</summary>
    public static bool IsMuted() => !IsEnabled();

    /// <summary>Lets them be heard or not, also those that sound already.</summary>
    public void SetEnabled(bool enabled)
    {
        group.On = enabled;
        UpdateSetting();
    }

    /// <summary>Does as is stored.</summary>
    public void UpdateSetting()
    {
        if (IsMuted()) group.Stop();
    }

    /// <summary>Plays a clip once.</summary>
    public void Play(SoundClip? clip) => audioSource.PlayOnce(clip);

    /// <summary>Lets a source play, while sounds are heard.</summary>
    public static void Play(AudioSource source)
    {
        if (IsEnabled()) source.Play();
    }

    /// <summary>Plays a click.</summary>
    public void PlayButton(Button type = Button.Default) => Play(buttonClips.ElementAtOrDefault((int)type));

    /// <summary>Plays another sound.</summary>
    public void Play(Others type, float volume = 1) => Play(audioSource, type, volume);

    /// <summary>Plays another sound that <see cref="StopLooping"/> can end.</summary>
    public void PlayLooping(Others type, float volume = 1) => Play(loopAudioSource, type, volume);

    /// <summary>Ends the longer sounds.</summary>
    public void StopLooping() => loopAudioSource.Stop();

    /// <inheritdoc/>
    protected override void Created() => instance = this;

    void Play(AudioSource source, Others type, float volume)
    {
        source.Volume = volume;
        source.PlayOnce(otherClips.ElementAtOrDefault((int)type));
    }
}
