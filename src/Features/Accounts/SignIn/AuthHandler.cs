namespace TovraSDK;

/// <summary>
/// The screen on which a guest becomes an account. Every sign-in begins here: with a password at <see cref="OnLoginButtonPressed"/> or
/// <see cref="OnSignUpButtonPressed"/>, with an account elsewhere at <see cref="OnAuthButtonPressed"/>. The
/// <see cref="CredentialHandler"/> takes it to the back end and tells how it went.
/// </summary>
public sealed class AuthHandler : Component
{
    const int StepCount = 3;

    // Whoever wants back this often in a row, each time to the first step, wants to leave.
    const int AttemptsToLeave = 3;

    // {0} is what the text is about.
    const string
        RequiredError = "{0} is required",
        EmailInvalidError = "Invalid Email",
        EmailInUseError = "This email is being used. Please sign in instead.",
        TooManyRequestsError = "Too many requests sent. Please check back again later!",
        WrongPasswordError = "Wrong Password.",
        UserNotFoundError = "Invalid Email.",
        UserDisabledError = "The account associated with this email is closed.";

    static readonly ITovraCustomLogger log = ULogPrefixer.Get<AuthHandler>();

    readonly SignInEvents signingIn;
    readonly ProviderLinking linking;
    ExternalAuth? _currAuth;
    Auth.UserSnapshot? _initiallyAuthedUser;
    int _step, _backButtonAttempts;

    static AuthHandler() => App.OnReset(() => (OnSignUp, OnLogin) = (delegate { }, delegate { }));

    public AuthHandler()
    {
        signingIn = new()
        {
            Cancelled = ProviderAuthError, Failed = ProviderAuthError, Refused = HandleCloudErrorCode, SignedIn = ProviderAuthComplete, Linked = LinkComplete,
        };
        linking = new(signingIn);
    }

    public delegate void AuthEvents2(string email, string password);

    /// <summary>The player wants a new account.</summary>
    public static event AuthEvents2 OnSignUp = delegate { };

    /// <summary>The player wants to sign in to their account.</summary>
    public static event AuthEvents2 OnLogin = delegate { };

    /// <summary>Show the steps: who signs in, the e-mail address, the password.</summary>
    public required IReadOnlyList<Signal> steps { get; init; }

    /// <summary>Leads one step back.</summary>
    public required Button backButton { get; init; }

    /// <summary>Seen while the player has to wait; it takes all presses.</summary>
    public required SceneObject loading { get; init; }

    /// <summary>Opens a list that has the way by e-mail, if that isn't there by itself.</summary>
    public SceneObject? dropDownButton { get; init; }

    /// <summary>The way by e-mail.</summary>
    public required SceneObject emailButton { get; init; }

    public required TextInput emailField { get; init; }

    /// <summary>Says what is wrong with the address.</summary>
    public required Label emailError { get; init; }

    public required PasswordForm Password { get; init; }

    /// <summary>Keeps players from guessing passwords.</summary>
    public PasswordLock Lock { get; } = new();

    public required LastLoginPrompt LastLogin { get; init; }

    /// <summary>Signs in with Apple, where that is possible.</summary>
    public ExternalAuth? _aAuth { get; init; }

    /// <summary>Whether the password that the player types is to link a provider: one whose e-mail address already has an account here.</summary>
    public bool IsLinkingProvider { get => linking.IsOn; set => linking.IsOn = value; }

    static UIController _ui => UIController.Instance!;

    static ExternalAuth _gAuth => CredentialHandler.Instance!.GoogleAuth;

    static ExternalAuth _fAuth => CredentialHandler.Instance!.FacebookAuth;

    /// <summary>Whether an e-mail address has an account.</summary>
    public static async Task<bool> HasProviders(string email) => (await Auth.FetchProvidersForEmailAsync(email.Trim())).Count > 0;

    /// <summary>Forgets how somebody signed in last, because that account is gone.</summary>
    public static void ClearLastEmailUsed()
    {
        log.Log("clearing the last provider");
        CredentialHandler.LastProviderNameSignedIn = "";
    }

    // The way from step to step, and back.

    /// <summary>Shows a step: 0 asks who signs in, 1 for the e-mail address, 2 for the password.</summary>
    public void ToStep(int stepNum)
    {
        ResetErrors();
        if (IsLinkingProvider) BackButtonToStep(0, () => IsLinkingProvider = false);
        else BackButtonToStep(Math.Max(stepNum - 1, 0), null);
        _step = stepNum;
        steps[stepNum].Raise();
        if (stepNum > 0)
        {
            _backButtonAttempts = 0;
            return;
        }
        SetDropDownButtonActive(true);
        if (++_backButtonAttempts == AttemptsToLeave) _ui.ToDashboard();
    }

    /// <summary>Ends the wait for a new player who has logged out again; a sign-in under way goes on.</summary>
    public void BeginAnew()
    {
        if (!loading.Active || signingIn.IsOn) return;
        ToggleLoading(false);
        ResetFields();
        ToStep(0);
    }

    /// <summary>Says where the back button leads from now on, and what else it does.</summary>
    public void BackButtonToStep(int step, Action? callback)
    {
        backButton.Clicked.Clear();
        backButton.Clicked.Add(() =>
        {
            SoundEffects.PlayClick();
            callback?.Invoke();
        });
        if (step is >= 0 and < StepCount) backButton.Clicked.Add(() => ToStep(step));
        else log.LogError("An error has occurred with the step number passed.");
    }

    /// <summary>Leaves for the dashboard.</summary>
    public void ToDashboard()
    {
        if (loading.ActiveInScene) ToggleLoading(false);
        if (!Object.ActiveInScene) return;
        ResetErrors();
        _ui.PrepareTurn(UIController.View.Auth, UIController.HideAnimation.ToBottom, UIController.View.Dashboard, UIController.ShowAnimation.FromTop).ToDashboard();
    }

    /// <summary>Closes a window.</summary>
    public void SetInactive(SceneObject window)
    {
        SoundEffects.PlayClick();
        window.Active = false;
    }

    /// <summary>Shows that something is under way, and keeps the player from pressing anything.</summary>
    public void ToggleLoading(bool toggle)
    {
        loading.Active = toggle;
        if (toggle && !loading.ActiveInScene) log.LogError("the loading indicator will not be visible: a parent is inactive");
    }

    // The first step: by e-mail, or with an account elsewhere. Whoever was here before can go on with one press.

    /// <summary>Shows the button that opens the list, or what is in it.</summary>
    public void SetDropDownButtonActive(bool active)
    {
        if (dropDownButton is null) return;
        dropDownButton.Active = active;
        emailButton.Active = !active;
    }

    /// <summary>The player signs in by e-mail.</summary>
    public void OnEmailAuthButtonPressed()
    {
        SoundEffects.PlayClick();
        ToStep(1);
    }

    /// <summary>The player signs in with an account elsewhere.</summary>
    public void OnAuthButtonPressed(ExternalAuth provider) => OnAuthButtonPressed_WithLoginHint(provider, "");

    /// <inheritdoc cref="OnAuthButtonPressed"/>
    public void OnAuthButtonPressed_WithLoginHint(ExternalAuth provider, string loginHint)
    {
        _initiallyAuthedUser = Auth.User.Snapshot();
        SoundEffects.PlayClick();
        BeginWith(provider, loginHint);
    }

    /// <summary>Offers the account that was used last, if it can still be opened in the same way.</summary>
    public async void CheckLastLogin()
    {
        LastLogin.continuePopup.Active = false;
        var email = CredentialHandler.LastEmailSignedIn;
        if (!email.IsValidEmail())
        {
            log.Log("nobody has signed in before");
            return;
        }
        var fetching = Auth.FetchProvidersForEmailAsync(email);
        await fetching.End();
        if (!IsRunning) return;
        if (!HandleTaskCompletion(fetching)) log.Log(fetching.Exception, nameof(CheckLastLogin));
        else if (_step == 0) Offer(email, await fetching); // Who has gone on by now isn't called back.
    }

    /// <summary>Closes the window that offers the last account.</summary>
    public void CancelPreviousAuth(SceneObject window) => SetInactive(window);

    // The e-mail address, which decides how the player goes on.

    /// <summary>The player has typed the address.</summary>
    public void OnSubmitEmailButtonPressed()
    {
        SoundEffects.PlayClick();
        ResetErrors();
        IsValidEmail(emailField.Text);
    }

    /// <summary>Goes on with an address, or says what is wrong with it.</summary>
    public void IsValidEmail(string? email)
    {
        if (string.IsNullOrEmpty(email)) DisplayError(emailError, string.Format(RequiredError, "Email"));
        else if (email.IsValidEmail()) CheckProviders(email);
        else
        {
            log.LogError("the text is no e-mail address");
            DisplayError(emailError, EmailInvalidError);
        }
    }

    /// <summary>Asks for the password of a known address, and for a new one otherwise; one that only Google opens goes there.</summary>
    public async void CheckProviders(string email)
    {
        ToggleLoading(true);
        var fetching = Auth.FetchProvidersForEmailAsync(email.Trim());
        await fetching.End();
        ToggleLoading(false);
        if (!IsRunning || emailField.Text != email) return; // Who has left meanwhile begins anew, also when back already.
        if (!HandleTaskCompletion(fetching))
        {
            log.Log("the ways into the account couldn't be fetched");
            return;
        }
        var providers = await fetching;
        if (providers.Contains("google.com") && !providers.Contains("password")) BeginWith(_gAuth, email);
        else
        {
            ToggleSignUp(providers.Count == 0, "");
            ToStep(2);
        }
    }

    // The password: a new one has rules, a known one can be forgotten.

    /// <summary>Asks for a new password, or for a known one.</summary>
    /// <param name="active">Whether the account is new.</param>
    /// <param name="email">The address of the account; without one it is that of the input.</param>
    public void ToggleSignUp(bool active, string? email)
    {
        if (string.IsNullOrEmpty(email)) email = emailField.Text;
        if (IsLinkingProvider) emailField.Text = email;
        Password.Ask(isNew: active, email);
    }

    /// <summary>The player wants the new account.</summary>
    public void OnSignUpButtonPressed()
    {
        SoundEffects.PlayClick();
        ResetErrors();
        if (!Password.IsValidPassword(Password.passwordField.Text, submitting: true) || !Lock.CanSubmitPassword()) return;
        ListenToEvents(true);
        ToggleLoading(true);
        OnSignUp(emailField.Text, Password.passwordField.Text);
    }

    /// <summary>The player wants to sign in.</summary>
    public void OnLoginButtonPressed()
    {
        SoundEffects.PlayClick();
        ResetErrors();
        if (Password.passwordField.Text == "")
        {
            DisplayError(Password.passwordError, string.Format(RequiredError, "Password"));
            return;
        }
        if (!Lock.CanSubmitPassword()) return;
        ToggleLoading(true);
        if (IsLinkingProvider)
        {
            _currAuth!.LoginAndLink(Password.passwordField.Text);
            return;
        }
        ListenToEvents(true);
        OnLogin(emailField.Text, Password.passwordField.Text);
    }

    /// <summary>The player has forgotten the password: a mail leads to a new one.</summary>
    public async void OnResetPasswordButtonPressed()
    {
        SoundEffects.PlayClick();
        var email = emailField.Text;
        log.Log($"reset the password of {email}");
        try
        {
            await Auth.SendPasswordResetEmailAsync(email);
            log.Log("the mail for a new password was sent");
            Alert.Tell("Email sent", $"Password reset email sent to {email}", "Okay!");
        }
        catch (Exception e) when (!e.IsExit())
        {
            log.Log(e, "PasswordReset");
            Alert.SomethingWentWrong().Show();
        }
    }

    // How it went: a reason for the player, or the way back to the dashboard.

    /// <summary>Begins or ceases to hear how a sign-in goes; meanwhile the app doesn't try to take over a sister app's.</summary>
    public void ListenToEvents(bool active)
    {
        signingIn.IsOn = active;
        SharedSignIn.EnableAttemptOnAppFocus(!active);
    }

    /// <summary>Whether a task has done its work; if not, the player reads why.</summary>
    public bool HandleTaskCompletion(Task task)
    {
        if (task.IsCanceled) log.Log("Task canceled.");
        else if (task.Exception is { } failure)
        {
            log.LogError("the task has failed");
            if (CloudUtil.GetCloudException(failure) is { } known) HandleCloudErrorCode((AuthError)known.Code);
            else
            {
                ToggleLoading(false);
                Alert.Tell("Oops!", "Something went wrong. Please try again later.", "OK");
            }
        }
        return task.IsCompletedSuccessfully;
    }

    /// <summary>Tells the player why it didn't work.</summary>
    public void HandleCloudErrorCode(AuthError code)
    {
        log.Log($"error code {code}");
        ListenToEvents(false);
        switch (code)
        {
            case AuthError.UserDisabled:
                DisplayErrors(UserDisabledError);
                Alert.Tell("Account Closed", UserDisabledError, "OK");
                break;
            case AuthError.OtherCredential:
                if (IsLinkingProvider) log.LogError("a provider is being linked already");
                HandleAccountExistsWithDifferentCredentials();
                break;
            case AuthError.EmailInUse: DisplayErrors(EmailInUseError); break;
            case AuthError.RecentSignInNeeded:
                ToggleLoading(false);
                Alert.Tell("Request Timed Out", "Going back to home.", "OK", ToDashboard);
                break;
            case AuthError.InvalidEmail: DisplayErrors(EmailInvalidError); break;
            case AuthError.WrongPassword:
                DisplayError(Password.passwordError, WrongPasswordError);
                Lock.PostPasswordSubmit();
                break;
            case AuthError.TooManyRequests: DisplayErrors(TooManyRequestsError); break;
            case AuthError.NoSuchUser: DisplayErrors(UserNotFoundError); break;
            case AuthError.MissingPassword: DisplayError(Password.passwordError, string.Format(RequiredError, "Password")); break;
            default:
                ToggleLoading(false);
                Alert.Tell($"Error Code: {(int)code}", "Something went wrong. Please try again later.", "OK", ToDashboard);
                break;
        }
    }

    /// <summary>Says what is wrong.</summary>
    public void DisplayError(Label label, string message)
    {
        ToggleLoading(false);
        label.Active = true;
        label.Text = message;
        log.LogEvent("register_error", new AnalyticsParameter("error_code", message));
    }

    /// <summary>Takes back what was said to be wrong.</summary>
    public void ResetErrors() => emailError.Text = Password.passwordError.Text = "";

    /// <summary>Empties both inputs.</summary>
    public void ResetFields() => emailField.Text = Password.passwordField.Text = "";

    protected override void Enabled()
    {
        if (steps.Count != StepCount) log.LogError($"there are {steps.Count} steps in place of {StepCount}");
        Lock.SetConfigs();
        ResetErrors();
        ResetFields();
        SetDropDownButtonActive(true);
        _step = _backButtonAttempts = 0;
        LastLogin.continuePopup.Active = false;
    }

    protected override void Disabled() => IsLinkingProvider = false;

    protected override void Destroyed()
    {
        if (signingIn.IsOn) ListenToEvents(false);
    }

    void BeginWith(ExternalAuth provider, string loginHint)
    {
        ListenToEvents(true);
        _currAuth = provider;
        ToggleLoading(true);
        provider.OnAuthButtonPressed(loginHint);
    }

    void Offer(string email, IReadOnlyCollection<string> providers)
    {
        (string Id, SceneObject? Icon, Action Begin)? way = CredentialHandler.LastProviderNameSignedIn switch
        {
            "Facebook" => ("facebook.com", LastLogin.facebookIconContinue, () => OnAuthButtonPressed_WithLoginHint(_fAuth, email)),
            "Google" => ("google.com", LastLogin.googleIconContinue, () => OnAuthButtonPressed_WithLoginHint(_gAuth, email)),
            "Apple" when _aAuth is { } apple => ("apple.com", LastLogin.appleIconContinue, () => OnAuthButtonPressed_WithLoginHint(apple, email)),
            "Email" => ("password", LastLogin.emailIconContinue, () => AskForPassword(email)),
            _ => null,
        };
        if (way is { } last && providers.Contains(last.Id)) LastLogin.Offer(email, last.Icon, last.Begin);
        else log.Log("no last provider was found for the e-mail");
    }

    void AskForPassword(string email)
    {
        emailField.Text = email;
        ToggleSignUp(false, email);
        ToStep(2);
    }

    void DisplayErrors(string message)
    {
        DisplayError(emailError, message);
        DisplayError(Password.passwordError, message);
    }

    void ProviderAuthError()
    {
        ToggleLoading(false);
        ListenToEvents(false);
    }

    async void ProviderAuthComplete(string uid)
    {
        ListenToEvents(false);
        // When somebody else plays now, the screen waits for the dashboard: see NewPlayer.
        if (!Auth.User.IsSame(_initiallyAuthedUser) || !loading.ActiveInScene) return;
        log.LogWarning("the same user as before has signed in");
        using var life = this.DestroyedOrExitedCancellationTokenSource(out var source);
        try
        {
            await Task.WhenAll(UserDataManager.Instance.UpdateUserRewardConfig(), UserDataManager.Instance.UpdateUserCashoutConfig()).WaitAsync(source.Token);
            ToggleLoading(false);
        }
        catch (OperationCanceledException) when (source.IsCancellationRequested)
        {
            log.LogWarning("the refresh was cancelled");
        }
        catch (Exception e)
        {
            log.Log(e, nameof(ProviderAuthComplete));
            ToDashboard();
        }
    }

    // With the password of the account that has its address, a provider is linked to that account.

    void HandleAccountExistsWithDifferentCredentials()
    {
        IsLinkingProvider = true;
        var (email, name) = (_currAuth!.GetCurrEmail(), _currAuth.GetAuthName());
        ToggleSignUp(false, email);
        ToggleLoading(false);
        ToStep(2);
        Alert.Tell("Login to Tovra Account", $"Login with your Tovra account registered under {email} to link your {name}.");
    }

    void LinkComplete(string provider)
    {
        log.Log($"{provider} is linked");
        ListenToEvents(false);
        ToggleLoading(false);
        Alert.Tell("Account Connected", $"You can now sign in to all Tovra Apps using {provider}!", "Okay!", ToDashboard);
    }
}
