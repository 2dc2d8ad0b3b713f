namespace Pelmora.Protocol;

/// <summary>What is posted to <c>/accounts/{operation}</c>; each operation reads its own part of it.</summary>
public sealed record AccountRequest(
    string? Email = null, string? Password = null, string? ProviderId = null, string? Token = null, string? RefreshToken = null);

/// <summary>The answer when somebody is signed in. The refresh token stays valid until the account changes its password or ends.</summary>
public sealed record AccountReply(string IdToken, string RefreshToken, int ExpiresInSeconds, AccountUser User);

/// <summary>An account as its owner sees it.</summary>
public sealed record AccountUser(string Uid, string? Email, string? DisplayName, AccountProvider[] Providers);

/// <summary>A way into an account: <c>password</c>, <c>google.com</c> and the like.</summary>
public sealed record AccountProvider(string ProviderId, string Uid, string? Email);

/// <summary>The ways into the account of an e-mail address, its password first; none when there is no such account.</summary>
public sealed record ProvidersReply(string[] Providers);

/// <summary>The answer when an account operation fails.</summary>
public sealed record AccountRefusal(AccountFailure Error);

/// <summary>
/// Why an account operation failed, with a sentence for the log. A credential that was good only once can come back as a new one.
/// </summary>
public sealed record AccountFailure(AuthError Code, string Message, AccountRequest? Credential = null);

/// <summary>The remote configuration, every value as a text.</summary>
public sealed record SettingsReply(Dictionary<string, string> Entries);
