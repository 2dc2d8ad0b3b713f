namespace TovraSDK;

/// <summary>
/// Turns what the player wants to do with an account into a call of the back end, and tells the screens how it went. It hears the
/// sign-in screen and the adapters of the providers; the screens hear its events.
/// </summary>
public sealed partial class CredentialHandler : SingleInstance<CredentialHandler>
{
    static readonly ITovraCustomLogger Log = ULogPrefixer.Get("CredHandler");

    static CredentialHandler() => App.OnReset(() =>
    {
        (OnAuthComplete, OnLinkComplete, OnUnlinkComplete) = (delegate { }, delegate { }, delegate { });
        (OnReauthComplete, OnTermsAgreed, OnAuthError0, OnAuthError1) = (delegate { }, delegate { }, delegate { }, delegate { });
    });

    public delegate void AuthEventUid(string uid);
    public delegate void AuthEventProviderName(string providerName);
    public delegate void AuthEventCredential(HostedCredential? credential, string providerName);
    public delegate void AuthEventCredentialEmail(HostedCredential credential, string provider, string email);
    public delegate void AuthEventCredentialEmailPassword(HostedCredential credential, string provider, string email, string password);
    public delegate void AuthErrorEvents1(AuthError code);

    /// <summary>Somebody has signed up or in.</summary>
    public static event AuthEventUid OnAuthComplete = delegate { };

    /// <summary>The account can be opened with another provider from now on.</summary>
    public static event AuthEventProviderName OnLinkComplete = delegate { };

    /// <summary>The account can't be opened with a provider any more.</summary>
    public static event AuthEventProviderName OnUnlinkComplete = delegate { };

    /// <summary>The player has proved again who they are.</summary>
    public static event Action OnReauthComplete = delegate { };

    /// <summary>A new account exists, and with it the agreement to the terms.</summary>
    public static event Action OnTermsAgreed = delegate { };

    /// <summary>Something failed, and the player knows as much as there is to know.</summary>
    public static event Action OnAuthError0 = delegate { };

    /// <summary>Something failed, and the screen has to tell the player.</summary>
    public static event AuthErrorEvents1 OnAuthError1 = delegate { };

    /// <summary>Signs in with Google.</summary>
    public required GoogleAuth GoogleAuth { get; init; }

    /// <summary>Signs in with Facebook.</summary>
    public required FacebookAuth FacebookAuth { get; init; }

    /// <summary>How players know the provider that was needed last.</summary>
    public string ProviderName { get; private set; } = "";

    /// <inheritdoc/>
    protected override void Started()
    {
        FacebookAuth.OnAuth += OnAuth;
        FacebookAuth.OnLink += LinkAccount;
        FacebookAuth.OnUnlink += UnlinkAccount;
        FacebookAuth.OnLoginAndLink += LoginAndLink;
        FacebookAuth.OnReauth += ReauthenticateUser;
        GoogleAuth.OnAuth += OnAuth;
        GoogleAuth.OnLink += LinkAccount;
        GoogleAuth.OnUnlink += UnlinkAccount;
        GoogleAuth.OnLoginAndLink += LoginAndLink;
        GoogleAuth.OnReauth += ReauthenticateUser;
        AuthHandler.OnSignUp += SignUp;
        AuthHandler.OnLogin += Login;
        ChangeEmail.OnPasswordReauth += ReauthenticateUser;
    }

    /// <inheritdoc/>
    protected override void OnObjectDestroyed()
    {
        base.OnObjectDestroyed();
        FacebookAuth.OnAuth -= OnAuth;
        FacebookAuth.OnLink -= LinkAccount;
        FacebookAuth.OnUnlink -= UnlinkAccount;
        FacebookAuth.OnLoginAndLink -= LoginAndLink;
        FacebookAuth.OnReauth -= ReauthenticateUser;
        GoogleAuth.OnAuth -= OnAuth;
        GoogleAuth.OnLink -= LinkAccount;
        GoogleAuth.OnUnlink -= UnlinkAccount;
        GoogleAuth.OnLoginAndLink -= LoginAndLink;
        GoogleAuth.OnReauth -= ReauthenticateUser;
        AuthHandler.OnSignUp -= SignUp;
        AuthHandler.OnLogin -= Login;
        ChangeEmail.OnPasswordReauth -= ReauthenticateUser;
    }
}
