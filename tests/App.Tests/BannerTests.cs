
namespace Pelmora.Tests;

public sealed class BannerTests : IDisposable
{
    readonly Headless app = new();
    readonly List<string> pressed = [];

    static Banner? Shown => Scenes.Find<Banner>();

    public BannerTests()
    {
        AppScenes.AddAll();
        app.Load("gallery");
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void It_waits_above_everything_until_it_is_pressed(bool byKey)
    {
        Time.Scale = 0;
        Show("first");
        new Alert("An alert", "It covers the screen.", cancelable: true).SetPositiveButton("Okay", null, dismissOnClick: true).Show();
        app.Load("gallery");
        app.Run(30);
        if (byKey) app.Tap(Key.Up);
        else app.ClickOn(Shown!.Object);
        app.Tap(Key.Up);
        Assert.Equal(["first"], pressed);
        app.Run(1.2);
        Assert.Null(Shown);
    }

    [Fact]
    public void It_can_be_swiped_away_and_presses_beside_it_pass()
    {
        Show("first");
        app.Run(1);
        var panel = Shown!.Object;
        var (middle, rest) = (Canvas.ToPicture(panel, panel.Area!.Bounds.Center), panel.Area.Position);
        app.Drag(middle, middle + new Vector2(0, 20));
        app.Drag(middle, middle - new Vector2(0, 200));
        app.Click(new(270, 400));
        app.Run(1);
        Assert.Equal(rest, panel.Area.Position);

        app.Drag(middle, middle + new Vector2(100, 0));
        app.Run(1);
        Assert.Null(Shown);
        Assert.Empty(pressed);
    }

    [Fact]
    public void A_newer_one_takes_its_place()
    {
        Show("first");
        app.Run(1);
        Show("second");
        app.Tap(Key.Up);
        Assert.Equal(["second"], pressed);
    }

    void Show(string title) => Banner.Show(title, "Text", pressed: () => pressed.Add(title));

    public void Dispose() => app.Dispose();
}
