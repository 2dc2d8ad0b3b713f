namespace TovraSDK;

// The ways to other screens, the game before all.
public sealed partial class DashboardManager
{
    bool HasClickedPlay;

    /// <summary>Leads to a game after an ad.</summary>
    public SceneObject PlayButtonAd { get; init; } = null!;

    /// <summary>Leads to a game at once.</summary>
    public SceneObject PlayButtonFree { get; init; } = null!;

    /// <summary>Loads the loading screen, which leads to the game.</summary>
    public SceneLoader Loader { get; init; } = null!;

    /// <summary>The play button that is offered; none before the first time.</summary>
    public SceneObject? PlayButton { get; private set; }

    /// <summary>The player wants to play.</summary>
    public void OnPlayButtonPressed()
    {
        Log.Info("DashboardManager: Play Button pressed");
        if (SoundEffects.Instance is { } sounds) sounds.PlaySound(sounds.playButton);
        else Log.Info("no SoundEffects instance found, something is probably wrong");
        ULog.LogEvent("clicked_play", "signed_in", 1);
        if (HasClickedPlay) return;
        HasClickedPlay = true;
        Log.Info("DashboardHandler: Resetting Play session to 0");
        Preferences.SetInt("PlaySession", 0);
        Preferences.Save();
        Log.Info("DashboardHandler: Go to loading screen");
        Loader.LoadSceneAsyncUnique(out _);
    }

    /// <summary>The player wants to sign in.</summary>
    public void OnAuthButtonPressed()
    {
        Log.Info("DashboardHandler.OnAuthButtonPressed()");
        var views = UIController.Instance!;
        views.ChangeShowAnimation(UIController.View.Auth, UIController.ShowAnimation.FromBottom);
        views.ChangeHideAnimation(UIController.View.Dashboard, UIController.HideAnimation.ToTop);
        PlayClick();
        views.ToAuth();
    }

    /// <summary>The player wants to see the account.</summary>
    public void OnAccountSettingsButtonPressed()
    {
        Log.Info("DashboardManager: Account Settings Button pressed");
        var views = UIController.Instance!;
        views.ChangeShowAnimation(UIController.View.Account, UIController.ShowAnimation.FromRight);
        views.ChangeHideAnimation(UIController.View.Dashboard, UIController.HideAnimation.ToLeft);
        views.ToSettings();
        PlayClick();
    }

    /// <summary>Opens a window, or closes it.</summary>
    public void OnToggleWindowButtonPressed(SceneObject window)
    {
        Log.Info($"DashboardHandler: OnToggleWindowPressed({window.Name}) set to {!window.Active}");
        if (window.Active) PlayClick();
        window.Active = !window.Active;
    }

    void OnPlayDismissed() => HasClickedPlay = false;

    // Without ads every play is free.
    void ConfigurePlayButton() => SetPlayButtonToWatchAd(AdMediator.IsReady);

    void SetPlayButtonToWatchAd(bool on)
    {
        Log.Info($"SetPlayButtonToWatchAd() {on}");
        PlayButton = on ? PlayButtonAd : PlayButtonFree;
        (PlayButtonAd.Active, PlayButtonFree.Active) = (on && !PlayResetTimer.Active, !on && !PlayResetTimer.Active);
    }

    static void PlayClick() => SoundEffects.Play(sounds => sounds.uiButton1);
}
