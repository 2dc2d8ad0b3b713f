/*
 * Connects the account to Google, Facebook and Apple and disconnects it again.
 * CheckLinkedProviders reads the ways into the account and gives each row's button either the
 * linking or the unlinking action. Link and Unlink then subscribe to static events of
 * CredentialHandler and start the provider; its completion handler unsubscribes and shows an
 * alert, and closing that alert reads the providers anew. TakeAdapters has to run before Google or
 * Facebook can be used, while Apple's adapter is set from outside.
 */
namespace TovraSDK;

// The other services with which the account can be opened.
public sealed partial class AccountSettings
{
    /// <summary>
    /// Null until TakeAdapters finds a CredentialHandler; Link and Unlink refuse a null adapter
    /// with an alert.
    /// </summary>
    ExternalAuth? _gAuth, _fAuth;

    public required ProviderRow google { get; init; }

    public required ProviderRow facebook { get; init; }

    public required ProviderRow apple { get; init; }

    /// <summary>The look of a service's button once it is connected.</summary>
    public required BoxStyle connected { get; init; }

    /// <summary>The look of a service's button until it is connected.</summary>
    public required BoxStyle notConnected { get; init; }

    /// <summary>Signs in with Apple, where that is possible.</summary>
    public ExternalAuth? _aAuth { get; set; }

    public void LinkFB() => Link(_fAuth);

    public void LinkGoogle() => Link(_gAuth);

    public void LinkApple() => Link(_aAuth);

    public void ConfirmUnlinkFb() => ConfirmUnlink("Facebook", UnlinkFB);

    public void ConfirmUnlinkGoogle() => ConfirmUnlink("Google", UnlinkGoogle);

    public void ConfirmUnlinkApple() => ConfirmUnlink("Apple", UnlinkApple);

    void UnlinkFB() => Unlink(_fAuth);

    void UnlinkGoogle()
    {
        SoundEffects.PlayClick();
        Unlink(_gAuth);
    }

    void UnlinkApple()
    {
        SoundEffects.PlayClick();
        Unlink(_aAuth);
    }

    void TakeAdapters()
    {
        // Without an instance both fields keep what they had.
        if (CredentialHandler.Instance is { } broker) (_gAuth, _fAuth) = (broker.GoogleAuth, broker.FacebookAuth);
    }

    /// <summary>
    /// Runs when the screen is laid out for the owner of an account, and again when a success alert
    /// closes, so the rows follow the account's current providers.
    /// </summary>
    void CheckLinkedProviders()
    {
        if (IsDestroyed) return; // An alert outlasts the screen.
        // The ids are compared letter by letter with the names below; a provider without a row
        // here is only logged.
        var ways = Auth.User.ProviderData.Select(provider => provider.ProviderId).ToHashSet();
        log.LogVerbose($"ways into the account: {string.Join(", ", ways)}");
        Show(facebook, ways.Contains("facebook.com"), LinkFB, ConfirmUnlinkFb);
        Show(google, ways.Contains("google.com"), LinkGoogle, ConfirmUnlinkGoogle);
        Show(apple, ways.Contains("apple.com"), LinkApple, ConfirmUnlinkApple);
    }

    /// <summary>
    /// One flag decides both look and action, so a connected row offers to unlink and any other
    /// offers to link.
    /// </summary>
    void Show(ProviderRow row, bool isLinked, Action link, Action unlink) =>
        row.Show(isLinked, isLinked ? connected : notConnected, isLinked ? unlink : link);

    void Link(ExternalAuth? provider)
    {
        if (!Auth.User.IsStandardAccount || provider is null)
        {
            Alert.YouCannotDoThat().Show();
            return;
        }
        SoundEffects.PlayClick();
        // Takes off what an unfinished attempt left behind, so that one success isn't announced
        // twice. Removing a handler that isn't there does nothing.
        RemoveListeners();
        CredentialHandler.OnLinkComplete += OnLinkComplete;
        CredentialHandler.OnAuthError0 += OnAuthError;
        // Started last, so that an answer arriving during the call already finds its listeners.
        provider.OnLinkAccountButtonPressed();
    }

    /// <summary>
    /// Only asks; whether unlinking is allowed is checked in Unlink, after the player has agreed.
    /// </summary>
    static void ConfirmUnlink(string name, Action unlink)
    {
        SoundEffects.PlayClick();
        new Alert($"Unlink {name}?", $"You won't be able to sign in to Tovra Apps using {name}. Are you sure you want to do this?", cancelable: true)
            .SetPositiveButton("Unlink", unlink, dismissOnClick: true).SetNegativeButton("Cancel", null, dismissOnClick: true).Show();
    }

    void Unlink(ExternalAuth? provider)
    {
        if (!CanUnlink() || provider is null)
        {
            log.Log("Not enough providers");
            Tell("Can't Unlink", "There must be at least one sign in method set up for the account.");
            return;
        }
        RemoveListeners();
        // RemoveListeners doesn't cover this handler, so it is taken off here before it is added;
        // a repeated attempt would otherwise show the success alert twice.
        CredentialHandler.OnUnlinkComplete -= OnUnlinkComplete;
        CredentialHandler.OnUnlinkComplete += OnUnlinkComplete;
        CredentialHandler.OnAuthError0 += OnAuthError;
        provider.OnUnlinkProviderButtonPressed();
    }

    // The last way into an account stays.
    static bool CanUnlink()
    {
        if (!Auth.User.IsStandardAccount) return false;
        var count = Auth.User.ProviderData.Count;
        log.Log($"{count} ways into the account");
        // With one provider the answer is false, with two it is true and one remains. Every entry
        // counts, not just the three services with a row.
        return count > 1;
    }

    void OnLinkComplete(string providerName)
    {
        RemoveListeners();
        Tell("Account Connected", $"You can now sign in to all Tovra Apps using {providerName}!", CheckLinkedProviders);
    }

    void OnUnlinkComplete(string providerName)
    {
        CredentialHandler.OnUnlinkComplete -= OnUnlinkComplete;
        CredentialHandler.OnAuthError0 -= OnAuthError;
        Tell("Account Unlinked", $"You have successfully unlinked your account from {providerName}.", CheckLinkedProviders);
    }

    /// <summary>
    /// Ends the wait for a link, so that a later success from elsewhere isn't announced by this
    /// screen.
    /// </summary>
    void OnAuthError() => RemoveListeners();

    void RemoveListeners()
    {
        CredentialHandler.OnLinkComplete -= OnLinkComplete;
        CredentialHandler.OnAuthError0 -= OnAuthError;
    }

    static void Tell(string title, string message, Action? dismissed = null) =>
        new Alert(title, message, cancelable: true).SetPositiveButton("Okay", null, dismissOnClick: true).SetOnDismiss(dismissed).Show();
}
