using System.Diagnostics;

namespace Platform.Tests;

public sealed class BrowserPageTests : IDisposable
{
    readonly Headless app = new();
    readonly List<string> told = [];
    IWebPage page = null!;

    public void Dispose() => app.Dispose();

    [Fact]
    public void A_page_is_used_as_a_player_does()
    {
        using var site = new Site(
            ("/", "<style>* { margin: 0 } a, p { display: block; height: 100px }</style><a href='msgcenter://close?x=1'>close</a><a href='/next' target='_blank'>next</a><p onclick='postToApp(\"hit\")'>hit</p>"),
            ("/next", "next"));
        Open();
        Load(site.Address + "/");
        Assert.Equal(["token"], site.Tokens("/"));
        app.Until(() => page.Picture?.Size == new Vector2(300, 400));
        page.Resize(new(300, 500), 1);
        app.Until(() => page.Picture?.Size == new Vector2(300, 500));

        Tap(50);
        WaitFor("hooked msgcenter://close?x=1");
        Tap(250);
        WaitFor("posted hit");
        Tap(150);
        app.Until(() => page.CanGoBack);
        Assert.Equal("token", site.Tokens("/next")[^1]);
        page.GoBack();
        WaitFor($"loaded {site.Address}/");
        Assert.False(page.CanGoBack);

        page.Load(site.Address + "/nowhere");
        WaitFor("refused 404 Not Found");
        page.Load("file:///etc/passwd");
        WaitFor("failed This is no address of a web page.");
    }

    [Fact]
    public void Other_sites_get_neither_the_token_nor_a_hearing()
    {
        const string Post = "<script>postToApp('stolen')</script>";
        using var evil = new Site(("/", Post + "<script>open('msgcenter://close'); location = 'msgcenter://close'</script>"), ("/frame", Post), ("/caught", "caught"));
        using var site = new Site(
            ("/", $"<iframe src='{evil.Address}/frame'></iframe><iframe srcdoc=\"{Post}\"></iframe><iframe sandbox='allow-scripts' src='/frame'></iframe>"),
            ("/frame", Post), ("/leave", $"{evil.Address}/caught"), ("/deed", "done"));
        evil.Pages["/form"] = $"<form method=post action='{site.Address}/deed'></form><script>document.forms[0].submit()</script>";
        Open();
        Load(site.Address + "/");
        Load(site.Address + "/leave");
        Assert.Equal(["token"], site.Tokens("/leave"));
        Assert.Equal([""], evil.Tokens("/caught"));
        Assert.Equal([""], evil.Tokens("/frame"));
        Assert.Equal([""], site.Tokens("/frame"));

        // Led there by a page, not by the app.
        site.Pages["/link"] = $"<script>location = '{evil.Address}/'</script>";
        Load(site.Address + "/link");
        app.Until(() => evil.Tokens("/").Length == 1);
        site.Pages["/link"] = $"<script>location = '{evil.Address}/form'</script>";
        Load(site.Address + "/link");
        app.Until(() => site.Tokens("/deed", "POST").Length == 1);
        Assert.Equal([""], site.Tokens("/deed", "POST"));
        Assert.Empty(told);
    }

    [Fact]
    public void No_page_leads_to_other_programs()
    {
        using var evil = new Site(("/redirect", "unknown://program"), ("/script", "<script>location = 'unknown://program'</script>"));
        using var site = new Site(("/redirect", "unknown://program"),
            ("/", $"""
                <iframe src='unknown://program'></iframe><iframe src='/redirect'></iframe><iframe src='{OtherSite(evil)}/redirect'></iframe><iframe src='{OtherSite(evil)}/script'></iframe>
                <body onload="postToApp(document.querySelector('iframe').contentDocument ? 'led' : 'refused')">
                """),
            ("/hit", "<body style='height: 100px' onclick='postToApp(\"hit\")'>"));
        Open();
        Load(site.Address + "/");
        WaitFor("posted refused");
        page.Load(site.Address + "/redirect");
        WaitFor("failed net::ERR_ABORTED");
        Load(site.Address + "/hit");
        Tap(50); // A question whether to open the program would take it.
        WaitFor("posted hit");
    }

    [Fact]
    public void What_was_fetched_is_kept_until_that_is_no_longer_wanted()
    {
        const string Fetch = "<script>fetch('/news').then(() => postToApp('there'))</script>";
        using var site = new Site(("/first", Fetch), ("/second", Fetch), ("/third", Fetch), ("/news", "news")) { KeptSeconds = 60 };
        Open();
        foreach (var path in (string[])["/first", "/second"]) Read(path);
        Assert.Single(site.Tokens("/news"));
        WebPages.ClearCache();
        Read("/third");
        Assert.Equal(2, site.Tokens("/news").Length);

        void Read(string path)
        {
            Load(site.Address + path);
            WaitFor("posted there");
        }
    }

    [Fact]
    public void A_page_that_hangs_is_thrown_out_and_reported_nowhere_else()
    {
        using var site = new Site(("/", "<script>setTimeout(() => { postToApp('begun'); while (true) postToApp('more'); })</script>"), ("/next", "next"));
        Open();
        page.Load(site.Address + "/");
        WaitFor("posted begun");
        page.Load(site.Address + "/next");
        app.Until(() => told.Contains($"loaded {site.Address}/next"), frame: 0.003); // Slowly: the browser needs real time.
        Assert.SkipUnless(OperatingSystem.IsLinux(), "Only Linux tells how the browser was started.");
        const string Profile = "--user-data-dir=";
        var profile = File.ReadAllText($"/proc/{FindBrowser().Id}/cmdline").Split('\0').First(argument => argument.StartsWith(Profile))[Profile.Length..];
        app.Until(() => Directory.EnumerateFiles(profile, "*.dmp", SearchOption.AllDirectories).Any());
    }

    [Theory]
    [InlineData("setInterval(() => { for (let i = 0; i < 1e4; i++) postToApp('more') })")]
    [InlineData("setInterval(() => alert(''))")]
    public void No_page_keeps_the_next_one_from_loading(string script)
    {
        using var evil = new Site(("/", $"<script>setTimeout(() => {{ {script} }}, 100)</script>"));
        using var site = new Site(("/", $"<iframe src='{OtherSite(evil)}'></iframe><script>onload = () => {{ postToApp('begun'); {script} }}</script>"), ("/next", "next"));
        Open();
        page.Load(site.Address + "/");
        WaitFor("posted begun");
        page.Load(site.Address + "/next");
        app.Until(() => told.Contains($"loaded {site.Address}/next"), frame: 0.003); // Slowly: the browser needs real time.
        Assert.InRange(told.Count(text => text == "posted more"), 0, 1000);
    }

    [Theory]
    [InlineData("-KILL")]
    [InlineData("-STOP")]
    public void After_a_browser_that_crashes_or_hangs_there_is_another(string signal)
    {
        using var site = new Site(("/", "page"));
        Open();
        Load(site.Address + "/");
        Assert.SkipWhen(OperatingSystem.IsWindows(), "Windows has no signals.");
        Process.Start("kill", [signal, $"{FindBrowser().Id}"]).WaitForExit();
        page.Load(site.Address + "/");
        app.Until(() => told.Contains("ended"), frame: 0.1);
        Open();
        Load(site.Address + "/");
    }

    [Fact]
    public void What_ends_at_once_counts_as_no_browser()
    {
        WebPages.Programs = ["/bin/false", "/nowhere"];
        Open();
        Load("http://pelmora.test/");
        Assert.False(WebPages.HasBrowser);
    }

    [Fact]
    public void A_browser_leaves_nothing_behind_and_removes_what_a_killed_game_has_left()
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "Other systems name the place for such files otherwise.");
        const string Place = "TMPDIR", Left = "pelmora-browser-left", Used = "pelmora-browser-used";
        using var site = new Site(("/", "page"));
        var (usual, folder) = (Environment.GetEnvironmentVariable(Place), Directory.CreateTempSubdirectory("pelmora-").FullName);
        Environment.SetEnvironmentVariable(Place, folder);
        try
        {
            using var otherGame = Storage.TryHold(Used);
            Storage.TryHold(Left)!.Dispose();
            foreach (var name in (string[])[Left, Used]) Directory.CreateDirectory(Path.Combine(folder, name, "Default"));
            Open();
            Load(site.Address + "/");
            page.Dispose(); // The browser ends with its last page.
            Waits.For(() => Directory.GetDirectories(folder).Length == 1);
            Assert.True(Directory.Exists(Path.Combine(folder, Used, "Default")));
            Waits.For(() => Directory.GetFiles(Storage.Folder, "pelmora-browser-*").Length == 1);
        }
        finally
        {
            Environment.SetEnvironmentVariable(Place, usual);
            Directory.Delete(folder, recursive: true);
        }
    }

    static Process FindBrowser()
    {
        return Process.GetProcesses().Single(process => process.ProcessName == Path.GetFileName(WebPages.Programs[0]) && ParentOf(process) == Environment.ProcessId);

        static int ParentOf(Process process)
        {
            try
            {
                return int.Parse(File.ReadAllText($"/proc/{process.Id}/stat").Split(')')[^1].Split(' ')[2]);
            }
            catch (IOException)
            {
                return 0; // It has ended since.
            }
        }
    }

    void Open()
    {
        Assert.SkipUnless(WebPages.HasBrowser, "There is no browser.");
        page = WebPages.Open();
        page.Posted += text => told.Add($"posted {text}");
        page.Hooked += url => told.Add($"hooked {url}");
        page.Loaded += url => told.Add($"loaded {url}");
        page.Refused += error => told.Add($"refused {error}");
        page.Failed += error => told.Add($"failed {error}");
        page.Ended += () => told.Add("ended");
        page.Headers = new Dictionary<string, string> { ["Tovra-Auth"] = "token" };
        page.Resize(new(300, 400), 1);
        page.IsShown = true;
    }

    /// <summary>The address of a site that the browser takes for another one than those that tests call by number.</summary>
    static string OtherSite(Site site) => site.Address.Replace("127.0.0.1", "localhost");

    void Load(string address)
    {
        page.Load(address);
        WaitFor($"loaded {address}");
    }

    void Tap(float y)
    {
        page.Touch(PageTouch.Start, new(20, y));
        page.Touch(PageTouch.End, new(20, y));
    }

    /// <summary>Waits until the page has told something, and forgets that.</summary>
    void WaitFor(string text)
    {
        app.Until(() => told.Contains(text));
        told.Remove(text);
    }
}
