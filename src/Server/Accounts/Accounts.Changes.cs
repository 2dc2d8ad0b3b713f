namespace Pelmora.Server;

/// <content>What the owner of an account can change about it.</content>
sealed partial class Accounts
{
    static readonly TimeSpan recent = TimeSpan.FromMinutes(5);

    AccountReply LinkPassword(string? idToken, AccountRequest request)
    {
        var email = Email(request);
        var password = PasswordHash.Of(Password(request));
        return AsCaller(idToken, (sql, caller) =>
        {
            RefuseGuest(caller);
            if (caller.Account.Password is not null) throw Linked();
            RefuseTaken(sql, email, caller.Account);
            return Reply(sql, Save(sql, caller, caller.Account with { Email = email, Password = password }));
        });
    }

    AccountReply LinkProvider(string? idToken, Identity identity) => AsCaller(idToken, (sql, caller) =>
    {
        RefuseGuest(caller);
        if (ProvidersOf(sql, caller.Account).Any(provider => provider.ProviderId == identity.Provider)) throw Linked();
        if (sql.FindByProvider(identity.Provider, identity.Subject) is not null) throw new AccountFailed(AuthError.CredentialInUse, "The credential opens another account.");
        AddProvider(sql, caller.Account, identity);
        return Reply(sql, caller);
    });

    AccountReply Unlink(string? idToken, string? provider) => AsCaller(idToken, (sql, caller) =>
    {
        string[] ways = [.. ProvidersOf(sql, caller.Account).Select(way => way.ProviderId)];
        if (!ways.Contains(provider)) throw new AccountFailed(AuthError.Failure, "The account has no such provider.");
        if (ways.Length == 1) throw new AccountFailed(AuthError.Failure, "The last way into an account stays.");
        if (provider is "password") return Reply(sql, Save(sql, caller, caller.Account with { Password = null }));
        sql.Run($"DELETE FROM provider WHERE uid = {caller.Account.Uid} AND id = {provider}");
        return Reply(sql, caller);
    });

    AccountReply Update(string? idToken, AccountRequest request)
    {
        var email = request.Email is null ? null : Email(request);
        var password = request.Password is null ? null : PasswordHash.Of(Password(request));
        return AsCaller(idToken, (sql, caller) =>
        {
            if ((email ?? password) is not null)
            {
                RefuseGuest(caller);
                RefuseLongSignedIn(caller);
            }
            if (email is not null) RefuseTaken(sql, email, caller.Account);
            var account = caller.Account;
            return Reply(sql, Save(sql, caller, account with
            {
                Name = request.DisplayName ?? account.Name,
                Email = email ?? account.Email,
                Password = password ?? account.Password,
                Generation = password is null ? account.Generation : account.Generation + 1,
            }));
        });
    }

    Dictionary<string, object?> Delete(string? idToken) => AsCaller(idToken, (sql, caller) =>
    {
        RefuseLongSignedIn(caller);
        sql.Delete(caller.Account);
        return new Dictionary<string, object?>();
    });

    static Caller Save(Sql sql, Caller caller, Account account)
    {
        sql.Run($"""
            UPDATE account SET email = {account.Email}, name = {account.Name}, password = {account.Password}, generation = {account.Generation}
            WHERE uid = {account.Uid}
            """);
        return caller with { Account = account };
    }

    static void AddProvider(Sql sql, Account account, Identity identity) =>
        sql.Run($"INSERT INTO provider (id, subject, uid, email) VALUES ({identity.Provider}, {identity.Subject}, {account.Uid}, {identity.Email})");

    static void RefuseTaken(Sql sql, string email, Account? owner = null)
    {
        if (sql.FindByEmail(email) is { } other && other.Uid != owner?.Uid) throw new AccountFailed(AuthError.EmailInUse, "The e-mail address has an account.");
    }

    /// <summary>A guest's device opens the account without asking, so no password could protect it.</summary>
    static void RefuseGuest(Caller caller)
    {
        if (caller.Account.Device is not null) throw new AccountFailed(AuthError.Failure, "A guest has no other way in than its device.");
    }

    void RefuseLongSignedIn(Caller caller)
    {
        if (clock.GetUtcNow() - caller.SignedInAt > recent) throw new AccountFailed(AuthError.RecentSignInNeeded, "This needs a fresh sign-in.");
    }

    static AccountFailed Linked() => new(AuthError.ProviderLinked, "The account has such a provider.");
}
