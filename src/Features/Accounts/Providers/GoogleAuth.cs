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

    protected override ProviderClient CreateClient(ProviderSettings settings) => new(settings, "email");
}
