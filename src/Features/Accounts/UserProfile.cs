using System.Globalization;

namespace TovraSDK;

/// <summary>Whatever has an avatar.</summary>
public interface IProfile
{
    /// <summary>The address of the picture.</summary>
    string? AvatarUrl { get; }
}

/// <summary>A player's public profile.</summary>
public sealed class UserProfile : IProfile
{
    static readonly ITovraCustomLogger log = ULogPrefixer.Get<UserProfile>();

    /// <summary>Whether a player is new, known or banned.</summary>
    public enum UserStatus { New, User, Banned }

    /// <summary>The id by which the account is known.</summary>
    public required string Uid { get; init; }

    /// <summary>The name that only this player has.</summary>
    public required string UserName { get; init; }

    /// <summary>The name to show.</summary>
    public required string DisplayName { get; init; }

    public required string AvatarUrl { get; init; }

    public UserStatus Status { get; init; }

    /// <summary>How often others complained about the profile.</summary>
    public int FlagCount { get; init; }

    public DateTime CreatedAt { get; init; }

    public DateTime UserNameUpdatedAt { get; init; }

    public DateTime DisplayNameUpdatedAt { get; init; }

    public DateTime? RegisteredAt { get; init; }

    /// <summary>Reads the profile that a function answered with; null when it gave none.</summary>
    public static UserProfile? From(CallResult result) => result.Data is IReadOnlyDictionary<string, object?> data ? From(data) : null;

    /// <summary>Reads a profile, or the one inside a reply: all of it, or it fails.</summary>
    public static UserProfile From(IReadOnlyDictionary<string, object?> data)
    {
        var profile = data.ContainsKey("profile") ? data.Dictionary("profile") : data;
        if (!profile.CheckHasKeys(missing => log.LogError($"profile is missing keys: {missing}"), "user_name", "display_name", "avatar_uri",
            "flag_count", "created_at", "user_name_updated_at", "display_name_updated_at"))
            throw new ArgumentException("could not parse profile from data", nameof(data));
        if (!profile!.ContainsKey("uid")) throw new ArgumentException("could not parse user profile from data", nameof(data));
        return new()
        {
            Uid = profile.TextIfAny("uid") ?? throw new ArgumentException("uid not valid"),
            UserName = Needed(profile.TextIfAny("user_name"), "userName"),
            DisplayName = Needed(profile.TextIfAny("display_name"), "displayName"),
            AvatarUrl = Address(Needed(profile.TextIfAny("avatar_uri"), "avatarUrl")),
            Status = StatusOf(profile),
            CreatedAt = Date(profile, "created_at") ?? throw new ArgumentException("couldn't parse created_at"),
            UserNameUpdatedAt = Date(profile, "user_name_updated_at") ?? throw new ArgumentException("couldn't parse user_name_updated_at"),
            DisplayNameUpdatedAt = Date(profile, "display_name_updated_at") ?? throw new ArgumentException("couldn't parse display_name_updated_at"),
            RegisteredAt = Date(profile, "registered_at"),
            FlagCount = profile.Int("flag_count"),
        };
    }

    /// <summary>Who the player is, for the log.</summary>
    public override string ToString() => $"Uid: {Uid}, UserName: {UserName}, DisplayName: {DisplayName}, Status: {Status}";

    static UserStatus StatusOf(IReadOnlyDictionary<string, object?> profile)
    {
        var text = profile.TextIfAny("user_status") ?? Needed(profile.TextIfAny("status") is { Length: > 0 } older ? older : null, "userStatus");
        return Enum.TryParse(text, ignoreCase: true, out UserStatus status) ? status : UserStatus.User;
    }

    static string Needed(string? text, string name) => text ?? throw new NullReferenceException($"{name} not valid");

    static string Address(string uri)
    {
        if (!Uri.IsWellFormedUriString(uri, UriKind.Absolute)) log.LogError($"avatar uri '{uri}' is malformed");
        return uri;
    }

    static DateTime? Date(IReadOnlyDictionary<string, object?> profile, string key) =>
        DateTime.TryParse(profile.Text(key), CultureInfo.CurrentCulture, out var date) ? date : null;
}
