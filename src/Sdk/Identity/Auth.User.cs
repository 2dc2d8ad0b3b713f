namespace TovraSDK;

public static partial class Auth
{
    /// <summary>The current user, as the rest of the app sees it.</summary>
    public interface IProxyUser
    {
        /// <summary>Whether somebody is signed in; a guest counts.</summary>
        bool IsAuthenticated { get; }

        /// <summary>Whether it is a guest of this device.</summary>
        bool IsLimitedAccount { get; }

        /// <summary>What the account is known by.</summary>
        Task<string> GetUidAsync();

        /// <summary>Who it is now, to compare with later.</summary>
        UserSnapshot Snapshot();

        /// <summary>Whether it is still the same.</summary>
        bool IsSame(UserSnapshot? snapshot);
    }

    /// <summary>Who somebody was at a moment.</summary>
    public sealed record UserSnapshot(string UncorrectedUserId, bool IsLimitedAccount);

    sealed class ProxyUser : IProxyUser
    {
        public bool IsAuthenticated => true;

        public bool IsLimitedAccount => HostedAuth.CurrentUser is null || HostedAuth.CurrentUser.Uid.EndsWith("_L", StringComparison.Ordinal);

        public Task<string> GetUidAsync() => Task.FromResult(HostedAuth.CurrentUser?.Uid ?? "");

        public UserSnapshot Snapshot() => new(HostedAuth.CurrentUser?.Uid ?? "", IsLimitedAccount);

        public bool IsSame(UserSnapshot? snapshot) => Snapshot() == snapshot;
    }
}
