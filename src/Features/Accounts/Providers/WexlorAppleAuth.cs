using System.Collections.Specialized;
using System.Web;
using TovraSDK.Constants;

namespace TovraSDK;

/// <summary>
/// Signs players in with Apple on a web page. It takes a layer of the platform to show the page and to come back with its answer;
/// where there is none, every sign-in counts as given up.
/// </summary>
public sealed class WexlorAppleAuth : AppleAuth
{
    const string Token = "token", Hidden = "hidden";

    static readonly ITovraCustomLogger log = ULogPrefixer.Get<WexlorAppleAuth>();

    static WexlorAppleAuth() => App.OnReset(() => CallbackReceived = delegate { });

    /// <summary>Seen while the player has to wait.</summary>
    public SceneObject? _loadingScreen { get; init; }

    public override void OnAuthButtonPressed(string loginHint) => LoginWeb(AuthAction.Auth).FireAndForget();

    public override void OnLinkAccountButtonPressed() => LoginWeb(AuthAction.Link).FireAndForget();

    public override void OnReauthenticateAccount() => LoginWeb(AuthAction.Reauth).FireAndForget();

    public override void LoginAndLink(string password) =>
        Alert.Tell("Login to Tovra Account", "Login with your Tovra account, then link your Apple.");

    protected override void Created()
    {
        if (_loadingScreen is null) Log.Error("loading screen not set in WexlorAppleAuth", Object);
    }

    protected override void Enabled() => CallbackReceived += OnCallbackReceived;

    protected override void Disabled() => CallbackReceived -= OnCallbackReceived;

    /// <summary>Opens the page for a purpose. However that fails, the player can go on.</summary>
    internal async Task LoginWeb(AuthAction action)
    {
        try
        {
            var page = await AddressOf(action);
            log.LogError($"not implemented for this platform - would use '{Masked(page)}' to authenticate action {action}");
        }
        catch (Exception e)
        {
            log.LogError($"[{nameof(LoginWeb)}] {e.Message}");
            throw;
        }
        finally
        {
            ToggleLoading(false);
            RaiseCancelled();
        }
    }

    async Task<Uri> AddressOf(AuthAction action)
    {
        if (action == AuthAction.Unlink) throw new InvalidOperationException($"LoginWeb with auth action '{action}' is not permitted");
        var page = URLs.TOVRA_WEB_AUTH_URI.AddParameter("linking", action == AuthAction.Link ? "true" : "false");
        if (action == AuthAction.Link) page = page.AddParameter(Token, await FetchToken());
        log.Log($"attempting sign in using auth url '{RemoteConfig.WexlorAppleAuthUrl}'");
        return page;
    }

    async Task<string> FetchToken()
    {
        ToggleLoading(true);
        try
        {
            return await CredentialHandler.FetchCustomToken();
        }
        catch (Exception e)
        {
            Alert.Tell(CloudUtil.TryGetCloudException(e, out var failure) ? $"Error Code {failure.Code}" : "Error",
                "Unable to link your Apple. Please try again later!");
            throw new InvalidOperationException($"failed to retrieve custom token due to: {e.Message}", e);
        }
    }

    void ToggleLoading(bool on) => _loadingScreen?.Active = on;

    static Uri Masked(Uri page) => HttpUtility.ParseQueryString(page.Query)[Token] is null ? page : page.AddParameter(Token, Hidden);

    // What comes back from the web page.

    public delegate void SignInWithTovraWebCallback(SignInWithTovraWebResult result, int action);

    /// <summary>Raised when the player comes back from the page.</summary>
    public static event SignInWithTovraWebCallback CallbackReceived = delegate { };

    /// <summary>How a sign-in on the web page has ended.</summary>
    /// <param name="Successful">Whether the page has an answer.</param>
    /// <param name="Cancelled">Whether the player has closed the page.</param>
    /// <param name="Response">The answer, written as the query of an address.</param>
    /// <param name="ErrorDomain">Where it failed.</param>
    /// <param name="ErrorDescription">What failed.</param>
    /// <param name="ErrorCode">The number of that failure.</param>
    public readonly record struct SignInWithTovraWebResult(
        bool Successful = false, bool Cancelled = false, string Response = "", string ErrorDomain = "", string ErrorDescription = "", long ErrorCode = 0)
    {
        /// <summary>All of it, but for the token.</summary>
        public override string ToString() => $"""
            CallbackInfo:
            success={Successful}
            cancelled={Cancelled}
            response={Masked(Response)}
            Error Domain: {ErrorDomain}
            Error Desc: {ErrorDescription}
            Error Code: {ErrorCode}
            """;
    }

    /// <summary>For the platform's layer that shows the page; to be called on the main thread.</summary>
    public static void NativelyInvokedCallback(SignInWithTovraWebResult result, int authAction) => CallbackReceived(result, authAction);

    void OnCallbackReceived(SignInWithTovraWebResult result, int authAction)
    {
        var action = (AuthAction)authAction;
        ToggleLoading(false);
        if (result.Cancelled) log.Log($"[{nameof(OnCallbackReceived)}] user cancelled login attempt");
        else if (!result.Successful)
        {
            log.LogError($"[HandleCallbackError] action: {action}; error: {result.ErrorDomain} code {result.ErrorCode} description {result.ErrorDescription}");
            Alert.Tell($"Error Code: {result.ErrorCode}", "Something went wrong! Please try again later.", "OK");
        }
        else if (IsHandled(result.Response, action)) return;
        RaiseCancelled();
    }

    bool IsHandled(string response, AuthAction action)
    {
        var alerted = false;
        try
        {
            if (HandleWebResponse(HttpUtility.ParseQueryString(response), action, out alerted)) return true;
            log.LogError($"[{nameof(OnCallbackReceived)}] failed to handle response for action {action} for response '{Masked(response)}'");
        }
        catch (Exception e)
        {
            log.LogError($"[{nameof(OnCallbackReceived)}] couldn't retrieve parameters for action {action} from '{Masked(response)}' due to {e}");
        }
        if (!alerted) Alert.Tell("Login Failed", "Something went wrong! Please try again later.", "OK");
        return false;
    }

    /// <summary>Does what the answer asks for; false when it makes no sense.</summary>
    bool HandleWebResponse(NameValueCollection parameters, AuthAction action, out bool alerted)
    {
        alerted = false;
        if (parameters.Count == 0)
        {
            log.LogError($"[{nameof(HandleWebResponse)}] no keys in parameters");
            return false;
        }
        switch (action)
        {
            case AuthAction.Link when ParseWebLinkError(parameters, out var code, out var message):
                log.LogError($"[{nameof(HandleWebResponse)}] failed for {action} action: error code {code}: {message}");
                ShowUserFriendlyAlert(code);
                return alerted = true;
            case AuthAction.Link:
                UpdateUserProviders();
                return true;
            case AuthAction.Auth or AuthAction.Reauth when parameters[Token] is { Length: > 0 } token:
                CredentialHandler.Instance!.LoginWithCustomToken(token, action == AuthAction.Reauth, GetAuthName());
                return true;
            case AuthAction.Auth or AuthAction.Reauth:
                log.LogError("received empty token in response");
                return false;
            default:
                log.LogError($"no handling for action {action}");
                return false;
        }
    }

    static bool ParseWebLinkError(NameValueCollection parameters, out string code, out string message)
    {
        (code, message) = ("-1", "The server's response was not recognized.");
        if (!bool.TryParse(parameters["success"], out var success)) return true;
        (code, message) = (parameters["code"] ?? code, parameters["message"] ?? "No additional info available.");
        return !success;
    }

    void ShowUserFriendlyAlert(string errorCode)
    {
        var provider = GetAuthName();
        const string unknown = "An unknown error has occurred. Please try again later.";
        var (title, message) = !CloudUtil.WebErrorCodeToCloudErrorCode(errorCode, out var code) ? ("Error", unknown) : code switch
        {
            AuthError.OtherCredential => ("Login to Tovra Account", $"Login with your Tovra account to link your {provider}."),
            AuthError.CredentialInUse => ("Account Already Linked!", $"This {provider} account is already linked to a different Tovra account."),
            AuthError.ProviderLinked => ("Account Already Linked!", $"This Tovra account is already linked to a different {provider} account."),
            AuthError.Network => ("Network Error", "The network request failed. Please try again."),
            _ => ($"Error Code {(int)code}", unknown),
        };
        Alert.Tell(title, message);
    }

    async void UpdateUserProviders()
    {
        ToggleLoading(true);
        try
        {
            await (await Auth.GetUser()).ReloadAsync();
        }
        catch (Exception e)
        {
            log.LogError($"[{nameof(UpdateUserProviders)}] error while reloading user providers: {e}");
        }
        ToggleLoading(false);
        CredentialHandler.LinkedAppleUsingWebFireAndForget();
    }

    static string Masked(string response)
    {
        var pairs = HttpUtility.ParseQueryString(response);
        if (pairs[Token] is not null) pairs[Token] = Hidden;
        return pairs.ToString()!;
    }
}
