/*
 * Paints a window wider than the picture and compares pixels at its left edge, middle and right
 * edge, first from living objects, then from an Afterimage of them.
 */
using SkiaSharp;
using static Engine.Tests.Ui;

namespace Engine.Tests.Drawing;

public class WideWindowTests
{
    [Fact]
    public void Only_grounds_go_on_beside_the_picture_and_an_afterimage_keeps_them()
    {
        using var app = new Headless(width: 400, height: 200);
        SceneObject Fill(Color color, float radius) => new() { Area = Area.Fill(), Components = [new Image { Box = new(color) { Radius = radius } }] };
        // Square corners let the red go on to the window's edges; the green child with its radius
        // stays in the middle.
        var ground = Fill(new(1, 0, 0), radius: 0);
        ground.Add(Fill(new(0, 1, 0), radius: 10));
        var canvas = Show(ground);
        app.Step();
        Assert.Equal((SKColors.Red, SKColors.Lime, SKColors.Red), Row());

        // Must be taken while the ground still exists, since the canvas is destroyed next.
        var seen = new Afterimage(ground);
        canvas.Destroy();
        app.Step();
        Assert.Equal((SKColors.Black, SKColors.Black, SKColors.Black), Row());
        Show(new Canvas { FillsWindow = true }, new SceneObject { Area = Area.Fill(), Components = [seen] });
        app.Step();
        Assert.Equal((SKColors.Red, SKColors.Lime, SKColors.Red), Row());
        // The afterimage is seen but does not take the pointer.
        Assert.Null(Canvas.At(Screen.Size / 2));

        (SKColor, SKColor, SKColor) Row()
        {
            var file = Path.GetTempFileName();
            app.SavePng(file);
            using var picture = SKBitmap.Decode(file);
            File.Delete(file);
            return (picture.GetPixel(2, 100), picture.GetPixel(200, 100), picture.GetPixel(397, 100));
        }
    }
}
