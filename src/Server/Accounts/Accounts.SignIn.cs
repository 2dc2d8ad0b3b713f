namespace Pelmora.Server;

/// <content>The ways into an account.</content>
sealed partial class Accounts
{
    static readonly string[] providers = ["google.com", "facebook.com", "apple.com"];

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

    /// <summary>Opens the account that the credential belongs to; the first time, makes it.</summary>
    AccountReply SignInByCredential(AccountRequest request)
    {
        var credential = Credential(request);
        return SignedIn(database.Run(sql =>
        {
            if (sql.FindByProvider(credential.Aud, credential.Sub) is { } known) return known;
            if (credential.Email is { } email && sql.FindByEmail(email) is not null)
            {
                throw new AccountFailed(AuthError.OtherCredential, "The e-mail address belongs to an account that is opened in another way.");
            }
            var account = sql.Add(new(Account.NewUid(), Email: credential.Email));
            AddProvider(sql, account, credential);
            return account;
        }));
    }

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

    AccountReply Reauthenticate(string? idToken, AccountRequest request)
    {
        var opened = IsPassword(request) ? OpenByPassword(request) : OpenByCredential(Credential(request));
        return AsCaller(idToken, (sql, caller) => opened?.Uid == caller.Account.Uid
            ? Reply(sql, caller with { SignedInAt = clock.GetUtcNow() })
            : throw new AccountFailed(AuthError.OtherUser, "This opens another account."));
    }

    Account? OpenByCredential(Claims credential) => database.Run(sql => sql.FindByProvider(credential.Aud, credential.Sub));

    /// <summary>A provider's credential counts only when this back end has signed it: a claim to be somebody is no proof.</summary>
    Claims Credential(AccountRequest request) =>
        providers.Contains(request.ProviderId) && tokens.Read(request.ProviderId!, request.Token) is { } credential
            ? credential : throw new AccountFailed(AuthError.Failure, "The credential isn't valid.");

    static bool IsPassword(AccountRequest request) => request.ProviderId is null or "password";

    static AccountFailed NoSuchUser() => new(AuthError.NoSuchUser, "The account is gone.");
}
