namespace Features.Tests;

public class GestureTests
{
    readonly SceneObject content = new("Content") { Area = Area.Center(10, 10), Children = [.. Enumerable.Range(0, 3).Select(i => new SceneObject($"Page {i}") { Area = Area.Center(300, 200) })] };

    ScrollSnapRect Show(float width, Button? next = null)
    {
        var pages = new ScrollSnapRect { nextButton = next };
        Scenes.Active.Add(new SceneObject("Canvas")
        {
            Components = [new Canvas()],
            Children = [new("View") { Area = Area.Center(width, 400), Components = [new ScrollView { Content = content, Horizontal = true, Vertical = false }, pages], Children = [content] }],
        });
        return pages;
    }

    [Fact]
    public void Pages_lie_side_by_side_on_whole_units()
    {
        using var app = new Headless();
        Show(301.6f);
        app.Step();
        Assert.Equal((903f, 301f), (content.Area!.Size.X, content.Area.Position.X));
        Assert.Equal([-301, 0, 301], content.Children.Select(page => page.LocalPosition.X));
    }

    [Fact]
    public void They_are_turned_by_buttons_and_drags_and_rest_on_a_page()
    {
        using var app = new Headless();
        var next = new Button();
        var pages = Show(600, next);
        app.Step();
        pages.Init();
        next.Clicked.Raise();
        app.Run(2);
        Assert.Equal((1, 0f), (pages.GetNearestPage(), content.Area!.Position.X));
        Slide(120, 2);
        Assert.Equal(2, pages.GetNearestPage());
        Slide(280, 2); // Beyond the last page the content gives way less.
        Assert.Equal(0, pages.GetNearestPage());
        Slide(120, 30);
        Assert.Equal((0, 600f), (pages.GetNearestPage(), content.Area.Position.X));
        pages.PreviousScreen();
        app.Run(2);
        Assert.Equal(2, pages.GetNearestPage());

        void Slide(float way, int frames)
        {
            app.Press(new(330, 480));
            app.Step();
            for (var i = 1; i <= frames; i++)
            {
                app.Move(new(330 - way * i / frames, 480));
                app.Step();
            }
            app.Release(new(330 - way, 480));
            app.Run(2);
        }
    }

    [Theory]
    [InlineData(-270, 0, "left")]
    [InlineData(160, 0, "")]
    [InlineData(230, 400, "right up")]
    public void A_swipe_has_to_go_far_enough(float x, float y, string told)
    {
        using var app = new Headless();
        List<string> heard = [];
        var swipe = new SwipeListener { swipeLeft = Hear("left"), swipeRight = Hear("right"), swipeUp = Hear("up"), swipeDown = Hear("down") };
        Scenes.Active.Add(new SceneObject("Canvas") { Components = [new Canvas(), swipe] });
        app.Drag(new(270, 480), new(270 + x, 480 + y));
        app.Step();
        Assert.Equal(told, string.Join(" ", heard));

        Signal Hear(string what) => new(() => heard.Add(what));
    }
}
