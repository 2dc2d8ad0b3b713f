namespace TovraSDK;

// What others hear of signing in with Apple, whether on the device or on a web page.
public partial class AppleAuth
{
    static AppleAuth() => App.OnReset(() =>
    {
        OnCancel = delegate { };
        (OnLink, OnReauth, OnUnlink, OnAuth, OnLoginAndLink) = (delegate { }, delegate { }, delegate { }, delegate { }, delegate { });
    });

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
