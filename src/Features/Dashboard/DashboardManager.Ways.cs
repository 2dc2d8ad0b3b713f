namespace TovraSDK;

// The ways to other screens, the game before all.
public sealed partial class DashboardManager
{
    bool HasClickedPlay;

    /// <summary>Loads the loading screen, which leads to the game.</summary>
    public required SceneLoader Loader { get; init; }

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

    /// <summary>The player wants to cash out.</summary>
    public void OnCashoutButtonPressed()
    {
        Log.Info("DashboardManager: Cash Out Button pressed");
        SoundEffects.Play(sounds => sounds.cashOutButton);
        ULog.LogEvent("clicked_cashout", "can_cash_out", CashOutView.CashOutUnavailableButtons.Any(button => button.ActiveInScene) ? 0 : 1);
        if (userCashoutConfig is not null && CashOutView.CashOutPendingReview.Any(mark => mark.ActiveInScene))
            Tell("Pending Review", userCashoutConfig.PendingReviewMessage ?? "");
        else if (!Auth.User.IsLimitedAccount && Auth.User.Email == "")
            Tell("No Tovra Email", "Please connect an email to your Tovra account in order to cash out.", OnAccountSettingsButtonPressed);
        else
        {
            var views = UIController.Instance!;
            views.ChangeShowAnimation(UIController.View.CashOut, UIController.ShowAnimation.FromBottom);
            views.ChangeHideAnimation(UIController.View.Dashboard, UIController.HideAnimation.ToTop);
            views.ToCashOut();
        }

        static void Tell(string title, string message, Action? dismissed = null) =>
            new Alert(title, message, cancelable: true).SetPositiveButton("Okay", null, dismissOnClick: true).SetOnDismiss(dismissed).Show();
    }

    /// <summary>The player wants to sign in.</summary>
    public void OnAuthButtonPressed()
    {
        Log.Info("DashboardHandler.OnAuthButtonPressed()");
        var views = UIController.Instance!;
        views.ChangeShowAnimation(UIController.View.Auth, UIController.ShowAnimation.FromBottom);
        views.ChangeHideAnimation(UIController.View.Dashboard, UIController.HideAnimation.ToTop);
        SoundEffects.PlayClick();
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
        SoundEffects.PlayClick();
    }

    /// <summary>The player wants to give the account an e-mail address, or another one.</summary>
    public void LinkEmail()
    {
        OnAccountSettingsButtonPressed();
        AccountSettings.Instance!.ToggleEmailSetup(active: true, cancellable: true);
    }

    /// <summary>Opens a window, or closes it.</summary>
    public void OnToggleWindowButtonPressed(SceneObject window)
    {
        Log.Info($"DashboardHandler: OnToggleWindowPressed({window.Name}) set to {!window.Active}");
        if (window.Active) SoundEffects.PlayClick();
        window.Active = !window.Active;
    }

    void OnPlayDismissed() => HasClickedPlay = false;
}
