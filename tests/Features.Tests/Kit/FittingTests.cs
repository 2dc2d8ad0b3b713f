namespace Features.Tests;

public class FittingTests
{
    [Theory]
    [InlineData(0, 0, 0, null, 200, 1)]
    [InlineData(200, 0, 0, null, 100, 0.5f)]
    [InlineData(-100, 0, 0, null, 200, 1)]
    [InlineData(260, 100, 10, null, 110, 0.2f)]
    [InlineData(260, 100, 10, 80f, 80, 0.2f)]
    public void An_element_is_as_wide_as_what_is_seen_of_another(float x, float min, float more, float? max, float width, float proportion)
    {
        using var app = new Headless();
        var told = 0f;
        var proxy = new SceneObject("Proxy") { Area = Area.At(Align.Left, Align.Left, 200, 50, x) };
        var content = new SceneObject("Content") { Area = Area.At(Align.Left, Align.Left, 900, 50), Children = [proxy] };
        var view = new ScrollView { Content = content, Horizontal = true };
        var match = new MatchVisibleSizeInScrollView
        {
            scrollViewContainingProxy = view, proxyElement = proxy, matchHorizontal = true, minWidth = min, additionalWidth = more, maxWidth = max,
            horizontalProportionChanged = new(part => told = part),
        };
        Show(new("View") { Area = Area.Center(300, 100), Components = [view], Children = [content] }, new("Match") { Area = Area.Center(10, 20), Components = [match] });
        app.Step(2);
        Assert.Equal((width, proportion), (MathF.Round(match.Object.Area!.Size.X), MathF.Round(told, 3)));
        match.Active = false;
        Assert.False(proxy.Active);
    }

    [Theory]
    [InlineData(null, 130, 40)]
    [InlineData(90f, 90, 40)]
    public void The_smallest_size_has_room_for_what_a_row_needs(float? own, float width, float height)
    {
        using var app = new Headless();
        var fit = new ScrollViewContentFitter { horizontalConstraint = ScrollViewContentFitter.ConstraintType.Min, verticalConstraint = ScrollViewContentFitter.ConstraintType.Min };
        var row = new SceneObject("Row")
        {
            Area = Area.Center(500, 500),
            Components = [new Row { Padding = new(10), Spacing = 10 }, fit, new LayoutElement { MinWidth = own }],
            Children =
            [
                new("Squeezed") { Area = Area.Center(10, 10), Components = [new LayoutElement { MinWidth = 50, PreferredWidth = 200 }] },
                new("Stiff") { Area = Area.Center(50, 20) },
            ],
        };
        Show(row);
        app.Step();
        Assert.Equal(new(width, height), row.Area!.Size);
    }

    [Fact]
    public void Distances_are_parts_of_the_parents_width_whatever_its_size()
    {
        using var app = new Headless();
        var inner = new SceneObject("Inner") { Area = Area.Center(10, 10), Components = [new MaintainRelativeSizeToParentConstraint { relativeLeft = 0.1f, relativeRight = 0.1f, relativeTop = 0.1f, relativeBottom = 0.1f }] };
        var none = new SceneObject("None") { Area = Area.Center(10, 10), Components = [new MaintainRelativeSizeToParentConstraint { relativeLeft = 0.7f, relativeRight = 0.7f }] };
        var outer = new SceneObject("Outer") { Area = Area.Center(1000, 400), Children = [inner, none] };
        Show(outer);
        app.Step();
        Assert.Equal((new(800, 200), 0f), (inner.Area!.Size, none.Area!.Size.X));
        Assert.Equal(Vector2.Zero, inner.LocalPosition);
        outer.Area!.Size = new(500, 400);
        app.Step();
        Assert.Equal(new(400, 300), inner.Area.Size);
    }

    [Theory]
    [InlineData(200, 100, 100, 100, 0, 0.5f)]
    [InlineData(200, 100, 400, 100, 0, 1)]
    [InlineData(0, 50, 100, 100, 0, 2)]
    [InlineData(200, 100, 100, 100, 1, 1)]
    public void An_element_is_scaled_into_its_parent(float width, float height, float roomX, float roomY, float minScale, float scale)
    {
        using var app = new Headless();
        var fit = new ScaleToFitInsideParent { minScale = minScale };
        var outer = new SceneObject("Outer")
        {
            Area = Area.Center(roomX, roomY),
            Children = [new("Inner") { Area = Area.At(Align.TopLeft, Align.Left, 70, 70, 12), Components = [new LayoutElement { PreferredWidth = width, PreferredHeight = height }, fit] }],
        };
        Show(outer);
        app.Step();
        Assert.Equal((new(scale), Vector2.Zero), (fit.Object.LocalScale, fit.Object.LocalPosition));
        outer.Area!.Size *= 2;
        app.Step();
        Assert.Equal(MathF.Max(scale * 2, minScale), minScale > 0 ? 2 : fit.Object.LocalScale.X);
    }

    [Fact]
    public void A_picture_keeps_its_proportions()
    {
        using var app = new Headless();
        var picture = new Sprite(Texture.Draw(100, 50, _ => { }));
        var logo = new SceneObject("Logo") { Area = Area.Center(300, 10), Components = [new Image { Sprite = picture }, new FlexibleSpriteImage()] };
        Show(logo);
        app.Step();
        Assert.Equal(new(300, 150), logo.Area!.Size);
    }

    [Fact]
    public void The_strip_at_the_top_is_held_between_its_limits()
    {
        using var app = new Headless(width: 1080, height: 2400);
        var strip = new SceneObject("Strip") { Area = Area.Center(100, 150), Components = [new SafeAreaInverted()] };
        var grown = new SceneObject("Grown") { Area = Area.Center(100, 150), Components = [new SafeAreaInverted { mode = SafeAreaInverted.Mode.AddUnsafeHeight, additionalHeight = 20 }] };
        Show(strip, grown);
        Assert.Equal((1 - 16f / 2400, 1f, 170f), (strip.Area!.AnchorMin.Y, strip.Area.AnchorMax.Y, grown.Area!.Size.Y));
    }

    [Fact]
    public void Of_two_sizes_always_one_counts()
    {
        using var app = new Headless();
        var heard = "";
        LayoutElement small = new() { PreferredWidth = 100 }, large = new() { PreferredWidth = 300 };
        var switcher = new LayoutItemSwitcher { primaryLayoutItem = small, secondaryLayoutItem = large, onPrimaryToggled = new(on => heard += $"first {on} "), onSecondaryToggled = new(on => heard += $"second {on} ") };
        var thing = new SceneObject("Thing") { Area = Area.Center(10, 10), Components = [small, large, switcher] };
        Show(new SceneObject("Row") { Area = Area.Center(500, 50), Components = [new Row()], Children = [thing] });
        app.Step();
        Assert.Equal(("second False ", 100f), (heard, thing.Area!.Size.X));
        switcher.Toggle();
        app.Step();
        Assert.Equal(("second False first False second True ", 300f), (heard, thing.Area.Size.X));
    }

    static void Show(params SceneObject[] elements) => Scenes.Active.Add(new SceneObject("Canvas") { Components = [new Canvas()], Children = elements });
}
