namespace TovraSDK;

// The e-mail address, which decides how the player goes on.
public sealed partial class AuthHandler
{
    /// <summary>Whether an e-mail address has an account.</summary>
    public static async Task<bool> HasProviders(string email) => (await Auth.FetchProvidersForEmailAsync(email.Trim())).Count > 0;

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
        if (!IsRunning) return;
        if (!HandleTaskCompletion(fetching))
        {
            log.Log("the ways into the account couldn't be fetched");
            return;
        }
        var providers = await fetching;
        if (providers.Contains("google.com") && !providers.Contains("password")) BeginWith(_gAuth!, email);
        else
        {
            ToggleSignUp(providers.Count == 0, "");
            ToStep(2);
        }
    }

    /// <summary>Says what is wrong.</summary>
    public void DisplayError(Label label, string message)
    {
        ToggleLoading(false);
        label.Active = true;
        label.Text = message;
        ULog.LogEvent("register_error", "error_code", message);
    }

    /// <summary>Takes back what was said to be wrong.</summary>
    public void ResetErrors() => emailError.Text = passwordError.Text = "";

    /// <summary>Empties both inputs.</summary>
    public void ResetFields() => emailField.Text = passwordField.Text = "";

    void DisplayErrors(string message)
    {
        DisplayError(emailError, message);
        DisplayError(passwordError, message);
    }
}
