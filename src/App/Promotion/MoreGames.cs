using Pelmora.Menus;

namespace Pelmora.Promotion;

/// <summary>The window with our other games, and the way there.</summary>
static class MoreGames
{
    const float Gap = 28, Button = 92, Between = 16, Radius = 28;

    // A banner's picture, above its button.
    static readonly Vector2 wide = new(Popup.Inner, Popup.Inner * 400 / 960), small = new((Popup.Inner - Gap) / 2);

    // Now and then a wave runs through the title.
    static readonly Curve hop = new((0, 0), (0.1f, 1), (0.2f, 0), (1, 0));

    /// <param name="tile">Opens the window; hidden until there is something in it.</param>
    /// <param name="handler">Fills the window.</param>
    public static SceneObject Build(out SceneObject tile, out TovraGamesHandler handler)
    {
        WindowDisplay display = null!;
        var close = Icons.Button("close", Area.Top(-106, 92, 92, 324), () => display.ToggleWindow()).OnEscape();
        close.Add(new LayoutElement { Ignored = true });
        var banners = new SceneObject("Banners") { Area = Popup.Line(100), Components = [new Column { Spacing = Gap }, new FitToContent()] };
        var window = Popup.Over("More Tovra Games", Title(), banners, close);
        window.Get<Image>()!.Box = new(Color.Clear);
        window.Add(new BlurBehind());
        display = new() { window = window };

        var way = MenuStrip.Tile("More games", "games", Area.Fill(), display.ToggleWindow);
        tile = new("Room for more games") { Components = [new Unfold { Spacing = MenuStrip.Gap }], Area = Area.Center(300, 200), Children = [way] };
        handler = new()
        {
            moreTovraGamesButton = way, tovraGamesContainer = banners,
            topBannerTemplate = new(() => Picture(wide)), mainBannerGroupTemplate = Group(wide),
            smallBannerTemplate = new(() => Picture(small)), smallBannerGroupTemplate = Group(small),
        };
        return new("More games") { Layer = Layers.Overlay, Components = [new Canvas { Order = 1 }, display, handler], Children = [window] };
    }

    static SceneObject Title()
    {
        var text = new Label(Looks.Title) { Text = "More games" };
        return new("Title")
        {
            Area = Area.Center(540, 92),
            Components = [text, new TextAnimateCurve { label = text, curve = hop.At, amplitudeMultiplier = 12, speed = 0.35f, rotationDampeningFactor = 0.5f }],
        };
    }

    static Template Group(Vector2 banner) => new(() => new("Row")
    {
        Area = Popup.Line(banner.Y + Between + Button),
        Components = [new Row { Spacing = Gap }],
    });

    static SceneObject Picture(Vector2 size)
    {
        var picture = new Image { TakesPointer = false };
        var way = Looks.AccentButton.Button("", Area.Bottom(Button / 2, size.X, Button));
        SceneObject banner = null!;
        return banner = new("Banner")
        {
            Area = Area.Center(size.X, size.Y + Between + Button),
            Components = [new ComponentEvents { onEnabled = new(() => banner.FadeTo(1, 0.1f, from: 0).Play()) }, new TovraSDK.Banner { bannerImg = picture, bannerBtn = way.Get<Button>()!, bannerBtnLabel = way.GetInChildren<Label>(inactiveToo: true)! }],
            Children =
            [
                new("Frame")
                {
                    Area = Area.Top(-size.Y / 2, size.X, size.Y),
                    Components = [new Mask { Radius = Radius }],
                    Children = [new("Picture") { Area = Area.Fill(), Components = [picture] }],
                },
                way,
            ],
        };
    }
}
