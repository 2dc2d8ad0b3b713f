using static Engine.Tests.Pixels;

namespace Engine.Tests;

public class CopyTests
{
    [Fact]
    public void Texels_are_counted_from_the_lower_left()
    {
        byte[] texels = [255, 0, 0, 255, 0, 255, 0, 255, 0, 0, 255, 255, 0, 0, 0, 0];
        var picture = Texture.FromTexels(2, 2, texels);
        Assert.Equal(("RG", "B-"), (picture.Row(0), picture.Row(1)));
        Assert.Equal("B?", Texture.FromTexels(2, 2, texels, opaque: true).Row(1));
        Assert.Throws<ArgumentOutOfRangeException>(() => Texture.FromTexels(2, 3, texels));
    }

    [Fact]
    public void A_picture_can_be_repeated_along_one_axis_only()
    {
        var picture = Stripes(2, 2, Red, Blue);
        picture.RepeatsAcross = true;
        var painted = Texture.Draw(4, 4, painter => painter.Image(picture, new(0, 0, 4, 4), new(0, 0, 4, 4), Color.White));
        Assert.Equal((false, "RBRB"), (picture.Repeats, painted.Row(0)));
    }

    [Fact]
    public void Copies_lie_below_their_graphic_in_one_colour()
    {
        using var app = new Headless();
        var box = Ui.Box("Box", Area.Center(100, 100), new Image { Box = new(Green) { Outline = Blue, OutlineWidth = 20 } });
        box.Get<Image>()!.Copies = [new(Red, new(100, 0), Vector2.One)];
        Ui.Show(box);
        app.Step();
        var picture = app.Picture();
        Assert.Equal((Red, Green, Color.Black), (picture.At(310, 480), picture.At(270, 480), picture.At(200, 480)));
    }

    [Fact]
    public void Glass_shows_what_lies_below_it_and_nothing_else()
    {
        using var app = new Headless();
        var glass = new Glass { Material = new("uniform shader image; half4 main(float2 at) { return image.eval(at).bgra; }") };
        Ui.Show(Ui.Box("Below", Area.Fill(), new Image { Box = new(Red) }), new("Glass") { Area = Area.Center(200, 200), Components = [glass] }, Ui.Box("Above", Area.Center(50, 50), new Image { Box = new(Green) }));
        app.Step();
        var picture = app.Picture();
        Assert.Equal((Green, Blue, Red), (picture.At(270, 480), picture.At(300, 480), picture.At(400, 480)));
    }

    [Fact]
    public void Letters_can_be_placed_one_by_one()
    {
        using var app = new Headless();
        var told = new List<(Rect Letter, Rect Text)>();
        var label = new Label { Text = "I I", Size = 200, Pose = (letter, text) => { told.Add((letter, text)); return letter.Center.X < text.Center.X ? default : new(new(0, 600)); } };
        Ui.Show(new SceneObject("Text") { Area = Area.Fill(), Components = [label] });
        app.Step();
        var picture = app.Picture();
        bool Inked(int y, int x) => Enumerable.Range(x, 100).Any(column => picture.At(column, y).R > 0.5f);
        Assert.Equal((true, false, false, true), (Inked(480, 170), Inked(480, 270), Inked(780, 170), Inked(780, 270)));
        Assert.Equal(2, told.Select(pair => pair.Letter).Distinct().Count());
    }
}
