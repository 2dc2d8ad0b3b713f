namespace Pelmora.Engine;

/// <summary>What the player hears. Without a loudspeaker everything plays on in silence, by the clock.</summary>
public static class Sound
{
    static long time;

    static Sound() => App.OnReset(() =>
    {
        Mixer.Clear();
        (Volume, time, Asked) = (1, 0, 0);
    });

    internal static Mixer Mixer { get; } = new();

    /// <summary>The loudness of everything, 0 to 1.</summary>
    public static float Volume
    {
        get => Mixer.Volume;
        set => Mixer.Volume = value;
    }

    /// <summary>How many sounds were asked for, heard or not.</summary>
    internal static long Asked { get; private set; }

    /// <summary>Where every sound begins, if its group is heard.</summary>
    internal static void Begin(SoundClip? clip, float volume, SoundGroup? group, AudioSource? source = null, bool isMain = false)
    {
        if (clip is null) return;
        Asked++;
        if (group is { On: false }) return;
        var voice = new Voice(clip, volume, source, isMain, group);
        UpToDate.Play(voice with { Held = IsHeld(voice) });
    }

    /// <summary>
    /// Called when the application was paused or resumed or its cover has come or gone: all sounds stand still while it is paused, and
    /// loops under a cover. What plays once belongs to what the player has just done, and is heard there, too.
    /// </summary>
    internal static void Settle() => UpToDate.Hold(IsHeld);

    /// <summary>The mixer as of this moment: where no device moves it on, the clock does.</summary>
    internal static Mixer UpToDate
    {
        get
        {
            var now = (long)(App.Clock.GetTimestamp() / (double)App.Clock.TimestampFrequency * Mixer.Rate);
            if (!AudioDevice.IsOn) Mixer.Skip(now - time);
            time = now;
            return Mixer;
        }
    }

    static bool IsHeld(Voice voice) => App.Paused || (voice.IsLoop && !App.Runs(voice.Source!.Object));
}
