namespace TovraSDK;

// What others hear of signing in with a provider. Each adapter has events of its own.
public abstract partial class ProviderAuth<T>
{
    static ProviderAuth() => App.OnReset(() =>
    {
        (OnCancel, OnAuth, OnLink) = (delegate { }, delegate { }, delegate { });
        (OnUnlink, OnReauth, OnLoginAndLink) = (delegate { }, delegate { }, delegate { });
    });

    /// <summary>The player gave up, or it failed.</summary>
    public static event Action OnCancel = delegate { };

    /// <summary>The player signs in with this credential.</summary>
    public static event CredentialHandler.AuthEventCredentialEmail OnAuth = delegate { };

    /// <summary>The account shall be opened with this credential, too.</summary>
    public static event CredentialHandler.AuthEventCredential OnLink = delegate { };

    /// <summary>The account shall not be opened with the provider of this id any more.</summary>
    public static event CredentialHandler.AuthEventCredential OnUnlink = delegate { };

    /// <summary>The player proves again who they are.</summary>
    public static event CredentialHandler.AuthEventCredential OnReauth = delegate { };

    /// <summary>The player signs in with a password, and the credential joins that account.</summary>
    public static event CredentialHandler.AuthEventCredentialEmailPassword OnLoginAndLink = delegate { };
}
