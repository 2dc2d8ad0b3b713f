using TovraSDK.Constants;

namespace TovraSDK;

/// <summary>Signs players in with a provider whose page opens in their browser.</summary>
/// <typeparam name="T">The adapter itself.</typeparam>
public abstract class ProviderAuth<T> : ExternalAuth where T : ProviderAuth<T>
{
    /// <summary>A logger named after the adapter.</summary>
    protected static readonly ITovraCustomLogger log = ULogPrefixer.Get<T>();

    HostedCredential? _credential;
    string? _email;

    static ProviderAuth() => App.OnReset(() =>
    {
        (OnCancel, OnAuth, OnLink) = (delegate { }, delegate { }, delegate { });
        (OnUnlink, OnReauth, OnLoginAndLink) = (delegate { }, delegate { }, delegate { });
    });

    /// <summary>The id by which the back end knows the provider.</summary>
    protected abstract string ProviderId { get; }

    /// <summary>What the last sign-in was for.</summary>
    protected AuthAction LastAction { get; private set; }

    /// <summary>Leads to the provider; made at the first need.</summary>
    protected ProviderClient Client => field ??= CreateClient(Providers.SettingsOf(ProviderId)!);

    public override void OnAuthButtonPressed(string loginHint) => SignIn(AuthAction.Auth);

    public override void OnLinkAccountButtonPressed() => SignIn(AuthAction.Link);

    public override void OnReauthenticateAccount() => SignIn(AuthAction.Reauth);

    public override void OnUnlinkProviderButtonPressed()
    {
        log.Log("OnUnlinkProviderButtonPressed()");
        OnUnlink(null, ProviderId);
        OnIdentityChanged(Auth.User);
    }

    public override void LoginAndLink(string password)
    {
        if (_credential is not null) OnLoginAndLink(_credential, GetAuthName(), _email ?? "", password);
    }

    public override string GetAuthName() => Providers.IdToName(ProviderId);

    public override string? GetCurrEmail() => _email;

    protected override void Enabled() => Auth.IdentityChanged += OnIdentityChanged;

    protected override void Disabled() => Auth.IdentityChanged -= OnIdentityChanged;

    protected override void Destroyed() => StopWatching();

    /// <summary>Decides what the provider is asked to tell of a player.</summary>
    protected abstract ProviderClient CreateClient(ProviderSettings settings);

    /// <summary>Whether what the provider tells of a player will do; if not, the player has been told.</summary>
    protected virtual bool Accepts(ProviderUser user, AuthAction action) => true;

    /// <summary>Forgets at the provider's client who has signed in.</summary>
    protected void SignOut()
    {
        log.Log("SignOut()");
        Client.SignOut();
    }

    /// <summary>Signs the player in, either at the provider or, without asking, as they have signed in there last.</summary>
    protected async void SignIn(AuthAction action, bool silently = false)
    {
        log.Log($"SignIn() => {action}");
        LastAction = action;
        try
        {
            var user = await (silently ? Client.SignInSilentlyAsync() : Client.SignInAsync());
            if (Accepts(user, action)) HandOver(user, action);
            else OnCancel();
        }
        catch (OperationCanceledException)
        {
            log.LogWarning("Task was canceled");
            OnCancel();
        }
        catch (Exception e)
        {
            log.Log(e, nameof(SignIn));
            OnCancel();
            if (e is ProviderException { Status: ProviderStatus.NetworkError }) Alert.CouldNotCommunicateWithServer().Show();
            else Alert.SomethingWentWrong().Show();
        }
    }

    void HandOver(ProviderUser user, AuthAction action)
    {
        Watch();
        var credential = _credential = HostedCredential.Token(ProviderId, user.IdToken);
        _email = user.Email;
        switch (action)
        {
            case AuthAction.Auth:
                log.Log($"email = {_email}");
                OnAuth(credential, GetAuthName(), _email ?? "");
                break;
            case AuthAction.Link:
                OnLink(credential, GetAuthName());
                break;
            case AuthAction.Reauth:
                OnReauth(credential, GetAuthName());
                break;
        }
    }

    // Whoever the back end refuses shall be able to choose another account at the provider.
    void Watch()
    {
        StopWatching();
        CredentialHandler.OnAuthComplete += OnAuthComplete;
        CredentialHandler.OnAuthError0 += OnAuthError;
        CredentialHandler.OnAuthError1 += OnAuthError1;
    }

    void StopWatching()
    {
        CredentialHandler.OnAuthComplete -= OnAuthComplete;
        CredentialHandler.OnAuthError0 -= OnAuthError;
        CredentialHandler.OnAuthError1 -= OnAuthError1;
    }

    void OnAuthComplete(string uid) => StopWatching();

    void OnAuthError1(AuthError code) => OnAuthError();

    void OnAuthError()
    {
        StopWatching();
        OnIdentityChanged(Auth.User);
    }

    // What others hear of signing in with a provider. Each adapter has events of its own.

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
