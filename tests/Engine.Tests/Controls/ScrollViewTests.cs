using static Engine.Tests.Ui;

namespace Engine.Tests.Controls;

public class ScrollViewTests
{
    static readonly Vector2 Middle = new(270, 480);

    /// <summary>A view of 400 x 600 units over a longer content, in a picture where a pixel is two units.</summary>
    static ScrollView Shown(float length = 2000, Vector2? pivot = null)
    {
        var content = Box("Content", Area.At(pivot ?? Align.Top, pivot ?? Align.Top, 400, length), new Column());
        var view = new ScrollView { Content = content };
        Show(new SceneObject("View") { Area = Area.Center(400, 600), Components = [view], Children = [content] });
        return view;
    }

    static float Moved(ScrollView view) => view.Content!.Area!.Position.Y;

    [Fact]
    public void The_content_follows_the_pointer_and_coasts_on()
    {
        using var app = new Headless();
        var view = Shown();
        var told = new List<Vector2>();
        view.Changed.Add(told.Add);
        app.Step();
        Assert.Empty(told);

        app.Press(Middle);
        for (var y = 10; y <= 100; y += 10) app.Move(Middle + new Vector2(30, y));
        Assert.Equal(200, Moved(view), 0.01f);
        Assert.Equal(0, view.Content!.Area!.Position.X);
        Assert.Equal(1 - 200 / 1400f, view.Value.Y, 0.001f);
        Assert.Equal(view.Value, told[^1]);

        app.Release(Middle + new Vector2(30, 100));
        Assert.True(view.Velocity.Y > 500);
        app.Run(0.2);
        Assert.InRange(Moved(view), 300, 800);
        var now = Moved(view);
        app.Press(Middle);
        Assert.Equal(now, Moved(view), 1f);
    }

    [Fact]
    public void A_pointer_that_rests_before_it_lets_go_leaves_the_content_at_rest()
    {
        using var app = new Headless();
        var view = Shown();
        app.Press(Middle);
        for (var y = 10; y <= 100; y += 10) app.Move(Middle + new Vector2(0, y));
        app.Run(0.3);
        app.Release(Middle + new Vector2(0, 100));
        app.Run(1);
        Assert.Equal(200, Moved(view), 1f);
    }

    [Fact]
    public void A_flick_within_one_frame_counts()
    {
        using var app = new Headless();
        var view = Shown();
        app.Press(Middle);
        view.BeginDrag(default);
        view.Drag(new() { Delta = new(0, 40) });
        view.EndDrag(default);
        app.Run(0.5);
        Assert.True(Moved(view) > 200);
    }

    [Fact]
    public void The_ends_give_way_and_pull_back()
    {
        using var app = new Headless();
        var view = Shown();
        app.Press(Middle);
        for (var y = 10; y <= 200; y += 10) app.Move(Middle - new Vector2(0, y));
        var stretched = -Moved(view);
        Assert.InRange(stretched, 100, 300);
        Assert.Equal(1, view.Value.Y);
        app.Run(0.5);
        Assert.Equal(stretched, -Moved(view), 0.01f);
        app.Release(Middle - new Vector2(0, 200));
        app.Run(1);
        Assert.Equal(0, Moved(view));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void A_short_content_lies_where_its_pivot_says(float pivot)
    {
        using var app = new Headless();
        var view = Shown(200, new(0.5f, pivot));
        app.Drag(Middle, Middle + new Vector2(0, 50));
        app.Run(1);
        Assert.Equal(0, Moved(view), 0.01f);
        Assert.Equal(new(0, 1), view.Value);
    }

    [Fact]
    public void The_wheel_glides_and_stops_at_the_end()
    {
        using var app = new Headless();
        var view = Shown();
        app.Wheel(Middle, new(0, -1));
        app.Run(1);
        var one = Moved(view);
        Assert.InRange(one, 100, 300);
        app.Wheel(Middle, new(0, -1));
        app.Wheel(Middle, new(0, -1));
        app.Run(1);
        Assert.Equal(3 * one, Moved(view), 1f);
        app.Wheel(Middle, new(0, -100));
        app.Run(1);
        Assert.Equal((1400f, 0f), (Moved(view), view.Value.Y));
    }

    [Fact]
    public void Code_moves_it_too()
    {
        using var app = new Headless();
        var view = Shown();
        var told = 0;
        view.Changed.Add(_ => told++);
        app.Step();
        view.Value = new(0, 0.5f);
        Assert.Equal((700f, 1), (Moved(view), told));
        view.Value = new(0, 0.5f);
        Assert.Equal(1, told);

        var row = view.Content!.Add(Box("Row", Area.Center(100, 100)));
        view.Value = new(0, 0);
        view.Show(row, atOnce: true);
        Assert.True(view.Shows(row));
        view.Velocity = new(0, 1000);
        app.Run(0.1);
        Assert.True(Moved(view) > 700);
    }

    [Fact]
    public void What_is_out_of_view_is_neither_seen_nor_pressed_and_a_disabled_view_stands_still()
    {
        using var app = new Headless();
        var view = Shown();
        var clicks = 0;
        view.Content!.Add(new SceneObject("Row") { Area = Area.Top(-650, 400, 100), Components = [new Button { Clicked = new(() => clicks++) }] });
        app.Step();
        // Fifty units below the lower edge of the view.
        var below = Middle - new Vector2(0, 175);
        Assert.True(app.Picture().At(270, 305).R < 0.1f);
        app.Click(below);
        Assert.Equal(0, clicks);

        view.Value = new(0, 0.9f);
        view.Interactable = false;
        app.Click(below + new Vector2(0, 70));
        app.Drag(Middle, Middle + new Vector2(0, 100));
        app.Wheel(Middle, new(0, -1));
        app.Run(1);
        Assert.Equal((0, 0.9f), (clicks, view.Value.Y));
    }
}
