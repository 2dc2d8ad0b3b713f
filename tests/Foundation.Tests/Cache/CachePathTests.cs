namespace Foundation.Tests;

public class CachePathTests
{
    [Theory]
    [InlineData("/x/y.png?q=1#f", "x/y.png", @"x\y.png")]
    [InlineData("/C:/Users/x/a.png", "C:/Users/x/a.png", @"C%3A\Users\x\a.png")]
    [InlineData("/a.png:stream", "a.png:stream", "a.png%3Astream")]
    [InlineData("/a*b|c d.png", "a*b%7Cc%20d.png", "a%2Ab%7Cc%20d.png")]
    [InlineData("//server/share/a", "server/share/a", @"server\share\a")]
    [InlineData("/..%5C..%5Ca", "..%5C..%5Ca", "..%5C..%5Ca")]
    [InlineData("/.../a./b..", ".../a./b..", @"..%2E\a%2E\b.%2E")]
    [InlineData("/x/NUL/com1.txt/con", "x/NUL/com1.txt/con", @"x\%4EUL\%63om1.txt\%63on")]
    [InlineData("/x/nullable/com10.txt/icon", "x/nullable/com10.txt/icon", @"x\nullable\com10.txt\icon")]
    public void A_path_keeps_its_layout_and_loses_what_a_system_would_read_into_it(string path, string unix, string windows)
    {
        var address = new Uri("https://host" + path);
        Assert.Equal((unix, windows), (FileNames.Unix.PathOf(address), FileNames.Windows.PathOf(address)));
    }

    [Theory]
    [InlineData("http://host/../../secret.png")]
    [InlineData("http://host/a/../../../secret.png")]
    [InlineData("http://host/a.png.temp")]
    public void Where_an_address_would_leave_the_cache_or_pass_as_unfinished_it_is_refused(string address)
    {
        // An address that was made elsewhere may still have its dots.
        var raw = new Uri(address, new UriCreationOptions { DangerousDisablePathAndQueryCanonicalization = true });
        Assert.Throws<ArgumentException>(() => new CacheFolder(Path.GetFullPath("cache")).GetFullFilenameCachePath(raw));
    }

    [Theory]
    [InlineData("http://127.0.0.1:1/../secret.png", true)]
    [InlineData("http://127.0.0.1:1/%2e%2e/secret.png", true)]
    [InlineData("http://127.0.0.1:1/..%2fsecret.png", true)]
    [InlineData(@"http://127.0.0.1:1/..\secret.png", true)]
    [InlineData("http://127.0.0.1:1/{0}/secret.png", true)]
    [InlineData("ldap://127.0.0.1:1/../secret.png", false)]
    [InlineData("file://{0}/secret.png", false)]
    [InlineData("{0}/secret.png", false)]
    [InlineData("../secret.png", false)]
    [InlineData("http://127.0.0.1:1/folder/", false)]
    [InlineData("http://127.0.0.1:1/.png", false)]
    public void Hostile_addresses_find_and_remove_nothing_outside_the_cache(string url, bool sendsRequest)
    {
        using var run = new CacheRun();
        var secret = run.PathOf("../secret.png");
        File.WriteAllText(secret, "no picture");
        url = url.Replace("{0}", Path.GetDirectoryName(Path.GetFullPath(secret)));
        var failure = run.Failure(TovraCache.DownloadTextureAsync(url, allowRetryOnCorruption: true));
        Assert.Equal(sendsRequest, failure is HttpRequestException);
        Assert.Equal("no picture", File.ReadAllText(secret));
        Assert.Empty(run.Files);
    }
}
