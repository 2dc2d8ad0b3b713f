namespace TovraSDK;

/// <summary>Plays the sounds of the interface, and keeps whether the player wants to hear them and the game.</summary>
public sealed class SoundEffects : SingleInstance<SoundEffects>
{
    const string SOUND_EFFECTS_PREFS_KEY = "Sound";
    const float Apart = 0.1f;

    /// <summary>All sounds of the interface and of the game.</summary>
    public static readonly SoundGroup Group = new(SOUND_EFFECTS_PREFS_KEY);

    readonly Dictionary<SoundClip, double> _lastStarts = [];

    AudioSource Source => field ??= Object.Add(new AudioSource { Group = Group });

    /// <summary>Whether there are no sounds now.</summary>
    public static bool IsMuted => !Group.On;

    /// <summary>Whether there are sounds now.</summary>
    public static bool IsNotMuted => Group.On;

    /// <summary>1 with sounds, 0 without.</summary>
    public static int VolumeLevel => IsMuted ? 0 : 1;

    /// <summary>Whether the player wants sounds.</summary>
    public static bool ReadEnabledFromPrefs => Group.On;

    /// <summary>Plays one of the interface's own clips, if the scene has them.</summary>
    public static void Play(Func<SoundEffects, SoundClip?> which)
    {
        if (Instance is { } sounds) sounds.PlaySound(which(sounds));
    }

    /// <summary>Lets the player hear that a button was pressed.</summary>
    public static void PlayClick() => Play(sounds => sounds.uiButton1);

    /// <summary>Plays a clip where there is somebody to play it.</summary>
    public static void PlayClip(SoundClip? clip)
    {
        if (clip is null) Log.Error("cannot play a null AudioClip");
        else if (!IsCreated) Log.Error($"No SoundEffects instance is created; cannot play '{clip.Name}'");
        else Instance!.PlaySound(clip);
    }

    /// <summary>The player wants no sounds.</summary>
    public static void Mute() => SetEnabled(false);

    /// <summary>The player wants sounds.</summary>
    public static void Unmute() => SetEnabled(true);

    /// <inheritdoc cref="Mute"/>
    public static void SetMuted(bool shouldMute) => SetEnabled(!shouldMute);

    /// <summary>Keeps what the player wants.</summary>
    public static void SetEnabled(bool isEnabled)
    {
        Group.On = isEnabled;
        if (isEnabled) Sound.Volume = 1;
        else Group.Stop();
    }

    /// <summary>Switches the sounds on when they are off, and off when they are on.</summary>
    public static void ToggleMuted() => SetEnabled(IsMuted);

    /// <summary>Plays a clip, over those that still play.</summary>
    public void PlaySound(SoundClip? clip)
    {
        Log.Info($"SoundEffects: Playing {clip?.Name}");
        Source.PlayOnce(clip);
    }

    /// <summary>Stops what plays, then plays a clip.</summary>
    public void PlaySingleSound(SoundClip? clip)
    {
        Log.Info($"SoundEffects: Playing single sound {clip?.Name}");
        Source.Stop();
        Source.PlayOnce(clip);
    }

    /// <summary>Plays any one of some clips.</summary>
    public void PlaySoundsRandom(params SoundClip[] clips) => PlaySound(clips[Chance.Int(0, clips.Length)]);

    /// <summary>Plays a clip unless it has just begun.</summary>
    public void PlayLimitSound(SoundClip? clip)
    {
        // In real time: windows over a game that stands still have sounds, too.
        if (clip is null || (_lastStarts.TryGetValue(clip, out var start) && Time.RealNow - start < Apart)) return;
        _lastStarts[clip] = Time.RealNow;
        PlaySound(clip);
    }

    /// <summary>Lets somebody hear that it works.</summary>
    public void PlayTestClip()
    {
        Log.Info("playing test clip");
        PlayLimitSound(playButton);
    }

    protected override void OnObjectCreated()
    {
        base.OnObjectCreated();
        SetEnabled(ReadEnabledFromPrefs);
    }

    // The clips, by what they are for; a scene may lack any of them.

    public SoundClip? playButton { get; init; }

    public SoundClip? moreGamesButton { get; init; }

    public SoundClip? surveyButton { get; init; }

    public SoundClip? cashOutButton { get; init; }

    public SoundClip? onCashOut { get; init; }

    public SoundClip? onCashOutComplete { get; init; }

    public SoundClip? uiButton1 { get; init; }

    public SoundClip? uiButton3 { get; init; }

    public SoundClip? uiButton4 { get; init; }

    public SoundClip? uiButton6 { get; init; }

    public SoundClip? uiButton7 { get; init; }

    public SoundClip? uiAlert { get; init; }

    public SoundClip? uiError { get; init; }

    public SoundClip? uiSwitch { get; init; }

    public SoundClip? pageSwitch { get; init; }

    public SoundClip? gameRewardPanelAppear { get; init; }

    public SoundClip? confettiExplosion { get; init; }

    public SoundClip? tick { get; init; }

    public SoundClip? rewardTickMultiple { get; init; }

    public SoundClip? applyMultiplier { get; init; }

    public SoundClip? partyPowerPanelAppear { get; init; }

    public SoundClip? partyPowerExplosion { get; init; }
}
