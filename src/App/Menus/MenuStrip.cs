using Pelmora.Game;

namespace Pelmora.Menus;

/// <summary>The ways to gift, shop and settings, side by side.</summary>
static class MenuStrip
{
    /// <summary>The room between two tiles.</summary>
    public const float Gap = 20;

    static readonly TextStyle caption = Looks.Strong with { Size = 34 };

    /// <param name="giftScreen">What is shown while a gift is given; see <see cref="GiftScreen"/>.</param>
    /// <param name="more">Other ways that the scene has.</param>
    public static SceneObject Build(SceneObject giftScreen, params IReadOnlyList<SceneObject> more)
    {
        MainMenu menu = null!;
        var (ready, apples) = (new Label(caption) { Color = Looks.Accent }, new Label(Looks.Strong));
        var knife = new Image { KeepsAspect = true, TakesPointer = false };
        var blinking = Caption(new SceneObject("Time") { Area = Area.Fill(), Components = [ready] });
        var gift = Tile("Gift", Area.Fill(), () => menu.OnGiftClick(), Icons.Icon("gift", Picture));
        var balance = Balance(apples, giftScreen);
        menu = new()
        {
            giftButton = gift.Get<Button>()!, giftLable = ready, giftLableCanvasGroup = blinking, giftBlackScreen = giftScreen,
            giftParticle = GiftScreen.Shower(balance.GetInChildren<ScaleOnEventEffect>()!), giftSfx = Sounds.Gift, selectedKnifeImage = knife,
        };
        return new("Menu strip")
        {
            Area = Area.Center(980, 200),
            Components = [menu, new GeneralFunction { appleLbl = apples }, new Row { Spacing = Gap, StretchesWidth = true, StretchesHeight = true }],
            Children =
            [
                // The time lies beside the button, not in it, so that it can be read while the button is dim.
                new("Gift and time") { Area = Cell, Children = [gift, blinking] },
                Tile("Shop", Cell, menu.OpenShopUI,
                    new("Knife") { Area = Area.Top(-86, 160, 160, -6), LocalAngle = -50, Components = [knife] },
                    Caption(caption.Label("Shop", Area.Fill())), balance),
                Tile("Settings", "settings", Cell, menu.OpenSettingUI),
                .. more,
            ],
        };
    }

    /// <summary>The apples that can be spent, on the corner of the shop; those of a gift count once they have flown there.</summary>
    static SceneObject Balance(Label apples, SceneObject giftScreen)
    {
        var (apple, number) = (Icons.Apples(Area.Center(44, 44)), Word.Of(apples));
        apple.Add(new ScaleOnEventEffect { scaleFactorOnHit = 0.12f, maxScaleFactor = 1.5f, scaleDecayPerSecond = 2, impactSounds = [Sounds.Apple], minSoundDelay = 0.07f });
        number.Add(new RunningNumber { Wait = () => giftScreen.Active ? GiftScreen.Arrival : 0 });
        return new("Balance")
        {
            Area = Area.At(Align.TopRight, Align.Right, 130, 56, 10, -10),
            Components = [new Image { Box = Looks.Inset, TakesPointer = false }, new Row { Padding = new(16, 0, 20, 0), Spacing = 10 }, new FitToContent { Width = true, Height = false }],
            Children = [apple, number],
        };
    }

    /// <summary>A tile with an icon and its name.</summary>
    public static SceneObject Tile(string name, string icon, Area area, Action clicked) =>
        Tile(name, area, clicked, Icons.Icon(icon, Picture), Caption(caption.Label(name, Area.Fill())));

    // The row widens each cell until the strip is full.
    static Area Cell => Area.Center(300, 200);

    static Area Picture => Area.Top(-78, 124, 124);

    static SceneObject Caption(params SceneObject[] content) => new("Caption") { Area = Area.Bottom(42, 280, 56), Children = content };

    static SceneObject Tile(string name, Area area, Action clicked, params SceneObject[] content) => new(name)
    {
        Components = [new Image { Box = Looks.QuietButton.Box }, new Button { Clicked = new(clicked) }],
        Area = area,
        Children = content,
    };
}
