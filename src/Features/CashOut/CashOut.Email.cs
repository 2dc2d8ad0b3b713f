using TovraSDK.Constants;

namespace TovraSDK;

// The address to which the payout goes.
public sealed partial class CashOut
{
    /// <summary>The player has no account at the platform yet: the account's address will do.</summary>
    public void NewAccount()
    {
        if (IsValidEmail(Auth.User.Email)) EmailInputField.Text = Auth.User.Email;
    }

    /// <summary>The player has an account at the platform: its address is known if a cash-out went there.</summary>
    public void OwnAccount() => EmailInputField.Text = LastEmail(CurrentPlatform);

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
        ErrorText.Text = $"Please enter a valid {CurrentPlatform.name} email address.";
        return false;
    }

    /// <summary>The player has entered the address. One that differs from the last has to be confirmed with that in view.</summary>
    public void OnSubmitButtonPressed()
    {
        SoundEffects.PlayClick();
        var email = EmailInputField.Text;
        OnCashingOut(true, CurrentPlatform);
        if (!IsValidEmail(email)) return;
        var last = userCashoutConfig?.LastWithdrawEmail ?? "";
        if (last == "" || last == email) OnValidEmail(true, CurrentPlatform);
        else
        {
            new Alert("Please Confirm Cash Out Email",
                $"Old Email: <color=#00B5D0>{last}</color>\nNew Email: <color=#00B5D0>{email}</color> \n\nProceed?", cancelable: true)
                .SetNegativeButton("NO", null, dismissOnClick: true).SetPositiveButton("YES", RedeemLoyaltyPoints, dismissOnClick: true).Show();
        }
    }

    void Prefill(CashoutPlatform platform)
    {
        var (stored, own) = (LastEmail(platform), Auth.User.Email);
        if (stored == "" && !IsValidEmail(own)) return;
        OnCashoutBefore(stored != "", platform);
        EmailInputField.Text = GetUserEmail(stored != "" ? stored : own);
    }

    static string LastEmail(CashoutPlatform platform) => userCashoutConfig?.LastCashoutEmails?.TextOrEmpty(platform.name.ToLowerInvariant()) ?? "";
}
