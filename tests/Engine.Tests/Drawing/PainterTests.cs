using static Engine.Tests.Pixels;

namespace Engine.Tests;

public class PainterTests
{
    static readonly Sprite Flag = new(Stripes(30, 10, Red, Green, Blue));

    static Texture Paint(Action<Painter> paint, int width = 12, int height = 12) => Texture.Draw(width, height, paint);

    [Fact]
    public void Coordinates_grow_upwards_and_follow_the_world()
    {
        var picture = Paint(painter =>
        {
            painter.World = Matrix3x2.CreateTranslation(2, 3);
            painter.Image(Flag, new(0, 0, 6, 2), Color.White);
        });

        Assert.Equal("--RRGGBB----", picture.Row(3));
        Assert.Equal("---RR-------", picture.Column(2));
    }

    [Fact]
    public void Tint_and_alpha_are_multiplied_into_each_piece()
    {
        var white = Stripes(4, 4, Color.White);
        var picture = Paint(painter =>
        {
            painter.Image(new Sprite(white), new(0, 0, 6, 12), new(1, 0.5f, 0));
            painter.Alpha = 0.5f;
            painter.Image(new Sprite(white), new(6, 0, 6, 12), new(1, 1, 1, 0.5f));
        });

        Assert.Equal(new(1, 0.5f, 0), picture.At(2, 5), Near);
        Assert.Equal(0.25f, picture.At(8, 5).A, 0.01f);
    }

    [Fact]
    public void A_picture_can_run_from_one_tint_into_another()
    {
        var white = Stripes(12, 12, Color.White);
        var picture = Paint(painter => painter.Image(white, new(0, 0, 12, 12), new(0, 0, 12, 12), below: Red, above: Red.WithAlpha(0)));
        Assert.Equal([0.96f, 0.04f], [picture.At(5, 0).A, picture.At(5, 11).A], (a, b) => MathF.Abs(a - b) < 0.02f);
    }

    [Fact]
    public void A_picture_in_its_own_size_comes_pixel_by_pixel_and_in_its_turn()
    {
        var small = Stripes(6, 3, Red, Green, Blue);
        var picture = Paint(painter =>
        {
            painter.Image(Flag, new(0, 0, 12, 12), Color.White);
            painter.Image(new Sprite(small), new(3, 4, 6, 3), Color.White);
            painter.Image(new Sprite(small, new(2, 0, 2, 3)), new(3, 4, 2, 3), Color.White);
            painter.Image(Flag, new(8, 0, 6, 12), Color.White);
        });

        Assert.Equal("RRRGGGGBRRGG", picture.Row(5));
        Assert.Equal("RRRRGGGGRRGG", picture.Row(7));
    }

    [Fact]
    public void Much_smaller_than_it_is_a_picture_shows_the_mean_of_its_pixels()
    {
        var fine = Stripes(96, 96, [.. Enumerable.Repeat(new[] { Color.White, Color.Black }, 48).SelectMany(pair => pair)]);
        var picture = Paint(painter => painter.Image(new Sprite(fine), new(0, 0, 12, 12), Color.White));
        Assert.All(Enumerable.Range(0, 12), x => Assert.Equal(0.5f, picture.At(x, 6).R, 0.02f));
    }

    [Theory]
    [InlineData("quarter turn", 0, 1, -1, 0, "------RRGGBB", 5)]
    [InlineData("other quarter turn", 0, -1, 1, 0, "BBGGRR------", 7)]
    [InlineData("mirrored", 0, 1, 1, 0, "------RRGGBB", 7)]
    [InlineData("stretched", 0, 0.5f, 1, 0, "------RGB---", 7)]
    public void A_picture_can_be_turned_mirrored_and_stretched(string how, float rightX, float rightY, float upX, float upY, string column, int x)
    {
        var picture = Paint(painter =>
        {
            painter.World = new(rightX, rightY, upX, upY, 6, 6);
            painter.Image(Flag, new(0, 0, 6, 2), Color.White);
        });
        Assert.True(column == picture.Column(x), $"{how}: {picture.Column(x)}");
    }

    [Fact]
    public void A_turned_picture_has_smooth_edges()
    {
        var picture = Paint(painter =>
        {
            painter.World = Matrix3x2.CreateRotation(0.3f) * Matrix3x2.CreateTranslation(20, 20);
            painter.Image(new Sprite(Stripes(4, 4, Color.White)), new(-10, -10, 20, 20), Color.White);
        }, 40, 40);

        Assert.Contains(Enumerable.Range(0, 40), x => picture.At(x, 20).A is > 0.2f and < 0.8f);
        Assert.Equal(Color.White, picture.At(20, 20));
    }

    [Fact]
    public void A_part_beyond_the_edges_repeats_the_texture_when_that_is_set()
    {
        var texture = Stripes(4, 4, Red, Blue);
        string Row() => Paint(painter => painter.Image(texture, new(2, 0, 6, 4), new(0, 0, 12, 12), Color.White)).Row(5);

        Assert.Equal("BBBBBBBBBBBB", Row());
        texture.Repeats = true;
        Assert.Equal("BBBBRRRRBBBB", Row());
    }

    [Fact]
    public void Masks_nest_and_end()
    {
        var picture = Paint(painter =>
        {
            painter.Mask(new(2, 0, 8, 12));
            painter.Mask(new(0, 0, 6, 12));
            painter.Box(new(0, 0, 12, 6), new(Red), Color.White);
            painter.Unmask();
            painter.Box(new(0, 6, 12, 3), new(Green), Color.White);
            painter.Unmask();
            painter.Box(new(0, 9, 12, 3), new(Blue), Color.White);
        });

        Assert.Equal(["--RRRR------", "--GGGGGGGG--", "BBBBBBBBBBBB"], new[] { 3, 7, 10 }.Select(picture.Row));
    }

    [Fact]
    public void A_box_has_round_corners_an_outline_and_runs_from_one_colour_to_the_other()
    {
        var style = new BoxStyle(Red) { FillBelow = Blue, Radius = 10, Outline = Green, OutlineWidth = 3 };
        var picture = Paint(painter =>
        {
            // The boxes after the first are filled with a gradient that is kept.
            for (var x = 0; x < 120; x += 40) painter.Box(new(x, 0, 40, 40), style, Color.White);
        }, 120, 40);

        for (var x = 0; x < 120; x += 40)
        {
            Assert.Equal(Color.Clear, picture.At(x, 0));
            Assert.Equal(Green, picture.At(x + 1, 20), Near);
            Assert.Equal(new(0.89f, 0, 0.11f), picture.At(x + 20, 35), Near);
            Assert.Equal(new(0.11f, 0, 0.89f), picture.At(x + 20, 4), Near);
        }
    }

    [Fact]
    public void A_texture_that_is_gone_draws_nothing()
    {
        var texture = Stripes(4, 4, Red);
        var sprite = new Sprite(texture);
        texture.Dispose();

        Assert.Null(sprite.Alive());
        Assert.Equal("------------", Paint(painter => painter.Image(sprite, new(0, 0, 12, 12), Color.White)).Row(5));
    }

    static bool Near(Color a, Color b) =>
        MathF.Abs(a.R - b.R) + MathF.Abs(a.G - b.G) + MathF.Abs(a.B - b.B) + MathF.Abs(a.A - b.A) < 0.02f;
}
