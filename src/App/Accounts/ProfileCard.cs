namespace Pelmora.Accounts;

/// <summary>Who the player is to others, with the way to change it.</summary>
static class ProfileCard
{
    const float Height = 232, Avatar = 168, Left = 250, Right = 300;

    /// <summary>The card, as wide as its place.</summary>
    /// <param name="window">The window that opens over the account; to be put above all else there.</param>
    public static SceneObject Build(out SceneObject window)
    {
        Label name = new(Looks.Strong with { Size = 50 }) { Marked = false, Align = Align.BottomLeft, SmallestSize = 24, Wraps = true },
            userName = new(Looks.Caption with { Size = 36 }) { Align = Align.TopLeft, SmallestSize = 20 };
        UserProfileHandler profile = null!;
        var edit = Looks.QuietButton.Button("Edit", Area.At(Align.Right, Align.Right, 230, 108, -40), () => profile.OpenEditWindowAsync());
        var picture = AvatarTile.Build(Area.At(Align.Left, Align.Left, Avatar, Avatar, 40), out var avatar);
        var known = new SceneObject("Names")
        {
            Area = Area.Fill(Left, 0, Right, 0),
            Children =
            [
                new("Name") { Area = Area.Fill(0, 30, 0, Height / 2 - 6), Components = [name] },
                new("User name") { Area = Area.Fill(0, Height / 2 + 10, 0, 30), Components = [userName] },
                new("Hint")
                {
                    Area = Area.Fill(),
                    Components = [new Label(Looks.Caption with { Size = 36 }) { Text = "Choose a picture\nand a name", Align = Align.Left }, new WhileEmpty { Label = userName }],
                },
            ],
        };
        var unknown = new SceneObject("Unknown")
        {
            Area = Area.Fill(Left, 0, Right, 0),
            Components = [new Label(Looks.Caption with { Size = 36 }) { Text = "Your profile can't\nbe reached now", Align = Align.Left }],
        };
        profile = new()
        {
            userAvatar = avatar, displayNameField = name, userNameField = userName, editProfileButton = edit.Get<Button>()!,
            profileHeaderItems = [known], noProfileHeaderItems = [unknown],
            Window = ProfileWindow.Build(canceling => profile.CloseEditWindowAsync(canceling)),
            loadingOverlay = new() { loadingPrefab = WaitingWindow.Template },
        };
        window = profile.Window.editProfileScreen;
        return new("Profile")
        {
            Area = Area.Center(980, Height),
            Components = [new Image { Box = Looks.Card }, profile],
            Children = [picture, known, unknown, edit],
        };
    }
}
