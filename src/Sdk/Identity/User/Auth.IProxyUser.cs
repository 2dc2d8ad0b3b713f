namespace TovraSDK;

public static partial class Auth
{
    /// <summary>The current user, whoever that is: a guest of this device or the owner of a standard account.</summary>
    public interface IProxyUser
    {
        /// <summary>Whether somebody plays; a guest counts, signed in or not yet.</summary>
        bool IsAuthenticated { get; }

        /// <summary>Whether the user is a guest.</summary>
        bool IsLimitedAccount { get; }

        /// <summary>Whether the user is the owner of a standard account.</summary>
        bool IsStandardAccount => !IsLimitedAccount && IsAuthenticated;

        /// <summary>The e-mail address; empty for a guest, a failure without anybody.</summary>
        string Email { get; }

        /// <summary>The name to show; empty for a guest, a failure without anybody.</summary>
        string DisplayName { get; }

        /// <summary>The ways into the account; none for a guest, a failure without anybody.</summary>
        IReadOnlyList<AccountProvider> ProviderData { get; }

        /// <summary>Makes an account and plays with it from now on; what the guest has earned moves there.</summary>
        Task<IProxyUser> CreateUserWithEmailAndPasswordAsync(string email, string password);

        /// <summary>Signs in to an account; what the guest has earned moves there.</summary>
        Task<IProxyUser> SignInWithEmailAndPasswordAsync(string email, string password);

        /// <inheritdoc cref="SignInWithEmailAndPasswordAsync"/>
        Task<IProxyUser> SignInWithCredentialAsync(HostedCredential credential);

        /// <inheritdoc cref="SignInWithEmailAndPasswordAsync"/>
        Task<IProxyUser> SignInWithCustomTokenAsync(string token);

        /// <summary>Proves again who the user is, as some changes need.</summary>
        Task ReauthenticateAsync(HostedCredential credential);

        /// <summary>Adds a way into the account.</summary>
        Task<IProxyUser> LinkWithCredentialAsync(HostedCredential credential);

        /// <summary>Takes away a way into the account.</summary>
        Task<IProxyUser> UnlinkProviderAsync(string providerId);

        /// <summary>Signs out of a standard account, to play as the guest of this device.</summary>
        Task<IProxyUser> SwitchToLimitedAccountAsync();

        /// <summary>Signs the user out, guest or not.</summary>
        Task<IProxyUser> SignOutAsync();

        /// <summary>Asks the back end for the account as it is now.</summary>
        Task ReloadAsync();

        /// <summary>
        /// The id by which the account is known; a guest signs in first. Never wait for it while holding
        /// <see cref="SignInSemaphore"/>.
        /// </summary>
        Task<string> GetUidAsync();

        /// <summary>What proves to the back end who plays; a guest signs in first. Never to be logged.</summary>
        Task<string> GetIdTokenAsync(bool forceRefresh);

        /// <summary>Who the user is now, to compare with later.</summary>
        UserSnapshot Snapshot();

        /// <summary>Whether the user is still the one of a snapshot.</summary>
        bool IsSame(UserSnapshot? snapshot);
    }
}
