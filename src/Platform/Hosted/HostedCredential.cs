namespace Pelmora.Platform;

/// <summary>What proves who somebody is: an e-mail address with its password, or the token of another provider.</summary>
public sealed class HostedCredential
{
    const string PasswordProvider = "password";

    HostedCredential(string providerId, string? email, string secret) => (ProviderId, Email, Secret) = (providerId, email, secret);

    /// <summary>Who vouches: <c>password</c>, <c>google.com</c> and the like.</summary>
    public string ProviderId { get; }

    /// <summary>Whether nothing is missing in the credential; only the back end knows whether it is right.</summary>
    public bool IsValid => ProviderId != "" && Secret != "" && Email != "";

    string? Email { get; }

    string Secret { get; }

    /// <summary>An e-mail address and its password.</summary>
    public static HostedCredential Password(string email, string password) => new(PasswordProvider, email, password);

    /// <summary>The token with which another provider vouches for somebody.</summary>
    public static HostedCredential Token(string providerId, string token) => new(providerId, null, token);

    internal static HostedCredential? Of(AccountRequest? message) => message is { ProviderId: { } provider, Token: { } token } ? Token(provider, token) : null;

    internal string SignInOperation => Email is null ? "credential" : "password";

    internal AccountRequest Request => Email is null ? new(ProviderId: ProviderId, Token: Secret) : new(Email: Email, Password: Secret);
}
