namespace TovraSDK;

/// <summary>Locks the buttons that lead out of a play while one of them has its effect.</summary>
public sealed class ButtonManager : Component
{
    const float LockedFor = 5;

    /// <summary>The buttons that are locked together.</summary>
    public Button?[] list { get; set; } = new Button?[8];

    /// <summary>Lets the buttons be used.</summary>
    public void EnableButtons() => Switch(true);

    /// <summary>Locks the buttons until the next stage is set up, for some seconds at most.</summary>
    public void DisableButtons()
    {
        Switch(false);
        After(LockedFor, EnableButtons);
    }

    protected override void Enabled()
    {
        PlatformGameManager.OnGameLeave += DisableButtons;
        PlatformGameManager.OnGameLoaded += EnableButtons;
        PlayHandler.OnDismissPopup += EnableButtons;
        EnableButtons();
    }

    protected override void Disabled()
    {
        PlatformGameManager.OnGameLeave -= DisableButtons;
        PlatformGameManager.OnGameLoaded -= EnableButtons;
        PlayHandler.OnDismissPopup -= EnableButtons;
    }

    void Switch(bool on)
    {
        Log.Info($"ButtonManager: {(on ? "EnableButtons" : "DisableButtons")}()");
        foreach (var button in list) button?.Interactable = on;
    }
}
