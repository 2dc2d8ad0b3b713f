/*
 * Builds a KnifeShop in code, with bare objects in place of its pictures and buttons, and loads it
 * as a scene. Open returns the shop once it is running; Tap and Marked then work on the entries
 * that it has made below shopPageContent. A toast lies in the same scene, so that Message can read
 * what the shop told the player.
 */
namespace Game.Tests.Shop;

/// <summary>A shop of four knives without looks.</summary>
static class TestShop
{
    /// <summary>What the player was told last.</summary>
    public static string Message => Toast.instance!.messageTransform.Get<Label>()!.Text;

    /// <summary>
    /// The scene's name matters: in "dashboard" no entry is marked until the shop is shown, in
    /// "game" one is marked at once.
    /// </summary>
    public static KnifeShop Open(Headless app, string scene = "game", int price = 250, int randomPrice = 250)
    {
        // This query makes new templates each time it is read. It is read once, into
        // shopKnifeList, so tests can compare the selected template with a list entry by identity.
        var knives = Enumerable.Range(0, 4).Select(i => new Template<Knife>(() => new($"Knife {i}") { Components = [new SpriteRenderer(), new Knife()] }));
        var (page, panel) = (new SceneObject("Page"), new SceneObject("Panel"));
        var shop = new KnifeShop
        {
            shopKnifeList = [.. knives], shopKnifeTemplate = entry, UnlockPrice = price, UnlockRandomPrice = randomPrice,
            shopPageContent = page, shopUIParent = panel, bg = panel,
            unlockKnifeCounterLbl = new(), unlockNowBtn = Priced(), unlockRandomBtn = Priced(),
            selectedKnifeImageUnlock = Placed(new Image()), selectedKnifeImageLock = Placed(new Image()),
        };
        // The scene is given this very shop rather than a new one, so what Open returns is what
        // runs.
        Scenes.Add(new(scene, () => [new("Shop") { Components = [shop], Children = [panel, page] }, Setup.Toast()]));
        app.Load(scene);
        return shop;
    }

    public static void Tap(this KnifeShop shop, int knife) => shop.shopPageContent.Children[knife].Get<ShopItem>()!.OnClick();

    /// <summary>
    /// The entries are looked at when the result is enumerated, not when this is called.
    /// </summary>
    public static IEnumerable<int> Marked(this KnifeShop shop) =>
        shop.shopPageContent.Children.Select(thing => thing.Get<ShopItem>()!).Where(item => item.selected).Select(item => item.index);

    static readonly Template<ShopItem> entry = new(() =>
    {
        var (mark, knife) = (new SceneObject("Mark") { Active = false }, new Image());
        return new("Entry")
        {
            Components = [new ShopItem { bgImage = Placed(new Image()), knifeImage = knife, selectIamge = mark }],
            Children = [new("Knife") { Components = [knife], Children = [new("Cover") { Components = [new Image()] }] }, mark],
        };
    });

    static Button Priced()
    {
        var button = Placed(new Button());
        button.Object.Add(new SceneObject("Price") { Components = [new Label()] });
        return button;
    }

    /// <summary>
    /// A component needs an object to sit on before its Object can be used, as Priced does.
    /// </summary>
    static T Placed<T>(T component) where T : Component => new SceneObject().Add(component);
}
