namespace TovraSDK;

// How the user before comes back when a sign-in fails.
public static partial class Auth
{
    static readonly CloudFunctions.Options callAsUser = new() { InsertUid = true };

    /// <summary>A token that signs the current user in again.</summary>
    public static async Task<string> MintAuthTokenForCurrentUserAsync(CancellationToken cancellationToken)
    {
        ThreadDetect.ThrowIfNotMainThread();
        if (HostedAuth.CurrentUser is null) throw new InvalidOperationException("cannot mint token for null user");
        var user = User.Snapshot();
        return await TaskUtil.CreateRetryableTask(Mint, nameof(MintAuthTokenForCurrentUserAsync), 3, cancellationToken, backoffBaseSeconds: 0.5f,
            onAttemptFailed: (_, _) => CheckIsStill(user), backoffType: TaskUtil.BackoffType.Linear);

        async Task<string> Mint()
        {
            try
            {
                cancellationToken.ThrowIfCancellationRequested();
                await CloudUtil.WaitForNetworkAccessAsync(nameof(MintAuthTokenForCurrentUserAsync), cancellationToken);
                var uid = await User.GetUidAsync(ensureSignedIn: false);
                var result = await CloudFunctions.CallHttpsFunctionAsync("customAuthToken", options: callAsUser with { OverrideUid = uid });
                var data = result.Data as IReadOnlyDictionary<string, object?> ?? throw new InvalidOperationException("no data in response");
                if (!data.ContainsKey("token")) throw new InvalidOperationException("no token in response");
                return data.TextOrEmpty("token") is not "" and var token ? token : throw new ArgumentException("token is empty");
            }
            catch (Exception e) when (!e.IsExit())
            {
                Log.Error($"Failed to mint custom auth token: {e.Message}");
                throw;
            }
        }
    }

    // Without a token when it comes out that the current sign-in is void: then nobody could come back.
    static async Task<string> MintFallbackToken(CancellationToken exit)
    {
        log.Log("minting custom token for fallback");
        try
        {
            var token = await MintAuthTokenForCurrentUserAsync(exit);
            log.Log("custom token stored for fallback");
            return token;
        }
        catch (Exception e) when (!e.IsExit() && HostedAuth.CurrentUser is null)
        {
            log.LogWarning("the current sign-in is void; going on without a fallback token");
            return "";
        }
    }

    /// <summary>Signs the current user out and announces nothing.</summary>
    public static async Task SignOutCurrentUserWithoutEventAsync(CancellationToken cancellationToken)
    {
        if (HostedAuth.CurrentUser is null) return;
        _suppressIdentityEvents = true;
        try
        {
            HostedAuth.SignOut();
            do await NextFrame(cancellationToken);
            while (App.Running && HostedAuth.CurrentUser is not null);
        }
        finally
        {
            _suppressIdentityEvents = false;
        }
    }

    /// <summary>Brings back the user whom <see cref="MintAuthTokenForCurrentUserAsync"/> made the token for, and announces nothing.</summary>
    public static async Task SignBackInWithFallbackTokenAsync(string customAuthToken)
    {
        ThreadDetect.ThrowIfNotMainThread();
        ArgumentException.ThrowIfNullOrEmpty(customAuthToken);
        var (suppressed, attempts) = (_suppressIdentityEvents, SharedSignIn.ShouldAttemptOnAppFocus);
        _suppressIdentityEvents = true;
        SharedSignIn.EnableAttemptOnAppFocus(false);
        try
        {
            await TaskUtil.CreateRetryableTask(SignBackIn, nameof(SignBackInWithFallbackTokenAsync), 5, App.Exit, backoffBaseSeconds: 0.5f,
                (attempt, e) => log.LogWarning($"fallback sign in attempt {attempt} failed: {e.Message}"),
                _ => log.LogError("fallback sign in attempts exhausted! Giving up."));
        }
        finally
        {
            _suppressIdentityEvents = suppressed;
            SharedSignIn.EnableAttemptOnAppFocus(attempts);
        }

        async Task<HostedUser> SignBackIn()
        {
            await CloudUtil.WaitForNetworkAccessAsync(nameof(SignBackInWithFallbackTokenAsync), App.Exit);
            App.Exit.ThrowIfCancellationRequested();
            return await HostedAuth.SignInWithCustomTokenAsync(customAuthToken);
        }
    }

    static async Task Restore(UserSnapshot before, string fallbackToken, CancellationToken exit)
    {
        if (User.IsSame(before)) log.LogVerbose("the user before is still there");
        else if (fallbackToken != "") await SignBackInWithFallbackTokenAsync(fallbackToken);
        else await SignOutCurrentUserWithoutEventAsync(exit); // The guest of this device needs no token.
        exit.ThrowIfCancellationRequested();
        KeepGuestToLink("");
        log.Log($"original account {before.UncorrectedUserId.MaskedIfGuest} restored");
    }

    static void CheckIsStill(UserSnapshot user)
    {
        if (HostedAuth.CurrentUser is null) throw new InvalidOperationException("user is no longer signed in");
        if (!User.IsSame(user)) throw new InvalidOperationException("user has changed");
    }
}
