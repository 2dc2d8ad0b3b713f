using System.Diagnostics;

namespace Foundation.Tests;

public class DownloadTests
{
    static readonly byte[] Content = [.. Enumerable.Range(0, 200_000).Select(i => (byte)i)];
    static readonly string HashName = $"/{CacheRun.HashName(Content)}.mp4";

    public static TheoryData<string> BothKinds => ["/pictures/a.mp4", HashName];

    [Theory]
    [MemberData(nameof(BothKinds))]
    public void A_file_is_downloaded_once_for_all_runs(string path)
    {
        var folder = Directory.CreateTempSubdirectory("pelmora-").FullName;
        for (var i = 0; i < 2; i++)
        {
            using var run = new CacheRun(folder);
            run.Server.Files[path] = Content;
            var file = run.Download(path);
            Assert.Equal((path[1..], Content.Length), (Assert.Single(run.Files), file.Length));
            Assert.Equal(Content, File.ReadAllBytes(file.FullName));
            run.Download(path + "?again");
            Assert.Equal(1 - i, run.Server.Requests.Length);
            Assert.Equal(Content.Length, TovraCache.UsedBytes);
        }
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void Whoever_asks_meanwhile_shares_the_download()
    {
        using var run = new CacheRun();
        run.Server.Files["/a.mp4"] = Content;
        string[] urls = [run.Server.Url("/a.mp4"), run.Server.Url("/a.mp4"), run.Server.Url("/a.mp4?size=2"), run.Server.Url("/a.mp4", "localhost")];
        var files = run.End(Task.WhenAll(urls.Select(TovraCache.DownloadAsync)));
        Assert.Same(files[0], files[1]);
        Assert.All(files, file => Assert.Equal(Content, File.ReadAllBytes(file.FullName)));
        Assert.Equal(["/a.mp4"], run.Server.Requests);
        Assert.Contains($"TovraCache: already downloading '{urls[0]}'", run.App.Said(LogLevel.Info));
        Assert.Equal(Content.Length, TovraCache.UsedBytes);
    }

    [Theory]
    [MemberData(nameof(BothKinds))]
    public void A_broken_download_leaves_no_file_and_the_next_begins_anew(string path)
    {
        using var run = new CacheRun();
        run.Server.Files[path] = Content;
        run.Server.Break = 100_000;
        var (first, other) = (TovraCache.DownloadAsync(run.Server.Url(path)), TovraCache.DownloadAsync(run.Server.Url(path + "?other")));
        Assert.StartsWith("download failed: ", run.Failure(first).Message);
        run.Failure(other);
        Assert.Equal([path[1..] + ".temp"], run.Files);
        Assert.Equal((2, 0), (run.Server.Requests.Length, TovraCache.UsedBytes));
        run.Server.Break = int.MaxValue;
        Assert.Equal(Content, File.ReadAllBytes(run.Download(path).FullName));
        Assert.Single(run.Files);
    }

    [Fact]
    public void Who_tries_again_at_once_still_shares_the_new_download()
    {
        using var run = new CacheRun();
        var url = run.Server.Url("/a.mp4");
        async Task<FileInfo> Stubborn()
        {
            try
            {
                return await TovraCache.DownloadAsync(url);
            }
            catch (HttpRequestException)
            {
                run.Server.Files["/a.mp4"] = Content;
                return await TovraCache.DownloadAsync(url);
            }
        }
        var (first, second) = (Stubborn(), Stubborn());
        Assert.Same(run.End(first), run.End(second));
        Assert.Equal(2, run.Server.Requests.Length);
    }

    [Theory]
    [MemberData(nameof(BothKinds))]
    public void What_a_killed_process_leaves_is_never_taken_for_a_whole_file(string path)
    {
        // This test runs itself in a second process, which only downloads until it is killed.
        if (Environment.GetEnvironmentVariable("DOWNLOAD_INTO") is { } folder)
        {
            using var victim = new CacheRun(folder);
            victim.End(TovraCache.DownloadAsync(Environment.GetEnvironmentVariable("DOWNLOAD_FROM")!));
            return;
        }
        using var run = new CacheRun();
        run.Server.Files[path] = Content;
        run.Server.Hold = 100_000;
        var program = Path.ChangeExtension(typeof(DownloadTests).Assembly.Location, OperatingSystem.IsWindows() ? ".exe" : null); // This one may run under another.
        var other = new ProcessStartInfo(program, ["-method", $"*.{nameof(What_a_killed_process_leaves_is_never_taken_for_a_whole_file)}"])
        {
            Environment =
            {
                ["DOWNLOAD_INTO"] = run.Folder, ["DOWNLOAD_FROM"] = run.Server.Url(path),
                ["DOTNET_EnableDiagnostics"] = "0", // Else it leaves its pipes behind.
            },
            RedirectStandardOutput = true,
        };
        using (var process = Process.Start(other)!)
        {
            run.App.Until(() => run.Files is [var file] && new FileInfo(run.PathOf(file)).Length > 50_000);
            process.Kill();
            process.WaitForExit();
        }
        Assert.Equal([path[1..] + ".temp"], run.Files);
        Assert.Equal("download failed: 404 Not Found", run.Failure("/none.png").Message);
        Assert.Empty(run.Files);
        run.Server.Hold = int.MaxValue;
        Assert.Equal(Content, File.ReadAllBytes(run.Download(path).FullName));
    }

    [Fact]
    public void A_stalled_download_fails_in_the_end_and_frees_its_address()
    {
        using var run = new CacheRun();
        run.Server.Files["/a.mp4"] = Content;
        run.Server.Hold = 1000;
        Headless.AwaitsAnswers = false;
        var stalled = TovraCache.DownloadAsync(run.Server.Url("/a.mp4"));
        run.App.Until(() => stalled.IsCompleted, frame: 1);
        Assert.Equal("download failed: Nothing came for 30 seconds.", run.Failure(stalled).Message);
        run.Server.Hold = int.MaxValue;
        Assert.Equal(Content.Length, run.Download("/a.mp4").Length);
    }

    [Fact]
    public void A_file_that_isnt_what_its_name_says_is_replaced_or_refused()
    {
        using var run = new CacheRun();
        run.Server.Files[HashName] = Content;
        Directory.CreateDirectory(run.PathOf(""));
        File.WriteAllText(run.PathOf(HashName[1..]), "altered");
        Assert.Equal(Content, File.ReadAllBytes(run.Download(HashName).FullName));
        Assert.Equal($"TovraCache: file '{HashName[1..]}' failed hash verification!", Assert.Single(run.App.Said(LogLevel.Warning)));
        Assert.Equal(Content.Length, TovraCache.UsedBytes);

        var wrong = $"/{CacheRun.HashName([])}.mp4";
        run.Server.Files[wrong] = Content;
        var hash = CacheRun.HashName(Content).ToUpperInvariant();
        Assert.Equal($"'{wrong[1..]}' download failed: on-disk hash of {hash} does not match expected hash of {CacheRun.HashName([]).ToUpperInvariant()}",
            run.Failure(wrong).Message);
        Assert.Equal([HashName[1..]], run.Files);
    }
}
