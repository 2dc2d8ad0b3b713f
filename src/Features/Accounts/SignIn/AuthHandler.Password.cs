namespace TovraSDK;

// The password: a new one has rules, a known one can be forgotten.
public sealed partial class AuthHandler
{
    /// <summary>The fewest characters of a new password.</summary>
    public const int PasswordMinLength = 8;

    /// <summary>Asks for a new password, or for a known one.</summary>
    /// <param name="active">Whether the account is new.</param>
    /// <param name="email">The address of the account; without one it is that of the input.</param>
    public void ToggleSignUp(bool active, string? email)
    {
        if (string.IsNullOrEmpty(email)) email = emailField.Text;
        signUpButton.Active = requirements.Active = active;
        loginButton.Active = passwordResetButton.Active = !active;
        passwordPrompt.Text = string.Format(active ? CreatePasswordPrompt : EnterPasswordPrompt, email);
        passwordSubtitle.Text = active ? CreatePasswordSubtitle : EnterPasswordSubtitle;
        if (IsLinkingProvider) emailField.Text = email;
    }

    /// <summary>The player types: the rules show which of them are kept.</summary>
    public void OnValueChanged() => IsValidPassword(passwordField.Text, submitting: false);

    /// <summary>Shows which rules a new password keeps, and if it is to be sent, whether it keeps them all.</summary>
    public bool IsValidPassword(string password, bool submitting)
    {
        (Label Label, string Name, bool IsKept)[] rules =
        [
            (numCharacters, "length", password.Length >= PasswordMinLength),
            (numSymbols, "symbol", password.Any(sign => !char.IsLetterOrDigit(sign))),
            (numDigits, "digit", password.Any(char.IsDigit)),
            (numUppercase, "upper-case letter", password.Any(char.IsUpper)),
            (numLowercase, "lower-case letter", password.Any(char.IsLower)),
        ];
        foreach (var (label, _, isKept) in rules) label.Color = isKept ? conditionFulfilled : conditionUnfulfilled;
        if (!submitting) return true;
        foreach (var (_, name, isKept) in rules)
        {
            if (!isKept) log.LogError($"the new password breaks a rule: {name}");
        }
        if (rules.All(rule => rule.IsKept))
        {
            log.Log("Password is valid!");
            return true;
        }
        Tell("Password Strength: Weak", "Your password must contain at least 8 characters and include uppercase, lowercase, numbers, and symbols.", "Okay!");
        return false;
    }

    /// <summary>The player wants the new account.</summary>
    public void OnSignUpButtonPressed()
    {
        SoundEffects.PlayClick();
        ResetErrors();
        if (!IsValidPassword(passwordField.Text, submitting: true) || !CanSubmitPassword()) return;
        ListenToEvents(true);
        ToggleLoading(true);
        OnSignUp(emailField.Text, passwordField.Text);
    }

    /// <summary>The player wants to sign in.</summary>
    public void OnLoginButtonPressed()
    {
        SoundEffects.PlayClick();
        ResetErrors();
        if (!CanSubmitPassword()) return;
        ToggleLoading(true);
        if (IsLinkingProvider)
        {
            _currAuth!.LoginAndLink(passwordField.Text);
            return;
        }
        ListenToEvents(true);
        OnLogin(emailField.Text, passwordField.Text);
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
            Tell("Email sent", $"Password reset email sent to {email}", "Okay!");
        }
        catch (Exception e) when (!e.IsExit())
        {
            log.Log(e, "PasswordReset");
            Alert.SomethingWentWrong().Show();
        }
    }
}
