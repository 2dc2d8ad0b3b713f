using Pelmora.Game;

namespace Pelmora.Menus;

/// <summary>The knife shop: a knife in large, all knives side by side, and two ways to buy one.</summary>
static class ShopScreen
{
    // The panel leaves the lowest part of the picture to a banner.
    const float Width = 1000, Height = 1640, Up = 50;
    const float Room = 930, Gap = 24, Heading = 74, HeadingHeight = 92;

    // The price must stay readable when it is too high.
    static readonly ControlLook bright = new() { Disabled = Color.White };

    public static IEnumerable<string> Pictures => [.. KnifeTable.Pictures, .. Showcase.Pictures];

    /// <summary>The shop, closed.</summary>
    public static SceneObject Build()
    {
        KnifeShop shop = null!;
        var (showcase, counter, apples) = (new Showcase(), new Label(Looks.Strong), new Label(Looks.Strong));
        var unlock = Purchase("Unlock", Looks.GoButton, -1, () => shop.UnlockKnife());
        var random = Purchase("Random", Looks.AccentButton, 1, () => shop.UnlockRandomKnife());
        var knives = new SceneObject("Knives")
        {
            Area = Area.Top(-1054, Room, 756),
            Components = [new Grid { Columns = 4, Cell = new(219, 240), Spacing = new(18) }],
        };
        var balance = Pill(apples, Area.Top(-Heading, 220, 76, -Room / 2 + 110));
        apples.Object.Add(new RunningNumber());
        var panel = new SceneObject("Panel")
        {
            Area = Area.Center(Width, Height, 0, Up),
            Components = [new Image { Box = Looks.Card }],
            Children =
            [
                balance,
                Looks.Title.Label("Knives", Area.Top(-Heading, 400, 90)),
                Icons.Button("close", Area.Top(-Heading, HeadingHeight, HeadingHeight, (Room - HeadingHeight) / 2), () => shop.CloseShop()).OnEscape(),
                showcase.Build(Area.Top(-398, Room, 508), counter),
                knives, unlock, random,
            ],
        };
        var ground = new SceneObject("Ground") { Area = Area.Fill(), Components = [new Wall.Next()] };
        var window = new SceneObject("Shop")
        {
            Active = false,
            Components = [new PopOut { Panel = panel }, new PopIn { Panel = panel }, new Canvas { Order = Layers.Overlay, HidesAllBelow = true }],
            Children = [ground, panel],
        };
        shop = new()
        {
            shopUIParent = window, bg = ground,
            UnlockRandomPrice = 100, shopKnifeList = KnifeTable.All, shopKnifeTemplate = ShopEntry.Template, shopPageContent = knives,
            unlockKnifeCounterLbl = counter, appleLbl = apples, unlockNowBtn = unlock.Get<Button>()!, unlockRandomBtn = random.Get<Button>()!,
            selectedKnifeImageUnlock = showcase.Knife, selectedKnifeImageLock = showcase.LockedKnife,
            knifeBackeffect1 = showcase.Light, knifeBackeffect2 = showcase.Sparkles,
            onUnlocksfx = Sounds.Unlock, Unlocked = new(showcase.Celebrate),
        };
        return new("Knife shop") { Components = [shop], Children = [window] };
    }

    /// <summary>A button with a price on it. The price comes first: the shop writes it into the first label.</summary>
    static SceneObject Purchase(string name, ButtonStyle style, int side, Action clicked)
    {
        var price = new Label(Looks.Strong);
        return new(name)
        {
            Area = Area.Bottom(112, (Room - Gap) / 2, 136, side * (Room + Gap) / 4),
            Components = [new Image { Box = style.Box }, new Button { Look = bright, Clicked = new(clicked) }, new Affordable { Price = price }],
            Children =
            [
                Pill(price, Area.At(Align.Right, Align.Right, 188, 84, -26)),
                new("Caption") { Area = Area.Fill(20, 0, 214, 0), Components = [new Label(style.Caption) { Text = name }] },
            ],
        };
    }

    static SceneObject Pill(Label number, Area area) => new("Pill")
    {
        Area = area,
        Components = [new Image { Box = new(Looks.Ink.WithAlpha(0.9f)) { Radius = 44 }, TakesPointer = false }],
        Children =
        [
            new("Apples")
            {
                Area = Area.Fill(10, 0, 14, 0),
                Components = [new Row { Spacing = 10 }],
                Children = [Icons.Apples(Area.Center(56, 56)), Word.Of(number)],
            },
        ],
    };
}
