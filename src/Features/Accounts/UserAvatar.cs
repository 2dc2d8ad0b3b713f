namespace TovraSDK;

public sealed partial class UserAvatarList
{
    /// <summary>A picture that players can take as their avatar. The hash of the picture tells two apart.</summary>
    public readonly record struct UserAvatar
    {
        public UserAvatar(string category, string avatarHash, string url)
        {
            ArgumentNullException.ThrowIfNull(category);
            ArgumentNullException.ThrowIfNull(avatarHash);
            ArgumentNullException.ThrowIfNull(url);
            if (avatarHash.Length == 0) throw new ArgumentException("avatarHash cannot be null");
            if (!Uri.TryCreate(url, UriKind.Absolute, out var address) || address.IsFile) throw new ArgumentException($"could not create valid uri from '{url}'");
            (Category, AvatarHash, Url) = (category, avatarHash, url);
        }

        public UserAvatar(string avatarHash, string url) : this("", avatarHash, url) { }

        /// <summary>The group in which the avatar is shown.</summary>
        public string? Category { get; }

        /// <summary>The id by which the back end knows the avatar.</summary>
        public string? AvatarHash { get; }

        /// <summary>The address of the picture.</summary>
        public string? Url { get; }

        /// <summary>The avatar of a profile; its picture's file is named after the hash.</summary>
        public static UserAvatar FromProfile(IProfile? profile)
        {
            if (string.IsNullOrEmpty(profile?.AvatarUrl)) return default;
            var hash = Path.GetFileNameWithoutExtension(new Uri(profile.AvatarUrl).AbsolutePath);
            return hash is "" ? throw new Exception($"failed to parse hash from profile uri '{profile.AvatarUrl}'") : new(hash, profile.AvatarUrl);
        }

        /// <summary>Whether there is an avatar at all.</summary>
        public bool IsValid() => !string.IsNullOrEmpty(AvatarHash) && !string.IsNullOrEmpty(Url);

        /// <inheritdoc/>
        public bool Equals(UserAvatar other) => AvatarHash == other.AvatarHash;

        /// <inheritdoc/>
        public override int GetHashCode() => AvatarHash?.GetHashCode() ?? 0;
    }
}
