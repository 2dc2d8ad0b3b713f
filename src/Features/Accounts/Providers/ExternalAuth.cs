namespace TovraSDK;

/// <summary>
/// Signs players in with the account that they have elsewhere. What comes of it, an adapter tells by its own static events: the
/// <see cref="CredentialHandler"/> takes the credential to the back end.
/// </summary>
public abstract class ExternalAuth : Component
{
    /// <summary>What a sign-in with the provider is for. The page for signing in with Apple is told the number.</summary>
    public enum AuthAction { Link, Reauth, Unlink, Auth }

    /// <summary>The player proves again who they are.</summary>
    public abstract void OnReauthenticateAccount();

    /// <summary>The player signs in.</summary>
    /// <param name="loginHint">The e-mail address of the account, if it is known.</param>
    public abstract void OnAuthButtonPressed(string loginHint);

    /// <summary>The player wants to open the account with this provider, too.</summary>
    public abstract void OnLinkAccountButtonPressed();

    /// <summary>The player doesn't want to open the account with this provider any more.</summary>
    public abstract void OnUnlinkProviderButtonPressed();

    /// <summary>Somebody else plays from now on.</summary>
    public virtual void OnIdentityChanged(Auth.IProxyUser user) { }

    /// <summary>Signs in with the password of the account that has the provider's e-mail address, and adds the provider there.</summary>
    public abstract void LoginAndLink(string password);

    /// <summary>How players know the provider.</summary>
    public abstract string GetAuthName();

    /// <summary>The e-mail address of the last sign-in with the provider; none before the first.</summary>
    public abstract string? GetCurrEmail();
}
