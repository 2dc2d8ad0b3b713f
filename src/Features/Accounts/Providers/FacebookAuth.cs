namespace TovraSDK;

/// <summary>Signs players in with Facebook, where they can keep their address to themselves; time stands still meanwhile.</summary>
public sealed class FacebookAuth : ProviderAuth<FacebookAuth>
{
    protected override string ProviderId => "facebook.com";

    public override void OnIdentityChanged(Auth.IProxyUser user)
    {
        if (!user.IsStandardAccount) SignOut();
    }

    protected override ProviderClient CreateClient(ProviderSettings settings)
    {
        var client = new ProviderClient(settings, "email", "public_profile");
        client.GameVisibilityChanged += OnGameVisibilityChanged;
        return client;
    }

    protected override bool Accepts(ProviderUser user, AuthAction action)
    {
        if (user.Email is not null || action == AuthAction.Link) return true;
        log.Log("No Email perm");
        Alert.Tell("Email is Required", "Our app requires your email in order to cash out.", "Okay!");
        return false;
    }

    static void OnGameVisibilityChanged(bool isGameShown) => Time.Scale = isGameShown ? 1 : 0;
}
