namespace Velkard;

/// <summary>The menu around the game: a gift of apples every eight hours, and the ways to the shop and the settings.</summary>
public sealed class MainMenu : Component
{
    const float BlinkTime = 0.4f, Faint = 0.4f, GiftTime = 2;

    /// <summary>The menu of the latest scene.</summary>
    public static MainMenu? intance { get => field.Alive(); private set; }

    /// <summary>The button that takes the gift.</summary>
    public required Button giftButton { get; init; }

    /// <summary>The label that says when the gift comes.</summary>
    public required Label giftLable { get; init; }

    /// <summary>What blinks while the gift waits.</summary>
    public required SceneObject giftLableCanvasGroup { get; init; }

    /// <summary>What lies over everything else while a gift is given.</summary>
    public required SceneObject giftBlackScreen { get; init; }

    /// <summary>The effect that is seen while a gift is given.</summary>
    public Template? giftParticle { get; init; }

    /// <summary>The sound of a gift that is given.</summary>
    public SoundClip? giftSfx { get; init; }

    /// <summary>Shows the knife that is played with.</summary>
    public Image? selectedKnifeImage { get; init; }

    /// <summary>Minutes from one gift to the next.</summary>
    public int timeForNextGift { get; init; } = 480;

    /// <summary>The least number of apples in a gift.</summary>
    public int minGiftApple { get; init; } = 40;

    /// <summary>A gift has fewer apples than this.</summary>
    public int maxGiftApple { get; init; } = 70;

    /// <summary>Plays a click for the button that begins the game; the scene itself sees to the rest.</summary>
    public void OnPlayClick() => SoundManager.instance?.PlaybtnSfx();

    /// <summary>Called when the player wants to rate the game.</summary>
    public void RateGame()
    {
        SoundManager.instance?.PlaybtnSfx();
        CUtils.OpenStore();
    }

    /// <summary>Gives the player the gift.</summary>
    public void OnGiftClick()
    {
        SoundManager.instance?.PlaybtnSfx();
        var apples = Chance.Int(minGiftApple, maxGiftApple);
        Toast.instance?.ShowMessage($"You got {apples} apples", 1.5f);
        GameManager.Apple += apples;
        GameManager.NextGiftTime = App.Clock.GetUtcNow().AddMinutes(timeForNextGift);
        updateGiftStatus();
        giftBlackScreen.Active = true;
        giftParticle?.Spawn(giftBlackScreen);
        SoundManager.instance?.PlaySingle(giftSfx, 1);
        After(GiftTime, HideGiftParticle);
    }

    /// <summary>Opens the shop.</summary>
    public void OpenShopUI()
    {
        SoundManager.instance?.PlaybtnSfx();
        KnifeShop.intance?.ShowShop();
    }

    /// <summary>Opens the settings.</summary>
    public void OpenSettingUI()
    {
        SoundManager.instance?.PlaybtnSfx();
        SettingUI.intance?.ShowUI();
    }

    protected override void Created() => intance = this;

    protected override void Started()
    {
        CUtils.ShowInterstitialAd();
        updateGiftStatus();
        Every(1, updateGiftStatus);
        KnifeShop.intance?.UpdateUI();
    }

    void updateGiftStatus()
    {
        // No gift is further away, so the clock was wrong when the last one was taken.
        if (GameManager.RemendingTimeSpanForGift > TimeSpan.FromMinutes(timeForNextGift)) GameManager.NextGiftTime = App.Clock.GetUtcNow();
        var isThere = GameManager.GiftAvalible;
        giftButton.Interactable = isThere;
        // The second that has begun doesn't count any more.
        giftLable.Text = isThere ? "READY!" : (GameManager.RemendingTimeSpanForGift - TimeSpan.FromTicks(1)).ToString(@"hh\:mm\:ss");
        if (isThere) giftLableCanvasGroup.FadeTo(Faint, BlinkTime, Steps).Then(giftLableCanvasGroup.FadeTo(1, BlinkTime, Steps)).Play();
    }

    // The gift can wait for hours, and for a smooth fade the whole screen would be painted all that time.
    static float Steps(float t) => MathF.Ceiling(t * 2) / 2;

    void HideGiftParticle() => giftBlackScreen.Active = false;
}
