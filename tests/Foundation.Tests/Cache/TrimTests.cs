namespace Foundation.Tests;

public class TrimTests
{
    static CacheRun WithFiles(params string[] names)
    {
        var run = new CacheRun();
        Directory.CreateDirectory(run.PathOf("empty/folder"));
        for (var i = 0; i < names.Length; i++)
        {
            File.WriteAllBytes(run.PathOf(names[i]), new byte[10_000]);
            File.SetLastAccessTimeUtc(run.PathOf(names[i]), App.Clock.GetUtcNow().UtcDateTime.AddHours(i - 36));
        }
        return run;
    }

    [Theory]
    [InlineData(-5, "a,b,c", 30_000)]
    [InlineData(30_001, "a,b,c", 30_000)]
    [InlineData(30_000, "b,c", 20_000)]
    [InlineData(25_000, "b,c", 20_000)]
    [InlineData(10_000, "", 0)]
    public void The_least_recently_used_files_go_until_there_is_room(long maximum, string left, long used)
    {
        using var run = WithFiles("a", "b", "c");
        File.WriteAllText(run.PathOf("z.TEMP"), "unfinished");
        TovraCache.SetMaximumSizeBytes(maximum);
        run.Failure("/none.png");
        Assert.Equal(left, string.Join(',', run.Files));
        Assert.Equal((used, maximum <= 0 ? long.MaxValue : maximum - used), (TovraCache.UsedBytes, TovraCache.FreeBytes));
        Assert.False(Directory.Exists(run.PathOf("empty")));
        if (used == 20_000) Assert.Contains("TovraCache: erasing 'a', last used 1.50 days ago", run.App.Said(LogLevel.Info));
    }

    [Fact]
    public void A_use_keeps_a_file_and_nobody_removes_a_read_only_one()
    {
        using var run = WithFiles("locked.png", "a.png", "b.png");
        File.SetAttributes(run.PathOf("locked.png"), FileAttributes.ReadOnly);
        run.Server.Files["/new.png"] = new byte[10_000];
        run.Download("/a.png");
        TovraCache.SetMaximumSizeBytes(25_000);
        run.App.Step();
        run.Download("/new.png");
        Assert.Equal(["a.png", "locked.png", "new.png"], run.Files);
        Assert.Equal(20_000, TovraCache.UsedBytes);
        Assert.Equal(["TovraCache: found read-only file in cache: locked.png"], run.App.Said(LogLevel.Error));
        File.SetAttributes(run.PathOf("locked.png"), FileAttributes.Normal);
    }

    [Fact]
    public void A_file_larger_than_the_maximum_stays()
    {
        using var run = WithFiles("a.png");
        run.Server.Files["/large.mp4"] = new byte[50_000];
        TovraCache.SetMaximumSizeBytes(40_000);
        run.Download("/large.mp4");
        Assert.Equal(["a.png", "large.mp4"], run.Files);
    }
}
