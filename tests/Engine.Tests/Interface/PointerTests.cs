/*
 * Checks who hears of presses, clicks and drags. Small components write what they are told into a
 * shared list, a headless app plays the pointer in pixels, and the tests compare the list with the
 * expected order of messages. Areas are given in canvas units, two to a pixel, so their numbers
 * are halved when compared with pointer positions.
 */
using static Engine.Tests.Ui;

namespace Engine.Tests;

public class PointerTests
{
    static readonly Vector2 Middle = new(270, 480);

    /// <summary>Writes down all that it is told of the pointer.</summary>
    class Listener(List<string> log, string name = "") : Component, IPointerDown, IPointerUp, IClick
    {
        public void PointerDown(Pointer pointer) => log.Add(name + "down");
        public void PointerUp(Pointer pointer) => log.Add(name + "up");
        public void Click(Pointer pointer) => log.Add(name + "click");
    }

    /// <summary>
    /// Way adds up the deltas, so after a drag it must equal the whole distance from press to
    /// release; the log keeps only the beginning and the end.
    /// </summary>
    class Scroller(List<string> log) : Component, IDrag, IWheel
    {
        public Vector2 Way;
        public void BeginDrag(Pointer pointer) => log.Add($"begin {pointer.PressPosition.X}");
        public void Drag(Pointer pointer) => Way += pointer.Delta;
        public void EndDrag(Pointer pointer) => log.Add($"end {pointer.Position.X}");
        public void Wheel(Pointer pointer) => log.Add($"wheel {pointer.Wheel.Y}");
    }

    /// <summary>
    /// Stands before a listener on the same object to show that an exception in one handler does
    /// not keep the click from the next.
    /// </summary>
    class Clumsy : Component, IClick
    {
        public void Click(Pointer pointer) => throw new InvalidOperationException("clumsy");
    }

    /// <summary>
    /// A second press is ignored if it comes soon after the first, near it, and on something that
    /// the first could not have hit. After 0.2 seconds a new list gets nothing, even 20 pixels
    /// aside, but 0.6 seconds or 100 pixels are enough for it to count.
    /// </summary>
    [Theory]
    [InlineData("stays", 0.2, 0, true)]
    [InlineData("opens a list", 0.2, 0, false)]
    [InlineData("opens a list", 0.2, 20, false)]
    [InlineData("opens a list", 0.6, 0, true)]
    [InlineData("opens a list", 0.2, 100, true)]
    [InlineData("uncovers a button", 0.2, 0, false)]
    [InlineData("throws", 0.2, 0, false)]
    [InlineData("misses", 0.2, 8, true)]
    public void The_second_press_of_a_double_click_counts_only_for_what_was_there_at_the_first(string first, double between, float aside, bool counts)
    {
        using var app = new Headless();
        var log = new List<string>();
        SceneObject below = Box("Below", Area.Center(500, 500), new Listener(log)), list = Box("List", Area.Fill(), new Listener(log));
        var canvas = Show(below);
        // Below stays active only where it is the target: alone, or hidden under the window that
        // the first click removes.
        if (first != "stays") below.Active = first == "uncovers a button";
        if (first is "opens a list") canvas.Add(Box("Button", Area.Fill(), new Button { Clicked = new(() => canvas.Add(list)) }));
        if (first is "uncovers a button") canvas.Add(Box("Window", Area.Fill(), new Button { Clicked = new(() => canvas.Children[1].Active = false) }));
        // The button's left edge is 106 - 100 = 6 units, or 3 pixels, right of the middle. The
        // first press misses it and the second, 8 pixels aside, hits it; as it was there all
        // along, that press counts.
        if (first is "misses") canvas.Add(Box("Button", Area.Center(200, 200, 106), new Listener(log)));
        app.Click(Middle);
        if (first is "throws") canvas.Add(list);
        app.Run(between);
        // Only what the second press causes may be looked at, so the messages of the first are
        // dropped.
        log.Clear();
        app.Click(Middle + new Vector2(aside, 0));
        Assert.Equal(counts, log.Contains("click"));
        Assert.Equal(counts, log.Contains("down"));

        // After a longer wait the same spot works in every case, so a press is held back only for
        // a while.
        app.Run(0.6);
        app.Click(Middle + new Vector2(aside, 0));
        Assert.Contains("click", log);
    }

    [Fact]
    public void A_press_ends_without_a_click_when_the_window_is_put_away()
    {
        using var app = new Headless();
        var log = new List<string>();
        Show(Box("Low", Area.Fill(), new Listener(log)));
        app.Press(Middle);
        // Pausing ends the press: the listener gets its up, so it is not left pressed, but no
        // click.
        app.Pause(true);
        app.Pause(false);
        Assert.Equal(["down", "up"], log);
    }

    [Fact]
    public void The_topmost_element_or_the_nearest_listener_above_it_gets_the_press()
    {
        using var app = new Headless();
        var log = new List<string>();
        Show(
            Box("Low", Area.Fill(), new Listener(log, "low ")),
            new("Card")
            {
                Area = Area.Center(600, 600),
                Components = [new Clumsy(), new Listener(log, "card ")],
                Children = [Box("Picture", Area.Center(300, 300)), new("Text") { Components = [new Label { Text = "Text" }] }],
            });

        // The picture and the text have no listener of their own, so the press climbs to the card
        // and stops there; Low hears nothing.
        app.Click(Middle);
        Assert.Equal(["card down", "card up", "card click"], log);
        log.Clear();
        app.Click(new(5, 5));
        Assert.Equal(["low down", "low up", "low click"], log);
    }

    /// <summary>
    /// Here true means that the panel keeps the press and Low, on the canvas beneath, hears
    /// nothing. A fully transparent colour still takes it, while an Alpha of 0 lets it through.
    /// </summary>
    [Theory]
    [InlineData("panel", true)]
    [InlineData("clear panel", true)]
    [InlineData("label", false)]
    [InlineData("icon", false)]
    [InlineData("group that lets it pass", false)]
    [InlineData("faded out", false)]
    [InlineData("switched off", false)]
    [InlineData("cut away", false)]
    public void A_press_on_the_interface_goes_no_further(string what, bool lands)
    {
        using var app = new Headless();
        var log = new List<string>();
        Show(Box("Low", Area.Fill(), new Listener(log)));
        var image = new Image { Box = new(Color.White) };
        var panel = new SceneObject("Panel") { Components = [image] };
        var holder = Show(new Canvas { Order = 1 }, panel);
        switch (what)
        {
            case "clear panel": image.Color = Color.Clear; break;
            case "label": image.Destroy(); panel.Add(new Label { Text = "Text", Size = 900 }); break;
            case "icon": image.TakesPointer = false; break;
            case "group that lets it pass": holder.Add(new CanvasGroup { TakesPointer = false }); break;
            case "faded out": panel.Alpha = 0; break;
            case "switched off": holder.Get<Canvas>()!.Active = false; break;
            // The panel keeps its place in the world, still under the pointer, but its new
            // parent's mask of 10 by 10 at the top cuts it off there.
            case "cut away": panel.SetParent(holder.Add(new SceneObject { Area = Area.Top(0, 10, 10), Components = [new Mask()] }), keepWorld: true); break;
        }
        app.Step();
        app.Click(Middle);
        Assert.Equal(lands ? [] : ["down", "up", "click"], log);
    }

    [Fact]
    public void The_game_learns_whether_a_press_was_meant_for_it()
    {
        using var app = new Headless();
        var seen = new List<bool>();
        // With time standing still, steps still run and buttons still answer, as both counts below
        // show.
        Time.Scale = 0;
        var clicks = 0;
        var screen = Show(Box("Button", Area.Center(200, 200), new Button { Clicked = new(() => clicks++) }));
        // Reads the flag in the very step in which the press is seen, as a game would, to tell a
        // press on the button from one beside it.
        screen.Add(new Stepper(() => { if (Input.PointerPressed) seen.Add(Input.InterfacePressed); }));
        app.Step();
        app.Click(Middle);
        app.Click(new(5, 5));
        app.Click(Middle);
        Assert.Equal([true, false, true], seen);
        Assert.Equal(2, clicks);
    }

    class Stepper(Action step) : Component
    {
        protected override void Step() => step();
    }

    [Fact]
    public void A_click_needs_its_release_on_the_same_element()
    {
        using var app = new Headless();
        var log = new List<string>();
        var left = Box("Left", Area.Center(200, 200, -150), new Listener(log));
        Show(left, Box("Right", Area.Center(200, 200, 150), new Listener(log, "right ")));
        // Offsets of 150 units are 75 pixels to either side of 270; each box is 100 pixels wide.
        var (onLeft, onRight) = (new Vector2(195, 480), new Vector2(345, 480));
        app.Press(onLeft);
        app.Move(onRight);
        app.Release(onRight);
        Assert.Equal(["down", "up"], log);

        log.Clear();
        app.Press(onLeft);
        // 30 pixels each way stay inside the box, so moving about does not cost the click.
        app.Move(onLeft + new Vector2(30, 30));
        app.Release(onLeft + new Vector2(30, 30));
        Assert.Equal(["down", "up", "click"], log);

        log.Clear();
        app.Press(onLeft);
        // An element switched off while pressed hears neither up nor click.
        left.Active = false;
        app.Release(onLeft);
        Assert.Equal(["down"], log);
    }

    [Fact]
    public void A_drag_takes_the_press_from_the_button_on_which_it_began()
    {
        using var app = new Headless();
        var log = new List<string>();
        var scroller = new Scroller(log);
        var list = Show(new SceneObject("List") { Components = [scroller], Children = [Box("Button", Area.Center(200, 200), new Listener(log))] });

        app.Press(Middle);
        // Six pixels are not yet a drag, but 20 are. The button then gets its up without a click,
        // before the scroller hears of the beginning.
        app.Move(Middle + new Vector2(6, 0));
        Assert.Equal(["down"], log);
        app.Move(Middle + new Vector2(20, 0));
        app.Move(Middle + new Vector2(20, 30));
        app.Release(Middle + new Vector2(5, 0));
        Assert.Equal(["down", "up", "begin 270", "end 275"], log);
        // The 6 pixels moved before the drag began are counted too, so the sum is the full way
        // from 270 to 275.
        Assert.Equal(new(5, 0), scroller.Way);

        // A flick so short that nothing was told between press and release is a drag too.
        log.Clear();
        app.Press(Middle);
        app.Release(Middle + new Vector2(0, 50));
        Assert.Equal(["down", "up", "begin 270", "end 270"], log);
        Assert.Equal(new(5, 50), scroller.Way);
    }

    [Fact]
    public void Under_a_cover_nothing_else_takes_input()
    {
        using var app = new Headless();
        var log = new List<string>();
        var ad = Box("Ad", Area.Center(100, 100, 0, 400), new Listener(log, "ad "));
        // The game's canvas has the higher order and fills the screen, so without the cover it
        // would take the press meant for the ad.
        Show(new Canvas { Order = 9 }, Box("Game", Area.Fill(), new Listener(log, "game ")));
        Show(ad);
        App.Cover = ad;
        app.Click(Middle);
        app.Click(Middle + new Vector2(0, 200));
        App.Cover = null;
        app.Click(Middle);
        Assert.Equal(["ad down", "ad up", "ad click", "game down", "game up", "game click"], log);
    }
}
