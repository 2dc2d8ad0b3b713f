namespace Pelmora.Platform;

/// <summary>Somebody who has signed in with another service.</summary>
/// <param name="IdToken">With it the service vouches for them. Only the back end can tell whether it is right. Never to be logged.</param>
/// <param name="UserId">How the service knows them.</param>
/// <param name="Email">Their address; none when they keep it to themselves.</param>
public sealed record ProviderUser(string IdToken, string UserId, string? Email)
{
    /// <summary>What the player has allowed the app at the service; here it is only good for taking that back. Never to be logged.</summary>
    internal string? AccessToken { get; init; }
}
