namespace TovraSDK;

/// <summary>Asks the player for a proof of who they are: the password, or another service that opens the account.</summary>
public sealed record ProofForm
{
    /// <summary>Takes the password that the account has.</summary>
    public required TextInput passwordField { get; init; }

    /// <summary>Says what is wrong with the password.</summary>
    public required Label passwordError { get; init; }

    /// <summary>Sends the password.</summary>
    public required Button passwordSubmitButton { get; init; }

    /// <summary>Says why a proof wasn't taken.</summary>
    public required Label providerError { get; init; }

    public required Button googleProviderButton { get; init; }
    public required Button facebookProviderButton { get; init; }
    public required Button appleProviderButton { get; init; }
    public required Button passwordProviderButton { get; init; }

    /// <summary>All that the player can press or type in.</summary>
    public Control[] Controls => [passwordField, passwordSubmitButton, googleProviderButton, facebookProviderButton, appleProviderButton, passwordProviderButton];

    /// <summary>Offers the ways into the player's account.</summary>
    public void Offer(Auth.IProxyUser user)
    {
        var ways = user.ProviderData.Select(provider => provider.ProviderId).ToHashSet();
        facebookProviderButton.Object.Active = ways.Contains("facebook.com");
        googleProviderButton.Object.Active = ways.Contains("google.com");
        passwordProviderButton.Object.Active = ways.Contains("password");
        appleProviderButton.Object.Active = false;
    }
}
