namespace TovraSDK;

// Signing up and signing in.
public sealed partial class CredentialHandler
{
    const string EmailName = "Email";

    /// <summary>Makes an account with an e-mail address and a password, and signs in to it.</summary>
    public void SignUp(string email, string password) =>
        SignIn(Auth.User.CreateUserWithEmailAndPasswordAsync(email, password), _ => (EmailName, email), TellSignedIn, isNew: true);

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

    async void SignIn(Task<Auth.IProxyUser> signingIn, Func<Auth.IProxyUser, (string Provider, string Email)> how, Action<string> then,
        bool isNew = false, [System.Runtime.CompilerServices.CallerMemberName] string name = "")
    {
        await signingIn.End();
        var isSignedIn = HandleTaskCompletion(signingIn);
        Log.Log($"{name}: taskComplete {isSignedIn}");
        if (!isSignedIn) return;
        if (isNew) OnTermsAgreed();
        var user = await signingIn;
        var uid = await user.GetUidAsync();
        Log.LogLong($"User signed in successfully: {Describe(user, uid)}");
        var (provider, email) = how(user);
        ULog.LogEvent("account_auth", "provider", provider);
        (LastEmailSignedIn, LastProviderNameSignedIn) = (email, provider);
        then(uid);
    }

    static void TellSignedIn(string uid) => OnAuthComplete(uid);

    static string Describe(Auth.IProxyUser user, string uid) => $"{user.DisplayName} ({uid.MaskedIfGuest})";
}
