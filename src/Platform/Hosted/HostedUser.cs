namespace Pelmora.Platform;

/// <summary>Somebody who has signed in, as the back end last told.</summary>
public sealed class HostedUser
{
    // A token must still be good when a slow call arrives.
    static readonly TimeSpan reserve = TimeSpan.FromMinutes(1);

    AccountReply account = null!;
    TimeSpan life;
    long received;
    DateTimeOffset expires;
    Task refreshing = Task.CompletedTask;

    internal HostedUser(AccountReply account) => Take(account);

    /// <summary>The id by which the account is known, for good.</summary>
    public string Uid => account.User.Uid;

    /// <summary>The e-mail address, or the empty text.</summary>
    public string Email => account.User.Email ?? "";

    /// <summary>The name to show, or the empty text.</summary>
    public string DisplayName => account.User.DisplayName ?? "";

    /// <summary>The ways into the account.</summary>
    public IReadOnlyList<AccountProvider> Providers => account.User.Providers;

    // Players set one clock, the other may stand still while the device sleeps.
    bool HasFreshToken => App.Clock.GetElapsedTime(received) < life && App.Clock.GetUtcNow() < expires;

    /// <summary>The ID token that proves to the back end who calls, asked for anew when it is about to expire. Never to be logged.</summary>
    public async Task<string> TokenAsync(bool forceRefresh = false)
    {
        if (forceRefresh || !HasFreshToken) await ReloadAsync();
        return account.IdToken;
    }

    /// <summary>
    /// Asks for the account as it is now, with a new ID token. When the account is gone or this sign-in is void, that signs out and fails;
    /// a network failure only fails.
    /// </summary>
    public Task ReloadAsync() => refreshing.IsCompleted ? refreshing = Refresh() : refreshing;

    /// <summary>Proves again who the user is, as some changes need; fails with another account's credential.</summary>
    public Task ReauthenticateAsync(HostedCredential credential) => Change("reauthenticate", credential.Request);

    /// <summary>Adds a way into the account.</summary>
    public Task LinkAsync(HostedCredential credential) => Change("link", credential.Request);

    /// <summary>Takes away a way into the account.</summary>
    public Task UnlinkAsync(string providerId) => Change("unlink", new(ProviderId: providerId));

    /// <summary>Whoever is signed in to an app of the family by what it keeps on the disk.</summary>
    internal static HostedUser? Kept(string bundleId) =>
        KeptSignIn.Read(bundleId) is { } kept ? new(new AccountReply("", kept.RefreshToken, 0, kept.User)) : null;

    internal Task KeepAsync(bool isNew) => KeptSignIn.Keep(account, isNew);

    async Task Refresh()
    {
        var key = account.RefreshToken;
        try
        {
            var reply = await Accounts.SignIn("refresh", new(RefreshToken: key));
            if (key == account.RefreshToken) Replace(reply); // Otherwise a change came in between and brought newer tokens.
        }
        catch (CloudException e) when ((AuthError)e.Code is AuthError.NoSuchUser or AuthError.TokenExpired or AuthError.UserDisabled)
        {
            if (key == account.RefreshToken) HostedAuth.SignOut(this, fromElsewhere: (AuthError)e.Code != AuthError.NoSuchUser);
            throw;
        }
    }

    async Task Change(string operation, AccountRequest request) => Replace(await Accounts.SignIn(operation, request, await TokenAsync()));

    void Replace(AccountReply reply)
    {
        Take(reply);
        if (HostedAuth.CurrentUser == this) KeepAsync(isNew: false);
    }

    void Take(AccountReply reply)
    {
        account = reply;
        life = TimeSpan.FromSeconds(reply.ExpiresInSeconds) - reserve;
        received = App.Clock.GetTimestamp();
        expires = App.Clock.GetUtcNow() + life;
    }
}
