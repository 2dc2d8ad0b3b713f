namespace Sdk.Tests.Screens;

public sealed class WebViewTests : IDisposable
{
    const string Address = "http://pelmora.test/inbox";

    readonly CloudRun run = new CloudRun().Ready();

    public void Dispose() => run.Dispose();

    [Fact]
    public void A_page_learns_which_game_this_is_and_who_plays()
    {
        var view = Make();
        run.App.End(view.LoadUrlAsync(Address, new Dictionary<string, string> { ["name"] = "Ann & Bob/é" }));
        var page = FakeWebPage.All.Single();
        Assert.Matches(@"^http://pelmora.test/inbox/\?appId=com\.[\w.]+&appVersion=[\d.]+&sdkVersion=[^&]+&gameId=[^&]+&platform=[^&]+&name=Ann\+%26\+Bob%2f%c3%a9$", page.Asked[^1]);
        Assert.StartsWith("Bearer ey", page.Headers["Authorization"]);
        Assert.Equal(page.Headers["Authorization"], page.Headers["Tovra-Auth"]);
        Assert.DoesNotContain(run.App.Lines, line => line.Text.Contains(page.Headers["Authorization"][7..]));
        Assert.True(page.IsShown);
        Assert.Equal(new(270, 480), page.Size);

        run.App.End(view.LoadUrlAsync("about:blank"));
        Assert.Equal("about:blank", page.Asked[^1]);
        run.App.Failure<ArgumentException>(view.LoadUrlAsync(Address, new Dictionary<string, string> { ["appId"] = "other" }));
        run.App.Failure<ArgumentException>(view.LoadUrlAsync(""));
    }

    [Fact]
    public void A_page_loads_also_while_nobody_can_sign_in()
    {
        run.App.End(Auth.SignInSemaphore.WaitAsync());
        run.App.End(Make().LoadUrlAsync(Address), frame: 0.1);
        Assert.Empty(FakeWebPage.All.Single().Headers);
    }

    [Fact]
    public void A_newer_load_replaces_the_last_and_another_view_waits()
    {
        var (one, other) = (Make(loadAtOnce: false), Make(loadAtOnce: false));
        var first = one.LoadUrlAsync(Address);
        run.App.Until(() => FakeWebPage.All[0].Asked.Count == 1);
        Assert.False(FakeWebPage.All[0].IsShown);
        var second = one.LoadUrlAsync(Address + "/2/");
        var third = other.LoadUrlAsync(Address);
        Assert.EndsWith("cancelled (new load started)", run.App.Failure<OperationCanceledException>(first).Message);
        run.App.Until(() => FakeWebPage.All[0].Asked.Count == 2);
        run.App.Step(10);
        Assert.Empty(FakeWebPage.All[1].Asked);

        one.WebViewVisible = false; // Wanted while it loads, and so afterwards.
        FakeWebPage.All[0].EndLoad();
        run.App.End(second);
        Assert.False(one.WebViewVisible);
        run.App.Until(() => FakeWebPage.All[1].Asked.Count == 1);
        other.Object.Destroy();
        run.App.Failure<OperationCanceledException>(third);
        Assert.True(FakeWebPage.All[1].IsDisposed);
        run.App.Failure<ObjectDisposedException>(other.LoadUrlAsync(Address));
    }

    [Fact]
    public void A_load_can_fail_in_many_ways_and_the_next_one_succeeds()
    {
        var view = Make(loadAtOnce: false);
        Assert.Equal("404 Not Found", Fail<HttpRequestException>(page => page.EndLoad(refused: "404 Not Found")));
        Assert.Equal("timed out waiting for page load", Fail<TimeoutException>(page => page.EndLoad(failed: "offline"), frame: 1));
        Assert.Equal("web view was disposed before it finished loading", Fail<InvalidOperationException>(page => page.Crash()));
        Assert.EndsWith("(new load started)", Fail<OperationCanceledException>(_ => view.StopLoading()));

        var load = Begin();
        FakeWebPage.All[^1].EndLoad();
        run.App.End(load);
        Assert.True(view.WebViewVisible);

        string Fail<T>(Action<FakeWebPage> cause, double frame = 0) where T : Exception
        {
            var load = Begin();
            cause(FakeWebPage.All[^1]);
            return run.App.Failure<T>(load, frame).Message;
        }

        Task Begin()
        {
            var load = view.LoadUrlAsync(Address);
            run.App.Until(() => FakeWebPage.All[^1].Asked is [.., not "stop"]);
            return load;
        }
    }

    [Fact]
    public void The_player_reads_what_is_missing()
    {
        var view = Make();
        run.App.End(view.LoadUrlAsync(Address));
        FakeWebPage.All[0].Crash();
        Assert.Equal("The page has stopped", Notice!.titleText.Text);
        Notice.button.Clicked.Raise();
        run.App.Until(() => FakeWebPage.All.Count == 2 && FakeWebPage.All[1].IsShown);
        Assert.Null(Notice);

        (WebPages.Maker, WebPages.Programs) = (null, []);
        view.DisposeWebView();
        run.App.End(view.LoadUrlAsync(Address));
        var isGivenUp = false;
        view.GivenUp += () => isGivenUp = true;
        Notice!.button.Clicked.Raise();
        Assert.True(isGivenUp);
        view.WebViewVisible = false;
        Assert.Null(Notice);
    }

    static PageNotice? Notice => Scenes.Find<PageNotice>();

    static WebViewAdapter Make(bool loadAtOnce = true)
    {
        if (FakeWebPage.All.Count == 0 || WebPages.Maker is null) FakeWebPage.Register(loadAtOnce);
        Assets.Register(PageNotice.TemplatePath, new Template<PageNotice>(() => new("Notice")
        {
            Components = [new PageNotice { titleText = new(), messageText = new(), buttonText = new(), button = new() }],
        }));
        var container = new SceneObject("Container") { Area = Area.Center(540, 960) };
        var view = new WebViewAdapter { webViewContainer = container };
        Scenes.Active.Add(new("View") { Components = [new Canvas()], Children = [new("Adapter") { Area = Area.Fill(), Components = [view], Children = [container] }] });
        return view;
    }
}
