namespace Pelmora.Server;

/// <summary>Everything that the app can do about accounts.</summary>
sealed class Accounts(Database database, Tokens tokens, Lazy<IdentityTokens> identities)
{
    /// <summary>Does an operation and tells the reply to it.</summary>
    public async Task<object> AnswerAsync(string operation, AccountRequest request, string? idToken) => operation switch
    {
        "create" => Create(request),
        "password" => SignedIn(OpenByPassword(request)),
        "credential" => SignInBy(await IdentityAsync(request)),
        "custom" => SignInByToken(Tokens.SignIn, request.Token, AuthError.InvalidCustomToken, "The token isn't valid."),
        "refresh" => SignInByToken(Tokens.Refresh, request.RefreshToken, AuthError.TokenExpired, "The sign-in has ended."),
        "providers" => Providers(Email(request)),
        "reload" => AsCaller(idToken, Reply),
        "reauthenticate" => Reauthenticate(idToken, IsPassword(request) ? OpenByPassword(request) : OpenBy(await IdentityAsync(request))),
        "link" => IsPassword(request) ? LinkPassword(idToken, request) : LinkProvider(idToken, await IdentityAsync(request)),
        "unlink" => Unlink(idToken, request.ProviderId),
        _ => throw new CallFailed(FunctionError.NotFound, "There is no such operation."),
    };

    /// <summary>Who calls, or null when the token is void: too old, or the account is gone or has a new password.</summary>
    public Account? Find(Sql sql, string? idToken) =>
        tokens.Read(Tokens.Id, idToken) is { } claims && sql.Find(claims.UserId) is { } account && account.Generation == claims.Generation ? account : null;

    T AsCaller<T>(string? idToken, Func<Sql, Account, T> work) =>
        database.Run(sql => work(sql, Find(sql, idToken) ?? throw new AccountFailed(AuthError.TokenExpired, "The sign-in has ended.")));

    AccountReply SignedIn(Account account) => database.Run(sql => Reply(sql, account));

    AccountReply Reply(Sql sql, Account account) => new(
        tokens.Issue(Tokens.Id, account.Uid, account.Generation),
        tokens.Issue(Tokens.Refresh, account.Uid, account.Generation),
        (int)Tokens.Life.TotalSeconds,
        new(account.Uid, account.Email, account.Name, [.. ProvidersOf(sql, account)]));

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

    AccountReply LinkPassword(string? idToken, AccountRequest request)
    {
        var email = Email(request);
        var password = PasswordHash.Of(Password(request));
        return AsCaller(idToken, (sql, caller) =>
        {
            RefuseGuest(caller);
            if (caller.Password is not null) throw Linked();
            RefuseTaken(sql, email, caller);
            return Reply(sql, Save(sql, caller with { Email = email, Password = password }));
        });
    }

    AccountReply LinkProvider(string? idToken, Identity identity) => AsCaller(idToken, (sql, caller) =>
    {
        RefuseGuest(caller);
        if (ProvidersOf(sql, caller).Any(provider => provider.ProviderId == identity.Provider)) throw Linked();
        if (sql.FindByProvider(identity.Provider, identity.Subject) is not null) throw new AccountFailed(AuthError.CredentialInUse, "The credential opens another account.");
        AddProvider(sql, caller, identity);
        return Reply(sql, caller);
    });

    AccountReply Unlink(string? idToken, string? provider) => AsCaller(idToken, (sql, caller) =>
    {
        string[] ways = [.. ProvidersOf(sql, caller).Select(way => way.ProviderId)];
        if (!ways.Contains(provider)) throw new AccountFailed(AuthError.Failure, "The account has no such provider.");
        if (ways.Length == 1) throw new AccountFailed(AuthError.Failure, "The last way into an account stays.");
        if (provider is "password") return Reply(sql, Save(sql, caller with { Password = null }));
        sql.Run($"DELETE FROM provider WHERE uid = {caller.Uid} AND id = {provider}");
        return Reply(sql, caller);
    });

    static Account Save(Sql sql, Account account)
    {
        sql.Run($"UPDATE account SET email = {account.Email}, password = {account.Password} WHERE uid = {account.Uid}");
        return account;
    }

    static void AddProvider(Sql sql, Account account, Identity identity) =>
        sql.Run($"INSERT INTO provider (id, subject, uid, email) VALUES ({identity.Provider}, {identity.Subject}, {account.Uid}, {identity.Email})");

    static void RefuseTaken(Sql sql, string email, Account? owner = null)
    {
        if (sql.FindByEmail(email) is { } other && other.Uid != owner?.Uid) throw new AccountFailed(AuthError.EmailInUse, "The e-mail address has an account.");
    }

    /// <summary>A guest's device opens the account without asking, so no password could protect it.</summary>
    static void RefuseGuest(Account caller)
    {
        if (caller.Device is not null) throw new AccountFailed(AuthError.Failure, "A guest has no other way in than its device.");
    }

    static AccountFailed Linked() => new(AuthError.ProviderLinked, "The account has such a provider.");

    AccountReply Create(AccountRequest request)
    {
        var email = Email(request);
        var password = PasswordHash.Of(Password(request));
        return SignedIn(database.Run(sql =>
        {
            RefuseTaken(sql, email);
            return sql.Add(new(Account.NewUid(), Email: email, Password: password));
        }));
    }

    Account OpenByPassword(AccountRequest request)
    {
        var (email, password) = (Email(request), Password(request));
        var account = database.Run(sql => sql.FindByEmail(email)) ?? throw new AccountFailed(AuthError.NoSuchUser, "Nobody has this e-mail address.");
        return PasswordHash.Matches(account.Password, password) ? account : throw new AccountFailed(AuthError.WrongPassword, "The password is wrong.");
    }

    AccountReply SignInByToken(string use, string? token, AuthError refusal, string reason)
    {
        var claims = tokens.Read(use, token) ?? throw new AccountFailed(refusal, reason);
        return database.Run(sql =>
        {
            var account = sql.Find(claims.UserId) ?? throw new AccountFailed(AuthError.NoSuchUser, "The account is gone.");
            if (account.Generation != claims.Generation) throw new AccountFailed(refusal, "The password has changed since.");
            return Reply(sql, account);
        });
    }

    /// <summary>Opens the account that belongs to somebody a provider knows; the first time, makes it.</summary>
    AccountReply SignInBy(Identity identity) => SignedIn(database.Run(sql =>
    {
        if (sql.FindByProvider(identity.Provider, identity.Subject) is { } known) return known;
        if (identity.Email is { } email && sql.FindByEmail(email) is not null)
        {
            throw new AccountFailed(AuthError.OtherCredential, "The e-mail address belongs to an account that is opened in another way.");
        }
        var account = sql.Add(new(Account.NewUid(), Email: identity.Email));
        AddProvider(sql, account, identity);
        return account;
    }));

    AccountReply Reauthenticate(string? idToken, Account? opened) => AsCaller(idToken, (sql, caller) => opened?.Uid == caller.Uid
        ? Reply(sql, caller)
        : throw new AccountFailed(AuthError.OtherUser, "This opens another account."));

    Account? OpenBy(Identity identity) => database.Run(sql => sql.FindByProvider(identity.Provider, identity.Subject));

    Task<Identity> IdentityAsync(AccountRequest request) => identities.Value.ReadAsync(request.ProviderId, request.Token);

    static bool IsPassword(AccountRequest request) => request.ProviderId is null or "password";
}
