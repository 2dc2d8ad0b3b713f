namespace TovraSDK;

public static partial class Auth
{
    /// <summary>Who somebody was at a moment. Only the identity counts when two are compared: a new name or e-mail address makes nobody else.</summary>
    public sealed class UserSnapshot : IEquatable<UserSnapshot>
    {
        /// <summary>The uid as the back end reports it; empty for a guest who hasn't signed in yet.</summary>
        public string UncorrectedUserId { get; set; } = "";

        /// <inheritdoc cref="IProxyUser.IsAuthenticated"/>
        public bool IsAuthenticated { get; set; }

        /// <inheritdoc cref="IProxyUser.IsLimitedAccount"/>
        public bool IsLimitedAccount { get; set; }

        /// <inheritdoc cref="IProxyUser.Email"/>
        public string Email { get; set; } = "";

        /// <inheritdoc cref="IProxyUser.DisplayName"/>
        public string DisplayName { get; set; } = "";

        /// <inheritdoc cref="IProxyUser.ProviderData"/>
        public IReadOnlyList<AccountProvider> ProviderData { get; set; } = [];

        /// <summary>Somebody who hasn't signed in.</summary>
        public static UserSnapshot Guest => new()
        {
            IsAuthenticated = EnvironmentHelper.IsLimitedAccountEnabled,
            IsLimitedAccount = EnvironmentHelper.IsLimitedAccountEnabled,
            DisplayName = "Guest",
        };

        /// <summary>Who the current user is now.</summary>
        public static UserSnapshot Create() => HostedAuth.CurrentUser is not { } user ? Guest : new()
        {
            UncorrectedUserId = user.Uid,
            IsAuthenticated = true,
            IsLimitedAccount = User.IsLimitedAccount,
            Email = User.Email,
            DisplayName = User.DisplayName,
            ProviderData = User.ProviderData,
        };

        public static bool operator ==(UserSnapshot? one, UserSnapshot? other) => one is null ? other is null : other is not null && one.Equals(other);

        public static bool operator !=(UserSnapshot? one, UserSnapshot? other) => !(one == other);

        /// <summary>
        /// Whether both are the same identity. Nobody recorded yet counts as the guest, and a guest is the same before and after signing in.
        /// </summary>
        public bool Equals(UserSnapshot? other)
        {
            if (other is null) return IsLimitedAccount;
            return IsLimitedAccount && other.IsLimitedAccount && (UncorrectedUserId == "" || other.UncorrectedUserId == "")
                || string.Equals(UncorrectedUserId, other.UncorrectedUserId, StringComparison.OrdinalIgnoreCase);
        }

        public override bool Equals(object? obj) => obj is UserSnapshot other && Equals(other);

        /// <summary>The same for all: a guest without a uid equals every other one.</summary>
        public override int GetHashCode() => 0;

        public override string ToString() => $"UserSnapshot '{(UncorrectedUserId == "" ? "<empty>" : UncorrectedUserId.MaskedIfGuest)}' L:{IsLimitedAccount}";
    }
}
