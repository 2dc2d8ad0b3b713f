using Reply = System.Collections.Generic.Dictionary<string, object?>;

namespace Features.Tests;

public class PolaroidTests
{
    static readonly Template<Polaroid> card = new(() =>
    {
        var (player, picture, button) = (new MoviePlayer(), new RawImage(), new Button());
        return new("Card")
        {
            Components = [player, picture, button, new Polaroid { top = new(), bottomLeft = new(), bottomRight = new(), videoPlayer = player, rawImage = picture, button = button }],
        };
    });

    [Theory]
    [InlineData("bundleid, landingurl", "app_polaroid_display open_app", "app_polaroid_click download_app")]
    [InlineData("landingurl", "app_polaroid_display open_url", "app_polaroid_click open_url")]
    [InlineData("", "app_polaroid_display error_code")]
    public void The_card_plays_its_clip_and_leads_where_the_back_end_says(string ways, params string[] told)
    {
        Reply? reply = null;
        using var run = new CloudRun(instead: name => name == "getPolaroid_V3" ? reply : null).Ready();
        List<string> events = [];
        Analytics.Logged += (name, parameters) => events.Add($"{name} {parameters[^1].Name}");
        Tracking.SetAnalyticsEnabled(true);
        var all = new Reply(run.Call("getPolaroid_V3"));
        foreach (var way in new[] { "bundleid", "landingurl" }.Except(ways.Split(", "))) all.Remove(way);
        reply = all;
        Show(run);

        run.App.Until(() => Scenes.Find<MoviePlayer>() is { IsPlaying: true });
        var shown = Scenes.Find<Polaroid>()!;
        Assert.Equal("Tavilo", shown.top.Text);
        Assert.Equal(shown.videoPlayer.Size, shown.rawImage.Texture!.Size);
        shown.button.Clicked.Raise();
        Assert.Equal(told, events.Where(line => line.StartsWith("app_polaroid")));
        Assert.Equal(ways == "" ? [] : [(string)all["landingurl"]!], run.App.OpenedAddresses);
    }

    [Fact]
    public void A_card_that_was_filled_unseen_plays_once_it_is_seen()
    {
        using var run = new CloudRun().Ready();
        Show(run);
        run.App.Until(() => Scenes.Find<PolaroidAd>() is not null);
        var place = Scenes.Find<PolaroidAd>()!.Object;
        run.App.Until(() => Scenes.Find<MoviePlayer>() is { IsPlaying: true });
        var file = new FileInfo(Scenes.Find<MoviePlayer>()!.Source);
        place.Active = false;
        place.Get<PolaroidAd>()!.CreatePolaroid(file, "", "", "", "Tavilo", "", "");
        var player = place.Children[^1].Get<MoviePlayer>()!;
        run.App.Until(() => player.IsPrepared);
        place.Active = true;
        run.App.Until(() => player.IsPlaying);
    }

    [Theory]
    [InlineData(true, LogLevel.Warning, "no data")]
    [InlineData(false, LogLevel.Error, "InitializePolaroid")]
    public void Without_anything_to_show_its_place_goes(bool isEmpty, LogLevel level, string line)
    {
        using var run = new CloudRun(instead: name => name != "getPolaroid_V3" ? null : isEmpty ? [] : new() { ["toptext"] = "Tavilo" }).Ready();
        Show(run);
        run.App.Until(() => Scenes.Find<PolaroidAd>() is null);
        Assert.Contains(run.App.Said(level), said => said.Contains(line));
    }

    static void Show(CloudRun run)
    {
        Scenes.Add(new("dashboard", () => [new("Canvas") { Components = [new Canvas()], Children = [new("Place") { Components = [new PolaroidAd { polaroidTemplate = card }] }] }]));
        run.App.Load("dashboard");
        run.App.End(UserDataManager.Instance.UpdateUserRewardConfig());
    }
}
