/*
 * Checks the size of canvases, their order among each other and with things of the world, and what
 * the pointer meets on them. Most tests show elements in a small Headless window, step a frame so
 * that changes of order or activity take effect, and then read one pixel, sometimes together with
 * Canvas.At, since painting and pointer must agree on what is on top. The first tests compare
 * sizes alone, and the steady-screen test measures allocations and placements instead of colours.
 */
using static Engine.Tests.Pixels;
using static Engine.Tests.Ui;

namespace Engine.Tests;

public class CanvasTests
{
    /// <summary>
    /// Sizes come from a reference of 1080 × 1920. Without Match the smaller of the two scales
    /// counts: 720 × 960 gives 0.667 and 0.5, so 960 / 0.5 = 1920 high and 1440 wide. Match 0 takes
    /// the scale of the width and 1 that of the height: 1200 / 1920 = 0.625, and 540 / 0.625 = 864.
    /// At 0.5 it is their geometric mean, 0.577, and 720 / 0.577 is about 1247.
    /// </summary>
    [Theory]
    [InlineData(540, 960, null, 1080, 1920)]
    [InlineData(540, 1200, null, 1080, 2400)]
    [InlineData(720, 960, null, 1440, 1920)]
    [InlineData(540, 1200, 0f, 1080, 2400)]
    [InlineData(540, 1200, 1f, 864, 1920)]
    [InlineData(720, 960, 0.5f, 1247.08f, 1662.77f)]
    public void A_canvas_fills_the_picture_in_its_own_units(int width, int height, float? match, float wide, float high)
    {
        using var app = new Headless(width: width, height: height);
        var corner = Box("Corner", Area.At(Align.TopRight, Align.TopRight, 100, 100));
        var canvas = Show(new Canvas { Match = match }, corner);
        Assert.Equal(wide, canvas.Area!.Size.X, 0.1f);
        Assert.Equal(high, canvas.Area.Size.Y, 0.1f);
        // Position is in pixels of the window, not in canvas units, so the top right corner equals
        // the window's size.
        Assert.Equal(width, corner.Position.X, 0.01f);
        Assert.Equal(height, corner.Position.Y, 0.01f);
    }

    [Fact]
    public void Sizes_are_known_before_it_is_switched_on()
    {
        using var app = new Headless();
        var inner = Box("Inner", Area.Fill(10));
        // The canvas is inactive and the object between has no area of its own, yet the inner size
        // must be 1080 and 1920 less 10 on each side.
        Scenes.Active.Add(new SceneObject { Active = false, Components = [new Canvas()], Children = [new() { Children = [inner] }] });
        Assert.Equal(new(1060, 1900), inner.Area!.Size);
    }

    [Fact]
    public void Through_the_camera_it_lies_among_the_things_of_the_world()
    {
        using var app = new Headless(width: 60, height: 100);
        // Off the origin and turned by 90 degrees, so that a canvas which ignored the camera's
        // place or angle would miss the picture.
        var eye = Scenes.Active.Add(new SceneObject { LocalPosition = new(7, 3), LocalAngle = 90, LocalDepth = -10, Components = [new Camera { Size = 2 }] });
        Scenes.Active.Add(new SceneObject { LocalPosition = new(7, 3), Components = [new SpriteRenderer { Sprite = new(Stripes(1, 1, Green)) { PixelsPerUnit = 1 }, Order = 1 }] });
        var clicks = 0;
        Show(new Canvas { IsInWorld = true }, Box("Left", new() { AnchorMin = new(0), AnchorMax = new(0.5f, 1), Extra = default }, new Button { Clicked = new(() => clicks++) }));
        // A frame with the camera elsewhere and one with it back: the canvas has to follow both
        // times to be in place again.
        eye.LocalPosition += Vector2.One;
        app.Step();
        eye.LocalPosition -= Vector2.One;
        app.Step();
        var picture = app.Picture();
        // The box covers the left half, up to x = 30. At 28 the sprite with order 1 lies over it,
        // and at 50 there is neither.
        Assert.Equal((Color.White, Green, Color.Black), (picture.At(10, 50), picture.At(28, 50), picture.At(50, 50)));
        app.Click(new(10, 50));
        app.Click(new(50, 50));
        Assert.Equal(1, clicks);
    }

    [Fact]
    public void A_canvas_inside_another_can_leave_its_place_in_the_tree()
    {
        using var app = new Headless(width: 60, height: 100);
        SceneObject Sheet(string name, Color color, params Component[] more) => new(name) { Components = [new Image { Box = new(color) }, .. more] };
        var inner = new Canvas { Order = 2 };
        Show(Sheet("Inner", Red, inner), Sheet("Later", Green));
        var other = Show(new Canvas { Order = 1 }, Sheet("Other", Blue));
        // Joins the element under the pointer with the colour seen there, so both must come from
        // the same sheet.
        string Top() => $"{Canvas.At(new(30, 50))} {app.Picture().At(30, 50)}";

        app.Step();
        // Until HasOwnOrder is set, the inner canvas's order of 2 has no effect: it stays within
        // the outer canvas, which lies below the other one of order 1.
        Assert.Equal($"Other {Blue}", Top());
        inner.HasOwnOrder = true;
        app.Step();
        Assert.Equal($"Inner {Red}", Top());
        inner.Active = false;
        other.Active = false;
        app.Step();
        // With the inner and the other canvas off, the last child of the outer canvas is on top.
        Assert.Equal($"Later {Green}", Top());
    }

    [Fact]
    public void An_effect_can_lie_between_two_canvases()
    {
        using var app = new Headless(width: 60, height: 100);
        // One pixel at 0.001 pixels per unit is 1000 units wide, enough to cover the window.
        var effect = new SpriteRenderer { Sprite = new(Stripes(1, 1, Green)) { PixelsPerUnit = 0.001f }, Order = 1 };
        SceneObject Sheet(Color color, params Component[] more) => new() { Components = [new Image { Box = new(color) }, .. more] };
        Show(new SceneObject { Components = [effect] }, Sheet(Red));
        var above = Show(new Canvas { Order = 2 }, Sheet(Blue));
        app.Step();
        Assert.Equal(Blue, app.Picture().At(30, 50));
        above.Active = false;
        app.Step();
        // The effect's order of 1 does not count yet; it is painted at its place in the tree,
        // before the red sheet that follows it.
        Assert.Equal(Red, app.Picture().At(30, 50));
        effect.HasOwnOrder = true;
        app.Step();
        // Now its order of 1 counts, above the first canvas and below the one of order 2 that is
        // switched on again next.
        Assert.Equal(Green, app.Picture().At(30, 50));
        above.Active = true;
        app.Step();
        Assert.Equal(Blue, app.Picture().At(30, 50));
    }

    [Fact]
    public void Colours_fade_with_all_that_lies_above()
    {
        using var app = new Headless(width: 60, height: 100);
        Scenes.Active.Add(new SceneObject { Components = [new Camera()] });
        Show(new SceneObject { Alpha = 0.5f, Children = [new() { Alpha = 0.5f, Components = [new Image { Box = new(Color.White), Color = Red.WithAlpha(0.8f) }] }] });
        app.Step();
        // Both alphas and that of the colour multiply: 0.5 × 0.5 × 0.8 = 0.2 of full red over
        // black.
        Assert.Equal(0.2f, app.Picture().At(30, 50).R, 0.01f);
    }

    [Fact]
    public void A_steady_screen_costs_only_its_painting()
    {
        using var app = new Headless();
        using var surface = SkiaSharp.SKSurface.Create(new SkiaSharp.SKImageInfo(540, 960));
        var style = new ButtonStyle(new(Red) { FillBelow = Green, Radius = 20, Outline = Blue, OutlineWidth = 4, Shadow = Color.Black, ShadowBlur = 9 }, new(40, Color.White) { OutlineWidth = 3 });
        var sprite = new Sprite(Stripes(9, 9, Red));
        // Mixes layout, masks, partly filled images, styled text and inactive children, so that
        // many kinds of element are under the measurement.
        var screen = Show(new SceneObject
        {
            Components = [new Column { Spacing = 10 }, new CanvasGroup()],
            Children = [.. Enumerable.Range(0, 20).Select(i => new SceneObject
            {
                Area = Area.Center(400, 70),
                Components = [new Image { Sprite = sprite, Fill = i / 10f }, new Mask { Radius = 9 }],
                Children = [style.Button($"Button <b>{i}</b>", Area.Fill(2)), new() { Active = i % 2 == 0, Components = [new RawImage { Texture = sprite.Texture }] }],
            })],
        });

        // Returns the bytes allocated on this thread by stepping and painting; the surface is made
        // beforehand so that it does not count.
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

        // Fills caches and settles the layout, so that the ten measured frames repeat what is
        // already there.
        Frames(100);
        var placed = screen.PlacementVersion;
        // The tuple is evaluated from left to right, so the version is read after the ten frames.
        // An equal value means that nothing was placed anew.
        Assert.Equal((0, placed), (Frames(10), screen.PlacementVersion));
    }

    [Theory]
    [InlineData("nothing", false)]
    [InlineData("picture", false)]
    [InlineData("button", true)]
    [InlineData("edge of a button", true)]
    [InlineData("button beside it", false)]
    [InlineData("button below a window", false)]
    [InlineData("button below half a window", true)]
    [InlineData("button that lets the pointer pass", false)]
    [InlineData("picture in a button", true)]
    [InlineData("list", false)]
    [InlineData("row that is scrolled out of its list", false)]
    [InlineData("button in the world", true)]
    public void It_is_known_whether_an_element_lies_over_something_that_can_be_pressed(string below, bool expected)
    {
        using var app = new Headless();
        // Needed for the case in the world, whose canvas is seen through a camera.
        Scenes.Active.Add(new SceneObject { LocalDepth = -10, Components = [new Camera()] });
        SceneObject Button(Area area, params Component[] more) => Box("Button", area, [new Button(), .. more]);
        // The whole window, a place away from the banner, and a strip that hides just part of what
        // the banner covers.
        Area whole = Area.Fill(), far = Area.Top(-600, 400, 400), half = Area.Top(-100, 400, 60);
        var isInWorld = below == "button in the world";
        // What counts is what a press would reach if the banner were gone. A window on top blocks
        // the button where it lies, a picture inside a button passes the press on to it even
        // outside the button's own area, and a mask cuts off what sticks out of its list.
        Show(new Canvas { IsInWorld = isInWorld }, below switch
        {
            "picture" => [Box("Picture", whole)],
            "button" or "button in the world" => [Button(whole)],
            "edge of a button" => [Button(Area.Top(-240, 100, 100))],
            "button beside it" => [Button(far)],
            "button below a window" => [Button(whole), Box("Window", whole)],
            "button below half a window" => [Button(whole), Box("Window", half)],
            "button that lets the pointer pass" => [Button(whole, new CanvasGroup { TakesPointer = false })],
            "picture in a button" => [new("Outer") { Area = far, Components = [new Button()], Children = [Box("Inner", Area.Center(400, 1000))] }],
            "list" => [Box("List", whole, new ScrollView())],
            "row that is scrolled out of its list" => [new("List") { Area = far, Components = [new Mask()], Children = [Button(Area.Center(400, 1000))] }],
            _ => [],
        });
        var banner = Button(Area.Top(-100, 400, 200));
        Show(new Canvas { Order = 1 }, banner);
        // Lies above the banner and fills the window, so it must not count, just as the banner, a
        // button itself, must not find itself.
        Show(new Canvas { Order = 2 }, Button(whole));
        app.Step();
        Assert.Equal(expected, Canvas.IsInTheWay(banner));
    }
}
