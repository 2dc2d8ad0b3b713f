using static TovraSDK.UIController;

namespace TovraSDK;

/// <summary>The account's screen: who plays and with how many points, the ways into the account, and those to all that can be changed about it.</summary>
public sealed partial class AccountSettings : SingleInstance<AccountSettings>
{
    const string AccountDetailsTrigger = "Account Details", CancelTrigger = "Cancel", BeginDeleteFlowTrigger = "Begin Delete Flow";

    static readonly TimeSpan dashboardLimit = TimeSpan.FromSeconds(15);
    static readonly ITovraCustomLogger log = ULogPrefixer.Get<AccountSettings>();

    bool _inSignInFlow, _onDisableSoundOff;

    /// <summary>Leads through the pages of the screen.</summary>
    public required Animator accountViewAnimator { get; init; }

    /// <summary>The template of what covers the screen while the player is signed out.</summary>
    public required Template loadingOverlay { get; init; }

    /// <summary>Begins the change of the address; seen by who has one.</summary>
    public required SceneObject changeEmailIcon { get; init; }

    /// <summary>Changes the address.</summary>
    public required ChangeEmail changeEmailScript { get; init; }

    /// <summary>The form for a new address.</summary>
    public required SceneObject changeEmailContainer { get; init; }

    /// <summary>Takes the new address.</summary>
    public required TextInput changeEmailInputField { get; init; }

    /// <summary>Says what is wrong with the new address.</summary>
    public required Label changeEmailErrorText { get; init; }

    /// <summary>Closes the form.</summary>
    public required Button changeEmailCloseButton { get; init; }

    /// <summary>Signs out whoever is signed in, guests too; for developers.</summary>
    public Button? signOutDebugButton { get; set; }

    /// <summary>Signs the player out, who goes on as the guest of this device.</summary>
    public async void OnSignOutButtonPressed()
    {
        _inSignInFlow = true;
        var overlay = loadingOverlay.Spawn();
        try
        {
            using var life = this.DestroyedOrExitedCancellationTokenSource(out var cancel);
            await Auth.User.SignOutAsync();
            var configured = DashboardManager.WaitForUIConfiguredAsync(cancel, dashboardLimit);
            DashboardManager.Instance!.RefreshUI(updateUrc: true);
            await configured;
            ToDashboard();
        }
        catch (Exception e)
        {
            if (e.IsExit()) return;
            Alert.SomethingWentWrong(ToDashboard).Show();
            log.Log(e, nameof(OnSignOutButtonPressed));
            UserDataManager.Instance.UpdateUserRewardConfigFireAndForget(forceUpdate: true);
        }
        finally
        {
            _inSignInFlow = false;
            overlay.SafeDestroy();
        }
    }

    /// <summary>Leads to the sign-in.</summary>
    public void OnAuthButtonPressed()
    {
        SoundEffects.PlayClick();
        if (UIController.Instance is not { } views) return;
        views.ChangeShowAnimation(View.Auth, ShowAnimation.FromRight);
        views.ChangeHideAnimation(View.Account, HideAnimation.None);
        views.ToAuth();
    }

    /// <summary>Leads to the dashboard.</summary>
    public void ToDashboard()
    {
        SoundEffects.PlayClick();
        if (UIController.Instance is not { } views)
        {
            log.LogError("UIController not in scene");
            return;
        }
        views.ChangeHideAnimation(View.Account, HideAnimation.ToRight);
        views.ChangeShowAnimation(View.Dashboard, ShowAnimation.FromLeft);
        views.ToDashboard();
    }

    /// <summary>Opens the help centre.</summary>
    public void OnHelpCenterClicked() => Browse(browser => browser.OnSupportButtonClicked());

    /// <summary>Opens the terms.</summary>
    public void OnTermsClicked() => Browse(browser => browser.OnDashboardTermsButtonClicked());

    /// <summary>Turns to the details of the account.</summary>
    public void OnAccountDetailsClicked() => Turn(AccountDetailsTrigger);

    /// <summary>Turns back.</summary>
    public void OnBackClicked() => Turn(CancelTrigger);

    /// <summary>Turns to the end of the account.</summary>
    public void OnPermanentlyDeleteAccountClicked() => Turn(BeginDeleteFlowTrigger);

    /// <summary>Shows all pages from their beginning.</summary>
    public void OnViewBecameVisible()
    {
        foreach (var view in accountViewAnimator.Object.GetAllInChildren<ScrollView>(inactiveToo: true)) view.Value = new(0, 1);
    }

    /// <summary>Opens or closes the form for a new address.</summary>
    /// <param name="active">Whether it opens.</param>
    /// <param name="cancellable">Whether the player may leave it without a new address.</param>
    public void ToggleEmailSetup(bool active, bool cancellable)
    {
        if (!_onDisableSoundOff) SoundEffects.PlayClick();
        _onDisableSoundOff = false;
        if (active) changeEmailInputField.Text = changeEmailErrorText.Text = "";
        changeEmailScript.ToggleCancellable(cancellable);
        changeEmailCloseButton.Object.Active = cancellable;
        changeEmailContainer.Active = active;
    }

    void Turn(string trigger)
    {
        SoundEffects.PlayClick();
        accountViewAnimator.Fire(trigger);
    }

    static void Browse(Action<WebpageBrowser> open)
    {
        if (WebpageBrowser.Instance is { } browser) open(browser);
        else log.LogError("no browser in scene");
    }
}
