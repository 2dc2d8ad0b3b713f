namespace Engine.Tests.Controls;

public sealed class PageViewTests
{
    [Fact]
    public void The_page_gets_what_the_player_does_in_its_own_pixels_and_Escape_stays_the_games()
    {
        using var app = new Headless(width: 540, height: 960);
        var page = new Page();
        var closed = 0;
        // Half as large in the window as in the interface, and once more because its window is scaled.
        var view = new SceneObject("Page") { Area = Area.Center(400, 800), LocalScale = new(0.5f), Components = [new PageView { Page = page }] };
        var close = new SceneObject("Close") { Area = Area.Top(-50, 100, 100), Components = [new Button { TakesEscape = true, Clicked = new(() => closed++) }] };
        Scenes.Active.Add(new("Canvas") { Components = [new Canvas()], Children = [view, close] });
        app.Step(2);

        app.Drag(new(270, 480), new(295, 530));
        Assert.Equal("Start 50, 100", page.Told[0]);
        Assert.Equal("End 75, 50", page.Told[^1]);
        page.Told.Clear();
        app.Wheel(new(270, 480), new(0, -1));
        app.Type("é");
        app.Tap(Key.Tab);
        Clipboard.Text = "copied";
        app.Tap(Key.V, Modifiers.Control);
        Assert.Equal(["scroll 0, 42.5", "text é", "Tab", "text copied"], page.Told);
        app.Tap(Key.Escape);
        Assert.Equal(1, closed);

        app.Press(new(270, 480));
        view.Active = false;
        Assert.Equal("Cancel 50, 100", page.Told[^1]);
    }

    sealed class Page : IPage
    {
        public List<string> Told { get; } = [];

        public Texture? Picture { get; } = Texture.Blank(100, 200);

        public void Touch(PageTouch touch, Vector2 at) => Told.Add($"{touch} {at.X}, {at.Y}");

        public void Scroll(Vector2 at, Vector2 way) => Told.Add($"scroll {way.X}, {way.Y}");

        public void Press(Key key, Modifiers modifiers) => Told.Add($"{key}");

        public void Write(string text) => Told.Add($"text {text}");
    }
}
