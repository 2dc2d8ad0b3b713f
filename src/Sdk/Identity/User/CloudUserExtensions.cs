using System.Buffers.Text;
using System.Text;
using System.Text.Json.Nodes;
using System.Text.RegularExpressions;

namespace TovraSDK;

/// <summary>Which uids can be trusted, and how a better one is found.</summary>
public static partial class CloudUserExtensions
{
    const int LongestUid = 128;

    static readonly ITovraCustomLogger log = ULogPrefixer.Get(nameof(CloudUserExtensions));

    /// <summary>Whether a uid consists of ASCII letters, digits and underscores, and isn't a number.</summary>
    public static bool IsValidUserId(string? uid) => uid is not null && ValidUserId.IsMatch(uid);

    /// <summary>Whether what a file says, into which other apps write, can be a uid.</summary>
    public static bool CanBeUserId(string? text) => text is { Length: <= LongestUid } && IsValidUserId(text);

    /// <summary>Whether somebody has a uid that can be trusted.</summary>
    public static bool HasValidUid(this HostedUser? user) => user is not null && IsValidUserId(user.Uid);

    /// <summary>What an ID token says. Only the back end can tell whether it is true.</summary>
    public static JsonNode? GetJwtPayload(string idToken)
    {
        ArgumentException.ThrowIfNullOrEmpty(idToken);
        return idToken.Split('.') is [_, var payload, _]
            ? JsonNode.Parse(Encoding.UTF8.GetString(Base64Url.DecodeFromChars(payload)))
            : throw new FormatException("JWT must consist of header, payload, and signature");
    }

    /// <summary>Finds the uid in an ID token: the claim of that name, else the subject.</summary>
    public static bool DecodeUserIdFromJwt(string idToken, out string? userId)
    {
        var payload = GetJwtPayload(idToken);
        var (uid, subject) = ((string?)payload?["user_id"], (string?)payload?["sub"]);
        if (!IsValidUserId(uid)) log.LogWarning($"payload contains an invalid uid '{uid ?? "<null>"}'");
        if (!IsValidUserId(subject)) log.LogWarning($"payload contains an invalid subject '{subject ?? "<null>"}'");
        userId = IsValidUserId(uid) ? uid : IsValidUserId(subject) ? subject : null;
        return userId is not null;
    }

    /// <summary>The uid in somebody's ID token, or the one they are reported with when there is none; a token that can't be read is a failure.</summary>
    public static async Task<string?> UserIdFromJwtAsync(this HostedUser? user, bool forceRefresh = false)
    {
        if (user is null) return null;
        string? token = null;
        try { token = await user.TokenAsync(forceRefresh); }
        catch (Exception e) { log.Log(e, nameof(UserIdFromJwtAsync)); }
        if (token is not null && DecodeUserIdFromJwt(token, out var uid)) return uid;
        log.LogError("failed to decode uid from jwt!");
        return user.Uid;
    }

    /// <summary>The uid by which somebody is known: taken from their ID token when the reported one can't be right.</summary>
    public static async Task<string> CorrectedUidAsync(this HostedUser user)
    {
        if (user.HasValidUid()) return user.Uid;
        try
        {
            log.LogWarning("uid appears invalid; attempting to correct using jwt");
            var corrected = await user.UserIdFromJwtAsync() ?? "";
            App.Exit.ThrowIfCancellationRequested();
            if (IsValidUserId(corrected)) log.LogWarning($"corrected '{user.Uid.MaskedIfGuest}' -> '{corrected.MaskedIfGuest}'");
            else log.LogError($"uid is invalid still; {user.Uid.MaskedIfGuest} -> {corrected.MaskedIfGuest}. This is super bad");
            return corrected;
        }
        catch (Exception e)
        {
            log.Log(e, nameof(CorrectedUidAsync));
            return user.Uid;
        }
    }

    [GeneratedRegex(@"\A(?![0-9]*\z)[a-zA-Z0-9_]+\z")]
    private static partial Regex ValidUserId { get; }
}
