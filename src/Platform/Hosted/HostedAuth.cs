using System.Text.Json;

namespace Pelmora.Platform;

/// <summary>
/// Who is signed in. A sign-in outlives the app. Failures are <see cref="CloudException"/>s with the number of an <see cref="AuthError"/>.
/// </summary>
public static class HostedAuth
{
    static readonly Signal changed = new();
    static readonly Signal<HostedUser> signedOutFromElsewhere = new();

    static Task<HostedUser?> current = Task.FromResult<HostedUser?>(null); // A kept sign-in is read in the background.

    static HostedAuth() => App.OnReset(() =>
    {
        changed.Clear();
        signedOutFromElsewhere.Clear();
        current = Task.FromResult<HostedUser?>(null);
    });

    /// <summary>Who is signed in; none before <see cref="HostedApp.Connect"/>.</summary>
    public static HostedUser? CurrentUser => current.Result;

    /// <summary>Raised on the main thread when somebody signs in or out, before the task of the sign-in ends.</summary>
    public static event Action StateChanged
    {
        add => changed.Add(value);
        remove => changed.Remove(value);
    }

    /// <summary>Raised on the main thread, after <see cref="StateChanged"/>, when it came out that a sign-in is void though the account is there.</summary>
    public static event Action<HostedUser> SignedOutFromElsewhere
    {
        add => signedOutFromElsewhere.Add(value);
        remove => signedOutFromElsewhere.Remove(value);
    }

    /// <summary>Makes an account and signs in to it.</summary>
    public static Task<HostedUser> CreateUserAsync(string email, string password) => SignIn("create", new(Email: email, Password: password));

    /// <summary>Signs in with an e-mail address and its password.</summary>
    public static Task<HostedUser> SignInWithPasswordAsync(string email, string password) => SignIn("password", new(Email: email, Password: password));

    /// <summary>Signs in with a token that the back end has made for an account.</summary>
    public static Task<HostedUser> SignInWithCustomTokenAsync(string token) => SignIn("custom", new(Token: token));

    /// <summary>Signs in with any credential; another provider's makes an account the first time.</summary>
    public static Task<HostedUser> SignInWithCredentialAsync(HostedCredential credential) => SignIn(credential.SignInOperation, credential.Request);

    /// <summary>Signs out, at once.</summary>
    public static void SignOut()
    {
        if (CurrentUser is null) return;
        KeptSignIn.Forget();
        Become(null);
    }

    /// <summary>Signs out if a sister app has asked for that; to be called when the player comes back to this one.</summary>
    public static void SignOutIfAsked()
    {
        if (KeptSignIn.WasTaken) SignOut();
    }

    /// <summary>The ways into the account of an e-mail address: first its password, then the others, the oldest first.</summary>
    public static async Task<IReadOnlyList<string>> ProvidersOfAsync(string email) =>
        await Accounts.Ask("providers", new(Email: email), body => JsonSerializer.Deserialize(body, WireJson.Default.ProvidersReply)?.Providers);

    /// <summary>Has the back end send an e-mail with which its owner can set a new password.</summary>
    public static Task SendPasswordResetAsync(string email) => Accounts.Tell("reset", new(Email: email));

    /// <summary>Signs one user out, unless somebody else has signed in since.</summary>
    internal static void SignOut(HostedUser user, bool fromElsewhere)
    {
        if (CurrentUser != user) return;
        SignOut();
        if (fromElsewhere) signedOutFromElsewhere.Raise(user);
    }

    /// <summary>Takes up the sign-in of an earlier run.</summary>
    internal static void Restore() => current = Task.Run(() => HostedUser.Kept(Device.BundleId));

    static async Task<HostedUser> SignIn(string operation, AccountRequest request)
    {
        var user = new HostedUser(await Accounts.SignIn(operation, request));
        var kept = user.KeepAsync(isNew: true); // Begun first: whoever hears of the sign-in may sign out again.
        Become(user);
        await kept;
        return user;
    }

    static void Become(HostedUser? user)
    {
        current = Task.FromResult(user);
        changed.Raise();
    }
}
