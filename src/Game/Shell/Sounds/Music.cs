namespace Velkard;

/// <summary>Plays one piece of music at a time and fades from one to the next.</summary>
public sealed class Music : Component
{
    static readonly SoundGroup group = new("music_enabled");
    Routine? change;

    /// <summary>The pieces of music.</summary>
    public enum Type { None, MainMusic }

    /// <summary>The component that plays music in the latest scene.</summary>
    public static Music? instance { get => field.Alive(); private set; }

    /// <summary>The source of the music that is heard.</summary>
    public AudioSource audioSource => field ??= Object.Add(new AudioSource { Loop = true, Group = group });

    /// <summary>The pieces of music, in the order of <see cref="Type"/>.</summary>
    public SoundClip?[] musicClips { get; set; } = [];

    /// <summary>The piece of music that was chosen last.</summary>
    public Type currentType { get; private set; }

    /// <summary>Whether the player wants music.</summary>
    public static bool IsEnabled() => group.On;

    /// <summary>Whether the player wants no music.</summary>
    public static bool IsMuted() => !IsEnabled();

    /// <summary>Switches music on or off: at once with <paramref name="updateMusic"/>, else from the next piece on.</summary>
    public void SetEnabled(bool enabled, bool updateMusic = false)
    {
        group.On = enabled;
        if (updateMusic) UpdateSetting();
    }

    /// <summary>Plays the piece that was chosen last if the player wants music, and ends it otherwise.</summary>
    public void UpdateSetting()
    {
        if (IsEnabled()) Play();
        else audioSource.Stop(); // A change under way goes on unheard: the next piece is known when music is wanted again.
    }

    /// <summary>Plays the piece that was chosen last.</summary>
    public void Play() => Play(currentType);

    /// <summary>Fades out what plays and begins a piece, unless that is what plays.</summary>
    public void Play(Type type)
    {
        if (type == Type.None || type == currentType && audioSource.IsPlaying) return;
        change?.Stop();
        change = Run(ChangeTo(type));
    }

    /// <summary>Ends the music.</summary>
    public void Stop()
    {
        change?.Stop();
        audioSource.Stop();
    }

    protected override void Created() => instance = this;

    IEnumerator<Wait> ChangeTo(Type type)
    {
        while (audioSource.Volume >= 0.1f)
        {
            audioSource.Volume -= 0.2f;
            yield return Wait.Seconds(0.1f);
        }
        audioSource.Stop();
        currentType = type;
        audioSource.Clip = musicClips.ElementAtOrDefault((int)type);
        audioSource.Play();
        audioSource.Volume = 1;
    }
}
