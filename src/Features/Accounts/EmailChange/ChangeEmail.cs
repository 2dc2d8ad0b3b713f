using static TovraSDK.UIController;

namespace TovraSDK;

/// <summary>
/// Gives the account another e-mail address, once the old and the new one have confirmed it. It also tells the player of failed changes of
/// the ways into the account, and so is on whenever the account's screen is.
/// </summary>
public sealed partial class ChangeEmail : Component
{
    static readonly ITovraCustomLogger log = ULogPrefixer.Get<ChangeEmail>();

    static ChangeEmail() => App.OnReset(() => OnPasswordReauth = delegate { });

    /// <summary>The account's screen.</summary>
    public UIView? accountSettingsView { get; init; }

    /// <summary>Covers the screen while the back end is asked.</summary>
    public required SceneObject loading { get; init; }

    /// <summary>The form for the new address.</summary>
    public required SceneObject changeEmailContainer { get; init; }

    /// <summary>Takes the new address.</summary>
    public required TextInput emailField { get; init; }

    /// <summary>Leads out of the choice of a proof.</summary>
    public required SceneObject backButton { get; init; }

    /// <summary>Sends the new address.</summary>
    public required Button emailSubmitButton { get; init; }

    /// <summary>Has the number "Step": 0 for the form, 1 for the choice of a proof.</summary>
    public required Animator anim { get; init; }

    Control[] Controls =>
        [emailField, passwordField, emailSubmitButton, passwordSubmitButton, googleProviderButton, facebookProviderButton, appleProviderButton, passwordProviderButton];

    /// <summary>Sets whether the player may leave without a new address.</summary>
    public void ToggleCancellable(bool cancellable) => backButton.Active = cancellable;

    /// <summary>The player has typed a new address.</summary>
    public void OnSubmitEmailButtonPressed()
    {
        SoundEffects.PlayClick();
        ClearErrors();
        if (!IsValidEmail(emailField.Text)) return;
        new Alert("Confirm your Email", $"Are you sure you want change your email address to <b>{emailField.Text}</b>? Please double check spelling.", cancelable: true)
            .SetPositiveButton("Confirm", ChangeEmailAddressAsync, dismissOnClick: true)
            .SetNegativeButton("Cancel", null, dismissOnClick: true).Show();
    }

    /// <summary>Goes to the form or to the choice of a proof.</summary>
    public void ToStep(int step)
    {
        ClearErrors();
        anim.Set("Step", step);
    }

    /// <summary>Leads back to the account.</summary>
    public void BackToAccountSettings()
    {
        accountSettingsView?.ShowBehavior.LoadPreset("Account", "Show Left");
        Clear();
        GameEventMessage.Send("account");
    }

    /// <summary>Leads to the dashboard.</summary>
    public void ToDashboardScreen()
    {
        Clear();
        if (UIController.Instance is not { } views) return;
        views.ChangeHideAnimation(View.Account, HideAnimation.ToRight);
        views.ChangeShowAnimation(View.Dashboard, ShowAnimation.FromLeft);
        views.ToDashboard();
    }

    /// <inheritdoc/>
    protected override void Enabled()
    {
        _reauth = false;
        ToggleUIInteractive(true);
        ClearErrors();
        FacebookAuth.OnCancel += OnCancel;
        GoogleAuth.OnCancel += OnCancel;
        CredentialHandler.OnAuthError0 += OnCancel;
        CredentialHandler.OnAuthError1 += HandleCloudErrorCode;
        CredentialHandler.OnReauthComplete += ReauthComplete;
    }

    /// <inheritdoc/>
    protected override void Disabled()
    {
        FacebookAuth.OnCancel -= OnCancel;
        GoogleAuth.OnCancel -= OnCancel;
        CredentialHandler.OnAuthError0 -= OnCancel;
        CredentialHandler.OnAuthError1 -= HandleCloudErrorCode;
        CredentialHandler.OnReauthComplete -= ReauthComplete;
    }

    void Clear()
    {
        emailField.Text = passwordField.Text = "";
        ClearErrors();
        Focus.Clear();
    }

    void ToggleLoading(bool active) => loading.Active = active;

    void ToggleUIInteractive(bool active)
    {
        foreach (var control in Controls) control.Interactable = active;
    }

    void OnCancel()
    {
        ToggleLoading(false);
        ToggleUIInteractive(true);
    }
}
