namespace Velkard;

// What the buttons of the scene call.
public sealed partial class GamePlayManager
{
    /// <summary>Opens the knife shop.</summary>
    public void OpenShop()
    {
        SoundManager.instance?.PlaybtnSfx();
        KnifeShop.intance?.ShowShop();
    }

    /// <summary>Begins a new run.</summary>
    public void RestartGame()
    {
        SoundManager.instance?.PlaybtnSfx();
        Scenes.LoadAsync(Object.Scene!.Name);
    }

    /// <summary>Leaves the game.</summary>
    public void BackToHome()
    {
        SoundManager.instance?.PlaybtnSfx();
        GameHandler.Instance?.BackToDashboard();
    }

    /// <summary>Plays a click, for a button that shares; this game has nothing to share.</summary>
    public void ShareClick() => SoundManager.instance?.PlaybtnSfx();

    /// <inheritdoc cref="ShareClick"/>
    public void FBClick() => ShareClick();

    /// <summary>Opens the settings.</summary>
    public void SettingClick()
    {
        SoundManager.instance?.PlaybtnSfx();
        SettingUI.intance?.ShowUI();
    }
}
