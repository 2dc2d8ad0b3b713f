namespace TovraSDK;

// What the player may have got wrong.
public sealed partial class ChangeEmail
{
    const int kPASSWORD_MIN_LENGTH = 6;
    const string
        kEMAIL_REQUIRED_ERROR = "Email required",
        kEMAIL_INVALID_ERROR = "Invalid Email",
        kEMAIL_IN_USE_ERROR = "That email is already being used by a different account.",
        kTOO_MANY_REQUESTS_ERROR = "Too many requests sent. Please check back again later!",
        kPASSWORD_REQUIRED_ERROR = "Password is required",
        kWRONG_PASSWORD_ERROR = "Wrong Password.",
        kUSER_NOT_FOUND_ERROR = "Invalid Email.",
        kUSER_DISABLED_ERROR = "The account associated with this email is closed.",
        kUSER_MISMATCH_ERROR = "That account is not associated with this Tovra account.";

    static readonly string PasswordInvalidText = $"Minimum length of {kPASSWORD_MIN_LENGTH} characters";

    /// <summary>Says what is wrong with the new address.</summary>
    public required Label emailError { get; init; }

    /// <summary>Says why a proof wasn't taken.</summary>
    public required Label providerError { get; init; }

    /// <summary>Says what is wrong with the password.</summary>
    public required Label passwordError { get; init; }

    bool IsValidEmail(string email)
    {
        if (email == "") return Refuse(kEMAIL_REQUIRED_ERROR);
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

    void DisplayError(string message)
    {
        ToggleUIInteractive(true);
        emailError.Text = providerError.Text = passwordError.Text = message;
        log.LogEvent("email_setup_error", new AnalyticsParameter("error_code", message));
    }

    void ClearErrors() => emailError.Text = providerError.Text = passwordError.Text = "";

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
                Alert.SomethingWentWrong($"Error Code: {(int)errorCode}", "Something went wrong. Please try again later.", "OK").Show();
                break;
        }
    }
}
