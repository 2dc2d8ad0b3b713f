using TovraSDK.Constants;

namespace TovraSDK;

/// <summary>Signs players in with Google.</summary>
public sealed class GoogleAuth : ProviderAuth<GoogleAuth>
{
    const string Id = "google.com";

    /// <summary>How Google knows the maker's games.</summary>
    public static string WebClientID => Providers.SettingsOf(Id)!.ClientId;

    protected override string ProviderId => Id;

    public override void OnIdentityChanged(Auth.IProxyUser user) => SignOut();

    /// <summary>For a control: the player signs in again without being asked, for the same purpose as before.</summary>
    public void OnLoginSilently() => SignIn(LastAction, silently: true);

    /// <summary>For a control: the player's Google account has nothing to do with the game any more.</summary>
    public void OnDisconnect() => Client.DisconnectAsync().FireAndForget(e => log.Log(e, nameof(OnDisconnect)));

    protected override ProviderClient CreateClient(ProviderSettings settings) => new(settings, "email");
}
