namespace TovraSDK;

public sealed class UserAvatarList : Singleton<UserAvatarList, DefaultFactory<UserAvatarList>>
{
    const string kLIST_AVATARS_FUNC = "tovrasdk-listAvatars";

    static readonly ITovraCustomLogger log = ULogPrefixer.Get<UserAvatarList>();

    readonly List<UserAvatar> avatars = [];
    bool fetched;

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

        public bool Equals(UserAvatar other) => AvatarHash == other.AvatarHash;

        public override int GetHashCode() => AvatarHash?.GetHashCode() ?? 0;
    }

    /// <summary>All avatars, category by category. After a failure the next call tries again.</summary>
    public async Task<IReadOnlyList<UserAvatar>> DownloadAvatarsAsync()
    {
        if (fetched) return avatars;
        using var life = this.DestroyedOrExitedCancellationToken(out var token);
        await CloudManager.WaitForReadyAsync(token);
        var listed = await TaskUtil.CreateRetryableTask(
            async () => ParsePickableAvatarsFromResult(await CloudFunctions.CallHttpsFunctionAsync(kLIST_AVATARS_FUNC)),
            "FetchUserAvatars", 3, token, backoffBaseSeconds: 2,
            onAttemptFailed: (i, e) => log.LogError($"failed to fetch user avatars on attempt {i} due to {e.Message}"));
        avatars.Clear();
        avatars.AddRange(listed);
        fetched = true;
        return avatars;
    }

    /// <summary>The avatar of a player; an empty one when there is none or it isn't in the list.</summary>
    public async Task<UserAvatar> GetCurrentAvatarAsync(UserRewardConfig? userRewardConfig)
    {
        await DownloadAvatarsAsync();
        return userRewardConfig?.Profile is { } profile
            ? avatars.FirstOrDefault(avatar => avatar.AvatarHash == Path.GetFileNameWithoutExtension(profile.AvatarUrl))
            : default;
    }

    /// <summary>The avatars in the order of the reply's categories; read while they are enumerated.</summary>
    public static IEnumerable<UserAvatar> ParsePickableAvatarsFromResult(CallResult result)
    {
        var data = result.Values;
        return data.ContainsKey("categories")
            ? data.Dictionaries("categories")?.SelectMany(GetAvatarsForCategory) ?? []
            : throw new Exception("missing categories key");
    }

    /// <summary>The avatars of a category, in their order; one that can't be read is left out.</summary>
    public static IReadOnlyList<UserAvatar> GetAvatarsForCategory(IReadOnlyDictionary<string, object?> categoryData)
    {
        Need(categoryData, "avatars");
        Need(categoryData, "category");
        var name = categoryData.Text("category");
        List<(int Sort, string? Hash, string? Url)> read = [];
        foreach (var avatar in categoryData.Dictionaries("avatars") ?? [])
        {
            try
            {
                foreach (var key in (string[])["hash", "url", "sort"]) Need(avatar, key);
                read.Add((avatar.Int("sort"), avatar.Text("hash"), avatar.Text("url")));
            }
            catch (Exception e)
            {
                log.LogError($"couldn't parse an avatar in category '{name}' due to {e.Message}");
            }
        }
        return [.. read.OrderBy(avatar => avatar.Sort).Select(avatar => new UserAvatar(name!, avatar.Hash!, avatar.Url!))];
    }

    static void Need(IReadOnlyDictionary<string, object?> data, string key)
    {
        if (!data.ContainsKey(key)) throw new ArgumentException($"missing {key} key");
    }
}
