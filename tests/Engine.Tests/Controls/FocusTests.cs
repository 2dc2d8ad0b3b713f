using static Engine.Tests.Ui;

namespace Engine.Tests.Controls;

public class FocusTests
{
    readonly List<string> log = [];

    SceneObject Button(string name, float y) => Box(name, Area.Center(200, 80, 0, y), new Button { Clicked = new(() => log.Add(name)) });

    [Fact]
    public void Tab_goes_round_the_usable_controls_and_the_keyboard_uses_them()
    {
        using var app = new Headless();
        var (first, off, last) = (Button("first", 200), Button("off", 0), Button("last", -200));
        off.Get<Button>()!.Interactable = false;
        Show(first, off, last);

        app.Tap(Key.Tab);
        app.Tap(Key.Enter);
        app.Tap(Key.Tab);
        app.Tap(Key.Space);
        app.Tap(Key.Tab);
        app.Tap(Key.Enter);
        app.Tap(Key.Tab, Modifiers.Shift);
        app.Tap(Key.Enter);
        Assert.Equal(["first", "last", "first", "last"], log);

        Focus.TakesSpace = false;
        app.Tap(Key.Space);
        app.Tap(Key.Enter, Modifiers.Control);
        Assert.Equal(4, log.Count);
    }

    [Fact]
    public void Only_the_keyboard_shows_the_focus_and_a_press_elsewhere_takes_it_away()
    {
        using var app = new Headless();
        var button = Button("button", 0);
        var turns = new List<bool>();
        button.Get<Button>()!.FocusChanged.Add(turns.Add);
        Show(button);

        app.Click(new(270, 480));
        Assert.Equal((button.Get<Button>(), false), (Focus.Current, Focus.IsVisible));
        app.Tap(Key.Tab);
        Assert.True(Focus.IsVisible);
        app.Click(new(10, 10));
        Assert.Null(Focus.Current);
        Assert.Equal([true, false], turns);
    }

    [Fact]
    public void Enter_presses_the_main_answer_on_top_until_another_one_is_chosen()
    {
        using var app = new Headless();
        SceneObject below = Button("below", 300), other = Button("other", 100), answer = Button("answer", -100);
        below.Get<Button>()!.TakesEnter = answer.Get<Button>()!.TakesEnter = true;
        var canvas = Show(below);
        app.ClickOn(below);
        canvas.Add(Box("Window", Area.Fill()));
        canvas.Add(other);
        canvas.Add(answer);

        app.Tap(Key.Space);
        app.Tap(Key.Tab);
        app.Tap(Key.Enter);
        Assert.Equal(["below", "answer", "other"], log);

        answer.Active = false;
        app.ClickOn(other);
        app.Tap(Key.Enter);
        Assert.Equal(["below", "answer", "other", "other", "other"], log);
    }

    [Theory]
    [InlineData(0.1, false)]
    [InlineData(0.4, true)]
    public void A_second_Enter_at_once_answers_nothing_that_the_first_has_uncovered(double between, bool counts)
    {
        using var app = new Headless();
        SceneObject below = Button("below", 0), window = Box("Window", Area.Fill(), new Button { TakesEnter = true });
        below.Get<Button>()!.TakesEnter = true;
        Show(below, window);
        window.Get<Button>()!.Clicked.Add(() => window.Active = false);
        app.Tap(Key.Enter);
        app.Run(between);
        app.Tap(Key.Enter);
        Assert.Equal(counts ? ["below"] : [], log);
    }

    [Theory]
    [InlineData("destroyed")]
    [InlineData("switched off")]
    [InlineData("made unusable")]
    [InlineData("in a group made unusable")]
    [InlineData("covered by a window")]
    [InlineData("covered by an ad")]
    public void What_is_out_of_reach_isnt_used_by_the_keyboard(string how)
    {
        using var app = new Headless();
        var group = new CanvasGroup();
        var button = Button("button", 0);
        var canvas = Show(new SceneObject("Group") { Components = [group], Children = [button] });
        app.Tap(Key.Tab);
        Assert.Equal(button.Get<Button>(), Focus.Current);

        switch (how)
        {
            case "destroyed": button.Destroy(); break;
            case "switched off": button.Active = false; break;
            case "made unusable": button.Get<Button>()!.Interactable = false; break;
            case "in a group made unusable": group.Interactable = false; break;
            case "covered by a window": canvas.Add(Box("Window", Area.Fill())); break;
            default: App.Cover = canvas.Add(Box("Ad", Area.Fill())); break;
        }
        app.Step();
        app.Tap(Key.Enter);
        app.Tap(Key.Tab);
        app.Tap(Key.Enter);
        Assert.Empty(log);
    }

    [Fact]
    public void An_input_under_a_window_keeps_the_keyboard_but_gets_nothing()
    {
        using var app = new Headless();
        var input = new TextInput { Text = "one" };
        var canvas = Show(Box("Input", Area.Center(600, 100), input));
        Focus.Set(input);

        var window = canvas.Add(Box("Window", Area.Fill()));
        app.Type("two");
        app.Tap(Key.Backspace);
        Assert.Equal("one", input.Text);

        window.Destroy();
        app.Step();
        app.Type("!");
        Assert.Equal("one!", input.Text);
    }

    [Fact]
    public void Tab_scrolls_to_what_is_out_of_view()
    {
        using var app = new Headless();
        var content = new SceneObject("Content")
        {
            Area = Area.At(Align.Top, Align.Top, 400, 3000),
            Children = [.. Enumerable.Range(0, 10).Select(i => Box("Row", Area.Top(-150 - i * 300, 300, 100), new Button()))],
        };
        var view = new ScrollView { Content = content };
        Show(new SceneObject("View") { Area = Area.Center(400, 800), Components = [view], Children = [content] });

        for (var i = 0; i < 8; i++) app.Tap(Key.Tab);
        app.Run(1);
        Assert.Same(content.Children[7], Focus.Current!.Object);
        Assert.True(view.Shows(content.Children[7]));
        Assert.False(view.Shows(content.Children[0]));
    }
}
