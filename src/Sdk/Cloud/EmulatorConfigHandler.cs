namespace TovraSDK;

/// <summary>
/// A window in which developers choose whether cloud functions come from an emulator. This game never shows it: its builds are all for production, where
/// there is no emulator.
/// </summary>
public sealed class EmulatorConfigHandler : Component
{
    /// <summary>Whether the window is offered.</summary>
    public static bool ShouldShowEmulatorConfigWindow => false;

    /// <summary>Raised when the choice is made.</summary>
    public Signal configFinished { get; init; } = new();

    /// <summary>Says for which environment the build is.</summary>
    public Label? environmentText { get; init; }

    /// <summary>Takes the emulator's address.</summary>
    public required TextInput ipAddressField { get; init; }

    /// <summary>Says that the address can't be changed.</summary>
    public Label? ipAddressLockedText { get; init; }

    /// <summary>What is seen of the window.</summary>
    public required SceneObject configPopup { get; init; }

    /// <summary>The developer wants the emulator at the address in the field.</summary>
    public void OnEmulatePressed()
    {
        EnvironmentHelper.DesiredEmulationState = EnvironmentHelper.EmulationState.Yes;
        EnvironmentHelper.EmulatorIPAddress = ipAddressField.Text;
        Log.Info($"Function emulation desired on {ipAddressField.Text}");
        Finish();
    }

    /// <summary>The developer wants the hosted back end.</summary>
    public void OnDoNotEmulatePressed()
    {
        EnvironmentHelper.DesiredEmulationState = EnvironmentHelper.EmulationState.No;
        Finish();
    }

    protected override void Started()
    {
        configPopup.Active = false;
        configFinished.Raise();
        EnvironmentHelper.DesiredEmulationState = EnvironmentHelper.EmulationState.No;
    }

    void Finish()
    {
        configFinished.Raise();
        Object.Destroy();
    }
}
