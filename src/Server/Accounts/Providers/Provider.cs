namespace Pelmora.Server;

/// <summary>Another service that signs people in. A new one also takes its settings in <c>AppFamily</c>, and a <c>ProviderAuth</c> in the app.</summary>
/// <param name="Id">What accounts know it by.</param>
/// <param name="Name">What people know it by.</param>
/// <param name="Path">Where the pages are that stand in for it.</param>
sealed record Provider(string Id, string Name, string Path)
{
    public static readonly Provider[] All = [new("google.com", "Google", "google"), new("facebook.com", "Facebook", "facebook")];
}

/// <summary>Somebody, as a provider knows them.</summary>
sealed record Identity(string Provider, string Subject, string? Email);
