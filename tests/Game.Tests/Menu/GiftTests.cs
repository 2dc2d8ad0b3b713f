namespace Game.Tests.Menu;

public class GiftTests
{
    static readonly DateTimeOffset noon = new(2026, 7, 1, 12, 0, 0, TimeSpan.Zero);

    [Fact]
    public void A_gift_comes_every_eight_hours_whether_or_not_the_game_runs()
    {
        var folder = Directory.CreateTempSubdirectory();
        try
        {
            using (var app = new Headless(now: noon, storage: folder.FullName))
            {
                var menu = Open();
                app.Step(2);
                Assert.Equal(("READY!", true), State(menu));

                menu.OnGiftClick();
                Assert.InRange(GameManager.Apple, 40, 69);
                Assert.Equal(("07:59:59", false), State(menu));
                Assert.True(menu.giftBlackScreen.Active);
                app.Run(2.1);
                Assert.Equal(("07:59:58", false), State(menu));
                Assert.False(menu.giftBlackScreen.Active);

                menu.Object.Active = false; // The player looks at something else meanwhile.
                app.Run(10);
                menu.Object.Active = true;
                app.Run(1.5);
                Assert.Equal(("07:59:46", false), State(menu));
            }
            foreach (var (hours, expected) in new[] { (7.5, ("00:30:00", false)), (8.01, ("READY!", true)), (-30 * 24, ("READY!", true)) }) // The last clock is right again.
            {
                using var app = new Headless(now: noon.AddHours(hours), storage: folder.FullName);
                var menu = Open();
                app.Step(2);
                Assert.Equal(expected, State(menu));
                Assert.InRange(GameManager.Apple, 40, 69);
            }
        }
        finally
        {
            folder.Delete(recursive: true);
        }
    }

    [Theory]
    [InlineData("soon")]
    [InlineData("-5")]
    [InlineData("9223372036854775807")]
    public void An_unreadable_time_is_a_gift(string stored)
    {
        using var app = new Headless();
        Preferences.SetText("LastBonusTime", stored);
        Assert.True(GameManager.GiftAvalible);
    }

    static (string, bool) State(MainMenu menu) => (menu.giftLable.Text, menu.giftButton.Interactable);

    static MainMenu Open()
    {
        var (button, label, black) = (new SceneObject("Gift"), new SceneObject("Time"), new SceneObject("Black") { Active = false });
        var menu = new MainMenu
        {
            giftButton = button.Add<Button>(), giftLable = label.Add<Label>(), giftLableCanvasGroup = label, giftBlackScreen = black,
        };
        Scenes.Active.Add(new("Menu") { Components = [menu], Children = [button, label, black] });
        return menu;
    }
}
