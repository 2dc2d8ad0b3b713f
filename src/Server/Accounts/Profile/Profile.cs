namespace Pelmora.Server;

/// <summary>How an account shows itself to others.</summary>
sealed class Profile() : AccountRecord<Profile>("profile")
{
    /// <summary>The name that nobody else has; null as long as there is no profile.</summary>
    public string? UserName { get; set; }

    public string? DisplayName { get; set; }

    /// <summary>The name of an avatar.</summary>
    public string? Avatar { get; set; }

    public DateTimeOffset CreatedAt { get; set; }

    public DateTimeOffset UserNameUpdatedAt { get; set; }

    public DateTimeOffset DisplayNameUpdatedAt { get; set; }

    /// <summary>Adds the caller's profile to a reply, if there is one.</summary>
    public static Fields AddTo(Fields reply, Call call)
    {
        if (call.Get<Profile>() is { UserName: not null } profile) reply["profile"] = profile.Describe(call);
        return reply;
    }

    /// <summary>Takes over the profile of a guest, unless there is one already. The guest's name is free again in any case.</summary>
    public override void TakeFrom(Profile guest)
    {
        if (UserName is null && guest.UserName is not null)
        {
            (UserName, DisplayName, Avatar) = (guest.UserName, guest.DisplayName, guest.Avatar);
            (CreatedAt, UserNameUpdatedAt, DisplayNameUpdatedAt) = (guest.CreatedAt, guest.UserNameUpdatedAt, guest.DisplayNameUpdatedAt);
        }
        (guest.UserName, guest.DisplayName) = (null, null);
    }

    Fields Describe(Call call) => new()
    {
        ["uid"] = call.Caller.Uid,
        ["user_name"] = UserName,
        ["display_name"] = DisplayName,
        ["avatar_uri"] = Avatars.Named(Avatar!) is { } avatar ? call.AddressOf(avatar.Picture.Path) : "",
        ["user_status"] = "USER",
        ["flag_count"] = 0,
        ["created_at"] = Date(CreatedAt),
        ["user_name_updated_at"] = Date(UserNameUpdatedAt),
        ["display_name_updated_at"] = Date(DisplayNameUpdatedAt),
    };

    static string Date(DateTimeOffset time) => time.UtcDateTime.ToString("O");
}
