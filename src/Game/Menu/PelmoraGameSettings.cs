namespace Velkard;

/// <summary>
/// A switch for the vibration that stands alone. It doesn't follow the one of <see cref="SettingUI"/>, so the two belong on
/// different screens.
/// </summary>
public sealed class PelmoraGameSettings : Component
{
    /// <summary>The switch for the vibration.</summary>
    public required Switch VibrationToggle { get; init; }

    /// <summary>Turns the vibration on when it is off, and off when it is on.</summary>
    public void OnVibrationButtonPressed()
    {
        Log.Info("SoundHandler: OnVibrationButtonPressed()");
        GameManager.Vibration = !GameManager.Vibration;
    }

    protected override void Created()
    {
        Log.Info("SoundHandler: InitSound()");
        GameManager.Vibration = VibrationToggle.On = GameManager.Vibration;
    }

    protected override void Started()
    {
        VibrationToggle.Changed.Clear();
        VibrationToggle.Changed.Add(_ => OnVibrationButtonPressed());
    }
}
