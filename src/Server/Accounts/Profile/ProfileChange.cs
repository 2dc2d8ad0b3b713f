using System.Globalization;
using System.Text;
using static Pelmora.Protocol.ProfileNames;

namespace Pelmora.Server;

/// <summary>Gives the caller a profile, or changes it.</summary>
static class ProfileChange
{
    public static Fields Answer(Call call)
    {
        var (userName, displayName) = (call.Text("user_name").Trim(), call.Text("display_name").Trim());
        var avatar = Avatars.Find(call.Text("avatar_hash")) ?? throw new CallFailed(FunctionError.InvalidArgument, "There is no such avatar.");
        if (!IsUserName(userName)) return Refusal("INVALID_USERNAME");
        if (!IsDisplayName(displayName)) return Refusal("INVALID_DISPLAY_NAME");
        if (IsTaken(call, userName)) return Refusal("USERNAME_TAKEN");

        var profile = call.Get<Profile>();
        if (profile.UserName is null) profile.CreatedAt = call.Now;
        if (profile.UserName != userName) (profile.UserName, profile.UserNameUpdatedAt) = (userName, call.Now);
        if (profile.DisplayName != displayName) (profile.DisplayName, profile.DisplayNameUpdatedAt) = (displayName, call.Now);
        profile.Avatar = avatar.Name;
        return Profile.AddTo([], call);
    }

    /// <summary>Plain letters only, so that no two names look alike.</summary>
    static bool IsUserName(string name) =>
        name.Length is >= ShortestUserName and <= LongestUserName && name.All(letter => char.IsAsciiLetterOrDigit(letter) || letter is '_' or '.');

    /// <summary>Whatever can be seen, in any script: nothing that breaks the line or turns it round.</summary>
    static bool IsDisplayName(string name)
    {
        var seen = name.Replace("\u200d", "").Replace("\u200c", ""); // What joins emojis, and parts letters of some scripts, has no look of its own.
        return !string.IsNullOrWhiteSpace(seen) && new StringInfo(name).LengthInTextElements <= LongestDisplayName && name.Length <= 4 * LongestDisplayName
            && seen.EnumerateRunes().All(rune => Rune.GetUnicodeCategory(rune) is not
                (UnicodeCategory.Control or UnicodeCategory.Format or UnicodeCategory.LineSeparator or UnicodeCategory.ParagraphSeparator));
    }

    static bool IsTaken(Call call, string userName) => call.Sql.First(
        $"SELECT uid FROM record WHERE name = 'profile' AND content ->> '$.user_name' = {userName} COLLATE NOCASE AND uid <> {call.Caller.Uid}",
        row => (string)row["uid"]) is not null;

    static Fields Refusal(string code) => new() { ["error_code"] = code };
}
