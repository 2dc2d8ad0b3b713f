namespace TovraSDK;

// An account elsewhere whose e-mail address already has an account here: with its password, the two belong together from then on.
public sealed partial class AuthHandler
{
    bool isLinking;

    /// <summary>Whether the password that the player types is to link a provider.</summary>
    public bool IsLinkingProvider
    {
        get => isLinking;
        set
        {
            if (isLinking == value) return;
            isLinking = value;
            if (value)
            {
                CredentialHandler.OnAuthError0 += OnAuthError0_WhileLinking;
                CredentialHandler.OnAuthError1 += OnAuthError1_WhileLinking;
                CredentialHandler.OnAuthComplete += OnAuthComplete_WhileLinking;
                CredentialHandler.OnLinkComplete += OnLinkComplete_WhileLinking;
                FacebookAuth.OnCancel += OnCancel_WhileLinking;
                GoogleAuth.OnCancel += OnCancel_WhileLinking;
                AppleAuth.OnCancel += OnCancel_WhileLinking;
            }
            else
            {
                CredentialHandler.OnAuthError0 -= OnAuthError0_WhileLinking;
                CredentialHandler.OnAuthError1 -= OnAuthError1_WhileLinking;
                CredentialHandler.OnAuthComplete -= OnAuthComplete_WhileLinking;
                CredentialHandler.OnLinkComplete -= OnLinkComplete_WhileLinking;
                FacebookAuth.OnCancel -= OnCancel_WhileLinking;
                GoogleAuth.OnCancel -= OnCancel_WhileLinking;
                AppleAuth.OnCancel -= OnCancel_WhileLinking;
            }
            log.Log(value ? "listening to linking events" : "stopped listening to linking events");
        }
    }

    void HandleAccountExistsWithDifferentCredentials()
    {
        IsLinkingProvider = true;
        var (email, name) = (_currAuth!.GetCurrEmail(), _currAuth.GetAuthName());
        ToggleSignUp(false, email);
        ToggleLoading(false);
        ToStep(2);
        Tell("Login to Tovra Account", $"Login with your Tovra account registered under {email} to link your {name}.", "Okay");
    }

    void LinkComplete(string provider)
    {
        log.Log($"{provider} is linked");
        CredentialHandler.OnLinkComplete -= LinkComplete;
        ToggleLoading(false);
        Tell("Account Connected", $"You can now sign in to all Tovra Apps using {provider}!", "Okay!", ToDashboard);
    }

    void OnLinkComplete_WhileLinking(string provider)
    {
        log.Log($"{provider} is linked, as wanted");
        IsLinkingProvider = false;
        LinkComplete(provider);
    }

    void OnAuthComplete_WhileLinking(string uid)
    {
        log.Log("signed in while linking");
        IsLinkingProvider = false;
        ProviderAuthComplete(uid);
    }

    // After a wrong password the player can try again.
    void OnAuthError1_WhileLinking(AuthError code)
    {
        log.Log($"error while linking: {code}");
        IsLinkingProvider = code == AuthError.WrongPassword;
        HandleCloudErrorCode(code);
    }

    void OnAuthError0_WhileLinking() => GiveUpLinking("failed");

    void OnCancel_WhileLinking() => GiveUpLinking("cancelled");

    void GiveUpLinking(string how)
    {
        log.Log($"linking {how}");
        IsLinkingProvider = false;
        ProviderAuthError();
    }
}
