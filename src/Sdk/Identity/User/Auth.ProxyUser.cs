namespace TovraSDK;

public static partial class Auth
{
    /// <summary>The one current user, a view of whoever is signed in.</summary>
    public sealed partial class ProxyUser : IProxyUser
    {
        // The uid that can be trusted; the back end may report another one.
        string _uid = "";

        /// <inheritdoc/>
        public bool IsAuthenticated => HostedAuth.CurrentUser is not null || EnvironmentHelper.IsLimitedAccountEnabled;

        /// <inheritdoc/>
        public bool IsLimitedAccount => EnvironmentHelper.IsLimitedAccountEnabled && (HostedAuth.CurrentUser is not { } user || HasLimitedAccountSuffix(user.Uid));

        /// <inheritdoc cref="IProxyUser.IsStandardAccount"/>
        public bool IsStandardAccount => !IsLimitedAccount && IsAuthenticated;

        /// <inheritdoc/>
        public string Email => HostedAuth.CurrentUser?.Email ?? NothingFor(nameof(Email));

        /// <inheritdoc/>
        public string DisplayName => HostedAuth.CurrentUser?.DisplayName ?? NothingFor(nameof(DisplayName));

        /// <inheritdoc/>
        public IReadOnlyList<AccountProvider> ProviderData => IsLimitedAccount ? [] : [.. Signed(nameof(ProviderData)).Providers];

        /// <inheritdoc/>
        public async Task ReloadAsync()
        {
            ThreadDetect.ThrowIfNotMainThread();
            if (!UserIsSignedInOrCanBeSignedIn()) return;
            await EnsureSignedIn();
            await Signed("profile").ReloadAsync();
        }

        /// <inheritdoc/>
        public async Task<string> GetUidAsync()
        {
            ThreadDetect.ThrowIfNotMainThread();
            return UserIsSignedInOrCanBeSignedIn() ? await GetUidAsync(ensureSignedIn: true) : "";
        }

        /// <summary>
        /// The id by which the account is known; without a sign-in before, it can be asked for while holding
        /// <see cref="SignInSemaphore"/>.
        /// </summary>
        public async Task<string> GetUidAsync(bool ensureSignedIn)
        {
            ThreadDetect.ThrowIfNotMainThread();
            if (ensureSignedIn) await EnsureSignedIn();
            Signed("Uid");
            if (_uid == "") _uid = await GetCorrectedUserId();
            return _uid != "" ? _uid : throw new InvalidOperationException("no uid available");
        }

        /// <inheritdoc/>
        public async Task<string> GetIdTokenAsync(bool forceRefresh)
        {
            ThreadDetect.ThrowIfNotMainThread();
            if (!UserIsSignedInOrCanBeSignedIn()) return "";
            await EnsureSignedIn();
            return await Signed("IdToken").TokenAsync(forceRefresh);
        }

        /// <inheritdoc/>
        public UserSnapshot Snapshot() => UserSnapshot.Create();

        /// <inheritdoc/>
        public bool IsSame(UserSnapshot? snapshot) => Snapshot().Equals(snapshot);

        /// <inheritdoc/>
        public override string ToString() => $"ProxyUser {HostedAuth.CurrentUser?.Uid.MaskedIfGuest ?? "null"}";

        static Task EnsureSignedIn() =>
            AttemptToEnsureSignedInAsync(initializing: false, attemptSharedSignIn: false, EnvironmentHelper.IsLimitedAccountEnabled);

        static HostedUser Signed(string wanted) =>
            HostedAuth.CurrentUser ?? throw new InvalidOperationException($"no user available; cannot retrieve {wanted}");

        string NothingFor(string wanted) => IsLimitedAccount ? "" : throw new InvalidOperationException($"no user available; cannot retrieve {wanted}");
    }

    /// <summary>The uid of whoever is signed in, taken from the ID token when the reported one can't be right; empty without anybody.</summary>
    public static async Task<string> GetCorrectedUserId()
    {
        ThreadDetect.ThrowIfNotMainThread();
        App.Exit.ThrowIfCancellationRequested();
        if (HostedAuth.CurrentUser is not { } user)
        {
            log.LogVerbose("no user available; cannot retrieve corrected uid");
            return "";
        }
        if (user.HasValidUid()) return user.Uid;
        try
        {
            log.LogWarning("uid appears invalid; attempting to correct using jwt");
            var corrected = await user.UserIdFromJwtAsync() ?? "";
            App.Exit.ThrowIfCancellationRequested();
            if (CloudUserExtensions.IsValidUserId(corrected)) log.LogWarning($"corrected '{user.Uid.MaskedIfGuest}' -> '{corrected.MaskedIfGuest}'");
            else log.LogError($"uid is invalid still; {user.Uid.MaskedIfGuest} -> {corrected.MaskedIfGuest}. This is super bad");
            return corrected;
        }
        catch (Exception e)
        {
            log.Log(e, nameof(GetCorrectedUserId));
            return user.Uid;
        }
    }
}
