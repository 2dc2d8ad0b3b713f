using System.Collections.Concurrent;
using Microsoft.IdentityModel.JsonWebTokens;
using Microsoft.IdentityModel.Protocols;
using Microsoft.IdentityModel.Protocols.OpenIdConnect;

namespace Pelmora.Server;

/// <summary>Reads the tokens by which providers vouch for somebody. The same is checked whoever has issued one: its key, issuer, audience and end.</summary>
sealed class IdentityTokens(BackendOptions options, Func<Uri> home)
{
    static readonly JsonWebTokenHandler reader = new() { MapInboundClaims = false };

    readonly ConcurrentDictionary<string, ConfigurationManager<OpenIdConnectConfiguration>> published = new();

    public async Task<Identity> ReadAsync(string? providerId, string? token)
    {
        if (Provider.All.FirstOrDefault(one => one.Id == providerId) is not { } provider) throw Invalid();
        var settings = options.Providers?.Invoke(provider.Id) ?? new("/" + provider.Path);
        var keys = published.GetOrAdd(provider.Id, _ => Published(new(home(), settings.Address)));
        try
        {
            await keys.GetConfigurationAsync();
        }
        catch (InvalidOperationException e)
        {
            throw new AccountFailed(AuthError.Network, $"{provider.Name} can't be reached: {e.Message}");
        }
        var result = await reader.ValidateTokenAsync(token, new()
        {
            ConfigurationManager = keys,
            ValidAudience = settings.ClientId,
            LifetimeValidator = (_, end, _, rules) => options.Clock.GetUtcNow() < end + rules.ClockSkew,
        });
        return result.IsValid ? new(provider.Id, (string)result.Claims["sub"], Email(result.Claims)) : throw Invalid();
    }

    /// <summary>What a provider publishes; asked for at the first need, and again when it signs with a new key.</summary>
    static ConfigurationManager<OpenIdConnectConfiguration> Published(Uri provider)
    {
        var client = new HttpClient(new SocketsHttpHandler { UseProxy = !provider.IsLoopback }) { Timeout = TimeSpan.FromSeconds(10) };
        return new(provider.AbsoluteUri.TrimEnd('/') + "/.well-known/openid-configuration", new OpenIdConnectConfigurationRetriever(),
            new HttpDocumentRetriever(client) { RequireHttps = !provider.IsLoopback });
    }

    /// <summary>The address, unless the provider says that nobody has proved to own it.</summary>
    static string? Email(IDictionary<string, object> claims) =>
        claims.TryGetValue("email_verified", out var verified) && verified is false or "false" ? null : EmailAddress.Read(claims.TryGetValue("email", out var email) ? email as string : null);

    static AccountFailed Invalid() => new(AuthError.Failure, "The credential isn't valid.");
}
