namespace TovraSDK;

/// <summary>
/// The screen on which a guest becomes an account: by e-mail address and password, or by an account elsewhere. It asks for what it
/// needs in steps; the <see cref="CredentialHandler"/> does the rest and tells how it went.
/// </summary>
public sealed partial class AuthHandler : Component
{
    const int StepCount = 3;

    static readonly ITovraCustomLogger log = ULogPrefixer.Get<AuthHandler>();

    UIController _ui = null!;
    ExternalAuth? _gAuth, _fAuth, _currAuth;
    Auth.UserSnapshot? _initiallyAuthedUser;

    static AuthHandler() => App.OnReset(() => (OnSignUp, OnLogin) = (delegate { }, delegate { }));

    public delegate void AuthEvents2(string email, string password);

    /// <summary>The player wants a new account.</summary>
    public static event AuthEvents2 OnSignUp = delegate { };

    /// <summary>The player wants to sign in to their account.</summary>
    public static event AuthEvents2 OnLogin = delegate { };

    /// <summary>Leaves for the dashboard.</summary>
    public void ToDashboard()
    {
        if (loading.ActiveInScene) ToggleLoading(false);
        if (!Object.ActiveInScene) return;
        ResetErrors();
        _ui.ChangeShowAnimation(UIController.View.Dashboard, UIController.ShowAnimation.FromTop);
        _ui.ChangeHideAnimation(UIController.View.Auth, UIController.HideAnimation.ToBottom);
        _ui.ToDashboard();
    }

    /// <summary>Closes a window.</summary>
    public void SetInactive(SceneObject window)
    {
        SoundEffects.PlayClick();
        window.Active = false;
    }

    /// <summary>Closes the window that offers the last account.</summary>
    public void CancelPreviousAuth(SceneObject window)
    {
        SetInactive(window);
        _skipEmail = false;
    }

    /// <summary>Shows that something is under way, and keeps the player from pressing anything.</summary>
    public void ToggleLoading(bool toggle)
    {
        loading.Active = toggle;
        if (toggle && !loading.ActiveInScene) log.LogError("the loading indicator will not be visible: a parent is inactive");
    }

    /// <inheritdoc/>
    protected override void Enabled()
    {
        if (steps.Count != StepCount) log.LogError($"there are {steps.Count} steps in place of {StepCount}");
        Auth.IdentityChanged += UserIdentityChanged;
        SetConfigs();
        ResetErrors();
        ResetFields();
        SetDropDownButtonActive(true);
        IsLinkingProvider = false;
        _step = _backButtonAttempts = 0;
        continuePopup.Active = false;
    }

    /// <inheritdoc/>
    protected override void Started()
    {
        _ui = UIController.Instance!;
        _gAuth = CredentialHandler.Instance?.GoogleAuth;
        _fAuth = CredentialHandler.Instance?.FacebookAuth;
    }

    /// <inheritdoc/>
    protected override void Disabled()
    {
        Auth.IdentityChanged -= UserIdentityChanged;
        IsLinkingProvider = false;
    }

    /// <inheritdoc/>
    protected override void Destroyed()
    {
        if (_isListening) ListenToEvents(false);
    }

    // All alerts of this screen have one button, which closes them.
    static void Tell(string title, string message, string button, Action? dismissed = null) =>
        new Alert(title, message, cancelable: true).SetPositiveButton(button, null, dismissOnClick: true).SetOnDismiss(dismissed).Show();
}
