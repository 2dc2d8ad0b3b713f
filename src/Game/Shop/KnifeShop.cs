namespace Velkard;

/// <summary>
/// Where the player buys knives for apples and chooses the one to play with. Of several in a scene only the first one is set up.
/// </summary>
public sealed class KnifeShop : Component
{
    // A draw: how many knives the frame hops over, and how long it stays on each.
    const int Hops = 9;
    const float FirstHop = 0.04f, Slower = 0.015f;

    readonly List<ShopItem> shopItems = [];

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

    /// <summary>Whether the player watches which knife chance has chosen.</summary>
    internal bool unlockingRandom { get; private set; }

    /// <summary>The marked entry, if any is.</summary>
    public ShopItem? selectedShopItem => shopItems.Find(static item => item.selected);

    /// <summary>Buys the marked knife.</summary>
    public void UnlockKnife()
    {
        if (unlockingRandom) return;
        if (GameManager.Apple < UnlockPrice) Refuse("You don't have enough apples!");
        else if (Shown.KnifeUnlock) Refuse("Item already unlocked!");
        else
        {
            Buy(Shown, UnlockPrice);
            Show(Shown);
        }
    }

    /// <summary>Buys any of the locked knives.</summary>
    public void UnlockRandomKnife()
    {
        if (GameManager.Apple < UnlockRandomPrice) Refuse("You don't have enough apples...");
        else if (!unlockingRandom) UnlockRandomCoKnife();
    }

    /// <summary>Unlocks any of the locked knives for its price, then lets the player see which one; without one, nothing happens.</summary>
    public void UnlockRandomCoKnife()
    {
        var locked = shopItems.FindAll(static item => !item.KnifeUnlock);
        if (locked.Count == 0) return;
        var place = Chance.Int(0, locked.Count);
        Buy(locked[place], UnlockRandomPrice);
        Run(Draw(locked, place));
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

    protected override void Started()
    {
        if (intance is not null) return;
        intance = this;
        Setup();
    }

    void Buy(ShopItem item, int price)
    {
        GameManager.Apple -= price;
        appleLbl?.Text = $"{GameManager.Apple}";
        item.KnifeUnlock = true;
        GameManager.SelectedKnifeIndex = item.index;
    }

    // The frame hops towards the knife that the player has already.
    IEnumerator<Wait> Draw(List<ShopItem> locked, int place)
    {
        unlockingRandom = true;
        for (var hop = 0; hop < Hops && locked.Count > 1; hop++)
        {
            locked[(place + hop + 1 + (locked.Count - 1) * Hops) % locked.Count].selected = true; // The last one is the knife.
            SoundManager.instance?.PlaybtnSfx();
            yield return Wait.RealSeconds(FirstHop + hop * Slower);
        }
        unlockingRandom = false;
        locked[place].selected = true;
        Show(locked[place]);
    }

    void Show(ShopItem item)
    {
        item.UpdateUIColor();
        UpdateUI();
        SoundManager.instance?.PlaySingle(onUnlocksfx, 1);
        Unlocked.Raise();
    }

    static void Refuse(string why)
    {
        Toast.instance?.ShowMessage(why, 1.5f);
        SoundManager.instance?.PlaybtnSfx();
    }

    // What is seen of the shop.

    /// <summary>What is shown and hidden: the shop's panel with all that is on it.</summary>
    public required SceneObject shopUIParent { get; init; }

    /// <summary>What lies behind the panel.</summary>
    public required SceneObject bg { get; init; }

    /// <summary>Where the entries are placed.</summary>
    public required SceneObject shopPageContent { get; init; }

    /// <summary>Shows how many knives the player has, and of how many.</summary>
    public required Label unlockKnifeCounterLbl { get; init; }

    /// <summary>Shows how many apples the player has.</summary>
    public Label? appleLbl { get; init; }

    /// <summary>Buys the marked knife; a label in it shows the price.</summary>
    public required Button unlockNowBtn { get; init; }

    /// <summary>Buys any locked knife; a label in it shows the price.</summary>
    public required Button unlockRandomBtn { get; init; }

    /// <summary>The large picture of the knife on show, once the player has it.</summary>
    public required Image selectedKnifeImageUnlock { get; init; }

    /// <summary>The large picture of the knife on show, as long as it is locked.</summary>
    public required Image selectedKnifeImageLock { get; init; }

    /// <summary>Another picture of the knife on show.</summary>
    public Image? dashboardKnife { get; init; }

    /// <summary>Seen behind the knife on show, once the player has it.</summary>
    public SceneObject? knifeBackeffect1 { get; init; }

    /// <inheritdoc cref="knifeBackeffect1"/>
    public SceneObject? knifeBackeffect2 { get; init; }

    // The entry that the panel is about; after the start of some scenes none is marked.
    ShopItem Shown => selectedShopItem ?? Chosen;

    ShopItem Chosen => shopItems[GameManager.SelectedKnifeIndex is var index && index >= 0 && index < shopItems.Count ? index : 0];

    /// <summary>Opens the shop.</summary>
    public void ShowShop()
    {
        shopUIParent.Active = bg.Active = true;
        if (!Chosen.selected) Chosen.selected = true;
        UpdateUI();
        CUtils.ShowInterstitialAd();
    }

    /// <summary>Closes the shop.</summary>
    public void CloseShop() => shopUIParent.Active = false;

    /// <summary>Brings the panel up to date, and takes the chosen knife into the game.</summary>
    public void UpdateUI()
    {
        var (item, isUnlocked) = (Shown, Shown.KnifeUnlock);
        selectedKnifeImageUnlock.Sprite = selectedKnifeImageLock.Sprite = item.Picture;
        dashboardKnife?.Sprite = item.Picture;
        selectedKnifeImageUnlock.Object.Active = isUnlocked;
        selectedKnifeImageLock.Object.Active = !isUnlocked;
        knifeBackeffect1?.Active = isUnlocked;
        knifeBackeffect2?.Active = isUnlocked;

        var unlocked = shopItems.Count(static entry => entry.KnifeUnlock);
        unlockKnifeCounterLbl.Text = $"{unlocked}/{shopItems.Count}";
        appleLbl?.Text = $"{GameManager.Apple}";
        unlockNowBtn.Interactable = unlockRandomBtn.Interactable = GameManager.Apple >= UnlockRandomPrice && unlocked < shopItems.Count;

        GameManager.selectedKnifeTemplate = Chosen.knifeRef;
        MainMenu.intance?.selectedKnifeImage?.Sprite = Chosen.Picture;
    }

    void Setup()
    {
        ShowPrice(unlockNowBtn, UnlockPrice);
        ShowPrice(unlockRandomBtn, UnlockRandomPrice);
        for (var i = 0; i < shopKnifeList.Count; i++)
        {
            var item = shopKnifeTemplate.Spawn(shopPageContent);
            item.setup(i, this);
            item.Object.Name = $"{i}";
            shopItems.Add(item);
        }
        if (!SceneChecker.IsDashboardActive) Chosen.OnClick();
    }

    static void ShowPrice(Button button, int price) => button.GetInChildren<Label>(inactiveToo: true)!.Text = $"{price}";
}
