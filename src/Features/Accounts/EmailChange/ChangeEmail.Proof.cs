namespace TovraSDK;

// The player proves again who they are, when the back end wants that before a change.
public sealed partial class ChangeEmail
{
    const float RetryDelay = 2;

    bool _reauth;

    public delegate void EmailSetupAuthEvents(HostedCredential credential, string providerName);

    /// <summary>The player proves with the password who they are.</summary>
    public static event EmailSetupAuthEvents OnPasswordReauth = delegate { };

    /// <summary>Takes the password that the account has.</summary>
    public required TextInput passwordField { get; init; }

    /// <summary>Sends the password.</summary>
    public required Button passwordSubmitButton { get; init; }

    /// <summary>Proves it with Google.</summary>
    public required Button googleProviderButton { get; init; }

    /// <summary>Proves it with Facebook.</summary>
    public required Button facebookProviderButton { get; init; }

    /// <summary>Proves it with Apple.</summary>
    public required Button appleProviderButton { get; init; }

    /// <summary>Proves it with the password.</summary>
    public required Button passwordProviderButton { get; init; }

    /// <summary>The player wants to prove it with another service.</summary>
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
        if (!IsValidPassword(passwordField.Text)) return;
        BeginProof();
        var user = await Auth.GetUser();
        OnPasswordReauth(HostedCredential.Password(user.Email, passwordField.Text), "Email");
    }

    void BeginProof()
    {
        SoundEffects.PlayClick();
        ToggleLoading(true);
        ToggleUIInteractive(false);
        ClearErrors();
    }

    async void GetCredentialAsync()
    {
        var ways = (await Auth.GetUser()).ProviderData.Select(provider => provider.ProviderId).ToHashSet();
        facebookProviderButton.Object.Active = ways.Contains("facebook.com");
        googleProviderButton.Object.Active = ways.Contains("google.com");
        passwordProviderButton.Object.Active = ways.Contains("password");
        appleProviderButton.Object.Active = changeEmailContainer.Active = false;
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
}
