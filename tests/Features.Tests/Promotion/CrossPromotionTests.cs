using Reply = System.Collections.Generic.Dictionary<string, object?>;

namespace Features.Tests;

public sealed class CrossPromotionTests : IDisposable
{
    readonly CloudRun run;
    Reply? reply;

    public CrossPromotionTests() => run = new CloudRun(instead: name => name == "xPromote_V2" ? reply : null).Ready();

    /// <summary>The reply of the back end, in which something is changed.</summary>
    static readonly Dictionary<string, (Action<Reply> Change, bool Banners, int Small, bool Videos, int Clips, string? Failure)> cases = new()
    {
        ["all"] = (_ => { }, true, 2, true, 3, null),
        ["no videos"] = (reply => reply.Remove("videos"), false, 0, false, 0, "There is no list of videos"),
        ["no banners"] = (reply => reply.Remove("banners"), false, 0, true, 3, "banners"),
        ["no top banner"] = (reply => Banners(reply).Remove("top"), false, 2, true, 3, null),
        ["no small banners"] = (reply => Banners(reply)["small"] = new List<object?>(), true, 0, true, 3, null),
        ["entries without an address"] = (reply =>
        {
            ((Reply)((List<object?>)reply["videos"]!)[0]!)["landingurl"] = "";
            ((Reply)((List<object?>)Banners(reply)["small"]!)[1]!).Remove("url");
        }, true, 1, true, 2, null),
        ["a file that is gone"] = (reply => ((Reply)((List<object?>)reply["videos"]!)[1]!)["url"] = "http://127.0.0.1:9/gone.json", true, 2, false, 1, "CrossPromotionCheck:Init"),
    };

    public static IEnumerable<TheoryDataRow<string>> Names => cases.Keys.Select(name => new TheoryDataRow<string>(name));

    [Theory, MemberData(nameof(Names))]
    public void What_the_back_end_names_is_fetched_as_far_as_it_can_be(string name)
    {
        var (change, banners, small, videos, clips, failure) = cases[name];
        var real = new Reply(run.Call("xPromote_V2"));
        change(real);
        reply = real;
        var check = CrossPromotionCheck.Instance;
        run.App.Until(() => (check.BannersReady, check.SmallBannerList.Count, check.VideosReady, check.VideoList.Count) == (banners, small, videos, clips)
            && (failure is null || run.App.Said(LogLevel.Error).Any(line => line.Contains(failure))));
    }

    [Fact]
    public void Another_app_is_started_or_else_its_page_opened()
    {
        List<string> events = [];
        Analytics.Logged += (name, parameters) => events.Add($"{name} {parameters[0].Name}");
        Tracking.SetAnalyticsEnabled(true);
        events.Clear();
        const string Game = "com.tovra.tavilo", Page = "https://tovra.example/tavilo";

        AppRedirect.OpenAppOrStoreLink(Device.BundleId, Page, isCrossPromote: true);
        Assert.Empty(run.App.OpenedAddresses);
        AppRedirect.OpenAppOrStoreLink(Game, Page, isCrossPromote: true);
        AppRedirect.OpenAppOrStoreLink(Game, "", isCrossPromote: false);
        AppRedirect.OpenAppOrStoreLink(Game, "file:///etc/passwd", isCrossPromote: false);
        Assert.Equal([Page, GameConfig.RateURL], run.App.OpenedAddresses);
        Assert.Equal(["app_cross_promote app_bundle_id", "app_cross_promote download_app"], events.Where(line => line.StartsWith("app_")));

        Assert.False(AppRedirect.IsAppInstalled(Game));
        Storage.Write(Device.ProgramsFile, System.Text.Json.JsonSerializer.SerializeToUtf8Bytes(new() { [Game] = Environment.ProcessPath }, WireJson.Default.DictionaryStringObject));
        Assert.False(AppRedirect.IsAppInstalled(Game));
        _ = AppRedirect.Instance;
        run.App.FocusWindow(false);
        run.App.FocusWindow(true);
        run.App.Step();
        Assert.True(AppRedirect.IsAppInstalled(Game));
    }

    public void Dispose() => run.Dispose();

    static Reply Banners(Reply reply) => (Reply)reply["banners"]!;
}
