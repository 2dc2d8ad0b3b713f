namespace Velkard;

// What is seen of the shop.
public sealed partial class KnifeShop
{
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
