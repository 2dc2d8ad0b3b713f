namespace Velkard;

/// <summary>
/// Where the player buys knives for apples and chooses the one to play with. Of several in a scene only the first one is set up.
/// </summary>
public sealed partial class KnifeShop : Component
{
    readonly List<ShopItem> shopItems = [];
    bool unlockingRandom;

    /// <summary>The scene's shop.</summary>
    public static KnifeShop? intance { get => field.Alive(); private set; }

    /// <summary>The entry that was marked last.</summary>
    public static ShopItem? selectedItem { get => field.Alive(); internal set; }

    /// <summary>All knives; what is stored about a knife names its place in this list.</summary>
    public required IReadOnlyList<Template<Knife>> shopKnifeList { get; init; }

    /// <summary>How to make the entry of a knife.</summary>
    public required Template<ShopItem> shopKnifeTemplate { get; init; }

    /// <summary>The price of the knife that is marked.</summary>
    public int UnlockPrice { get; init; } = 250;

    /// <summary>The price of any locked knife.</summary>
    public int UnlockRandomPrice { get; init; } = 250;

    /// <summary>Played when a knife was bought.</summary>
    public SoundClip? onUnlocksfx { get; init; }

    /// <summary>Raised when a knife was bought.</summary>
    public Signal Unlocked { get; init; } = new();

    /// <summary>The marked entry, if any is.</summary>
    public ShopItem? selectedShopItem => shopItems.Find(static item => item.selected);

    /// <summary>Buys the marked knife.</summary>
    public void UnlockKnife()
    {
        if (unlockingRandom) return;
        if (GameManager.Apple < UnlockPrice) Refuse("You don't have enough apples!");
        else if (Shown.KnifeUnlock) Refuse("Item already unlocked!");
        else Buy(Shown, UnlockPrice);
    }

    /// <summary>Buys any of the locked knives.</summary>
    public void UnlockRandomKnife()
    {
        if (GameManager.Apple < UnlockRandomPrice) Refuse("You don't have enough apples...");
        else if (!unlockingRandom) UnlockRandomCoKnife();
    }

    /// <summary>Unlocks any of the locked knives for its price; without one, nothing happens.</summary>
    public void UnlockRandomCoKnife()
    {
        var locked = shopItems.FindAll(static item => !item.KnifeUnlock);
        if (locked.Count == 0) return;
        unlockingRandom = true;
        var item = locked[Chance.Int(0, locked.Count)];
        if (!item.selected) item.selected = true;
        Buy(item, UnlockRandomPrice);
        unlockingRandom = false;
    }

    /// <summary>For testers: gives 500 apples.</summary>
    public void AddApple()
    {
        GameManager.Apple += 500;
        if (bg.ActiveInScene) UpdateUI();
    }

    /// <summary>For testers: forgets all that the game has stored, and nothing of the app around it.</summary>
    public void ClearUserPrefs()
    {
        GameManager.Forget();
        foreach (var item in shopItems) Preferences.Delete(item.UnlockKey);
        Preferences.Save();
    }

    /// <summary>The shop starts before the game and the menu, which ask for the chosen knife when they start.</summary>
    protected override int StartOrder => -10;

    /// <inheritdoc/>
    protected override void Started()
    {
        if (intance is not null) return;
        intance = this;
        Setup();
    }

    void Buy(ShopItem item, int price)
    {
        GameManager.Apple -= price;
        item.KnifeUnlock = true;
        item.UpdateUIColor();
        GameManager.SelectedKnifeIndex = item.index;
        UpdateUI();
        SoundManager.instance?.PlaySingle(onUnlocksfx, 1);
        Unlocked.Raise();
    }

    static void Refuse(string why)
    {
        Toast.instance?.ShowMessage(why, 1.5f);
        SoundManager.instance?.PlaybtnSfx();
    }
}
