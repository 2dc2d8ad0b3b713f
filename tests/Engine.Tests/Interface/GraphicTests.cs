/*
 * Checks what interface graphics put on the screen. The theory shows one element on a tiny
 * picture, steps a headless app once and compares a single pixel row, written as letters, with the
 * expected string. A second test counts paint calls to see which elements a mask leaves out, and a
 * third reads natural and preferred sizes without starting an app.
 */
using static Engine.Tests.Pixels;
using static Engine.Tests.Ui;

namespace Engine.Tests;

public class GraphicTests
{
    /// <summary>One row of a picture 12 pixels wide, in which the element lies from the second pixel to the ninth.</summary>
    static string Row(Component graphic, params SceneObject[] children)
    {
        using var app = new Headless(width: 12, height: 20);
        Scenes.Active.Add(new SceneObject { Components = [new Camera { Background = Color.Black }] });
        // On 12 by 20 pixels these anchors give an element of 8 by 8, in columns 2 to 9 counted
        // from zero; row 10 runs through it.
        Show(new SceneObject { Area = new() { AnchorMin = new(2 / 12f, 0.3f), AnchorMax = new(10 / 12f, 0.7f), Extra = default }, Components = [graphic], Children = children });
        app.Step();
        return app.Picture().Row(10).Replace('?', '.');
    }

    static Sprite Flag(params Color[] colors) => new(Stripes(8, 8, colors));

    /// <summary>
    /// The sprite still refers to its texture after the disposal; cases using it expect an empty
    /// row, not an exception.
    /// </summary>
    static Sprite Torn()
    {
        var sprite = Flag(Red);
        sprite.Texture.Dispose();
        return sprite;
    }

    /// <summary>
    /// Fill is a share of the 8 columns: 0.5 leaves 4, while 1.5 and -1 act like 1 and 0. A 4 by 8
    /// sprite that keeps its aspect takes the 4 middle columns, and a Box still fills all 8. Part
    /// begins at 0.5 and is 1 wide, so a repeating red and green texture shows green first.
    /// </summary>
    public static TheoryData<string, Func<string>> Cases => new()
    {
        { "..RRRRGGGG..", () => Row(new Image { Sprite = Flag(Red, Green) }) },
        { "..RRRR......", () => Row(new Image { Sprite = Flag(Red, Green), Fill = 0.5f }) },
        { "..RRRRRRRR..", () => Row(new Image { Box = new(Red), Fill = 1.5f }) },
        { "............", () => Row(new Image { Sprite = Flag(Red, Green), Fill = -1 }) },
        { "..RRRR......", () => Row(new Image { Box = new(Red), Fill = 0.5f }) },
        { "....RRRR....", () => Row(new Image { Sprite = new(Stripes(4, 8, Red)), KeepsAspect = true }) },
        { "..BBRRRRBB..", () => Row(new Image { Sprite = new(Stripes(4, 8, Red)), KeepsAspect = true, Box = new(Blue) }) },
        { "............", () => Row(new Image()) },
        { "............", () => Row(new Image { Sprite = Torn() }) },
        { "............", () => Row(new RawImage { Texture = Torn().Texture }) },
        { "..GGGGRRRR..", () => Row(new RawImage { Texture = Repeated(Flag(Red, Green).Texture), Part = new(0.5f, 0, 1, 1) }) },
        { "..GGGG......", () => Row(new Mask(), new SceneObject { Area = new() { AnchorMin = new(-9, -9), AnchorMax = new(0.5f, 9), Extra = default }, Components = [new Image { Box = new(Green) }] }) },
    };

    static Texture Repeated(Texture texture)
    {
        texture.Repeats = true;
        return texture;
    }

    [Theory, MemberData(nameof(Cases), DisableDiscoveryEnumeration = true)]
    public void Pictures_fill_their_element(string row, Func<string> seen) => Assert.Equal(row, seen());

    class Counting : Graphic
    {
        public int Painted;
        protected override void Paint(Painter painter, Rect area, Color color) => Painted++;
    }

    [Fact]
    public void What_masks_hide_is_not_painted()
    {
        using var app = new Headless();
        Counting[] graphics = [new(), new(), new(), new()];
        SceneObject At(float y, Component component, params SceneObject[] children) => new() { Area = Area.Center(400, 100, 0, y), Components = [component], Children = children };
        // The image spans -401 to -301, just below the view's edge at -300, but its shadow lies
        // 100 higher, at -301 to -201. Skipping the image by its own bounds alone would lose that
        // shadow.
        var shadow = new Image { Box = new(Red) { Shadow = Green, ShadowOffset = new(0, 100) } };
        Show(new SceneObject("View")
        {
            Area = Area.Center(400, 600), Components = [new Mask()],
            Children =
            [
                At(0, graphics[0]), At(349, graphics[1]), At(351, graphics[2]),
                At(-351, new Mask(), At(351, graphics[3])), // Its place is in view, but not for its own mask.
                At(-351, shadow),
            ],
        });
        app.Step();
        // 140 pixels below the middle are 280 canvas units, inside the visible part of the shadow.
        Assert.Equal(Green, app.Picture().At(270, 480 - 140));
        // At 349 an element 100 high still reaches down to 299, inside the edge at 300; at 351 it
        // ends at 301 and is skipped.
        Assert.Equal([1, 1, 0, 0], graphics.Select(graphic => graphic.Painted));
    }

    [Fact]
    public void Elements_know_the_size_that_suits_them()
    {
        var image = new Image { Sprite = new(Stripes(30, 20, Red)) };
        var label = new Label { Text = "Text", Size = 40 };
        var labels = new SceneObject { Components = [image], Children = [new() { Components = [label] }] };
        image.UseNaturalSize();
        Assert.Equal(new(30, 20), labels.Area!.Size);
        var width = label.PreferredSize.X;
        Assert.InRange(width, 60, 110);
        label.Size = 80;
        Assert.Equal(2 * width, label.PreferredSize.X, 0.1f);
    }
}
