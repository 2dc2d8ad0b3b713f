using SkiaSharp;
using static Engine.Tests.Pixels;

namespace Engine.Tests;

public sealed class MoviePlayerTests : IDisposable
{
    readonly Headless app = new();
    readonly Texture screen = Texture.Blank(4, 4);
    readonly List<string> heard = [];
    readonly MoviePlayer player;
    readonly string file = Path.GetTempFileName();

    public MoviePlayerTests()
    {
        player = new() { Target = screen, Prepared = new(_ => heard.Add("prepared")), Ended = new(_ => heard.Add("ended")) };
        Ui.Show(new SceneObject("Screen") { Components = [player, new RawImage { Texture = screen }] });
    }

    public void Dispose()
    {
        app.Dispose();
        File.Delete(file);
    }

    [Theory]
    [InlineData("webp")]
    [InlineData("gif")]
    [InlineData("lottie")]
    public void Every_kind_of_file_plays_to_its_end_and_again(string kind)
    {
        Prepare(kind switch { "webp" => MovieFiles.WebP, "gif" => MovieFiles.Gif, _ => MovieFiles.Lottie });
        Sees("RRRR"); // before it plays
        Assert.Equal(new Vector2(4), player.Size);

        player.Play();
        app.Run(0.15);
        Sees("RRRR");
        app.Run(0.1);
        Sees("GGRR");
        app.Run(0.1);
        Sees("RRBB");
        Assert.Equal((true, "prepared"), State);
        app.Run(0.1);
        Assert.Equal((false, "prepared ended"), State);
        Sees("RRBB");

        player.Loop = true;
        player.Play();
        Sees("RRRR");
        app.Run(0.85);
        Assert.Equal((true, "prepared ended ended ended"), State);
    }

    [Fact]
    public void It_pauses_stops_and_waits_for_its_preparation()
    {
        player.Source = Save(MovieFiles.WebP);
        player.Play();
        Assert.Equal(player.IsPrepared, player.IsPlaying); // On a busy machine the other thread may have read the file by now.
        app.Until(() => player.IsPlaying);
        app.Run(0.25);
        player.Pause();
        app.Run(1);
        Sees("GGRR");
        player.Play();
        app.Run(0.1);
        Sees("RRBB");
        player.Stop();
        app.Run(0.1);
        Sees("RRBB");
        player.Play();
        Sees("RRRR");

        player.Source = "";
        Assert.Equal((false, false), (player.IsPrepared, player.IsPlaying));
        app.Step();
    }

    [Fact]
    public void What_does_not_move_is_logged_and_never_prepared()
    {
        byte[][] wrong = [[], "GIF89a"u8.ToArray(), Stripes(4, 4, Red).ToPng(), MovieFiles.WebP[..60], """{"v":"5"}"""u8.ToArray()];
        foreach (var content in wrong)
        {
            var lines = app.Lines.Count;
            player.Source = "";
            player.Source = Save(content);
            player.Play();
            app.Until(() => app.Lines.Count > lines);
        }
        app.Step();
        Assert.Equal((false, ""), State);
    }

    [Fact]
    public void The_picture_is_painted_again_with_each_frame_only_and_leaves_next_to_no_garbage()
    {
        Prepare(MovieFiles.Lottie);
        Sees("RRRR");
        app.Step();
        app.Picture();
        app.Step();
        Assert.False(DrawList.HasChanged(Screen.Size));
        player.Loop = true;
        player.Play();
        app.Run(0.21);
        Sees("GGRR");
        Assert.True(DrawList.HasChanged(Screen.Size));

        app.Run(2);
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var frame = 0; frame < 240; frame++)
        {
            app.Step();
            Thread.Sleep(1);
        }
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 40 * 300); // of which Skia takes all, to show pixels that are new
    }

    [Fact]
    public void It_paints_as_many_pixels_as_are_seen()
    {
        var picture = player.Object;
        picture.Area!.Size = new(4); // two pixels of the window
        Prepare(MovieFiles.WebP);
        app.Until(() => Shown().Size == new Vector2(2));
        picture.Area.Size = new(100);
        app.Until(() => Shown().Size == screen.Size); // though it doesn't play
        Assert.Equal("RRRR", screen.Row(2));

        Texture Shown()
        {
            app.Picture();
            return Texture.Decode(screen.ToPng())!;
        }
    }

    (bool, string) State => (player.IsPlaying, string.Join(' ', heard));

    void Sees(string row) => app.Until(() => screen.Row(2) == row);

    void Prepare(byte[] content)
    {
        player.Source = Save(content);
        player.Prepare();
        app.Until(() => player.IsPrepared);
    }

    string Save(byte[] content)
    {
        File.WriteAllBytes(file, content);
        return file;
    }
}

/// <summary>The same small movie in each format: red for 0.2 s, then for 0.1 s each green on the left and blue on the right.</summary>
static class MovieFiles
{
    public static byte[] WebP
    {
        get
        {
            using var red = Stripes(4, 4, Red).Image!;
            using var green = Stripes(4, 4, Green, Red).Image!;
            using var blue = Stripes(4, 4, Red, Blue).Image!;
            SKWebpEncoderFrame[] frames = [new(red, TimeSpan.FromSeconds(0.2)), new(green, TimeSpan.FromSeconds(0.1)), new(blue, TimeSpan.FromSeconds(0.1))];
            using var data = SKWebpEncoder.EncodeAnimated(frames, new(SKWebpEncoderCompression.Lossless, 100));
            return data!.ToArray();
        }
    }

    /// <summary>Here green is taken away after its time, so that blue comes over the first picture.</summary>
    public static byte[] Gif =>
    [
        .. "GIF89a"u8, 4, 0, 4, 0, 0b1001_0001, 0, 0, 255, 0, 0, 0, 255, 0, 0, 0, 255, 0, 0, 0,
        .. GifFrame(color: 0, left: 0, width: 4, time: 20, afterwards: 1), .. GifFrame(color: 1, left: 0, width: 2, time: 10, afterwards: 3),
        .. GifFrame(color: 2, left: 2, width: 2, time: 10, afterwards: 1), 0x3B,
    ];

    public static byte[] Lottie
    {
        get
        {
            string Layer(string color, int x, int width, int from, int to) => $$$"""
                {"ty":4,"ip":{{{from}}},"op":{{{to}}},"st":0,"ks":{},"shapes":[{"ty":"rc","p":{"a":0,"k":[{{{x}}},2]},"s":{"a":0,"k":[{{{width}}},4]},"r":{"a":0,"k":0}},{"ty":"fl","c":{"a":0,"k":[{{{color}}}]},"o":{"a":0,"k":100}}]}
                """;
            return System.Text.Encoding.UTF8.GetBytes($$"""
                {"v":"5.5","fr":10,"ip":0,"op":4,"w":4,"h":4,"layers":[{{Layer("0,1,0,1", 1, 2, 2, 3)}},{{Layer("0,0,1,1", 3, 2, 3, 4)}},{{Layer("1,0,0,1", 2, 4, 0, 4)}}]}
                """);
        }
    }

    static byte[] GifFrame(byte color, byte left, byte width, byte time, int afterwards)
    {
        // Each pair of pixels follows a code that empties the dictionary, so all codes have three bits.
        var codes = Enumerable.Range(0, width * 2).SelectMany(_ => new[] { 4, color, color }).Append(5).Select((code, place) => new BigInteger(code) << place * 3);
        var data = codes.Aggregate((all, code) => all | code).ToByteArray(isUnsigned: true);
        return [0x21, 0xF9, 4, (byte)(afterwards << 2), time, 0, 0, 0, 0x2C, left, 0, 0, 0, width, 0, 4, 0, 0, 2, (byte)data.Length, .. data, 0];
    }
}
