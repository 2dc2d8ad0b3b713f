using static Pelmora.Gallery.Exhibit;

namespace Pelmora.Gallery;

/// <summary>What gives elements their sizes and places.</summary>
static class SizesPage
{
    public static SceneObject Build() => Cards("Sizes and places",
        Visible(), Relative(), Content(), Inside(), Proportions(), Device(), Strip(), Switcher(), Padding(), Needed(), Last());

    /// <summary>A dark frame that shows where a part may lie.</summary>
    static SceneObject Frame(Area area, params SceneObject[] content) => new("Frame")
    {
        Area = area,
        Components = [new Image { Box = new(Looks.Ink) { Radius = 16 } }, new Mask { Radius = 16 }],
        Children = content,
    };

    static SceneObject Visible()
    {
        var proxy = Box(Area.At(Align.Left, Align.Left, 300, 60, 200), Looks.Accent);
        var content = new SceneObject("Content") { Area = Area.At(Align.Left, Align.Left, 700, 80), Children = [proxy] };
        var view = new ScrollView { Content = content, Horizontal = true, Vertical = false };
        var match = new MatchVisibleSizeInScrollView { scrollViewContainingProxy = view, proxyElement = proxy, matchHorizontal = true };
        view.Changed.Add(match.OnScrollViewScroll);
        var frame = Frame(Area.Center(420, 80, 0, 45), content);
        frame.Add(view);
        return Of("MatchVisibleSizeInScrollView", frame, Box(Area.Center(300, 40, 0, -40), Looks.Edge, match));
    }

    static SceneObject Relative() => Of("MaintainRelativeSizeToParentConstraint", Frame(Area.Center(420, 170),
        Box(Area.Fill(), Looks.Accent, new MaintainRelativeSizeToParentConstraint { relativeLeft = 0.1f, relativeRight = 0.3f, relativeTop = 0.05f, relativeBottom = 0.1f })));

    static SceneObject Content()
    {
        var text = new Label(Looks.Strong) { Text = "Words", Color = Looks.Ink };
        return Of("ScrollViewContentFitter",
            Box(Area.Center(10, 70, 0, 34), Looks.Accent, text, new ScrollViewContentFitter { horizontalConstraint = ScrollViewContentFitter.ConstraintType.Preferred }),
            Press("More", () => text.Text = text.Text.Length > 20 ? "Words" : text.Text + " and more"));
    }

    static SceneObject Inside()
    {
        var logo = new SceneObject("Logo")
        {
            Area = Area.Center(860, 620),
            Components =
            [
                new Image { Sprite = Assets.Sprite(Backdrop.Logo), TakesPointer = false },
                new LayoutElement { PreferredWidth = 860, PreferredHeight = 620 }, new ScaleToFitInsideParent(),
            ],
        };
        return Of("ScaleToFitInsideParent", Frame(Area.Center(420, 180), logo));
    }

    static SceneObject Proportions() => Of("FlexibleSpriteImage", [.. new[] { (70, -185), (130, -70), (230, 120) }.Select(logo => new SceneObject("Logo")
    {
        Area = Area.Center(logo.Item1, 10, logo.Item2),
        Components = [new Image { Sprite = Assets.Sprite(Backdrop.Logo), TakesPointer = false }, new FlexibleSpriteImage()],
    })]);

    static SceneObject Device()
    {
        var coin = Picture(Coin, 100);
        coin.Add(new TabletScaler { tabletScale = new(1.6f) });
        return Of("TabletScaler", coin);
    }

    static SceneObject Strip() => Of("SafeAreaInverted", Frame(Area.Center(420, 170), Box(Area.Fill(), Looks.Danger, new SafeAreaInverted { minVerticalSpacePixels = 100 })));

    static SceneObject Switcher()
    {
        LayoutElement small = new() { PreferredWidth = 100 }, large = new() { PreferredWidth = 300 };
        var switcher = new LayoutItemSwitcher { primaryLayoutItem = small, secondaryLayoutItem = large };
        return Of("LayoutItemSwitcher", Pair(Box(Area.Center(100, 80), Looks.Accent, small, large, switcher)), Press("Toggle", switcher.Toggle));
    }

    static SceneObject Padding() => Of("LayoutItemSafePadding", Pair(
        Box(Area.Center(100, 80), Looks.Accent, new LayoutItemSafePadding { MinHeight = 80, paddingType = LayoutItemSafePadding.PaddingType.AddTopSafeAreaVertical })));

    static SceneObject Pair(SceneObject first) => new("Row")
    {
        Area = Area.Center(440, 80, 0, 34),
        Components = [new Row { Spacing = 12 }],
        Children = [first, Box(Area.Center(100, 80), Looks.Edge)],
    };

    static SceneObject Needed()
    {
        var row = new SceneObject("Content") { Area = Area.At(Align.Left, Align.Left, 300, 80), Components = [new Image { Box = new(Looks.Accent) { Radius = 16 }, TakesPointer = false }] };
        var view = new ScrollView { Content = row };
        row.Add(new ScrollViewDragEnabler { scrollRect = view });
        var frame = Frame(Area.Center(420, 80, 0, 45), row);
        frame.Add(view);
        return Of("ScrollViewDragEnabler", frame, Press("Longer", () => row.Area!.Size = new(row.Area.Size.X > 400 ? 300 : 700, 80)));
    }

    static SceneObject Last()
    {
        var first = Box(Area.Center(180, 110, -50, 44), Looks.Accent);
        first.Add(new StayAsLastChild());
        var second = Box(Area.Center(180, 110, 50, 24), Looks.Edge);
        second.Add(new StayAsLastChild());
        return Of("StayAsLastChild", new SceneObject("Pair") { Area = Area.Fill(), Children = [first, second] }, Press("Grow", () =>
        {
            var lower = first.Place < second.Place ? first : second;
            lower.Area!.Size = new(lower.Area.Size.X > 180 ? 180 : 200, 110);
        }));
    }
}
