namespace Foundation.Tests;

public class ImageTests
{
    static byte[] Png(int size) => Texture.Draw(size, size, painter => painter.Box(new(0, 0, size, size), new(), Color.White)).ToPng();

    [Theory]
    [InlineData("/avatar.png", true, true, 2)]
    [InlineData("/avatar.png", false, true, 1)]
    [InlineData("/avatar.png", true, false, 2)]
    [InlineData("", true, true, 1)]
    public void A_damaged_picture_is_fetched_once_more_unless_its_digest_is_right(string path, bool retry, bool heals, int requests)
    {
        using var run = new CacheRun();
        var damaged = "no picture"u8.ToArray();
        if (path == "") path = $"/{CacheRun.HashName(damaged)}.png";
        run.Server.Files[path] = damaged;
        run.Download(path);
        if (heals) run.Server.Files[path] = Png(8);
        var texture = TovraCache.DownloadTextureAsync(run.Server.Url(path), retry);
        if (requests == 2 && heals) Assert.Equal(8, run.End(texture).Width);
        else Assert.Equal($"could not create texture from '{run.Server.Url(path)}' with 10 bytes", Assert.IsType<TovraCache.CorruptTextureException>(run.Failure(texture)).Message);
        Assert.Equal(requests, run.Server.Requests.Length);
        Assert.Equal(new FileInfo(run.PathOf(path[1..])).Length, TovraCache.UsedBytes);
    }

    static ImageLoader Loader(bool release = true)
    {
        var image = new Image();
        var loader = new ImageLoader
        {
            TargetImage = image,
            ActiveWhenLoading = [new("Spinner")],
            ActiveWhenLoaded = [new("Frame")],
            ReleaseReleasesOnDisable = release,
        };
        Scenes.Active.Add(new("Picture") { Components = [image, loader], Children = [.. loader.ActiveWhenLoading, .. loader.ActiveWhenLoaded] });
        return loader;
    }

    static (bool Spinner, bool Frame) Shown(ImageLoader loader) => (loader.ActiveWhenLoading[0].Active, loader.ActiveWhenLoaded[0].Active);

    [Fact]
    public void A_loader_shows_one_picture_after_the_other_and_frees_it()
    {
        using var run = new CacheRun();
        (run.Server.Files["/a.png"], run.Server.Files["/b.png"], run.Server.Files["/dot.png"]) = (Png(8), Png(9), Png(1));
        var loader = Loader();
        var loaded = 0;
        loader.OnImageLoaded.Add(() => loaded++);
        var load = loader.LoadImageAsync(run.Server.Url("/a.png"));
        Assert.Equal((true, false), Shown(loader));
        run.End(load);
        Assert.Equal((false, true), Shown(loader));
        var first = loader.TargetImage.Sprite!;
        Assert.Equal((8, new(0.5f)), (first.Texture.Width, first.Pivot));

        run.End(loader.LoadImageAsync(run.Server.Url("/b.png")));
        Assert.True(first.IsDestroyed);
        Assert.Equal((9, 2), (loader.TargetImage.Sprite!.Texture.Width, loaded));

        Assert.Equal("invalid texture size", run.Failure(loader.LoadImageAsync(run.Server.Url("/dot.png"))).Message);
        Assert.Null(loader.TargetImage.Sprite);
        Assert.Equal((true, false), Shown(loader));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_hidden_loader_frees_its_picture_if_wanted_and_a_destroyed_one_always(bool release)
    {
        using var run = new CacheRun();
        run.Server.Files["/a.png"] = Png(8);
        var loader = Loader(release);
        run.End(loader.LoadImageAsync(run.Server.Url("/a.png")));
        var sprite = loader.TargetImage.Sprite!;
        loader.Object.Active = false;
        Assert.Equal(release, sprite.IsDestroyed);
        loader.Object.DestroyNow();
        Assert.True(sprite.IsDestroyed);
    }

    [Fact]
    public void What_goes_wrong_unattended_is_a_line_in_the_log()
    {
        using var run = new CacheRun();
        run.Server.Files["/a.png"] = Png(8);
        var loader = Loader();
        loader.LoadImageFireAndForget("");
        Assert.StartsWith("LoadImageFireAndForget: failed to load image from : url cannot be null or empty", Assert.Single(run.App.Said(LogLevel.Error)));
        loader.LoadImageFireAndForget(run.Server.Url("/a.png"));
        loader.Object.DestroyNow();
        run.App.Until(() => run.App.Said(LogLevel.Warning).Contains("LoadImageFireAndForget: operation was cancelled."));
        Assert.Null(loader.TargetImage.Sprite);
    }

    [Fact]
    public void A_routine_can_wait_for_a_picture()
    {
        using var run = new CacheRun();
        run.Server.Files["/a.png"] = Png(8);
        var wait = new WaitForTextureDownload(run.Server.Url("/a.png"));
        run.End(wait.AsTaskAsync());
        Assert.Equal(8, wait.Result.Width);
    }

    [Fact]
    public void Textures_are_copied_saved_measured_and_made_into_sprites()
    {
        using var run = new CacheRun();
        var texture = Texture.Draw(3, 2, painter => painter.Box(new(1, 0, 1, 1), new(), new(1, 0.5f, 0, 0.5f)), "Stripe");
        texture.Repeats = true;
        var copy = texture.CreateReadableCopy()!;
        Assert.Equal(("Stripe (readable)", true), (copy.Name, copy.Repeats));
        Assert.Equal(texture.ToPng(), copy.ToPng());
        copy.SaveToDiskPNG(run.PathOf("../copy.png"));
        Assert.Equal(texture.ToPng(), File.ReadAllBytes(run.PathOf("../copy.png")));
        Assert.Equal((24, 48), (texture.GetEstimatedMemoryUseBytes(false), texture.GetEstimatedMemoryUseBytes(true)));
        var sprite = texture.ToSprite(50)!;
        Assert.Equal((Vector2.Zero, new(0.06f, 0.04f)), (sprite.Pivot, sprite.Size));

        texture.Dispose();
        Assert.Null(texture.CreateReadableCopy());
        Assert.Null(texture.ToSprite(50));
        Assert.Throws<ArgumentNullException>("texture", () => texture.SaveToDiskPNG("any"));
        Assert.Throws<ArgumentException>("assetPath", () => copy.SaveToDiskPNG(""));
    }

    [Theory]
    [InlineData("https://host/sign?a=1&mode=x&b=%C3%A4#top", "https://host/sign?a=1&mode=a+b%26&b=%C3%A4#top")]
    [InlineData("https://host:8080/sign", "https://host:8080/sign?mode=a+b%26")]
    [InlineData("https://host/?a=1", "https://host/?a=1&mode=a+b%26")]
    [InlineData("https://host/?mode=1&mode=2", "https://host/?mode=a+b%26")]
    public void A_parameter_is_set_in_place_or_added(string url, string expected) =>
        Assert.Equal(expected, new Uri(url).AddParameter("mode", "a b&").AbsoluteUri);
}
