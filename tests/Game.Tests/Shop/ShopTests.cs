/*
 * Checks buying, drawing and choosing knives in KnifeShop. Each test stores apples or unlocked
 * knives in Preferences where it needs them, builds a shop of four knives with TestShop.Open, and
 * presses its buttons by calling its methods. Two things are told apart throughout: the marked
 * entry, which is only looked at, and the selected knife, which the game plays with.
 */
namespace Game.Tests.Shop;

public class ShopTests
{
    [Fact]
    public void A_new_player_has_the_first_knife()
    {
        using var app = new Headless();
        var shop = TestShop.Open(app);

        Assert.Equal("1/4", shop.unlockKnifeCounterLbl.Text);
        Assert.Same(shop.shopKnifeList[0], GameManager.selectedKnifeTemplate);
        Assert.Equal([0], shop.Marked());
        // The marked knife is already owned, so there is nothing to buy.
        Assert.False(shop.unlockNowBtn.Interactable);
    }

    /// <summary>
    /// With 249 apples the button is off, one short of the price. With 250 the knife is bought and
    /// 0 are left. In the last row 250 covers the random price of 200 but not the price of 300, so
    /// the button can be pressed and UnlockKnife itself refuses.
    /// </summary>
    [Theory]
    [InlineData(249, 250, 250, false, false, "")]
    [InlineData(250, 250, 250, true, true, "")]
    [InlineData(250, 300, 200, true, false, "You don't have enough apples!")]
    public void The_marked_knife_is_bought_for_its_price(int apples, int price, int randomPrice, bool canTry, bool isBought, string message)
    {
        using var app = new Headless();
        Preferences.SetInt("Player's Apple", apples);
        var shop = TestShop.Open(app, price: price, randomPrice: randomPrice);
        shop.Tap(2);
        Assert.Equal([2], shop.Marked());
        Assert.Same(shop.shopKnifeList[0], GameManager.selectedKnifeTemplate); // The marked knife is only looked at.

        Assert.Equal(canTry, shop.unlockNowBtn.Interactable);
        if (canTry) shop.UnlockKnife();

        Assert.Equal(isBought ? apples - price : apples, GameManager.Apple);
        Assert.Equal(isBought ? "2/4" : "1/4", shop.unlockKnifeCounterLbl.Text);
        Assert.Same(shop.shopKnifeList[isBought ? 2 : 0], GameManager.selectedKnifeTemplate);
        Assert.Equal(message, TestShop.Message);
    }

    [Fact]
    public void A_knife_is_never_paid_twice()
    {
        using var app = new Headless();
        Preferences.SetInt("Player's Apple", 1000);
        var shop = TestShop.Open(app);

        // Nothing was tapped, so the marked knife is the first one, which a new player owns.
        shop.UnlockKnife();

        Assert.Equal("Item already unlocked!", TestShop.Message);
        Assert.Equal(1000, GameManager.Apple);
    }

    [Fact]
    public void Chance_gives_each_locked_knife_once_and_then_takes_nothing()
    {
        using var app = new Headless();
        Preferences.SetInt("Player's Apple", 1100);
        var shop = TestShop.Open(app);
        // It starts with the first knife, so Add fails as soon as a draw gives a knife that is
        // already owned.
        var played = new HashSet<object?> { GameManager.selectedKnifeTemplate };

        for (var i = 0; i < 3; i++)
        {
            shop.UnlockRandomKnife();
            // A draw takes time and ignores presses until it ends, so the next one has to wait.
            app.Run(1);
            Assert.True(played.Add(GameManager.selectedKnifeTemplate));
        }
        Assert.False(shop.unlockRandomBtn.Interactable);
        shop.UnlockRandomKnife();

        // Three draws cost 750 of the 1100 apples. The 350 left would pay for another, so the
        // button is off because no knife is locked any more, not for want of apples.
        Assert.Equal((350, "4/4"), (GameManager.Apple, shop.unlockKnifeCounterLbl.Text));
    }

    [Fact]
    public void A_draw_ends_at_the_knife_that_was_paid_for_at_the_press()
    {
        using var app = new Headless();
        Preferences.SetInt("Player's Apple", 1000);
        var shop = TestShop.Open(app);

        shop.UnlockRandomKnife();
        // The choice and the purchase are stored at the press; the moving mark that follows only
        // leads up to them.
        var drawn = GameManager.SelectedKnifeIndex;
        Assert.True(Preferences.Has($"KnifeUnlock_{drawn}"));

        var hops = new List<int>();
        for (var frame = 0; frame < 60; frame++, app.Step())
        {
            // An empty list gives 0 here, so a mark still on knife 0 at the start is not taken for
            // a hop. A 0 in the list would mean that the mark went back there.
            if (shop.Marked().Single() is var marked && hops.LastOrDefault() != marked) hops.Add(marked);
            // The presses stop halfway, since one that came after the end of the draw would
            // rightly buy another knife.
            if (frame > 30) continue;
            shop.Tap(0); // Nothing that is pressed meanwhile changes it.
            shop.UnlockKnife();
            shop.UnlockRandomKnife();
        }

        // Of all these presses only the first was paid: 1000 - 250 = 750.
        Assert.Equal((750, drawn), (GameManager.Apple, GameManager.SelectedKnifeIndex));
        Assert.Equal(drawn, hops[^1]);
        Assert.True(hops.Count > 6 && !hops.Contains(0));
        Assert.Same(shop.shopKnifeList[drawn], GameManager.selectedKnifeTemplate);
    }

    /// <summary>
    /// 77 lies beyond the four knives and -1 before them; both fall back to the first knife.
    /// </summary>
    [Theory]
    [InlineData(2, 2)]
    [InlineData(77, 0)]
    [InlineData(-1, 0)]
    public void On_the_dashboard_nothing_is_marked_and_the_stored_knife_is_shown(int stored, int shown)
    {
        using var app = new Headless();
        (GameManager.SelectedKnifeIndex, GameManager.Apple) = (stored, 250);
        Preferences.SetInt("KnifeUnlock_2", 1);
        var shop = TestShop.Open(app, scene: "dashboard");
        Assert.Empty(shop.Marked());

        shop.UpdateUI();
        Assert.Same(shop.shopKnifeList[shown], GameManager.selectedKnifeTemplate);
        // The two are the first knife, owned without being stored, and knife 2, stored above.
        Assert.Equal("2/4", shop.unlockKnifeCounterLbl.Text);

        shop.ShowShop();
        Assert.Equal([shown], shop.Marked());
    }

    [Fact]
    public void Forgetting_the_game_keeps_what_the_app_has_stored()
    {
        using var app = new Headless();
        (GameManager.Apple, GameManager.Stage) = (700, 9);
        Preferences.SetInt("KnifeUnlock_2", 1);
        Preferences.SetText("device", "me");
        var shop = TestShop.Open(app);

        // Only the game's own keys go. Emptying the whole storage would also take the device
        // entry.
        shop.ClearUserPrefs();

        Assert.Equal("me", Preferences.GetText("device"));
        Assert.Equal(0, GameManager.Apple);
        Assert.False(Preferences.Has("OpenLevel") || Preferences.Has("KnifeUnlock_2"));
    }
}
