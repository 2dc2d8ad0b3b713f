namespace Pelmora.Design;

/// <summary>The small pictures of the interface.</summary>
static class Icons
{
    /// <summary>The currency.</summary>
    public const string Apple = "art/apple/apple.png";

    static readonly string[] names = ["ad", "alert", "back", "boss", "broken", "cash-out", "check", "clock", "close", "coin", "crown", "dice", "games", "gift", "gift-open", "help", "home", "knife", "lock", "lock-open", "mail", "more", "music", "nobody", "offline", "party-power", "play", "profile", "settings", "shop", "sound", "success", "trophy", "vibration"];

    public static IEnumerable<string> Files => [.. names.Select(Path), Apple];

    /// <summary>An icon at its place; it lets the pointer pass.</summary>
    public static SceneObject Icon(string name, Area area) => Picture(name, Path(name), area);

    /// <summary>The arrow at the end of a row that leads somewhere, turned by degrees from pointing back.</summary>
    public static SceneObject Arrow(float turn = 180)
    {
        var arrow = Icon("back", Area.At(Align.Right, Align.Center, 52, 52, -62));
        arrow.LocalAngle = turn;
        return arrow;
    }

    /// <summary>The currency at its place.</summary>
    public static SceneObject Apples(Area area) => Picture("Apple", Apple, area);

    /// <summary>A button that is nothing but an icon.</summary>
    public static SceneObject Button(string name, Area area, params Action[] clicked) => new(name)
    {
        Area = area,
        Components = [new Image { Box = Looks.QuietButton.Box }, new Button { Clicked = new(clicked) }],
        Children = [Icon(name, Area.Fill(16))],
    };

    public static Sprite Sprite(string name) => Assets.Sprite(Path(name));

    /// <summary>Any other picture at its place, as an icon is.</summary>
    public static SceneObject Picture(string name, string path, Area area) => new(name)
    {
        Area = area,
        Components = [new Image { Sprite = Assets.Sprite(path), KeepsAspect = true, TakesPointer = false }],
    };

    static string Path(string name) => $"art/icon/{name}.png";
}
