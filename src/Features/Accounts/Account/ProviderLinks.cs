namespace TovraSDK;

/// <summary>Lets other services open the player's account, or no longer, and tells the player what came of it.</summary>
/// <param name="changed">Called once the player has read it.</param>
sealed class ProviderLinks(Action changed)
{
    static readonly ITovraCustomLogger log = ULogPrefixer.Get<ProviderLinks>();

    /// <summary>Begins to link a service.</summary>
    public void Link(ExternalAuth? provider)
    {
        if (!Auth.User.IsStandardAccount || provider is null)
        {
            Alert.YouCannotDoThat().Show();
            return;
        }
        SoundEffects.PlayClick();
        Listen();
        provider.OnLinkAccountButtonPressed();
    }

    /// <summary>Asks whether a service shall really go.</summary>
    public static void ConfirmUnlink(string name, Action unlink)
    {
        SoundEffects.PlayClick();
        new Alert($"Unlink {name}?", $"You won't be able to sign in to Tovra Apps using {name}. Are you sure you want to do this?", cancelable: true)
            .SetPositiveButton("Unlink", unlink).SetNegativeButton("Cancel").Show();
    }

    /// <summary>Takes a service away, unless it is the last way into the account.</summary>
    public void Unlink(ExternalAuth? provider)
    {
        if (!CanUnlink() || provider is null)
        {
            log.Log("Not enough providers");
            Alert.Tell("Can't Unlink", "There must be at least one sign in method set up for the account.");
            return;
        }
        Listen();
        provider.OnUnlinkProviderButtonPressed();
    }

    /// <summary>Hears no more what comes of it.</summary>
    public void RemoveListeners()
    {
        CredentialHandler.OnLinkComplete -= OnLinkComplete;
        CredentialHandler.OnUnlinkComplete -= OnUnlinkComplete;
        CredentialHandler.OnAuthError0 -= RemoveListeners;
        GoogleAuth.OnCancel -= RemoveListeners;
        FacebookAuth.OnCancel -= RemoveListeners;
    }

    static bool CanUnlink()
    {
        if (!Auth.User.IsStandardAccount) return false;
        var count = Auth.User.ProviderData.Count;
        log.Log($"{count} ways into the account");
        return count > 1;
    }

    void Listen()
    {
        RemoveListeners();
        CredentialHandler.OnLinkComplete += OnLinkComplete;
        CredentialHandler.OnUnlinkComplete += OnUnlinkComplete;
        CredentialHandler.OnAuthError0 += RemoveListeners;
        GoogleAuth.OnCancel += RemoveListeners;
        FacebookAuth.OnCancel += RemoveListeners;
    }

    void OnLinkComplete(string providerName)
    {
        RemoveListeners();
        Alert.Tell("Account Connected", $"You can now sign in to all Tovra Apps using {providerName}!", dismissed: changed);
    }

    void OnUnlinkComplete(string providerName)
    {
        RemoveListeners();
        Alert.Tell("Account Unlinked", $"You have successfully unlinked your account from {providerName}.", dismissed: changed);
    }
}
