namespace TovraSDK;

/// <summary>Sounds in a sequence.</summary>
public static class AudioClipChannelTrack
{
    /// <summary>Sends a clip through a channel when the sequence comes to a time, in seconds.</summary>
    public static Timeline At(this Timeline sequence, float seconds, T1EventChannel<SoundClip>? audioChannel, SoundClip? clip) => sequence.At(seconds, () =>
    {
        if (clip is not null) audioChannel?.Raise(clip);
    });
}
