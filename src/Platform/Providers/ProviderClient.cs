using Duende.IdentityModel.Client;
using Duende.IdentityModel.OidcClient;

namespace Pelmora.Platform;

/// <summary>Signs players in with another service, in their browser.</summary>
/// <param name="settings">Where the service is.</param>
/// <param name="permissions">What the service is asked to tell of a player.</param>
public sealed class ProviderClient(ProviderSettings settings, params string[] permissions)
{
    static readonly TimeSpan limit = TimeSpan.FromSeconds(10);

    /// <summary>Raised with false when the browser covers the game, and with true when the game is back, however that ended.</summary>
    public event Action<bool> GameVisibilityChanged = _ => { };

    /// <summary>Whoever has signed in last, until they sign out.</summary>
    public ProviderUser? CurrentUser { get; private set; }

    /// <summary>
    /// Lets the player sign in. It counts as cancelled when they give up, here or there, or when nothing here opens the page;
    /// it fails with a <see cref="ProviderException"/>.
    /// </summary>
    public async Task<ProviderUser> SignInAsync()
    {
        using var cancel = CancellationTokenSource.CreateLinkedTokenSource(App.Exit);
        var window = BrowserWindow.Open(cancel.Cancel);
        try
        {
            GameVisibilityChanged(false);
            // Off the main thread: a minimised game runs no frames, and the browser's answer is good for a minute only.
            return CurrentUser = await Task.Run(() => AskAsync(cancel.Token), cancel.Token);
        }
        finally
        {
            GameVisibilityChanged(true);
            window.Close();
        }
    }

    /// <summary>Signs in whoever has signed in last, without asking them; it counts as cancelled when nobody has, or when they have signed out.</summary>
    public Task<ProviderUser> SignInSilentlyAsync() =>
        CurrentUser is { } user ? Task.FromResult(user) : Task.FromCanceled<ProviderUser>(new(canceled: true));

    /// <summary>Forgets who has signed in. The browser may still know them.</summary>
    public void SignOut() => CurrentUser = null;

    /// <summary>
    /// Signs out whoever has signed in last, and takes back at the service what they have allowed the app there, if that is possible from here;
    /// it fails with a <see cref="ProviderException"/>.
    /// </summary>
    public async Task DisconnectAsync()
    {
        var user = CurrentUser;
        SignOut();
        if (user is null || settings.TokenEndpoint is not "") return;

        var options = Options();
        using var http = new HttpClient(options.BackchannelHandler) { Timeout = limit };
        var service = await http.GetDiscoveryDocumentAsync(new DiscoveryDocumentRequest { Address = options.Authority, Policy = options.Policy.Discovery }, App.Exit);
        if (service.IsError) throw new ProviderException(ProviderStatus.NetworkError, service.Error!);
        if (service.RevocationEndpoint is not { } address) return;

        var answer = await http.RevokeTokenAsync(new() { Address = address, ClientId = options.ClientId, ClientSecret = options.ClientSecret, Token = user.AccessToken! }, App.Exit);
        if (answer.IsError) throw new ProviderException(ProviderStatus.Error, answer.Error!);
    }

    async Task<ProviderUser> AskAsync(CancellationToken cancel)
    {
        using var browser = new PlayersBrowser();
        LoginResult result;
        try
        {
            var options = Options();
            (options.Browser, options.RedirectUri) = (browser, browser.Address);
            result = await new OidcClient(options).LoginAsync(cancellationToken: cancel);
        }
        catch (InvalidOperationException e)
        {
            throw new ProviderException(ProviderStatus.NetworkError, e.Message, e);
        }
        cancel.ThrowIfCancellationRequested();
        if (result.Error is "access_denied" or "UserCancel") throw new OperationCanceledException("The player has given up.");
        if (result.IsError) throw new ProviderException(ProviderStatus.Error, $"{result.Error} {result.ErrorDescription}".Trim());
        return new(result.IdentityToken, result.User.FindFirst("sub")!.Value, result.User.FindFirst("email")?.Value) { AccessToken = result.AccessToken };
    }

    OidcClientOptions Options()
    {
        var service = new Uri(HostedApp.Address!, settings.Address);
        var options = new OidcClientOptions
        {
            Authority = service.AbsoluteUri,
            ClientId = settings.ClientId,
            ClientSecret = settings.ClientSecret is "" ? null : settings.ClientSecret,
            Scope = string.Join(' ', ["openid", .. permissions]),
            LoadProfile = false,
            BackchannelHandler = new SocketsHttpHandler { UseProxy = !service.IsLoopback },
            BackchannelTimeout = limit,
        };
        options.Policy.Discovery.ValidateEndpoints = false; // Large services spread over several hosts.
        options.Policy.Discovery.ValidateIssuerName = false; // The back end checks who has issued a token.
        if (settings.TokenEndpoint is "") return options;

        options.Policy.Discovery.RequireKeySet = false;
        options.ProviderInformation = new() { IssuerName = options.Authority, AuthorizeEndpoint = settings.AuthorizeEndpoint, TokenEndpoint = settings.TokenEndpoint };
        return options;
    }
}
