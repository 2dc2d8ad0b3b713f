/*
 * Checks where layout groups put their children and when they do it again. The theory builds a
 * group of 400 by 300, rebuilds it directly and compares the children's places as text, so it
 * needs no running app. The other tests step a headless app, change something and look at sizes
 * after the next frames, or count layout runs to prove that unrelated changes cost none.
 */
using static Engine.Tests.Ui;

namespace Engine.Tests;

public class LayoutTests
{
    /// <summary>
    /// The size given here is what a group starts from; a LayoutElement among the components can
    /// replace it, as the cases with items of 9 by 20 show.
    /// </summary>
    static SceneObject Item(float width, float height, params Component[] components) => new("Item") { Area = Area.Center(width, height), Components = components };

    /// <summary>Left, bottom, width and height of each child, from the lower left corner of its parent.</summary>
    static string Places(SceneObject group) => string.Join("; ", group.Children.Where(child => child.Active).Select(child =>
    {
        // Both bounds are measured from their own object's origin, so adding the child's position
        // and taking away the group's minimum gives a corner counted from the group's lower left,
        // whatever the pivots are.
        var corner = child.LocalPosition + child.Area!.Bounds.Min - group.Area!.Bounds.Min;
        return $"{corner.X:0.##} {corner.Y:0.##} {child.Area.Size.X:0.##} {child.Area.Size.Y:0.##}";
    }));

    /// <summary>
    /// Rebuild places the children at once, without a scene or a frame, so the places can be read
    /// straight after it.
    /// </summary>
    static string Laid(Layout layout, params SceneObject[] items)
    {
        var group = new SceneObject("Group") { Area = Area.Center(400, 300), Components = [layout], Children = items };
        Layout.Rebuild(group);
        return Places(group);
    }

    /// <summary>
    /// In the first row 50 + 10 + 70 = 130 leaves 270, so it begins at 135. Flexible widths of 1
    /// and 2 split the 300 left by two preferred widths of 50 into 100 and 200, giving 150 and 250.
    /// When 200 and 300 do not fit into 400, the first shrinks to its minimum of 100. In the flow
    /// with a flexible height, the four shares of 47.5 go above, between and below the rows and
    /// into the second item. A grid without Columns fits two cells of 190, as three would need 590.
    /// </summary>
    public static TheoryData<string, Func<string>> Cases => new()
    {
        { "135 140 50 20; 195 130 70 40", () => Laid(new Row { Spacing = 10 }, Item(50, 20), Item(70, 40)) },
        { "0 280 50 20; 60 260 70 40", () => Laid(new Row { Spacing = 10, Align = Align.TopLeft }, Item(50, 20), Item(70, 40)) },
        { "175 165 50 20; 165 115 70 40", () => Laid(new Column { Spacing = 10 }, Item(50, 20), Item(70, 40)) },
        { "10 270 50 20; 10 220 70 40", () => Laid(new Column { Spacing = 10, Align = Align.TopLeft, Padding = new(10) }, Item(50, 20), Item(70, 40)) },
        { "0 0 195 300; 205 0 195 300", () => Laid(new Row { Spacing = 10, StretchesWidth = true, StretchesHeight = true }, Item(50, 20), Item(70, 40)) },
        { "0 140 50 20; 50 140 350 20", () => Laid(new Row(), Item(50, 20), Item(70, 20, new LayoutElement { FlexibleWidth = 1 })) },
        { "0 140 150 20; 150 140 250 20", () => Laid(new Row(), Item(9, 20, new LayoutElement { FlexibleWidth = 1, PreferredWidth = 50 }), Item(9, 20, new LayoutElement { FlexibleWidth = 2, PreferredWidth = 50 })) },
        { "0 140 100 20; 100 140 300 20", () => Laid(new Row(), Item(9, 20, new LayoutElement { MinWidth = 100, PreferredWidth = 200 }), Item(300, 20)) },
        { "0 140 300 20; 300 140 300 20", () => Laid(new Row { Align = Align.Left }, Item(300, 20), Item(300, 20)) },
        { "5 205 90 90; 105 205 90 90; 205 205 90 90; 5 105 90 90", () => Laid(new Grid { Cell = new(90), Spacing = new(10), Columns = 3, Padding = new(5), Align = Align.TopLeft }, Item(1, 1), Item(1, 1), Item(1, 1), Item(1, 1)) },
        // Rows of 20 and 80 leave 190: four shares.
        { "0 232.5 400 20; 0 47.5 400 127.5", () => Laid(new Flow { Spacing = 10 }, Item(50, 20), Item(70, 9, new LayoutElement { PreferredHeight = 80, FlexibleHeight = 1 })) },
        { "0 210 195 60; 205 210 195 60; 0 30 400 140", () => Laid(new Flow { Spacing = 10 }, Sharing(190, 20), Sharing(195, 60), Sharing(100, 140)) },
        { "5 155 190 90; 205 155 190 90; 5 55 190 90", () => Laid(new Grid { Cell = new(190, 90), Spacing = new(10) }, Item(1, 1), Item(1, 1), Item(1, 1)) },
    };

    /// <summary>
    /// The minimum width decides who fits on one line: 190 + 10 + 195 is within 400, so the first
    /// two share it at 195 each, while the third gets a line of its own. The line is as high as its
    /// tallest element, 60.
    /// </summary>
    static SceneObject Sharing(float width, float height) => Item(9, 9, new LayoutElement { MinWidth = width, PreferredHeight = height });

    /// <summary>
    /// Functions cannot be serialized as test data, so the cases are enumerated when the test runs
    /// and not at discovery.
    /// </summary>
    [Theory, MemberData(nameof(Cases), DisableDiscoveryEnumeration = true)]
    public void Groups_place_their_elements(string places, Func<string> laid) => Assert.Equal(places, laid());

    [Fact]
    public void A_panel_grows_with_its_text()
    {
        using var app = new Headless();
        var label = new Label { Text = "one line", Size = 40, Wraps = true };
        var panel = new SceneObject("Panel")
        {
            Area = Area.At(Align.Top, Align.Top, 400, 10),
            Components = [new Column { Padding = new(20), Spacing = 10, StretchesWidth = true }, new FitToContent()],
            Children = [new() { Components = [label, new FitToContent()] }, Item(50, 100)],
        };
        Show(panel);
        app.Step();
        // Everything but the text adds up to 150: padding of 20 above and below, spacing of 10 and
        // the item of 100.
        var line = panel.Area!.Size.Y - 150;
        Assert.Equal(48, line, 1f);
        label.Text = "a text that needs two or more lines at this width";
        app.Step();
        // With two lines the text adds about twice the height of one; 1.9 leaves some room for
        // rounding.
        Assert.True(panel.Area.Size.Y > 150 + 1.9f * line);
        // The column stretches the label to the panel's 400 less 20 of padding on either side.
        Assert.Equal(360, label.Object.Area!.Size.X);
        label.Text = "short";
        // Rebuilding from the label must also reach the panel above it, since no frame is run
        // before its size is read.
        Layout.Rebuild(label.Object);
        Assert.Equal(150 + line, panel.Area.Size.Y, 0.01f);
    }

    [Fact]
    public void The_content_of_a_view_fills_it_and_grows_beyond_it()
    {
        using var app = new Headless();
        var (first, second) = (Item(50, 100), Item(50, 450));
        var content = new SceneObject("Content")
        {
            Area = new() { AnchorMin = new(0), AnchorMax = new(1), Pivot = Align.Top, Extra = default },
            Components = [new Flow(), new FitToContent { FillsParent = true }],
            Children = [first, second],
        };
        var view = new SceneObject("View") { Area = Area.Center(400, 600), Components = [new ScrollView { Content = content }], Children = [content] };
        Show(view);
        // The changes build on each other and run in order, one frame each. The items need 100 +
        // 450 = 550, and the content takes the larger of that and the view's height: 600 in a view
        // of 600, then 550 in one of 500. With the second item off it needs only 100, so it is 500
        // and, in a view of 90, 100.
        float[] heights = [.. new Action[] { () => { }, () => view.Area!.Size = new(400, 500), () => second.Active = false, () => view.Area!.Size = new(400, 90) }.Select(change =>
        {
            change();
            app.Step();
            return content.Area!.Size.Y;
        })];
        Assert.Equal([600, 550, 500, 100], heights);
    }

    /// <summary>
    /// A layout that places nothing and only counts. PlaceChildren handles one axis per call, so
    /// one complete layout adds two runs.
    /// </summary>
    class Counter : Layout
    {
        public int Runs;
        protected internal override void PlaceChildren(Axis axis) => Runs++;
    }

    [Fact]
    public void Nothing_is_laid_out_again_unless_something_changed()
    {
        using var app = new Headless();
        var (counter, other) = (new Counter(), new Counter());
        var (first, second, wish) = (Item(50, 50), Item(50, 50), new LayoutElement());
        var row = new SceneObject("Row") { Area = new() { AnchorMin = new(0), AnchorMax = new(1), Extra = default }, Components = [new Row(), counter], Children = [first, second] };
        // The second group shares the canvas but none of the changes, so its count has to stay at
        // zero throughout.
        var canvas = Show(row, new("Other") { Components = [other], Children = [Item(5, 5)] });
        // The first layout has to be over before counting starts, or it would be added to the
        // first change.
        app.Step(2);

        // Three frames follow each change, yet just one layout may happen: a group that set itself
        // off again by placing its children would count more than 2. The description is part of
        // the compared tuple, so a failure tells which change it was.
        void Changes(string what, Action change, bool relaid = true)
        {
            counter.Runs = other.Runs = 0;
            change();
            app.Step(3);
            Assert.Equal((what, relaid ? 2 : 0, 0), (what, counter.Runs, other.Runs));
        }

        // The order matters from here on, as each change starts from what the last one left: the
        // wish must be added before it can be altered or switched off, and the removed child is
        // the one just added.
        Changes("nothing", () => { }, relaid: false);
        Changes("moved", () => (canvas.LocalAngle, row.Alpha, first.LocalScale) = (3, 0.5f, new(2)), relaid: false);
        Changes("size of an element", () => first.Area!.Size = new(60, 60));
        // The canvas is 1080 by 1920, so 60 + 50 leaves 970 and the row begins at 485. The first
        // item's scale of 2, set before, does not count in the layout.
        Assert.Equal("485 930 60 60; 545 935 50 50", Places(row));
        Changes("switched off", () => first.Active = false);
        Assert.Equal("515 935 50 50", Places(row));
        Changes("added", () => row.Add(Item(50, 50)));
        Changes("removed", () => row.Children[^1].Destroy());
        Changes("order", () => second.Place = 0);
        Changes("wish", () => second.Add(wish));
        Changes("other wish", () => wish.PreferredWidth = 70);
        Changes("wish off", () => wish.Active = false);
        Changes("setting", () => row.Get<Row>()!.Spacing = 5);
        Changes("size of the group", () => row.Area!.Extra = new(-10));
        Changes("all off and on", () => { row.Active = false; app.Step(); row.Active = true; });
    }

    [Fact]
    public void It_follows_the_size_of_what_is_around_it_before_the_picture_is_drawn()
    {
        using var app = new Headless();
        // The row sets no Area, yet it follows the outer object: 200 - 80 = 120 from the left, and
        // 220 once the outer one is 300 wide. A single frame has to be enough for that.
        var row = new SceneObject("Row") { Components = [new Row { Align = Align.Right }], Children = [Item(80, 50)] };
        var outer = new SceneObject("Outer") { Area = Area.Center(200, 100), Children = [row] };
        Show(outer);
        app.Step();
        Assert.Equal("120 25 80 50", Places(row));
        outer.Area!.Size = new(300, 200);
        app.Step();
        Assert.Equal("220 75 80 50", Places(row));
    }
}
