using System.Web;
using TovraSDK.Constants;

namespace TovraSDK;

/// <summary>
/// Signs players in with Apple on a web page. It takes a layer of the platform to show the page and to come back with its answer;
/// where there is none, every sign-in counts as given up.
/// </summary>
public sealed partial class WexlorAppleAuth : AppleAuth
{
    const string Okay = "Okay";

    /// <summary>Seen while the player has to wait.</summary>
    public SceneObject? _loadingScreen { get; init; }

    /// <inheritdoc/>
    public override void OnAuthButtonPressed(string loginHint) => LoginWeb(AuthAction.Auth).FireAndForget();

    /// <inheritdoc/>
    public override void OnLinkAccountButtonPressed() => LoginWeb(AuthAction.Link).FireAndForget();

    /// <inheritdoc/>
    public override void OnReauthenticateAccount() => LoginWeb(AuthAction.Reauth).FireAndForget();

    /// <inheritdoc/>
    public override void LoginAndLink(string password) =>
        Tell("Login to Tovra Account", "Login with your Tovra account, then link your Apple.", Okay);

    /// <inheritdoc/>
    protected override void Created()
    {
        if (_loadingScreen is null) Log.Error("loading screen not set in WexlorAppleAuth", Object);
    }

    /// <inheritdoc/>
    protected override void Enabled() => CallbackReceived += OnCallbackReceived;

    /// <inheritdoc/>
    protected override void Disabled() => CallbackReceived -= OnCallbackReceived;

    /// <summary>Opens the page for a purpose. However that fails, the player can go on.</summary>
    internal async Task LoginWeb(AuthAction action)
    {
        try
        {
            var page = await AddressOf(action);
            ULog.LogError($"not implemented for this platform - would use '{Masked(page)}' to authenticate action {action}");
        }
        catch (Exception e)
        {
            ULog.LogErrorTagged(e.Message, nameof(LoginWeb));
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
        ULog.Log($"attempting sign in using auth url '{RemoteConfig.WexlorAppleAuthUrl}'");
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
            Tell(CloudUtil.TryGetCloudException(e, out var failure) ? $"Error Code {failure.Code}" : "Error",
                "Unable to link your Apple. Please try again later!", Okay);
            throw new InvalidOperationException($"failed to retrieve custom token due to: {e.Message}", e);
        }
    }

    void ToggleLoading(bool on) => _loadingScreen?.Active = on;

    static void Tell(string title, string message, string button) =>
        new Alert(title, message, cancelable: true).SetPositiveButton(button, null, dismissOnClick: true).Show();

    static Uri Masked(Uri page) => HttpUtility.ParseQueryString(page.Query)[Token] is null ? page : page.AddParameter(Token, Hidden);
}
