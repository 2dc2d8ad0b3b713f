namespace TovraSDK;

public static partial class Auth
{
    /// <summary>The one current user, a view of whoever is signed in. It tells everybody when that is somebody else.</summary>
    public sealed class ProxyUser : IProxyUser
    {
        // The uid that can be trusted, and whose it is: the back end may report another one.
        string _uid = "";
        HostedUser? _owner;

        UserSnapshot? _lastIdentitySnapshot;

        public bool IsAuthenticated => HostedAuth.CurrentUser is not null || EnvironmentHelper.IsLimitedAccountEnabled;

        public bool IsLimitedAccount => EnvironmentHelper.IsLimitedAccountEnabled && (HostedAuth.CurrentUser is not { } user || HasLimitedAccountSuffix(user.Uid));

        /// <inheritdoc cref="IProxyUser.IsStandardAccount"/>
        public bool IsStandardAccount => !IsLimitedAccount && IsAuthenticated;

        public string Email => HostedAuth.CurrentUser?.Email ?? NothingFor(nameof(Email));

        public string DisplayName => HostedAuth.CurrentUser?.DisplayName ?? NothingFor(nameof(DisplayName));

        public IReadOnlyList<AccountProvider> ProviderData => IsLimitedAccount ? [] : [.. Signed(nameof(ProviderData)).Providers];

        public Task<IProxyUser> CreateUserWithEmailAndPasswordAsync(string email, string password) =>
            SignInWithPassword(email, password, $"Creating user for '{email}'", HostedAuth.CreateUserAsync);

        public Task<IProxyUser> SignInWithEmailAndPasswordAsync(string email, string password) =>
            SignInWithPassword(email, password, $"Signing in user '{email}'", HostedAuth.SignInWithPasswordAsync);

        public async Task<IProxyUser> SignInWithCredentialAsync(HostedCredential credential)
        {
            Check(credential);
            return await SignIn($"Signing in user with credential from {credential.ProviderId}", () => HostedAuth.SignInWithCredentialAsync(credential));
        }

        public Task<IProxyUser> SignInWithCustomTokenAsync(string token) =>
            Auth.SignInWithCustomTokenAsync(token, waitForAuthReady: true, waitForSignInSemaphore: true);

        public Task ReauthenticateAsync(HostedCredential credential) => Change("cannot reauthenticate limited account", async user =>
        {
            Check(credential);
            log.Log($"Re-authenticating user with credential from {credential.ProviderId}");
            await user.ReauthenticateAsync(credential);
        });

        public Task<IProxyUser> LinkWithCredentialAsync(HostedCredential credential) => Change("cannot link credential to limited account", async user =>
        {
            Check(credential);
            log.Log($"Linking credential from {credential.ProviderId}");
            try
            {
                await user.LinkAsync(credential);
            }
            catch (CloudException e) when (e.UpdatedCredential is { IsValid: true } updated && updated != credential)
            {
                log.LogWarning("credential mismatch; retrying with updated credential");
                await user.LinkAsync(updated);
            }
        });

        public Task<IProxyUser> UnlinkProviderAsync(string providerId) => Change("cannot unlink provider for limited account", async user =>
        {
            ArgumentException.ThrowIfNullOrEmpty(providerId);
            log.Log($"Unlinking provider '{providerId}'");
            await user.UnlinkAsync(providerId);
        });

        public async Task<IProxyUser> SwitchToLimitedAccountAsync()
        {
            if (IsLimitedAccount)
            {
                log.LogWarning("SignOutAsync: no-op for limited account");
                return User;
            }
            var uid = await GetUidAsync();
            return await AttemptSignInAsync(() =>
            {
                HostedAuth.SignOut();
                log.Log($"Signed out user {uid}");
                log.LogEvent("account_signout", new AnalyticsParameter("generic_string_param", 1));
                return Task.CompletedTask;
            }, waitForAuthReady: true, waitForSemaphore: true, mintFallbackToken: false);
        }

        public async Task<IProxyUser> SignOutAsync()
        {
            if (HostedAuth.CurrentUser is not null)
            {
                HostedAuth.SignOut();
                await Task.Yield();
            }
            return new ProxyUser();
        }

        public async Task ReloadAsync()
        {
            ThreadDetect.ThrowIfNotMainThread();
            if (!UserIsSignedInOrCanBeSignedIn()) return;
            await EnsureSignedIn();
            await Signed("profile").ReloadAsync();
        }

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
            return await FindUid() is not "" and var uid ? uid : throw new InvalidOperationException("no uid available");
        }

        public async Task<string> GetIdTokenAsync(bool forceRefresh)
        {
            ThreadDetect.ThrowIfNotMainThread();
            if (!UserIsSignedInOrCanBeSignedIn()) return "";
            await EnsureSignedIn();
            return await Signed("IdToken").TokenAsync(forceRefresh);
        }

        public UserSnapshot Snapshot() => UserSnapshot.Create();

        public bool IsSame(UserSnapshot? snapshot) => Snapshot().Equals(snapshot);

        /// <summary>Finds out who plays now, remembers it and, as wanted, announces it.</summary>
        public async Task UpdateCurrentUserAsync(IdentityChangedEmitCondition condition)
        {
            if (condition == IdentityChangedEmitCondition.IfChanged && IsSame(_lastIdentitySnapshot)) return;
            var uid = await FindUid();
            _lastIdentitySnapshot = Snapshot();
            if (condition == IdentityChangedEmitCondition.Suppress)
            {
                log.Log("identity changed event is suppressed");
                return;
            }
            log.Log($"setting user id for logging to '{uid.MaskedIfGuest}'");
            Analytics.UserId = CrashReports.UserId = uid;
            if (uid != "") KeepLuidInStep(uid);
            log.Log("invoking IdentityChanged");
            try { IdentityChanged(User); }
            catch (Exception e)
            {
                if (!e.IsExit()) log.LogError($"unhandled exception in an identity handler: {e}");
            }
        }

        public override string ToString() => $"ProxyUser {HostedAuth.CurrentUser?.Uid.MaskedIfGuest ?? "null"}";

        static async Task<IProxyUser> SignInWithPassword(string email, string password, string line, Func<string, string, Task<HostedUser>> signIn)
        {
            if (!email.IsValidEmail()) throw new InvalidOperationException($"'{email}' is not a valid email");
            ArgumentException.ThrowIfNullOrEmpty(password);
            return await SignIn(line, () => signIn(email, password));
        }

        static Task<IProxyUser> SignIn(string line, Func<Task<HostedUser>> signIn) => AttemptSignInAsync(() =>
        {
            ThreadDetect.ThrowIfNotMainThread();
            log.Log(line);
            return signIn();
        }, waitForAuthReady: true, waitForSemaphore: true, mintFallbackToken: true);

        Task<IProxyUser> Change(string refusal, Func<HostedUser, Task> change, [System.Runtime.CompilerServices.CallerMemberName] string name = "") =>
            AcquireSemaphoreThen<IProxyUser>(async () =>
            {
                if (IsLimitedAccount) throw new InvalidOperationException(refusal);
                await change(Signed("account"));
                return this;
            }, name);

        static void Check(HostedCredential credential)
        {
            ArgumentNullException.ThrowIfNull(credential);
            if (!credential.IsValid) throw new InvalidOperationException("credential is invalid");
        }

        static Task EnsureSignedIn() =>
            AttemptToEnsureSignedInAsync(initializing: false, attemptSharedSignIn: false, EnvironmentHelper.IsLimitedAccountEnabled);

        static HostedUser Signed(string wanted) =>
            HostedAuth.CurrentUser ?? throw new InvalidOperationException($"no user available; cannot retrieve {wanted}");

        string NothingFor(string wanted) => IsLimitedAccount ? "" : throw new InvalidOperationException($"no user available; cannot retrieve {wanted}");

        async Task<string> FindUid()
        {
            if (HostedAuth.CurrentUser == _owner) return _uid;
            var (owner, uid) = (HostedAuth.CurrentUser, await GetCorrectedUserId());
            (_owner, _uid) = (owner, uid);
            log.Log($"user identity is now {(uid != "" ? uid.MaskedIfGuest : EnvironmentHelper.IsLimitedAccountEnabled ? "limited account (signed out)" : "signed out")}");
            return uid;
        }

        // The sister apps share the guest; beside a standard account there is none.
        void KeepLuidInStep(string uid)
        {
            var luid = UserTrackingManager.Luid;
            if (IsLimitedAccount && luid != uid)
            {
                log.LogWarning($"luid mismatch; luid '{luid.Masked}' does not match uid '{uid.Masked}'");
                UserTrackingManager.SetLuid(uid, replicate: true);
            }
            else if (IsStandardAccount && luid != "")
            {
                log.LogWarning($"in a standard account but luid is not empty ('{luid.Masked}'); clearing");
                UserTrackingManager.SetLuid("", replicate: true);
            }
        }
    }
}
