namespace Velkard;

/// <summary>The entry of a knife in the shop.</summary>
public sealed class ShopItem : Component
{
    /// <summary>The ground of the entry.</summary>
    public required Image bgImage { get; init; }

    /// <summary>
    /// The picture of the knife. Its first child is an image in the shape of the same knife, which lies over it while it is locked.
    /// </summary>
    public required Image knifeImage { get; init; }

    /// <summary>The mark of the selected entry.</summary>
    public required SceneObject selectIamge { get; init; }

    /// <summary>The colour of the entry's ground when the player has the knife.</summary>
    public Color unlockKnifeBGColor { get; init; }

    /// <summary>The colour of the entry's ground while the knife is locked.</summary>
    public Color lockKnifeBGColor { get; init; }

    /// <summary>The colour of the entry's ground once the player has confirmed the knife.</summary>
    public Color selectedKnifeBGColor { get; init; }

    /// <summary>The colour of the image over the knife when the player has it; the image is hidden then.</summary>
    public Color unlockKnifeColor { get; init; }

    /// <summary>The colour of the image over the knife while it is locked.</summary>
    public Color lockKnifeColor { get; init; }

    /// <summary>Played when an unlocked knife was chosen.</summary>
    public SoundClip? unlockKnifesfx { get; init; }

    /// <summary>Played when a locked knife was marked.</summary>
    public SoundClip? lockKnifesfx { get; init; }

    /// <summary>Played when the player confirms the knife that is marked already.</summary>
    public SoundClip? confirmKnifeSfx { get; init; }

    /// <summary>The place of the knife in the shop's list.</summary>
    public int index { get; private set; }

    /// <summary>The shop that the entry belongs to.</summary>
    public KnifeShop shopRef { get; private set; } = null!;

    /// <summary>The knife that the entry offers.</summary>
    public Template<Knife> knifeRef { get; private set; } = null!;

    /// <summary>Whether the entry is marked; marking it takes the mark from the one before.</summary>
    public bool selected
    {
        get => selectIamge.Active;
        set
        {
            if (value)
            {
                KnifeShop.selectedItem?.selected = false;
                KnifeShop.selectedItem = this;
            }
            selectIamge.Active = value;
        }
    }

    /// <summary>Whether the player has the knife; the first one belongs to everybody.</summary>
    public bool KnifeUnlock
    {
        get => index == 0 || CUtils.GetBool(UnlockKey, false);
        set => CUtils.SetBool(UnlockKey, value);
    }

    internal string UnlockKey => $"KnifeUnlock_{index}";

    internal Sprite? Picture => knifeRef.Sample.Get<SpriteRenderer>()?.Sprite;

    Image Cover => knifeImage.Object.Children[0].Get<Image>()!;

    /// <summary>Becomes the entry of a knife.</summary>
    public void setup(int i, KnifeShop shop)
    {
        (index, shopRef, knifeRef) = (i, shop, shop.shopKnifeList[i]);
        knifeImage.Sprite = Cover.Sprite = Picture;
        UpdateUIColor();
    }

    /// <summary>Marks the entry and, if the player has the knife, takes it into the game.</summary>
    public void OnClick()
    {
        if (shopRef.unlockingRandom) return;
        var isUnlocked = KnifeUnlock;
        if (selected && isUnlocked)
        {
            bgImage.Color = selectedKnifeBGColor;
            Play(confirmKnifeSfx);
        }
        if (!selected)
        {
            selected = true;
            if (!isUnlocked) Play(lockKnifesfx);
        }
        if (!isUnlocked) return;
        GameManager.SelectedKnifeIndex = index;
        Play(unlockKnifesfx);
        shopRef.UpdateUI();
    }

    /// <summary>Shows whether the knife is locked.</summary>
    public void UpdateUIColor()
    {
        var isUnlocked = KnifeUnlock;
        bgImage.Color = isUnlocked ? unlockKnifeBGColor : lockKnifeBGColor;
        Cover.Color = isUnlocked ? unlockKnifeColor : lockKnifeColor;
        Cover.Object.Active = !isUnlocked;
    }

    // The shop marks the chosen knife also while nobody sees it.
    void Play(SoundClip? clip)
    {
        if (Object.ActiveInScene) SoundManager.instance?.PlaySingle(clip, 1);
    }
}
