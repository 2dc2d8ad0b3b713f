using static TovraSDK.UIController;

namespace TovraSDK;

/// <summary>
/// Gives the account another e-mail address, once the old and the new one have confirmed it. It also tells the player of failed changes of
/// the ways into the account, and so is on whenever the account's screen is.
/// </summary>
public sealed partial class ChangeEmail : Component
{
    const string VERIFICATION_EMAIL_FUNCTION_NAME = "tovrasdk-changeTovraEmail";
    const int kPASSWORD_MIN_LENGTH = 6;
    const float RetryDelay = 2;

    const string
        kEMAIL_REQUIRED_ERROR = "Email required",
        kEMAIL_INVALID_ERROR = "Invalid Email",
        kEMAIL_IN_USE_ERROR = "That email is already being used by a different account.",
        kOWN_EMAIL_ERROR = "That is your email address already.",
        kTOO_MANY_REQUESTS_ERROR = "Too many requests sent. Please check back again later!",
        kPASSWORD_REQUIRED_ERROR = "Password is required",
        kWRONG_PASSWORD_ERROR = "Wrong Password.",
        kUSER_NOT_FOUND_ERROR = "Invalid Email.",
        kUSER_DISABLED_ERROR = "The account associated with this email is closed.",
        kUSER_MISMATCH_ERROR = "That account is not associated with this Tovra account.";

    static readonly string PasswordInvalidText = $"Minimum length of {kPASSWORD_MIN_LENGTH} characters";
    static readonly ITovraCustomLogger log = ULogPrefixer.Get<ChangeEmail>();

    bool _reauth;

    static ChangeEmail() => App.OnReset(() => OnPasswordReauth = delegate { });

    public delegate void EmailSetupAuthEvents(HostedCredential credential, string providerName);

    /// <summary>The player proves with the password who they are.</summary>
    public static event EmailSetupAuthEvents OnPasswordReauth = delegate { };

    /// <summary>The account's screen.</summary>
    public UIView? accountSettingsView { get; init; }

    /// <summary>Covers the screen while the back end is asked.</summary>
    public required SceneObject loading { get; init; }

    /// <summary>The form for the new address.</summary>
    public required SceneObject changeEmailContainer { get; init; }

    /// <summary>Takes the new address.</summary>
    public required TextInput emailField { get; init; }

    /// <summary>Says what is wrong with the new address.</summary>
    public required Label emailError { get; init; }

    /// <summary>Sends the new address.</summary>
    public required Button emailSubmitButton { get; init; }

    /// <summary>Seen when the back end wants a proof before a change.</summary>
    public required ProofForm Proof { get; init; }

    /// <summary>Leads out of the choice of a proof.</summary>
    public required SceneObject backButton { get; init; }

    /// <summary>Has the number "Step": 0 for the form, 1 for the choice of a proof.</summary>
    public required Animator anim { get; init; }

    /// <summary>Sets whether the player may leave without a new address.</summary>
    public void ToggleCancellable(bool cancellable) => backButton.Active = cancellable;

    /// <summary>The player has typed a new address.</summary>
    public void OnSubmitEmailButtonPressed()
    {
        SoundEffects.PlayClick();
        ClearErrors();
        if (!IsValidEmail(emailField.Text)) return;
        new Alert("Confirm your Email", $"Are you sure you want to change your email address to <b>{emailField.Text}</b>? Please double check spelling.", cancelable: true)
            .SetPositiveButton("Confirm", ChangeEmailAddressAsync).SetNegativeButton("Cancel").Show();
    }

    /// <summary>Changes the address to the one in the form.</summary>
    public async void ChangeEmailAddressAsync()
    {
        ClearErrors();
        try
        {
            await HandleChangeEmailResponseAsync(emailField.Text, null);
        }
        catch (OperationCanceledException)
        {
            log.LogWarning("user cancelled email change");
        }
        catch (Exception e)
        {
            log.LogError($"error changing email: {e.Message}");
            Alert.SomethingWentWrong().Show();
            Auth.ReloadUser().FireAndForget(); // The address may have changed all the same.
        }
        finally
        {
            if (!IsDestroyed) OnCancel();
        }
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
        UIController.Instance?.PrepareTurn(View.Account, HideAnimation.ToRight, View.Dashboard, ShowAnimation.FromLeft).ToDashboard();
    }

    /// <summary>The player wants to prove with another service who they are.</summary>
    public void OnReauthButtonPressed(ExternalAuth provider)
    {
        log.Log($"reauthenticating with {provider.GetAuthName()}");
        BeginProof();
        provider.OnReauthenticateAccount();
    }

    /// <summary>The player has typed the password.</summary>
    public async void ReauthPassword()
    {
        ClearErrors();
        if (!IsValidPassword(Proof.passwordField.Text)) return;
        BeginProof();
        var user = await Auth.GetUser();
        OnPasswordReauth(HostedCredential.Password(user.Email, Proof.passwordField.Text), "Email");
    }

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

    protected override void Disabled()
    {
        FacebookAuth.OnCancel -= OnCancel;
        GoogleAuth.OnCancel -= OnCancel;
        CredentialHandler.OnAuthError0 -= OnCancel;
        CredentialHandler.OnAuthError1 -= HandleCloudErrorCode;
        CredentialHandler.OnReauthComplete -= ReauthComplete;
    }

    /// <summary>Asks the back end for the next step of a change.</summary>
    internal static Task<IServerResponse<ChangeEmailResult, ChangeEmailResponseCode>> RequestAsync(Dictionary<string, object?> data) =>
        CloudFunctions.CallHttpsFunctionAsync<ServerResponse, ChangeEmailResult, ChangeEmailResponseCode>(VERIFICATION_EMAIL_FUNCTION_NAME, data);

    // The change itself, from the first question to the new sign-in.

    async Task HandleChangeEmailResponseAsync(string desiredEmail, IServerResponse<ChangeEmailResult, ChangeEmailResponseCode>? lastServerResponse)
    {
        if (lastServerResponse is null)
        {
            ToggleLoading(true);
            lastServerResponse = await RequestAsync(new() { ["newEmail"] = desiredEmail });
            ToggleLoading(false);
        }
        switch (lastServerResponse.ResponseCode)
        {
            case ChangeEmailResponseCode.CurrentEmailVerification or ChangeEmailResponseCode.NewEmailVerification:
                var view = VerificationHandler.Instance!;
                var codes = new ChangeEmailVerification(view, desiredEmail, lastServerResponse);
                view.Show(codes);
                await HandleChangeEmailResponseAsync(desiredEmail, await codes.Verification.Task);
                break;
            case ChangeEmailResponseCode.EmailChangedSuccessfully:
                await SignInAgainAsync(desiredEmail, lastServerResponse.Result.AuthToken);
                break;
            case ChangeEmailResponseCode.RetriesExhausted: DisplayError(kTOO_MANY_REQUESTS_ERROR); break;
            case ChangeEmailResponseCode.InvalidEmail: DisplayError(kEMAIL_INVALID_ERROR); break;
            case ChangeEmailResponseCode.EmailAlreadyTaken: DisplayError(kEMAIL_IN_USE_ERROR); break;
            case ChangeEmailResponseCode.Unavailable or ChangeEmailResponseCode.InternalError:
                throw new InvalidOperationException($"server error: {lastServerResponse.ResponseCode}");
            default:
                throw new InvalidOperationException($"unexpected error: {lastServerResponse.ResponseCode}");
        }
    }

    async Task SignInAgainAsync(string desiredEmail, string token)
    {
        ToggleLoading(true);
        CredentialHandler.LastEmailSignedIn = desiredEmail; // The old address leads to no account any more, also when the app ends here.
        log.LogWarning($"User has just changed email to {desiredEmail} and must be signed in again");
        log.Log("signing in with the token that came with the change");
        var user = await Auth.User.SignInWithCustomTokenAsync(token);
        if (!user.IsStandardAccount) throw new InvalidOperationException("user somehow signed in without standard account!");
        log.LogLong($"Successfully signed in as {user.Email} using token");
        await UserDataManager.Instance.UpdateUserRewardConfig();
        await SetupCompleteAsync();
    }

    async Task SetupCompleteAsync()
    {
        var user = await Auth.GetUser();
        ToggleLoading(false);
        CredentialHandler.LastEmailSignedIn = user.Email;
        log.LogEvent("change_email", new AnalyticsParameter("generic_string_param", 0));
        changeEmailContainer.Active = false;
        Alert.Tell("Email Setup Complete", $"Your Tovra Account email address is now <b>{emailField.Text}</b>!", "Okay!", ToDashboardScreen);
        ToStep(0);
    }

    // The proof; after it the change begins again.

    void BeginProof()
    {
        SoundEffects.PlayClick();
        ToggleLoading(true);
        ToggleUIInteractive(false);
        ClearErrors();
    }

    async void GetCredentialAsync()
    {
        Proof.Offer(await Auth.GetUser());
        changeEmailContainer.Active = false;
        ToStep(1);
    }

    void ReauthComplete()
    {
        _reauth = true;
        TryAgain();
    }

    void TryAgain()
    {
        log.Log("trying again");
        After(RetryDelay, ChangeEmailAddressAsync);
    }

    // What the player may have got wrong.

    bool IsValidEmail(string email)
    {
        if (email == "") return Refuse(kEMAIL_REQUIRED_ERROR);
        if (email.Equals(Auth.User.Email, StringComparison.OrdinalIgnoreCase)) return Refuse(kOWN_EMAIL_ERROR);
        if (email.IsValidEmail()) return true;
        log.Log("Invalid email address provided");
        return Refuse(kEMAIL_INVALID_ERROR);
    }

    bool IsValidPassword(string password) => password switch
    {
        "" => Refuse(kPASSWORD_REQUIRED_ERROR),
        { Length: < kPASSWORD_MIN_LENGTH } => Refuse(PasswordInvalidText),
        _ => true,
    };

    bool Refuse(string message)
    {
        DisplayError(message);
        return false;
    }

    void HandleCloudErrorCode(AuthError errorCode)
    {
        log.LogEvent("auth_error_cloud", new AnalyticsParameter("error_code", (int)errorCode));
        log.Log($"authentication failed: {errorCode} ({(int)errorCode})");
        OnCancel();
        switch (errorCode)
        {
            case AuthError.UserDisabled: DisplayError(kUSER_DISABLED_ERROR); break;
            case AuthError.OtherCredential or AuthError.EmailInUse: DisplayError(kEMAIL_IN_USE_ERROR); break;
            case AuthError.RecentSignInNeeded when _reauth: TryAgain(); break;
            case AuthError.RecentSignInNeeded: GetCredentialAsync(); break;
            case AuthError.InvalidEmail: DisplayError(kEMAIL_INVALID_ERROR); break;
            case AuthError.WrongPassword: DisplayError(kWRONG_PASSWORD_ERROR); break;
            case AuthError.TooManyRequests: DisplayError(kTOO_MANY_REQUESTS_ERROR); break;
            case AuthError.NoSuchUser: DisplayError(kUSER_NOT_FOUND_ERROR); break;
            case AuthError.OtherUser: DisplayError(kUSER_MISMATCH_ERROR); break;
            case AuthError.MissingPassword: DisplayError(kPASSWORD_REQUIRED_ERROR); break;
            default:
                log.Log($"Unknown error code: {errorCode}");
                Alert.Tell($"Error Code: {(int)errorCode}", "Something went wrong. Please try again later.", "OK");
                break;
        }
    }

    void DisplayError(string message)
    {
        ToggleUIInteractive(true);
        WriteErrors(message);
        log.LogEvent("email_setup_error", new AnalyticsParameter("error_code", message));
    }

    void ClearErrors() => WriteErrors("");

    void WriteErrors(string message) => emailError.Text = Proof.providerError.Text = Proof.passwordError.Text = message;

    void Clear()
    {
        emailField.Text = Proof.passwordField.Text = "";
        ClearErrors();
        Focus.Clear();
    }

    void ToggleLoading(bool active) => loading.Active = active;

    void ToggleUIInteractive(bool active)
    {
        foreach (var control in (Control[])[emailField, emailSubmitButton, .. Proof.Controls]) control.Interactable = active;
    }

    void OnCancel()
    {
        ToggleLoading(false);
        ToggleUIInteractive(true);
    }
}
