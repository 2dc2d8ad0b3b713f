namespace Pelmora.Engine;

/// <summary>Sounds that the player switches on and off together. While they are off, none begins.</summary>
/// <param name="key">Where the preferences keep the switch.</param>
public sealed class SoundGroup(string key)
{
    /// <summary>Whether the player wants to hear them: yes, until told otherwise. What sounds already goes on until <see cref="Stop"/>.</summary>
    public bool On
    {
        get => Preferences.GetInt(key, 1) == 1;
        set
        {
            Preferences.SetInt(key, value ? 1 : 0);
            Preferences.Save();
        }
    }

    /// <summary>Plays a clip once, over all else that sounds; no clip, no sound.</summary>
    public void Play(SoundClip? clip, float volume = 1) => Sound.Begin(clip, volume, this);

    /// <summary>Ends all of them that sound.</summary>
    public void Stop() => Sound.UpToDate.Stop(this);
}
