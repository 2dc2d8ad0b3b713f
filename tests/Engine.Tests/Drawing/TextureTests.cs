/*
 * Checks how pictures are decoded, loaded on demand, and dropped from memory. Decoding tests feed
 * bytes straight to Texture.Decode. The others take a picture of the app, cause or avoid a need
 * for its pixels by Draw, Prepare or Suited, and then look at HasPixels along the chain of Half
 * copies. The tests that need a picture unloaded run LookAway first, and each uses a picture of
 * its own, so that one test's loading does not show up in another.
 */
using System.Collections.Concurrent;
using System.Text;
using static Engine.Tests.Pixels;

namespace Engine.Tests;

public class TextureTests
{
    [Fact]
    public async Task Pictures_are_read_and_written_on_any_thread()
    {
        var file = Stripes(6, 4, Red, Blue).ToPng();
        var read = await Task.Run(() => Texture.Decode(file, "flag"), TestContext.Current.CancellationToken);

        Assert.Equal(("flag", new Vector2(6, 4), "RRRBBB"), (read!.Name, read.Size, read.Row(1)));
    }

    [Theory]
    [InlineData("")]
    [InlineData("no picture")]
    [InlineData("<svg")]
    [InlineData("<html/>")]
    public void What_is_no_picture_is_answered_by_none(string content)
    {
        var file = Encoding.UTF8.GetBytes(content);
        Assert.Null(Texture.Decode(file));
        Assert.Null(Texture.Decode(new MemoryStream(file)));
    }

    [Fact]
    public void A_picture_of_the_app_is_in_memory_only_as_large_as_it_is_seen_and_while_it_is()
    {
        var kiwi = Assets.Texture("art/food/kiwi.png");
        Texture[] sizes = [kiwi, kiwi.Half!, kiwi.Half!.Half!];
        // Draws the whole picture into a square, so the side alone decides which size of the chain
        // is needed: 200 loads the quarter copy, 1200 the full one.
        Texture Paint(int side) => Texture.Draw(side, side, painter => painter.Image(kiwi, new(0, 0, kiwi.Width, kiwi.Height), new(0, 0, side, side), Color.White));

        var small = Paint(200).At(100, 100);
        Assert.Equal([false, false, true], sizes.Select(size => size.HasPixels));
        Paint(1200);
        Assert.True(kiwi.HasPixels);
        LookAway();
        Assert.All(sizes, size => Assert.False(size.HasPixels));
        // The pixels are gone by now, so an equal colour shows that they were read again.
        Assert.Equal(small, Paint(200).At(100, 100));
    }

    [Fact]
    public void A_picture_that_was_prepared_in_vain_is_not_prepared_again_until_it_is_seen()
    {
        var pancake = Assets.Texture("art/food/pancake.png");
        bool IsReadBy(Action act)
        {
            // Pixels left by the step before would make the answer true whatever the action does.
            LookAway();
            act();
            return pancake.HasPixels || pancake.Half!.HasPixels;
        }

        Assert.True(IsReadBy(pancake.Prepare));
        // The first Prepare was followed by LookAway without a drawing, so this one must load
        // nothing. The drawing below lifts that, and the last Prepare loads again.
        Assert.False(IsReadBy(pancake.Prepare));
        Assert.True(IsReadBy(() => Texture.Draw(400, 400, painter => painter.Image(new Sprite(pancake), new(0, 0, 400, 400), Color.White))));
        Assert.True(IsReadBy(pancake.Prepare));
    }

    [Fact]
    public void Whoever_prepares_a_picture_goes_on_when_it_is_ready_even_if_another_thread_reads_it()
    {
        var logo = Assets.Texture("art/scene/logo.png");
        // Holds all four threads until the last arrives, so that their calls of Prepare overlap.
        using var start = new Barrier(4);
        var ready = new ConcurrentBag<bool>();
        Thread[] threads = [.. Enumerable.Range(0, 4).Select(_ => new Thread(() =>
        {
            start.SignalAndWait();
            logo.Prepare();
            // Looked at right after Prepare returns: a thread that went on while another was still
            // reading would add false.
            ready.Add(logo.HasPixels || logo.Half!.HasPixels);
        }))];
        Array.ForEach(threads, thread => thread.Start());
        Array.ForEach(threads, thread => thread.Join());
        Assert.Equal([true, true, true, true], ready);
    }

    [Fact]
    public void A_picture_without_size_is_not_read()
    {
        var lemon = Assets.Texture("art/food/lemon.png");
        var sprite = new Sprite(lemon);
        Texture.Draw(100, 100, painter =>
        {
            // Zero scale, zero width and zero height, one at a time.
            foreach (var (scale, area) in new (float, Rect)[] { (0, new(0, 0, 50, 50)), (1, new(0, 0, 0, 50)), (1, new(0, 0, 50, 0)) })
            {
                painter.World = Matrix3x2.CreateScale(scale);
                painter.Image(sprite, area, Color.White);
                painter.Image(lemon, sprite.Part, area, Color.White, Color.Black);
            }
        });
        for (var size = lemon; size is not null; size = size.Half) Assert.False(size.HasPixels);
    }

    [Fact]
    public void A_large_picture_is_read_on_another_thread_while_a_small_copy_stands_in()
    {
        var orange = Assets.Texture("art/food/orange.png");
        var look = orange.Id;

        var copy = orange.Suited(1, atOnce: false);
        Assert.True(copy.Width <= 128);

        // The Id changes once the full picture has arrived, after which the same request gives the
        // picture itself.
        Waits.For(() => orange.Id != look);
        Assert.Same(orange, orange.Suited(1, atOnce: false));
        Assert.True(orange.HasPixels);
    }

    static void LookAway()
    {
        // FreeUnseen stands for one frame per call; 400 without a drawing are enough to free the
        // pixels.
        for (var frame = 0; frame < 400; frame++) PixelMemory.FreeUnseen();
    }
}
