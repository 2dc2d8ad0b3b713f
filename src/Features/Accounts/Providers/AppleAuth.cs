namespace TovraSDK;

/// <summary>Signs players in with Apple by what their device has for that.</summary>
public class AppleAuth : ExternalAuth
{
    const string Name = "Apple", Id = "apple.com";

    static readonly ITovraCustomLogger log = ULogPrefixer.Get<AppleAuth>();

    string? email;
    HostedCredential? cred;
    AuthAction action;

    static AppleAuth() => App.OnReset(() =>
    {
        OnCancel = delegate { };
        (OnLink, OnReauth, OnUnlink, OnAuth, OnLoginAndLink) = (delegate { }, delegate { }, delegate { }, delegate { }, delegate { });
    });

    AppleSignIn? siwa => field ??= Get<AppleSignIn>();

    public override void OnAuthButtonPressed(string loginHint) => Login(AuthAction.Auth);

    public override void OnLinkAccountButtonPressed() => Login(AuthAction.Link);

    public override void OnReauthenticateAccount() => Login(AuthAction.Reauth);

    public override void OnUnlinkProviderButtonPressed()
    {
        log.Log("OnUnlinkProviderButtonPressed()");
        OnUnlink(null, Id);
        OnIdentityChanged(Auth.User);
    }

    public override void LoginAndLink(string password)
    {
        log.Log("LoginAndLink()");
        OnLoginAndLink(cred, Name, email, password);
    }

    public override string GetAuthName() => Name;

    public override string? GetCurrEmail() => email;

    /// <summary>For the end of a sign-in on the device.</summary>
    public void OnLogin(AppleAnswer args)
    {
        log.Log("Sign in with Apple login has completed.");
        email = args.User!.Email;
        cred = HostedCredential.Token(Id, args.User.IdToken);
        switch (action)
        {
            case AuthAction.Link: Link(cred); break;
            case AuthAction.Reauth: OnReauth(cred, Name); break;
            case AuthAction.Auth: OnAuth(cred, Name, email); break;
        }
    }

    /// <summary>For a sign-in on the device that failed.</summary>
    public void OnError(AppleAnswer args)
    {
        log.LogError($"A Sign in with Apple error has occured! {args.Error}");
        OnCancel();
    }

    /// <summary>For the state of a credential that was asked for.</summary>
    public void OnCredentialState(AppleAnswer args)
    {
        log.Log($"User credential state is: {args.CredentialState}");
        if (args.Error is null) return;
        log.LogError($"Errors occurred: {args.Error}");
        OnCancel();
    }

    /// <summary>Takes the adapter away: this platform has no such sign-in.</summary>
    protected override void Created() => Object.Destroy();

    void Login(AuthAction purpose)
    {
        action = purpose;
        siwa?.Login();
    }

    static void Link(HostedCredential credential)
    {
        try
        {
            RaiseLink(credential);
        }
        catch (CloudException e) when (e.Code == (int)AuthError.CredentialInUse)
        {
            if (e.UpdatedCredential is { IsValid: true } updated && updated != credential)
            {
                log.LogWarning("linking with Apple failed; retrying with the updated credential");
                RaiseLink(updated);
            }
            else log.LogError("linking with Apple failed");
        }
    }

    // What others hear of signing in with Apple, whether on the device or on a web page.

    public delegate void AuthEvents0();

    public delegate void AuthEvents2(HostedCredential? credential, string provider);

    public delegate void AuthEvents3(HostedCredential credential, string provider, string email);

    public delegate void AuthEvents4(HostedCredential? credential, string provider, string? email, string password);

    /// <inheritdoc cref="ProviderAuth{T}.OnCancel"/>
    public static event AuthEvents0 OnCancel = delegate { };

    /// <inheritdoc cref="ProviderAuth{T}.OnLink"/>
    public static event AuthEvents2 OnLink = delegate { };

    /// <inheritdoc cref="ProviderAuth{T}.OnReauth"/>
    public static event AuthEvents2 OnReauth = delegate { };

    /// <inheritdoc cref="ProviderAuth{T}.OnUnlink"/>
    public static event AuthEvents2 OnUnlink = delegate { };

    /// <inheritdoc cref="ProviderAuth{T}.OnAuth"/>
    public static event AuthEvents3 OnAuth = delegate { };

    /// <inheritdoc cref="ProviderAuth{T}.OnLoginAndLink"/>
    public static event AuthEvents4 OnLoginAndLink = delegate { };

    public static void RaiseCancelled() => OnCancel();

    public static void RaiseLink(HostedCredential credential) => OnLink(credential, Name);
}
