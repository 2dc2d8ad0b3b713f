namespace TovraSDK;

/// <summary>Lets authored events play sounds of the interface, wherever they are played. Nobody else is told.</summary>
public sealed class SoundEffectsChannel : T1EventChannel<SoundClip>
{
    public override void Raise(SoundClip arg)
    {
        if (SoundEffects.IsNotMuted) SoundEffects.PlayClip(arg);
    }

    /// <summary>Plays a clip.</summary>
    public void PlaySound(SoundClip clip) => Raise(clip);

    /// <summary>Plays a clip unless it has just begun.</summary>
    public void PlayLimitSound(SoundClip clip)
    {
        if (SoundEffects.IsNotMuted) SoundEffects.Instance?.PlayLimitSound(clip);
    }
}
