/*
 * Checks how profiles and avatars are read from the back end's replies, which are nested
 * dictionaries. The helpers build a valid reply, and a test spoils one entry of it to see whether
 * reading throws, logs an error or leaves something out. The last test follows the avatar
 * catalogue through a failed fetch and a repeated one.
 */
using static TovraSDK.UserAvatarList;
using Reply = System.Collections.Generic.Dictionary<string, object?>;

namespace Features.Tests;

public sealed class ProfileTests
{
    /// <summary>
    /// Builds a new dictionary at each use, so a test can't spoil the reply of another.
    /// </summary>
    static Reply Profile => new()
    {
        ["uid"] = "u", ["user_name"] = "ann", ["display_name"] = "Ann", ["avatar_uri"] = "https://x.example/avatars/abc123.png", ["user_status"] = "BANNED",
        ["created_at"] = "2026-01-02T03:04:05Z", ["user_name_updated_at"] = "2026-01-02", ["display_name_updated_at"] = "2026-01-02",
    };

    /// <summary>
    /// Without a sort the key is left out altogether, not stored as null.
    /// </summary>
    static Reply Avatar(long? sort, string hash = "abc123")
    {
        Reply avatar = new() { ["hash"] = hash, ["url"] = "https://x.example/" + hash };
        if (sort is not null) avatar["sort"] = sort;
        return avatar;
    }

    static Reply Catalogue(params object?[] avatars) => new()
    {
        ["categories"] = new List<object?> { new Reply { ["category"] = "animals", ["avatars"] = avatars.ToList() } },
    };

    [Fact]
    public void AProfileIsReadAsAWholeOrNotAtAll()
    {
        using var app = new Headless();
        // The profile may lie under "profile", as here, or be the reply itself, as in the cases
        // below.
        var profile = UserProfile.From(new Reply { ["profile"] = Profile });
        Assert.Equal(("u", UserProfile.UserStatus.Banned, null), (profile.Uid, profile.Status, profile.RegisteredAt));
        Assert.Equal(new DateTime(2026, 1, 2, 3, 4, 5), profile.CreatedAt.ToUniversalTime());
        // The hash is the file name in avatar_uri without its ending: ".../abc123.png" gives
        // "abc123".
        Assert.Equal("abc123", UserAvatar.FromProfile(profile).AvatarHash);
        Assert.Null(UserProfile.From(new CallResult("text")));

        foreach (var (key, value, message) in new (string, object?, string)[]
        {
            ("uid", null, "uid not valid"), ("user_name", 5L, "userName not valid"), ("user_status", null, "userStatus not valid"), ("created_at", "soon", "couldn't parse created_at"),
        })
        {
            // The copy takes over the valid entries and the indexer replaces a single one, so the
            // message can only come from that one.
            Assert.Equal(message, Assert.ThrowsAny<Exception>(() => UserProfile.From(new Reply(Profile) { [key] = value })).Message);
        }
        // An empty status reads as User, whereas null throws, and with which exception depends on
        // a "status" entry beside it.
        Assert.Equal(UserProfile.UserStatus.User, UserProfile.From(new Reply(Profile) { ["user_status"] = "" }).Status);
        Assert.Throws<NullReferenceException>(() => UserProfile.From(new Reply(Profile) { ["user_status"] = null, ["status"] = "" }));
        // The refusals above throw without logging, so the one error found below belongs to "/me",
        // which is kept as it is.
        Assert.Empty(app.Said(LogLevel.Error));
        Assert.Equal("/me", UserProfile.From(new Reply(Profile) { ["avatar_uri"] = "/me" }).AvatarUrl);
        Assert.Contains("'/me' is malformed", app.Said(LogLevel.Error).Single());
    }

    [Fact]
    public void AvatarsComeInTheirOrderWithoutThoseThatCantBeRead()
    {
        using var app = new Headless();
        var avatars = ParsePickableAvatarsFromResult(new(Catalogue(Avatar(3, "c"), Avatar(1, "a"), Avatar(null), Avatar(2, "b"))));
        Assert.Equal(["a", "b", "c"], avatars.Select(avatar => avatar.AvatarHash));
        Assert.Contains("category 'animals' due to missing sort key", app.Said(LogLevel.Error).Single());
        Assert.Throws<ArgumentException>(() => new UserAvatar("a", "/a.png"));
        // ToArray walks the whole sequence, so the exception comes out here even if the avatars
        // are parsed lazily.
        Assert.Throws<ArgumentException>(() => ParsePickableAvatarsFromResult(new(Catalogue(Avatar(1, "")))).ToArray());
        Assert.Empty(ParsePickableAvatarsFromResult(new(new Reply { ["categories"] = null })));
    }

    [Fact]
    public void TheCatalogueIsFetchedOnceAndHoldsThePlayersOwn()
    {
        var calls = 0;
        // The first fetch of the catalogue fails and later ones succeed.
        using var run = new CloudRun(instead: name => name != "tovrasdk-listAvatars" ? null : ++calls == 1 ? throw new FormatException() : Catalogue(Avatar(1)));
        Reply rewards = new() { ["adUnitIdList"] = new Reply(), ["profile"] = Profile };
        var config = UserRewardConfig.From(Auth.User.Snapshot(), new(rewards));
        // The profile's avatar has the hash "abc123", as has the one in the catalogue, and so its
        // category is found.
        Assert.Equal("animals", run.App.End(UserAvatarList.Instance.GetCurrentAvatarAsync(config), frame: 0.1).Category);
        Assert.False(run.App.End(UserAvatarList.Instance.GetCurrentAvatarAsync(null)).IsValid());
        // One call failed and one succeeded; the question with null added none.
        Assert.Equal(2, calls);
    }
}
