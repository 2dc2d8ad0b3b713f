namespace TovraSDK;

// What changes who the current user is, or how they can sign in.
public static partial class Auth
{
    public sealed partial class ProxyUser
    {
        /// <inheritdoc/>
        public Task<IProxyUser> CreateUserWithEmailAndPasswordAsync(string email, string password) =>
            SignInWithPassword(email, password, $"Creating user for '{email}'", HostedAuth.CreateUserAsync);

        /// <inheritdoc/>
        public Task<IProxyUser> SignInWithEmailAndPasswordAsync(string email, string password) =>
            SignInWithPassword(email, password, $"Signing in user '{email}'", HostedAuth.SignInWithPasswordAsync);

        /// <inheritdoc/>
        public async Task<IProxyUser> SignInWithCredentialAsync(HostedCredential credential)
        {
            Check(credential);
            return await SignIn($"Signing in user with credential from {credential.ProviderId}", () => HostedAuth.SignInWithCredentialAsync(credential));
        }

        /// <inheritdoc/>
        public Task<IProxyUser> SignInWithCustomTokenAsync(string token) =>
            Auth.SignInWithCustomTokenAsync(token, waitForAuthReady: true, waitForSignInSemaphore: true);

        /// <inheritdoc/>
        public Task ReauthenticateAsync(HostedCredential credential) => Change("cannot reauthenticate limited account", async user =>
        {
            Check(credential);
            log.Log($"Re-authenticating user with credential from {credential.ProviderId}");
            await user.ReauthenticateAsync(credential);
        });

        /// <inheritdoc/>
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

        /// <inheritdoc/>
        public Task<IProxyUser> UnlinkProviderAsync(string providerId) => Change("cannot unlink provider for limited account", async user =>
        {
            ArgumentException.ThrowIfNullOrEmpty(providerId);
            log.Log($"Unlinking provider '{providerId}'");
            await user.UnlinkAsync(providerId);
        });

        /// <inheritdoc/>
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
                ULog.LogEvent("account_signout", "generic_string_param", 1);
                return Task.CompletedTask;
            }, waitForAuthReady: true, waitForSemaphore: true, mintFallbackToken: false);
        }

        /// <inheritdoc/>
        public async Task<IProxyUser> SignOutAsync()
        {
            if (HostedAuth.CurrentUser is not null)
            {
                HostedAuth.SignOut();
                await Task.Yield();
            }
            return new ProxyUser();
        }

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
                if (User.IsLimitedAccount) throw new InvalidOperationException(refusal);
                await change(Signed("account"));
                return this;
            }, name);

        static void Check(HostedCredential credential)
        {
            ArgumentNullException.ThrowIfNull(credential);
            if (!credential.IsValid) throw new InvalidOperationException("credential is invalid");
        }
    }
}
