namespace Pelmora.Protocol;

/// <summary>Another service that signs people in by OpenID Connect, and how it knows the maker's games.</summary>
/// <param name="Address">Where the service is, or a path on the back end, whose pages then stand in for it.</param>
/// <param name="ClientId">How the service knows the games.</param>
/// <param name="ClientSecret">What some services want besides; it comes with every copy of a game, so it protects nothing.</param>
/// <param name="AuthorizeEndpoint">The sign-in page of a service that doesn't publish it.</param>
/// <param name="TokenEndpoint">Where codes are exchanged at a service that doesn't publish it.</param>
public sealed record ProviderSettings(
    string Address, string ClientId = ProviderSettings.StandInClient, string ClientSecret = "", string AuthorizeEndpoint = "", string TokenEndpoint = "")
{
    /// <summary>How the back end's own pages know the games.</summary>
    public const string StandInClient = "tovra-games";
}
