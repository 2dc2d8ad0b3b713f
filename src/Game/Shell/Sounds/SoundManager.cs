namespace Velkard;

/// <summary>Plays what the game has to say, as far as the player wants to hear and feel it. The first one stays for all scenes.</summary>
public sealed class SoundManager : Component
{
    /// <summary>The manager that stays for all scenes.</summary>
    public static SoundManager? instance { get => field.Alive(); private set; }

    /// <summary>The source of the ticking while the player has to decide.</summary>
    public AudioSource efxSource => field ??= Object.Add(new AudioSource { Loop = true, Group = SoundEffects.Group });

    /// <summary>The click of a button.</summary>
    public SoundClip? btnSfx { get; set; }

    /// <summary>The ticking while the player has to decide.</summary>
    public SoundClip? timeSfx { get; set; }

    /// <summary>Plays a clip once, if there is one.</summary>
    public void PlaySingle(SoundClip? clip, float vol) => SoundEffects.Group.Play(clip, vol);

    /// <summary>Plays the click of a button.</summary>
    public void PlaybtnSfx() => PlaySingle(btnSfx, 1);

    /// <summary>Begins the ticking that is heard while the player has to decide.</summary>
    public void PlayTimerSound()
    {
        efxSource.Clip = timeSfx;
        efxSource.Play();
    }

    /// <summary>Ends the ticking that is heard while the player has to decide.</summary>
    public void StopTimerSound()
    {
        efxSource.Stop();
        efxSource.Clip = null;
    }

    /// <summary>Lets the device vibrate once, if the player wants that.</summary>
    public void playVibrate()
    {
        if (GameManager.Vibration) Device.Vibrate();
    }

    protected override void Created()
    {
        if (instance is null)
        {
            instance = this;
            Object.Keep();
        }
        else Object.Destroy();
    }
}
