using TovraSDK.Constants;

namespace Features.Tests;

public class DeepLinkTests
{
    /// <summary>Notes the links that it is offered, and takes those that it is told to.</summary>
    sealed class Taker(Func<DeepLinkInfo, Task<bool>> answer) : SequentialEventHandler<DeepLinkInfo>
    {
        public List<string> Offered { get; } = [];

        public override Task<bool> Handle(DeepLinkInfo data, EventArgs? args)
        {
            Offered.Add(data.ToString());
            return answer(data);
        }
    }

    sealed class Launcher : ActionHandler
    {
        public override string ActionName => "launchApp";

        public override Task<bool> HandleAction(DeepLinkInfo link, EventArgs? args) => Task.FromResult(true);
    }

    static void Register(params SequentialEventHandler<DeepLinkInfo>[] handlers) =>
        Assets.Register("Event Config/Deep Link Event Processor Config", new DeepLinkEventProcessorConfig { handlers = handlers });

    [Theory]
    [InlineData("msgcenter://reload", true)]
    [InlineData("APP://x", true)]
    [InlineData("TovrafiMessage://y", true)]
    [InlineData("ComTovraPelmora://x", true)]
    [InlineData("comtovratavilo://x", false)]
    [InlineData("https://GO.pelmora.example/a", true)]
    [InlineData("https://go.tavilo.example/a", false)]
    [InlineData("tovra.testloop://scenario", true, true)]
    [InlineData("content://com.tovra.testlab/1", true, true)]
    [InlineData("app://comtovratavilo?a=1", true, false, true)]
    [InlineData("https://comtovratavilo/", false)]
    public void ALinkTellsWhomItIsFor(string link, bool isOwn, bool isOfTheLab = false, bool isOfAnotherGame = false)
    {
        using var app = new Headless();
        var info = DeepLinkInfo.Create(link);
        Assert.Equal((isOwn, isOfTheLab, isOfAnotherGame), (info.TargetsSelf, info.IsTestLoop, info.SourceWasOtherGame));
    }

    [Theory]
    [InlineData("app://go?a=1&A=2", "a", "1,2")]
    [InlineData("app://go?a=1&A=2", "A", null)]
    [InlineData("app://go?a=1&", "a", "1")]
    [InlineData("app://go?flag&a=x%20y=z", "a", "x y=z")]
    [InlineData("app://go?b=2&amp;a=1", "a", "1")]
    [InlineData("app://go?a=", "a", "")]
    [InlineData("app://go", "a", null)]
    public void TheValuesOfALinkAreRead(string link, string key, string? value)
    {
        using var app = new Headless();
        Assert.Equal(value is not null, DeepLinkInfo.Create(link).TryGetValue(key, out var found));
        Assert.Equal(value, found);
    }

    [Theory]
    [InlineData("app://go?tovra_action=verify&tovra_code=SECRET&x=1")]
    [InlineData("app://go?x=1&amp;tovra%5Fcode=SECRET")]
    [InlineData("https://go.pelmora.example/?x=1&link=app%3A%2F%2Fgo%3Ftovra_code%3DSECRET")]
    [InlineData("no link?x=1&tovra_code=SECRET")]
    public void NoCodeOfALinkReachesTheLog(string link)
    {
        using var app = new Headless();
        Register(new IgnoreLinksInTestLoopHandler(), new Launcher());
        Assert.False(app.End(DeepLinkManager.Instance.ProcessExternalDeepLinkAsync(link)));
        Assert.Contains(app.Lines, line => line.Text.Contains("x=1"));
        Assert.DoesNotContain(app.Lines, line => line.Text.Contains("SECRET"));
    }

    [Fact]
    public void OneLinkWaitsForTheOther()
    {
        using var app = new Headless();
        var first = new TaskCompletionSource<bool>();
        var taker = new Taker(link => link.Host switch { "one" => first.Task, "bad" => throw new InvalidOperationException("no"), _ => Task.FromResult(link.Host == "two") });
        Register(taker);
        var links = DeepLinkManager.Instance;

        var one = links.ProcessExternalDeepLinkAsync("app://one");
        Assert.False(app.End(links.ProcessExternalDeepLinkAsync("app://one")));
        Assert.Contains(app.Said(LogLevel.Error), line => line.Contains("loop detected - already processing 'app://one'"));
        var (bad, two) = (links.ProcessExternalDeepLinkAsync("app://bad"), links.ProcessExternalDeepLinkAsync("app://two"));
        app.Step(3);
        Assert.Equal(["app://one/"], taker.Offered);
        first.SetResult(true);

        Assert.True(app.End(one));
        Assert.False(app.End(bad));
        Assert.True(app.End(two));
        Assert.True(app.End(links.ProcessExternalDeepLinkAsync("app://two")));
    }

    [Fact]
    public void AnActionIsTakenFromOwnLinksOnly()
    {
        using var app = new Headless();
        Assert.Equal([true, true, false, false], new[] { "msgcenter://launchapp?x=1", "app://LaunchApp", "https://launchapp", "app://other" }
            .Select(link => new Launcher().Handle(DeepLinkInfo.Create(link), null).Result));
    }

    [Fact]
    public void LinksForOthersAreOpenedOutsideTheApp()
    {
        using var app = new Headless();
        Register(new IgnoreLinksInTestLoopHandler(), new OpenNonSelfLinksHandler());
        foreach (var link in new[] { "https://elsewhere.example/a%20b?c=%26", "app://nothing", "file:///etc/passwd", "tovra.testloop://x" })
            Assert.True(app.End(DeepLinkManager.Instance.ProcessExternalDeepLinkAsync(link)));
        Assert.Equal(["https://elsewhere.example/a%20b?c=%26"], app.OpenedAddresses);
    }

    [Fact]
    public void OnlyAppsOfTheSettingsAreStarted()
    {
        using var app = new Headless();
        var (program, trace) = (Path.Combine(Storage.Folder, "tavilo"), Path.Combine(Storage.Folder, "started"));
        Assert.False(DeepLinkManager.CreateAppLaunchCommand(program, out _));
        Assert.Contains(app.Said(LogLevel.Info), line => line.Contains($"cannot launch '{program}' because it is not installed"));
        if (OperatingSystem.IsWindows()) return; // The program of this test is a script.

        File.WriteAllText(program, "#!/bin/sh\n: > started\n");
        File.SetUnixFileMode(program, UnixFileMode.UserRead | UnixFileMode.UserExecute);
        Storage.Write(Device.ProgramsFile, System.Text.Encoding.UTF8.GetBytes($$"""{ "com.tovra.tavilo": "{{program}}", "near": "tavilo", "gone": "/gone" }"""));

        Assert.True(DeepLinkManager.CreateAppLaunchCommand(GameUnique.APP_BUNDLE_ID.TAVILO, out var command));
        Assert.False(DeepLinkManager.CreateAppLaunchCommand("near", out _) || DeepLinkManager.CreateAppLaunchCommand("gone", out _));
        command.Execute();
        Assert.Throws<InvalidOperationException>(command.Execute);
        Waits.For(() => File.Exists(trace));
    }
}
