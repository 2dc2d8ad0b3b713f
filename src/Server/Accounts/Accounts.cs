namespace Pelmora.Server;

/// <summary>Everything that the app can do about accounts.</summary>
sealed partial class Accounts(Database database, Tokens tokens, Lazy<IdentityTokens> identities, TimeProvider clock)
{
    /// <summary>Does an operation and tells the reply to it.</summary>
    public async Task<object> AnswerAsync(string operation, AccountRequest request, string? idToken) => operation switch
    {
        "create" => Create(request),
        "password" => SignedIn(OpenByPassword(request)),
        "credential" => SignInBy(await IdentityAsync(request)),
        "custom" => SignInByToken(request.Token),
        "refresh" => Refresh(request.RefreshToken),
        "providers" => Providers(Email(request)),
        "reload" => AsCaller(idToken, Reply),
        "reauthenticate" => Reauthenticate(idToken, IsPassword(request) ? OpenByPassword(request) : OpenBy(await IdentityAsync(request))),
        "link" => IsPassword(request) ? LinkPassword(idToken, request) : LinkProvider(idToken, await IdentityAsync(request)),
        "unlink" => Unlink(idToken, request.ProviderId),
        "update" => Update(idToken, request),
        "delete" => Delete(idToken),
        _ => throw new CallFailed(FunctionError.NotFound, "There is no such operation."),
    };

    /// <summary>Who calls, or null when the token is void: too old, or the account is gone or has a new password.</summary>
    public Caller? Find(Sql sql, string? idToken) =>
        tokens.Read(Tokens.Id, idToken) is { } claims && sql.Find(claims.UserId) is { } account && account.Generation == claims.Generation
            ? new(account, claims.SignedInAt) : null;

    T AsCaller<T>(string? idToken, Func<Sql, Caller, T> work) =>
        database.Run(sql => work(sql, Find(sql, idToken) ?? throw new AccountFailed(AuthError.TokenExpired, "The sign-in has ended.")));

    AccountReply SignedIn(Account account) => database.Run(sql => Reply(sql, new(account, clock.GetUtcNow())));

    AccountReply Reply(Sql sql, Caller caller)
    {
        var account = caller.Account;
        return new(
            tokens.Issue(Tokens.Id, account.Uid, account.Generation, caller.SignedInAt),
            tokens.Issue(Tokens.Refresh, account.Uid, account.Generation, caller.SignedInAt),
            (int)Tokens.Life.TotalSeconds,
            new(account.Uid, account.Email, account.Name, [.. ProvidersOf(sql, account)]));
    }

    ProvidersReply Providers(string email) =>
        database.Run(sql => new ProvidersReply([.. ProvidersOf(sql, sql.FindByEmail(email)).Select(provider => provider.ProviderId)]));

    static IEnumerable<AccountProvider> ProvidersOf(Sql sql, Account? account)
    {
        if (account is null) return [];
        var others = sql.All($"SELECT * FROM provider WHERE uid = {account.Uid} ORDER BY rowid",
            row => new AccountProvider((string)row["id"], (string)row["subject"], row["email"] as string));
        return account.Password is null ? others : others.Prepend(new("password", account.Email!, account.Email));
    }

    static string Email(AccountRequest request) =>
        EmailAddress.Read(request.Email) ?? throw new AccountFailed(AuthError.InvalidEmail, "This isn't an e-mail address.");

    static string Password(AccountRequest request) =>
        request.Password is { Length: > 0 } password ? password : throw new AccountFailed(AuthError.MissingPassword, "A password is needed.");
}

/// <summary>Who calls, and when they last proved it.</summary>
sealed record Caller(Account Account, DateTimeOffset SignedInAt);
