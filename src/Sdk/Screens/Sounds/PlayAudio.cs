namespace TovraSDK;

/// <summary>A clip that a button plays.</summary>
public sealed class PlayAudio : Component
{
    /// <summary>What is played.</summary>
    public SoundClip? clip { get; init; }

    /// <summary>Plays it.</summary>
    public void PlaySound() => SoundEffects.Instance?.PlaySound(clip);
}

/// <summary>Plays a clip each time its object appears.</summary>
public sealed class PlayAudioWhenShown : Component
{
    /// <summary>What is played.</summary>
    public SoundClip? clip { get; init; }

    protected override void Enabled() => SoundEffects.Instance?.PlaySound(clip);
}

/// <summary>Sounds like an alert each time its object appears.</summary>
public sealed class PopupSound : Component
{
    protected override void Enabled() => SoundEffects.Play(sounds => sounds.uiAlert);
}
