namespace TovraSDK;

/// <summary>Asks for a known password, or for a new one, and shows which rules that keeps.</summary>
public sealed record PasswordForm
{
    /// <summary>The fewest characters of a new password.</summary>
    public const int PasswordMinLength = 8;

    // {0} is the e-mail address.
    const string
        EnterPasswordPrompt = "Enter your password for your Tovra account\nunder <color=#0787FF>{0}</color>.",
        EnterPasswordSubtitle = "Enter password",
        CreatePasswordPrompt = "Create a password for your new Tovra Account\nunder <color=#0787FF>{0}</color>.",
        CreatePasswordSubtitle = "Create password";

    static readonly ITovraCustomLogger log = ULogPrefixer.Get<PasswordForm>();

    public required TextInput passwordField { get; init; }

    /// <summary>Says what is wrong with the password.</summary>
    public required Label passwordError { get; init; }

    public required Label passwordPrompt { get; init; }
    public required Label passwordSubtitle { get; init; }

    /// <summary>Seen with a new password.</summary>
    public required SceneObject signUpButton { get; init; }

    /// <summary>Seen with a known password.</summary>
    public required SceneObject loginButton { get; init; }

    /// <inheritdoc cref="loginButton"/>
    public required SceneObject passwordResetButton { get; init; }

    /// <summary>Tells what a new password needs: the five labels below.</summary>
    public required SceneObject requirements { get; init; }

    public required Label numCharacters { get; init; }
    public required Label numUppercase { get; init; }
    public required Label numLowercase { get; init; }
    public required Label numDigits { get; init; }
    public required Label numSymbols { get; init; }

    /// <summary>The colour of what a password has.</summary>
    public required Color conditionFulfilled { get; init; }

    /// <summary>The colour of what a password still needs.</summary>
    public required Color conditionUnfulfilled { get; init; }

    /// <summary>Asks for the password of an address.</summary>
    public void Ask(bool isNew, string email)
    {
        signUpButton.Active = requirements.Active = isNew;
        loginButton.Active = passwordResetButton.Active = !isNew;
        passwordPrompt.Text = string.Format(isNew ? CreatePasswordPrompt : EnterPasswordPrompt, email);
        passwordSubtitle.Text = isNew ? CreatePasswordSubtitle : EnterPasswordSubtitle;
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
        var broken = rules.Where(rule => !rule.IsKept).Select(rule => rule.Name).ToArray();
        if (!submitting || broken is []) return true;
        log.LogError($"the new password breaks rules: {string.Join(", ", broken)}");
        Alert.Tell("Password Strength: Weak",
            "Your password must contain at least 8 characters and include uppercase, lowercase, numbers, and symbols.", "Okay!");
        return false;
    }
}
