using static Engine.Tests.Ui;

namespace Engine.Tests.Controls;

public class TextInputTests
{
    // An input of 300 x 50 pixels in the middle, whose text begins 10 pixels from its left edge.
    const float Left = 130, Middle = 480;
    static readonly TextInputStyle Style = new() { Padding = 20 };

    static TextInput Shown(TextInput input)
    {
        input.Style = Style;
        Show(new SceneObject("Input") { Area = Area.Center(600, 100), Components = [input] });
        return input;
    }

    /// <summary>Taps keys ("Left", "Shift+Home", "^A" for a shortcut) and types everything else.</summary>
    static void Do(Headless app, string steps)
    {
        foreach (var step in steps.Split(' '))
        {
            var parts = step.Replace("^", "Control+").Split('+');
            if (parts is [[_]] || !Enum.GetNames<Key>().Contains(parts[^1])) app.Type(step.Replace('_', ' '));
            else app.Tap(Enum.Parse<Key>(parts[^1]), parts[..^1].Aggregate(Modifiers.None, (all, one) => all | Enum.Parse<Modifiers>(one)));
        }
    }

    [Theory]
    [InlineData("one", "End x", "onex")]
    [InlineData("one", "End Left Left x", "oxne")]
    [InlineData("one", "Home Right x Home y", "yoxne")]
    [InlineData("one", "End Backspace Home Delete", "n")]
    [InlineData("one", "Home Backspace End Delete", "one")]
    [InlineData("one", "End Shift+Left Shift+Left x", "ox")]
    [InlineData("one", "End Shift+Home Left x", "xone")]
    [InlineData("one", "Home Shift+End Right x", "onex")]
    [InlineData("one", "Home Shift+End Backspace", "")]
    [InlineData("one", "^A x", "x")]
    [InlineData("one two, three", "End ^Left x", "one two, xthree")]
    [InlineData("one two, three", "Home ^Right ^Right x", "one twox, three")]
    [InlineData("one two, three", "End ^Backspace ^Backspace", "one ")]
    [InlineData("one two, three", "Home Control+Shift+Right ^X End ^V", " two, threeone")]
    [InlineData("one", "^A ^C End ^V ^V", "oneoneone")]
    [InlineData("one", "^A Control+Alt+X x", "x")]
    [InlineData("a👍🏽b", "Home Right Delete", "ab")]
    [InlineData("a👍🏽b", "End Left Backspace", "ab")]
    [InlineData("ne\u0301e", "End Left Left x", "nxe\u0301e")]
    [InlineData("ne\u0301e", "Home Right Shift+Right x", "nxe")]
    [InlineData("שלום", "Home Left Left ב Right Delete", "שלום")]
    [InlineData("שלום! ", "Home Left Left ב Right Delete", "שלום! ")]
    public void Keys_edit_as_on_any_desktop_and_leave_letters_whole(string text, string steps, string expected)
    {
        using var app = new Headless();
        var input = Shown(new() { Text = text });
        Focus.Set(input);
        Do(app, steps);
        Assert.Equal(expected, input.Text);
    }

    [Theory]
    [InlineData(TextKind.Digits, 6, "12a 345678", "123456")]
    [InlineData(TextKind.Digits, 0, "١2", "2")]
    [InlineData(TextKind.Email, 0, "_ada @example .com @x", "ada@example.comx")]
    [InlineData(TextKind.Any, 3, "a👍🏽👍c", "a👍🏽👍")]
    [InlineData(TextKind.Any, 0, "a\nb\tc", "abc")]
    public void What_comes_in_is_held_to_kind_and_limit(TextKind kind, int limit, string typed, string expected)
    {
        using var app = new Headless();
        var input = Shown(new() { Kind = kind, Limit = limit });
        Focus.Set(input);
        Do(app, typed);
        Assert.Equal(expected, input.Text);
        Assert.Equal(expected, new TextInput { Text = typed.Replace(" ", "").Replace("_", " "), Kind = kind, Limit = limit }.Text);
    }

    [Fact]
    public void Only_a_real_change_is_told_and_at_once()
    {
        using var app = new Headless();
        var told = new List<string>();
        var submitted = 0;
        var input = Shown(new() { Limit = 2, Changed = new(told.Add), Submitted = new(() => submitted++), Text = "a" });
        input.Text = "a";
        input.Text = "b";
        Focus.Set(input);
        Do(app, "c d Left Enter Space");
        Assert.Equal(["b", "bc"], told);
        Assert.Equal(1, submitted);
    }

    [Fact]
    public void A_listener_may_correct_the_text_without_moving_the_caret()
    {
        using var app = new Headless();
        var input = Shown(new() { Text = "12345" });
        // Typing replaces, as in a row of boxes for a code.
        input.Changed.Add(text => { if (text.Length > 5) input.Text = text.Remove(input.Caret, 1); });
        Focus.Set(input);
        Do(app, "Home Right Right 9 8");
        Assert.Equal("12985", input.Text);
    }

    [Fact]
    public void The_pointer_places_the_caret_and_selects()
    {
        using var app = new Headless();
        var input = Shown(new() { Text = "one two" });
        app.Click(new(Left + 1, Middle));
        app.Type("<");
        app.Run(1);
        app.Click(new(400, Middle));
        app.Type(">");
        Assert.Equal("<one two>", input.Text);

        app.Run(1);
        app.Drag(new(Left + 1, Middle), new(400, Middle));
        app.Type("first last");
        Assert.Equal("first last", input.Text);

        app.Run(1);
        app.Click(new(Left + 10, Middle));
        app.Click(new(Left + 10, Middle));
        app.Type("second");
        Assert.Equal("second last", input.Text);

        // In the last third of a letter at the end of a word, so that the nearest place lies behind the word.
        input.Text = "W W";
        app.Run(1);
        app.Click(new(Left + 16, Middle));
        app.Click(new(Left + 16, Middle));
        app.Type("M");
        Assert.Equal("M W", input.Text);

        app.Click(new(10, 10));
        app.Type("x");
        Assert.Equal("M W", input.Text);
    }

    [Fact]
    public void A_password_shows_dots_and_is_never_copied()
    {
        using var app = new Headless();
        Clipboard.Text = "before";
        var input = Shown(new() { Kind = TextKind.Password, Text = "se cret" });
        Focus.Set(input);
        Do(app, "^A ^C ^A ^X");
        Assert.Equal(("before", "se cret"), (Clipboard.Text, input.Text));
        // Nothing shows where a word ends, so the shortcut deletes all.
        Do(app, "End ^Backspace");
        Assert.Equal("", input.Text);

        input.Text = "iiii";
        var dots = app.Picture();
        input.Text = "WWWW";
        Assert.Equal(dots.Row(480), app.Picture().Row(480));
    }

    [Fact]
    public void A_long_line_follows_the_caret()
    {
        using var app = new Headless();
        var input = Shown(new() { Text = new('W', 60) });
        Focus.Set(input);
        app.Tap(Key.End);
        app.Click(new(400, Middle));
        Assert.InRange(input.Caret, 58, 60);
        app.Tap(Key.Home);
        app.Run(1);
        app.Click(new(Left + 1, Middle));
        Assert.Equal(0, input.Caret);
    }

    [Fact]
    public void The_system_helps_to_write_only_where_text_is_written()
    {
        using var app = new Headless();
        var host = (MemoryHost)Input.Host!;
        var input = Shown(new());
        Assert.Null(host.TextArea);
        app.Click(new(Left, Middle));
        Assert.Equal(new Rect(120, 455, 300, 50), host.TextArea);
        input.Object.Area!.Position = new(0, 200);
        app.Step();
        Assert.Equal(new Rect(120, 355, 300, 50), host.TextArea);
        input.Object.Destroy();
        app.Step();
        Assert.Null(host.TextArea);
    }

    [Fact]
    public void A_blinking_caret_leaves_no_garbage()
    {
        using var app = new Headless();
        using var surface = SkiaSharp.SKSurface.Create(new SkiaSharp.SKImageInfo(540, 960));
        var input = Shown(new() { Text = "Some text", Placeholder = "None" });
        var secret = new TextInput { Text = "secret", Kind = TextKind.Password };
        var content = Box("Content", Area.At(Align.Top, Align.Top, 300, 900));
        Show(
            new SceneObject("Secret") { Area = Area.Center(300, 90, 0, 300), Components = [secret] },
            new("Switch") { Area = Area.Center(300, 90, 0, 500), Components = [new Switch()] },
            new("View") { Area = Area.Center(300, 300, 0, -500), Components = [new ScrollView { Content = content }], Children = [content] });
        Focus.Set(input);
        input.SelectAll();

        long Frames(int count)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            for (var i = 0; i < count; i++)
            {
                app.Step();
                Screen.Paint(surface.Canvas);
            }
            return GC.GetAllocatedBytesForCurrentThread() - before;
        }

        Frames(400); // By then the pictures of earlier tests are freed.
        Assert.Equal(0, Frames(100));
    }
}
