using TovraSDK.Constants;

namespace TovraSDK;

/// <summary>Asks to which address the payout goes; before that, whether the player has an account for it.</summary>
public sealed record PayoutForm
{
    const string OwnedAccountSubject = "Time to cash out!", NewAccountSubject = "Let's create your account!", Envelope = "\uF0E0";

    static readonly ITovraCustomLogger log = ULogPrefixer.Get<PayoutForm>();

    string platform = "", last = "";

    /// <summary>Ask whether the player has an account at the platform.</summary>
    public required Label PreCashoutTitle { get; init; }

    /// <inheritdoc cref="PreCashoutTitle"/>
    public required Label PreCashoutBody { get; init; }

    /// <summary>The caption of the answer "no".</summary>
    public required Label CreateAccountButton { get; init; }

    /// <summary>The caption of the answer "yes".</summary>
    public required Label OwnAccountButton { get; init; }

    /// <summary>Ask for the address.</summary>
    public required Label CashoutTitle { get; init; }

    /// <inheritdoc cref="CashoutTitle"/>
    public required Label CashoutSubject { get; init; }

    /// <inheritdoc cref="CashoutTitle"/>
    public required Label CashoutBody { get; init; }

    /// <summary>Takes the address.</summary>
    public required TextInput InputField { get; init; }

    /// <summary>Says what is wrong with the address.</summary>
    public required Label EmailErrorText { get; init; }

    /// <summary>Seen in place of the button as long as there is no address.</summary>
    public required SceneObject GreyCashOutButton { get; init; }

    public required SceneObject CashOutButton { get; init; }

    /// <summary>Begins anew for a platform, and proposes an address.</summary>
    /// <param name="platform">The platform's name.</param>
    /// <param name="last">Where the last payout there went; empty if there was none.</param>
    public void Begin(string platform, string last)
    {
        (this.platform, this.last) = (platform, last);
        PreCashoutTitle.Text = CashoutTitle.Text = platform;
        PreCashoutBody.Text = $"Enter the email address you want to use as your {platform} account.";
        CreateAccountButton.Text = $"Create a {platform} account";
        OwnAccountButton.Text = $"I have a {platform} account";
        InputField.Placeholder = $"{Envelope} {platform} Email";
        AskFor(ownAccount: true);
        InputField.Text = GetUserEmail(last != "" ? last : Auth.User.Email);
    }

    /// <summary>Asks for the address of an account that there is, or of a new one.</summary>
    public void AskFor(bool ownAccount) => (CashoutSubject.Text, CashoutBody.Text) = ownAccount
        ? (OwnedAccountSubject, $"This is the {platform} email address that you are cashing out to.")
        : (NewAccountSubject, PreCashoutBody.Text);

    /// <summary>The player has no account at the platform yet: the account's address will do.</summary>
    public void NewAccount()
    {
        if (IsValidEmail(Auth.User.Email)) InputField.Text = Auth.User.Email;
    }

    /// <summary>The player has an account at the platform: its address is known if a cash-out went there.</summary>
    public void OwnAccount() => InputField.Text = last;

    /// <summary>An address as it can be proposed; empty if it is none, or one that only hides another.</summary>
    public static string GetUserEmail(string _email)
    {
        var parts = _email.Split('@');
        if (parts.Length >= 2) return parts[^1] == URLs.PRIVATE_RELAY_DOMAIN ? "" : _email;
        log.LogError($"User's email has no @ symbol? {_email}");
        return "";
    }

    /// <summary>Whether something is an address; if not, the player reads that.</summary>
    public bool IsValidEmail(string email)
    {
        if (email.IsValidEmail()) return true;
        if (email != "") log.LogError("Invalid email address provided");
        EmailErrorText.Text = $"Please enter a valid {platform} email address.";
        return false;
    }

    /// <summary>Shows the button that goes with what is typed.</summary>
    public void OnFieldValueChanged(string val) => (CashOutButton.Active, GreyCashOutButton.Active) = (val.Contains('@'), !val.Contains('@'));
}
