namespace Pelmora.Server;

/// <content>The ways into an account.</content>
sealed partial class Accounts
{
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

    AccountReply SignInByToken(string? token)
    {
        var claims = tokens.Read(Tokens.SignIn, token) ?? throw new AccountFailed(AuthError.InvalidCustomToken, "The token isn't valid.");
        return database.Run(sql =>
        {
            var account = sql.Find(claims.UserId) ?? throw NoSuchUser();
            if (account.Generation != claims.Generation) throw new AccountFailed(AuthError.InvalidCustomToken, "The password has changed since.");
            return Reply(sql, new(account, claims.SignedInAt));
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

    AccountReply Refresh(string? refreshToken)
    {
        var claims = tokens.Read(Tokens.Refresh, refreshToken) ?? throw new AccountFailed(AuthError.TokenExpired, "The sign-in has ended.");
        return database.Run(sql =>
        {
            var account = sql.Find(claims.UserId) ?? throw NoSuchUser();
            if (account.Generation != claims.Generation) throw new AccountFailed(AuthError.TokenExpired, "The password has changed since.");
            return Reply(sql, new(account, claims.SignedInAt));
        });
    }

    AccountReply Reauthenticate(string? idToken, Account? opened) => AsCaller(idToken, (sql, caller) => opened?.Uid == caller.Account.Uid
        ? Reply(sql, caller with { SignedInAt = clock.GetUtcNow() })
        : throw new AccountFailed(AuthError.OtherUser, "This opens another account."));

    Account? OpenBy(Identity identity) => database.Run(sql => sql.FindByProvider(identity.Provider, identity.Subject));

    Task<Identity> IdentityAsync(AccountRequest request) => identities.Value.ReadAsync(request.ProviderId, request.Token);

    static bool IsPassword(AccountRequest request) => request.ProviderId is null or "password";

    static AccountFailed NoSuchUser() => new(AuthError.NoSuchUser, "The account is gone.");
}
