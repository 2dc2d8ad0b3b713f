namespace TovraSDK;

/// <summary>
/// One change of who plays. It knows who was there before, and leads back to them when it fails or the player thinks better of it.
/// </summary>
/// <param name="user">The current user.</param>
/// <param name="guestPoints">What moves along when a guest signs in.</param>
/// <param name="leaveOtherAccounts">Signs the sister apps out of all accounts but that of a uid.</param>
sealed class UserChange(Auth.ProxyUser user, GuestPoints guestPoints, Func<string, Task> leaveOtherAccounts)
{
    static readonly ITovraCustomLogger log = ULogPrefixer.Get("Auth");
    static readonly CloudFunctions.Options callAsUser = new() { InsertUid = true };

    readonly Auth.UserSnapshot before = user.Snapshot();

    string fallbackToken = "";

    /// <summary>Whether somebody else plays now.</summary>
    public bool HasChanged => !user.IsSame(before);

    /// <summary>Makes the change.</summary>
    /// <param name="signInFunc">Signs in or out. Who was there before stays until then, also when the app ends meanwhile.</param>
    /// <param name="mintFallbackToken">Whether who was there before may be needed again.</param>
    /// <param name="exit">Ends with the app.</param>
    public async Task MakeAsync(Func<Task> signInFunc, bool mintFallbackToken, CancellationToken exit)
    {
        try
        {
            if (mintFallbackToken && HostedAuth.CurrentUser is not null) fallbackToken = await MintFallbackToken(exit);
            guestPoints.Expect(before);
            log.LogVerbose("signing in using provided function");
            await signInFunc();
            await Task.Yield(); // What the sign-in tells arrives while nothing is announced.
            exit.ThrowIfCancellationRequested();
            if (await SettleIn(exit)) log.LogVerbose("sign in sequence successful");
            else
            {
                log.LogWarning("link attempt failed; signing back in to original account");
                await GoBack(exit);
            }
        }
        catch when (!exit.IsCancellationRequested)
        {
            log.LogWarning(HasChanged ? "sign in attempt failed; using fallback token" : "sign in attempt failed; the user before is still there");
            await GoBack(exit);
            throw;
        }
    }

    /// <summary>A token that signs the user in again.</summary>
    public static async Task<string> MintAuthTokenAsync(Auth.ProxyUser user, CancellationToken cancelToken)
    {
        ThreadDetect.ThrowIfNotMainThread();
        if (HostedAuth.CurrentUser is null) throw new InvalidOperationException("cannot mint token for null user");
        var owner = user.Snapshot();
        return await TaskUtil.CreateRetryableTask(Mint, nameof(Auth.MintAuthTokenForCurrentUserAsync), 3, cancelToken, backoffBaseSeconds: 0.5f,
            onAttemptFailed: (_, _) => CheckIsStillThere(), backoffType: TaskUtil.BackoffType.Linear);

        async Task<string> Mint()
        {
            try
            {
                cancelToken.ThrowIfCancellationRequested();
                await CloudUtil.WaitForNetworkAccessAsync(nameof(Auth.MintAuthTokenForCurrentUserAsync), cancelToken);
                var uid = await user.GetUidAsync(ensureSignedIn: false);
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

        void CheckIsStillThere()
        {
            if (HostedAuth.CurrentUser is null) throw new InvalidOperationException("user is no longer signed in");
            if (!user.IsSame(owner)) throw new InvalidOperationException("user has changed");
        }
    }

    /// <summary>Signs in with a token of <see cref="MintAuthTokenAsync"/>.</summary>
    public static async Task SignBackInAsync(string customAuthToken)
    {
        const string name = nameof(Auth.SignBackInWithFallbackTokenAsync);
        ThreadDetect.ThrowIfNotMainThread();
        ArgumentException.ThrowIfNullOrEmpty(customAuthToken);
        var exit = App.Exit;
        await TaskUtil.CreateRetryableTask(SignBackIn, name, 5, exit, backoffBaseSeconds: 0.5f,
            (attempt, e) => log.LogWarning($"fallback sign in attempt {attempt} failed: {e.Message}"),
            _ => log.LogError("fallback sign in attempts exhausted! Giving up."));

        async Task<HostedUser> SignBackIn()
        {
            await CloudUtil.WaitForNetworkAccessAsync(name, exit);
            exit.ThrowIfCancellationRequested();
            return await HostedAuth.SignInWithCustomTokenAsync(customAuthToken);
        }
    }

    // Without a token when it comes out that the current sign-in is void: then nobody could come back.
    async Task<string> MintFallbackToken(CancellationToken exit)
    {
        log.Log("minting custom token for fallback");
        try
        {
            var token = await MintAuthTokenAsync(user, exit);
            log.Log("custom token stored for fallback");
            return token;
        }
        catch (Exception e) when (!e.IsExit() && HostedAuth.CurrentUser is null)
        {
            log.LogWarning("the current sign-in is void; going on without a fallback token");
            return "";
        }
    }

    // What a sign-in to a standard account brings about; false when the player would rather be the guest again.
    async Task<bool> SettleIn(CancellationToken exit)
    {
        if (!user.IsStandardAccount) return true;
        var uid = await user.GetUidAsync(ensureSignedIn: false);
        if (before is not { IsAuthenticated: true, IsLimitedAccount: false }) return await guestPoints.MoveAsync(uid, exit);
        log.LogVerbose("switched between standard accounts; signing out other accounts");
        log.LogEvent("account_event", new("event_type", "SWITCHED_ACCOUNTS"), new("app_bundle_id", Device.BundleId), new("uid", uid));
        await leaveOtherAccounts(uid);
        return true;
    }

    async Task GoBack(CancellationToken exit)
    {
        if (!HasChanged) return;
        if (fallbackToken != "") await SignBackInAsync(fallbackToken);
        else if (before.IsLimitedAccount) HostedAuth.SignOut(); // The guest of this device needs no token.
        else
        {
            log.Log("no fallback token available");
            return;
        }
        exit.ThrowIfCancellationRequested();
        log.Log($"original account {before.UncorrectedUserId.MaskedIfGuest} restored");
    }
}
