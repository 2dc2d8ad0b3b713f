using System.Runtime.CompilerServices;
using TovraSDK.Constants;

namespace TovraSDK;

/// <summary>
/// Turns what the player wants to do with an account into a call of the back end, and tells the screens how it went. It hears the
/// sign-in screen and the adapters of the providers; the screens hear its events.
/// </summary>
public sealed class CredentialHandler : SingleInstance<CredentialHandler>
{
    const string EmailName = "Email",
        kLAST_EMAIL_SIGNED_IN = "lastEmailSignedIn",
        kLAST_PROVIDER_SIGNED_IN = "lastProviderSignedIn",
        kCREATE_CUSTOM_TOKEN_FUNC = "customAuthToken";

    static readonly ITovraCustomLogger log = ULogPrefixer.Get("CredHandler");

    // {0} is the provider.
    static readonly Dictionary<AuthError, (string Title, string Message)> alerts = new()
    {
        [AuthError.Failure] = ("Internal Error", "Something went wrong. Please try again later."),
        [AuthError.EmailInUse] = ("Email Already In Use", "The email registered under your {0} account is already in use by a Tovra account. " +
            "Please use this email to login with Tovra, then link your {0}."),
        [AuthError.CredentialInUse] = ("Account Already Linked!", "This {0} account is already linked to a different Tovra account."),
        [AuthError.TooManyRequests] = ("Hold On!", "You're making too many requests. Please wait a little before trying again."),
        [AuthError.ProviderLinked] = ("Account Already Linked!", "This Tovra account is already linked to a different {0} account."),
    };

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

    /// <summary>The e-mail address of the last account; empty before the first.</summary>
    public static string LastEmailSignedIn
    {
        get => Preferences.GetText(kLAST_EMAIL_SIGNED_IN);
        set => Keep(kLAST_EMAIL_SIGNED_IN, value, "email");
    }

    /// <summary>How players know the provider of the last sign-in; empty when there is none.</summary>
    public static string LastProviderNameSignedIn
    {
        get => Preferences.GetText(kLAST_PROVIDER_SIGNED_IN);
        set => Keep(kLAST_PROVIDER_SIGNED_IN, value, "provider");
    }

    /// <summary>Signs in with Google.</summary>
    public required GoogleAuth GoogleAuth { get; init; }

    /// <summary>Signs in with Facebook.</summary>
    public required FacebookAuth FacebookAuth { get; init; }

    /// <summary>How players know the provider that was needed last.</summary>
    public string ProviderName { get; private set; } = "";

    // Signing up and signing in.

    /// <summary>Makes an account with an e-mail address and a password, and signs in to it.</summary>
    public void SignUp(string email, string password)
    {
        ProviderName = EmailName;
        SignIn(Auth.User.CreateUserWithEmailAndPasswordAsync(email, password), _ => (EmailName, email), TellSignedIn, isNew: true);
    }

    /// <summary>Signs in with an e-mail address and its password.</summary>
    public void Login(string email, string password) =>
        SignIn(Auth.User.SignInWithEmailAndPasswordAsync(email, password), _ => (EmailName, email), TellSignedIn);

    /// <summary>Signs in with what a provider has vouched for.</summary>
    public void OnAuth(HostedCredential credential, string provider, string email)
    {
        ProviderName = provider;
        HandleCredential(credential, email);
    }

    /// <summary>Signs in with a credential of the provider that is needed now.</summary>
    public void HandleCredential(HostedCredential credential, string email) =>
        SignIn(Auth.User.SignInWithCredentialAsync(credential), _ => (ProviderName, email), TellSignedIn);

    /// <inheritdoc cref="HandleCredential"/>
    public void HandleGmailCredential(HostedCredential credential, string email) => HandleCredential(credential, email);

    /// <summary>Signs in with a token that the back end has made.</summary>
    /// <param name="token">The token.</param>
    /// <param name="isReauthenticating">Whether the player only proves again who they are.</param>
    /// <param name="providerName">How players know who stands behind the token.</param>
    public void LoginWithCustomToken(string token, bool isReauthenticating, string providerName) =>
        SignIn(Auth.User.SignInWithCustomTokenAsync(token), user => (providerName, user.Email), isReauthenticating ? _ => OnReauthComplete() : TellSignedIn);

    /// <summary>Signs in with a password, and lets a provider open that account, too.</summary>
    public void LoginAndLink(HostedCredential credential, string provider, string email, string password)
    {
        ProviderName = provider;
        SignIn(Auth.User.SignInWithEmailAndPasswordAsync(email, password), _ => (EmailName, email), _ => LinkAccount(credential, provider));
    }

    // The ways into an account that exists: more, fewer, and the proof that it is still its owner who plays.

    /// <summary>Lets a provider open the account, too.</summary>
    public async void LinkAccount(HostedCredential? credential, string providerName)
    {
        log.Log($"LinkAccount({providerName})");
        log.Log($"credential provider: {credential?.ProviderId}");
        ProviderName = providerName;
        var linking = Auth.User.LinkWithCredentialAsync(credential!);
        await linking.End();
        if (!HandleTaskCompletion(linking))
        {
            log.LogError("failed to link with credentials");
            return;
        }
        var user = await linking;
        var uid = await user.GetUidAsync();
        log.LogEvent("account_link", new AnalyticsParameter("provider", ProviderName));
        log.LogLong($"Credentials successfully linked to user: {Describe(user, uid)}");
        OnLinkComplete(providerName);
        LastProviderNameSignedIn = providerName;
    }

    /// <summary>Lets a provider open the account no more.</summary>
    public async void UnlinkAccount(HostedCredential? credential, string providerID)
    {
        log.Log($"UnlinkAccount() ({providerID})");
        var unlinking = Auth.User.UnlinkProviderAsync(providerID);
        await unlinking.End();
        if (!HandleTaskCompletion(unlinking)) return;
        var user = await unlinking;
        var uid = await user.GetUidAsync();
        ProviderName = Providers.IdToName(providerID);
        log.LogEvent("account_unlink", new AnalyticsParameter("provider", ProviderName));
        log.LogLong($"Credentials successfully unlinked from user: {Describe(user, uid)}");
        NewLastProvider(user.Email);
        OnUnlinkComplete(ProviderName);
    }

    /// <summary>The player proves again who they are.</summary>
    public async void ReauthenticateUser(HostedCredential? credential, string provider)
    {
        log.Log($"ReauthenticateUser for {provider}");
        log.Log($"credential provider: {credential?.ProviderId}");
        ProviderName = provider;
        if (Auth.User.IsLimitedAccount)
        {
            log.LogError("ReauthenticateUser() => User is a limited account");
            return;
        }
        var proving = Auth.User.ReauthenticateAsync(credential!);
        await proving.End();
        if (proving.IsCanceled) log.Log("ReauthenticateAsync was canceled.");
        else if (proving.Exception is { } failure) HandleCloudError(failure);
        else
        {
            log.Log("User reauthenticated successfully.");
            OnReauthComplete();
        }
    }

    /// <summary>Finds out how an account can be opened after one way has gone.</summary>
    public async void NewLastProvider(string? email)
    {
        log.Log("ProviderExists()");
        if (string.IsNullOrEmpty(email))
        {
            LastProviderNameSignedIn = EmailName;
            return;
        }
        var fetching = Auth.FetchProvidersForEmailAsync(email);
        await fetching.End();
        if (!HandleTaskCompletion(fetching)) return;
        LastProviderNameSignedIn = (await fetching).FirstOrDefault() switch
        {
            "google.com" => "Google",
            "facebook.com" => "Facebook",
            "password" => EmailName,
            _ => "",
        };
    }

    // What a sign-in on a web page of the back end needs.

    /// <summary>A token with which the page knows who plays. Never to be logged.</summary>
    public static async Task<string> FetchCustomToken()
    {
        var uid = await Auth.User.GetUidAsync();
        if (uid == "") throw new InvalidOperationException("failed to retrieve uid");
        var reply = (await CloudFunctions.CallHttpsFunctionAsync(kCREATE_CUSTOM_TOKEN_FUNC, new() { ["uid"] = uid })).Values;
        if (!reply.CheckHasKeys(missing => log.LogError($"missing expected keys in result for apple link action: {missing}"), "token"))
            throw new FormatException("missing keys");
        return reply.TextOrEmpty("token") is not "" and var token ? token : throw new FormatException("empty or null token");
    }

    /// <summary>Tells everybody that a web page has let Apple open the account, too.</summary>
    public static async void LinkedAppleUsingWebFireAndForget()
    {
        const string apple = "Apple";
        var user = await Auth.GetUser();
        var uid = await user.GetUidAsync();
        log.LogEvent("account_link", new AnalyticsParameter("provider", apple));
        log.LogLong($"Apple creds successfully linked to user: {Describe(user, uid)}");
        LastProviderNameSignedIn = apple;
        OnLinkComplete(apple);
    }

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

    async void SignIn(Task<Auth.IProxyUser> signingIn, Func<Auth.IProxyUser, (string Provider, string Email)> how, Action<string> then,
        bool isNew = false, [CallerMemberName] string name = "")
    {
        await signingIn.End();
        var isSignedIn = HandleTaskCompletion(signingIn);
        log.Log($"{name}: taskComplete {isSignedIn}");
        if (!isSignedIn) return;
        if (isNew) OnTermsAgreed();
        var user = await signingIn;
        var uid = await user.GetUidAsync();
        log.LogLong($"User signed in successfully: {Describe(user, uid)}");
        var (provider, email) = how(user);
        log.LogEvent("account_auth", new AnalyticsParameter("provider", provider));
        (LastEmailSignedIn, LastProviderNameSignedIn) = (email, provider);
        then(uid);
    }

    static void TellSignedIn(string uid) => OnAuthComplete(uid);

    static string Describe(Auth.IProxyUser user, string uid) => $"{user.DisplayName} ({uid.MaskedIfGuest})";

    static void Keep(string key, string value, string what)
    {
        Preferences.SetText(key, value);
        Preferences.Save();
        log.LogLong($"Last {what} set to {Preferences.GetText(key)}.");
    }

    // What the player reads when something fails; what isn't known here, the screen tells.

    /// <summary>Whether a task has done its work; if not, everybody concerned hears of it.</summary>
    bool HandleTaskCompletion(Task task)
    {
        if (task.IsCanceled) log.LogWarning("HandleTaskCompletion() => Task canceled.");
        else if (task.Exception is { } failure)
        {
            log.LogError("HandleTaskCompletion() => the authentication task failed");
            HandleCloudError(failure);
        }
        return task.IsCompletedSuccessfully;
    }

    void HandleCloudError(Exception exception)
    {
        log.LogLong($"HandleCloudError: {exception}");
        if (CloudUtil.GetCloudException(exception) is not { } failure)
        {
            log.LogError($"HandleCloudError() => {exception.Message}");
            Alert.SomethingWentWrong().Show();
            OnAuthError0();
            return;
        }
        log.LogEvent("auth_error_cloud", new AnalyticsParameter("error_code", failure.Code));
        var code = (AuthError)failure.Code;
        log.LogError($"Error Code: {code}");
        log.LogError($"Code Number: {failure.Code}");
        try
        {
            Handle(code);
        }
        catch (Exception e)
        {
            log.Log("CredentialHandler fell out of switch after issuing OnAuthError1 event");
            log.LogError($"Exception: {e}");
            OnAuthError0();
        }
    }

    void Handle(AuthError code)
    {
        var isSaidByScreen = code == AuthError.EmailInUse && ProviderName == EmailName;
        if (!isSaidByScreen && alerts.TryGetValue(code, out var alert))
        {
            OnAuthError0();
            Alert.Tell(alert.Title, string.Format(alert.Message, ProviderName));
        }
        else if (code == AuthError.RecentSignInNeeded)
        {
            OnAuthError0();
            log.LogError("RequiresRecent Login");
        }
        else
        {
            log.LogError($"Unknown error code: {code}");
            OnAuthError1(code);
        }
    }
}
