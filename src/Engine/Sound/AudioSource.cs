namespace Pelmora.Engine;

/// <summary>Plays sounds that belong to an object: they end when it is switched off or destroyed, and it can't start any then.</summary>
public sealed class AudioSource : Component
{
    /// <summary>What <see cref="Play"/> plays; a change counts from the next one on.</summary>
    public SoundClip? Clip { get; set; }

    /// <summary>The loudness of all that the source plays, 0 to 1.</summary>
    public float Volume { get; set; } = 1;

    /// <summary>The group whose switch the source follows; without one it is always heard.</summary>
    public SoundGroup? Group { get; init; }

    /// <summary>Whether <see cref="Clip"/> begins again at its end. Its file should have 48000 samples a second, or the seam may click.</summary>
    public bool Loop { get; set; }

    /// <summary>Whether anything that the source started still plays, heard or not.</summary>
    public bool IsPlaying => Sound.UpToDate.IsPlaying(this);

    /// <summary>Plays <see cref="Clip"/> from the beginning.</summary>
    public void Play() => Start(Clip, isMain: true);

    /// <summary>Plays a clip once, over what the source plays already.</summary>
    public void PlayOnce(SoundClip? clip) => Start(clip, isMain: false);

    /// <summary>Ends all that the source plays.</summary>
    public void Stop() => Sound.UpToDate.Stop(this);

    protected override void Disabled() => Stop();

    void Start(SoundClip? clip, bool isMain)
    {
        if (Active && Object is { ActiveInScene: true }) Sound.Begin(clip, 1, Group, this, isMain);
    }
}
