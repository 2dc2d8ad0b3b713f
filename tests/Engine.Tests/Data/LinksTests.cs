namespace Engine.Tests;

public sealed class LinksTests : IDisposable
{
    readonly List<string> opened = [];

    public LinksTests() => Links.Opener = address =>
    {
        opened.Add(address);
        return true;
    };

    public void Dispose() => Links.Opener = null;

    [Theory]
    [InlineData("app://one?a=1", true)]
    [InlineData("a=b", false)]
    [InlineData("--log", false)]
    [InlineData("/home/x", false)]
    [InlineData(@"C:\Games", false)]
    public void A_link_is_a_whole_address_but_no_files(string text, bool isLink) => Assert.Equal(isLink, Links.IsLink(text));

    [Fact]
    public void A_link_waits_until_somebody_listens()
    {
        using var app = new Headless();
        List<string> arrived = [];
        Links.Take("app://one");
        Links.Arrived += arrived.Add;
        Links.Take("app://two");
        Assert.Equal(("app://one", "app://two"), (Links.Launch, arrived.Single()));
    }

    [Theory]
    [InlineData("https://example.com/a?b=c d", "https://example.com/a?b=c%20d")]
    [InlineData("HTTP://Example.com", "http://example.com/")]
    [InlineData("mailto:a@example.com", "mailto:a@example.com")]
    [InlineData("wallet:pay", "wallet:pay")]
    public void Good_addresses_reach_the_system(string address, string expected)
    {
        Assert.True(Links.Open(address, "wallet", "file"));
        Assert.Equal([expected], opened);
    }

    [Theory]
    [InlineData("")]
    [InlineData("example.com")]
    [InlineData("/home/x")]
    [InlineData("file:///etc/passwd")]
    [InlineData(@"C:\Windows\notepad.exe")]
    [InlineData(@"\\server\share\x.exe")]
    [InlineData("//server/share")]
    [InlineData("--version")]
    [InlineData("other:pay")]
    [InlineData("javascript:alert(1)")]
    public void Everything_else_is_refused(string address)
    {
        using var log = new LogRecorder();
        Assert.False(Links.Open(address, "wallet", "file"));
        Assert.Empty(opened);
        Assert.StartsWith("Refused to open ", log.Lines.Single());
    }

    [Fact]
    public void What_only_the_receiver_should_know_stays_out_of_the_log()
    {
        using var log = new LogRecorder();
        Links.Open("pay://secret");
        Links.Open("ftp://example.com/secret");
        Assert.Equal(2, log.Lines.Count);
        Assert.DoesNotContain(log.Lines, line => line.Contains("secret"));
    }
}
