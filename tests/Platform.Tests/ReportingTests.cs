using System.Text.Json.Nodes;

namespace Platform.Tests;

/// <summary>Events, crash reports and push registration: nothing before the player agrees, everything afterwards.</summary>
public sealed class ReportingTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("pelmora-").FullName;
    readonly FakeBackEnd server = new();
    Headless app;

    public ReportingTests()
    {
        app = new(storage: folder);
        HostedApp.Connect(server.Address, "SECRET");
        foreach (var path in new[] { "events", "crashes", "push" }) server.Answers[path] = (204, "");
    }

    public void Dispose()
    {
        app.Dispose();
        server.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>Waits until so many notes have arrived under a path, and answers all that have.</summary>
    JsonNode[] Arrived(string path, int count)
    {
        JsonNode[] notes = [];
        app.Until(() =>
        {
            app.Frame(0.05);
            notes = [.. server.Requests.Where(request => request.Path == path).SelectMany(request => JsonNode.Parse(request.Body)!.AsArray()!)!];
            return notes.Length >= count;
        });
        return notes;
    }

    [Fact]
    public void Nothing_is_kept_or_sent_without_consent()
    {
        Analytics.Log("opened");
        CrashReports.Report(new FormatException());
        Assert.Null(app.End(Analytics.InstanceIdAsync()));
        Analytics.Enabled = CrashReports.Enabled = true;
        Analytics.Log("opened");
        Analytics.Enabled = CrashReports.Enabled = false;
        app.Run(seconds: 15);
        app.Dispose();
        Assert.Empty(Directory.GetFiles(folder, "unsent*"));
        Assert.Empty(server.Requests);
    }

    [Fact]
    public void Events_arrive_in_order_also_those_of_the_last_moment_before_the_end()
    {
        Analytics.Enabled = true;
        Analytics.UserId = "ann";
        var instance = app.End(Analytics.InstanceIdAsync());
        Analytics.Log("thrown", new AnalyticsParameter("knives", 3), new AnalyticsParameter("rate", double.NaN), new AnalyticsParameter("rate", 2.0));
        var sent = Arrived("events", 1).Single();
        Assert.True(JsonNode.DeepEquals(JsonNode.Parse("""{"knives": 3, "rate": 2.0}"""), sent["values"]));
        Assert.Equal((instance, "ann", "thrown"), ((string?)sent["instance"], (string?)sent["user"], (string?)sent["name"]));

        server.Answers["events"] = (200, FakeBackEnd.Break);
        Analytics.Log("second");
        Arrived("events", 2);
        Analytics.Log("third");
        app.Dispose();
        server.Answers["events"] = (204, "");
        app = new(storage: folder);
        HostedApp.Connect(server.Address, "SECRET");
        Analytics.Enabled = true;
        Analytics.Log("fourth");
        Assert.Equal(["second", "third", "fourth"], Arrived("events", 5)[^3..].Select(note => (string?)note["name"]));
        Assert.Equal(instance, app.End(Analytics.InstanceIdAsync()));
        Assert.Empty(Directory.GetFiles(folder, "unsent*"));
    }

    [Fact]
    public void A_flood_of_events_is_cut_off_and_sent_in_parts()
    {
        Analytics.Enabled = true;
        for (var i = 0; i < 10_000; i++) Analytics.Log("flood", new AnalyticsParameter("text", new string('ü', 50)));
        Arrived("events", 1000);
        app.Run(seconds: 15);
        Assert.InRange(Arrived("events", 1000).Length, 1000, 5000);
        Assert.All(server.Requests, request => Assert.InRange(request.Body.Length, 1, 101_000));
    }

    sealed class Faulty : Component
    {
        protected override void Step() => throw new FormatException("every frame");
    }

    [Fact]
    public void Failures_that_nobody_caught_are_reported_as_fatal_once()
    {
        CrashReports.Enabled = CrashReports.ReportsUncaught = true;
        CrashReports.SetKey("ActiveScene", "game");
        Scenes.Active.Add(new SceneObject { Components = [new Faulty()] });
        CrashReports.Report(new ArgumentException("survived"));
        var reports = Arrived("crashes", 2);
        Assert.Equal([(false, "survived"), (true, "every frame")], reports.Select(report => ((bool)report["fatal"]!, ((string)report["error"]!).Split(": ")[1].Split('\n')[0])));
        Assert.Equal("game", (string?)reports[0]["keys"]!["ActiveScene"]);
    }

    [Fact]
    public void The_push_token_is_told_once_it_is_registered_and_stays()
    {
        List<string> told = [];
        PushMessages.TokenReceived += told.Add;
        server.Answers["push"] = (500, "");
        PushMessages.RegisterAtStart = true;
        app.Failure<CloudException>(PushMessages.TokenAsync());
        Assert.Empty(told);
        server.Answers["push"] = (204, "");
        var token = app.End(PushMessages.TokenAsync());
        Assert.Equal([token], told);
        Assert.Contains(token, server.Requests[^1].Body);
        app.Dispose();
        app = new(storage: folder);
        HostedApp.Connect(server.Address, "SECRET");
        Assert.Equal(token, app.End(PushMessages.TokenAsync()));
    }
}
