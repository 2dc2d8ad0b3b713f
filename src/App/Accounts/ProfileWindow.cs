using static Pelmora.Protocol.ProfileNames;

namespace Pelmora.Accounts;

/// <summary>Where the player picks an avatar and changes both names.</summary>
static class ProfileWindow
{
    const float ListHeight = 1130, Preview = 250, Gap = 20;
    const int Columns = 4;

    /// <summary>All avatars, with room for the marks around them.</summary>
    static readonly Template<AvatarCategoryList> avatars = new(() =>
    {
        var label = new Label(Looks.Strong);
        var line = new SceneObject("Category") { Area = Popup.Line(60), Components = [label] };
        var tiles = new SceneObject("Avatars")
        {
            Area = Popup.Line(100),
            Components = [new Grid { Columns = Columns, Cell = new(160), Spacing = new(26, 22), Align = Align.Top }, new FitToContent()],
        };
        return new("Avatar list")
        {
            Components =
            [
                new AvatarCategoryList { userAvatarTemplate = AvatarTile.Pickable, categoryLabelEntry = line, categoryLabelText = label, listContent = tiles },
                new Column { Spacing = Gap }, new FitToContent(),
            ],
            Children = [line, tiles],
        };
    });

    /// <summary>The window, closed.</summary>
    /// <param name="close">Ends it: with true, nothing is changed.</param>
    public static ProfileEditView Build(Action<bool> close)
    {
        TextInput name = Input($"Up to {LongestDisplayName} letters", LongestDisplayName, close),
            userName = Input($"{ShortestUserName} to {LongestUserName} letters or digits", LongestUserName, close);
        var preview = AvatarTile.Build(Area.Center(Preview, Preview), out var avatar);
        SceneObject top = new("Top")
        {
            Area = Popup.Line(100),
            Components = [new Column { Spacing = Gap }, new FitToContent()],
            Children = [preview, Line("Name", name, new KeyboardFirst()), Line("User name", userName), Popup.Room(4)],
        };
        var bottom = Popup.Room(10);
        var content = new SceneObject("Content")
        {
            Area = new() { AnchorMin = Vector2.Zero, AnchorMax = Vector2.One, Pivot = Align.Top, Extra = default },
            Components = [new Column { Spacing = Gap }, new FitToContent { FillsParent = true }],
            Children = [top, bottom],
        };
        var list = new ScrollView { Content = content };
        return new()
        {
            editProfileScreen = Popup.Over("Edit profile",
                Looks.Title.Label("Your profile", Popup.Line(80)),
                new("List") { Area = Popup.Line(ListHeight), Components = [list, new FastDragFixer()], Children = [content] },
                Popup.Answers(
                    Looks.QuietButton.Button("Cancel", Area.Fill(), () => close(true)).OnEscape(),
                    Looks.GoButton.Button("Save", Area.Fill(), () => close(false)))),
            avatarPreview = avatar, editDisplayNameField = name, editUserNameField = userName, avatarCategoryTemplate = avatars,
            categoryListContentRect = content, topSpaceAndHeader = top, bottomSpace = bottom, verticalDragTarget = list,
        };
    }

    static TextInput Input(string hint, int limit, Action<bool> close) =>
        new() { Style = Looks.Input, Placeholder = hint, Limit = limit, Submitted = new(() => close(false)) };

    static SceneObject Line(string caption, TextInput input, params Component[] more) => new(caption)
    {
        Area = Popup.Line(104),
        Children =
        [
            new("Caption") { Area = Area.Fill(0, 0, Popup.Inner - 220, 0), Components = [new Label(Looks.Strong) { Text = caption, Align = Align.Left }] },
            new("Input") { Area = Area.Fill(226, 0, 0, 0), Components = [input, .. more] },
        ],
    };
}
