namespace Velkard;

/// <summary>The panel with the switches for sound and vibration.</summary>
public sealed class SettingUI : Component
{
    /// <summary>The scene's panel with the settings.</summary>
    public static SettingUI? intance { get => field.Alive(); private set; }

    /// <summary>Switches the sound.</summary>
    public required Switch soundToggle { get; init; }

    /// <summary>Switches the vibration.</summary>
    public required Switch vibrationToggle { get; init; }

    /// <summary>Another switch for the sound; it doesn't follow the first one.</summary>
    public Switch? soundToggle2 { get; init; }

    /// <summary>Another switch for the vibration; it doesn't follow the first one.</summary>
    public Switch? vibrationToggle2 { get; init; }

    /// <summary>What is shown and hidden: the panel with all that is on it.</summary>
    public required SceneObject UIParent { get; init; }

    /// <summary>What lies behind the panel.</summary>
    public required SceneObject bg { get; init; }

    /// <summary>Opens the settings.</summary>
    public void ShowUI()
    {
        UpdateUI(); // The account has a switch for the sound, too.
        UIParent.Active = bg.Active = true;
        CUtils.ShowInterstitialAd();
    }

    /// <summary>Closes the settings.</summary>
    public void CloseUI() => UIParent.Active = bg.Active = false;

    /// <summary>Sets <see cref="soundToggle"/> and <see cref="vibrationToggle"/> to what the player has chosen.</summary>
    public void UpdateUI()
    {
        Log.Info("SettingsUI: UpdateUI()");
        soundToggle.On = GameManager.Sound;
        vibrationToggle.On = GameManager.Vibration;
    }

    protected override void Created() => intance ??= this;

    protected override void Started()
    {
        soundToggle.Changed.Clear();
        vibrationToggle.Changed.Clear();
        UpdateUI();
        foreach (var toggle in new[] { soundToggle, soundToggle2 }) toggle?.Changed.Add(SetSound);
        foreach (var toggle in new[] { vibrationToggle, vibrationToggle2 }) toggle?.Changed.Add(SetVibration);
    }

    static void SetSound(bool on)
    {
        if (on == GameManager.Sound) return;
        Log.Info($"SettingsUI: Set sound to {(on ? 1 : 0)}");
        GameManager.Sound = on;
        if (on) SoundManager.instance?.PlaybtnSfx();
    }

    static void SetVibration(bool on)
    {
        if (on == GameManager.Vibration) return;
        if (on) SoundManager.instance?.playVibrate();
        Log.Info($"SettingsUI: Set vibration to {(on ? 1 : 0)}");
        GameManager.Vibration = on;
    }
}
