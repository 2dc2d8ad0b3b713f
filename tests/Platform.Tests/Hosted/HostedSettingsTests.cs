/*
 * Follows remote settings from the server through fetching and activation to a restart, with a
 * fake server that counts the requests. Fetched values wait until ActivateAsync puts them in
 * force; then they hide defaults of the same name and are kept on disk for that address. Defaults
 * live in memory only and have to be set again after a start. Restart also moves the clock, which
 * lets the tests check how old values may become.
 */
using System.Text.Json;

namespace Platform.Tests;

public sealed class HostedSettingsTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("pelmora-").FullName;
    readonly FakeBackEnd server = new();
    Headless app;

    public HostedSettingsTests()
    {
        app = new(storage: folder);
        HostedApp.Connect(server.Address, "SECRET");
        Serve(new() { ["rate"] = "50", ["ab_look"] = "new" });
    }

    public void Dispose()
    {
        app.Dispose();
        server.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>
    /// Replaces what the server gives from now on; values the app has already fetched don't change.
    /// </summary>
    void Serve(Dictionary<string, string> entries) =>
        server.Answers["settings"] = (200, JsonSerializer.Serialize(new(entries), WireJson.Default.SettingsReply));

    void Restart(Uri? address = null)
    {
        app.Dispose();
        // The time is fixed, so a second restart within a test goes no further forward.
        app = new(storage: folder, now: new(2026, 7, 1, 18, 0, 0, TimeSpan.Zero));
        HostedApp.Connect(address ?? server.Address, "SECRET");
    }

    [Fact]
    public void Fetched_values_count_once_activated_and_after_a_restart()
    {
        // "rate" is also served, to show which value wins. "cache" and "ab_old" exist only as
        // defaults.
        HostedSettings.SetDefaults(new Dictionary<string, object> { ["rate"] = -1f, ["cache"] = 26214400, ["ab_old"] = "x" });
        app.End(HostedSettings.FetchAsync(TimeSpan.Zero));
        // The fetched "50" is there but not active yet, so the default still counts, written as
        // "-1" and not "-1.0".
        Assert.Equal("-1", HostedSettings.Text("rate"));
        var activation = HostedSettings.ActivateAsync();
        // The values change as soon as ActivateAsync is called, while its task completes in a
        // later frame.
        Assert.Equal(("50", false), (HostedSettings.Text("rate"), activation.IsCompleted));
        Assert.True(app.End(activation));
        // Nothing has been fetched since, so there is nothing new to activate.
        Assert.False(app.End(HostedSettings.ActivateAsync()));
        Assert.Equal(["ab_look", "ab_old", "cache", "rate"], HostedSettings.Keys.Order());
        Assert.Equal(["ab_look", "ab_old"], HostedSettings.KeysWith("ab_").Order());

        Restart();
        // The activated value has survived, the default of "cache" hasn't.
        Assert.Equal(("50", ""), (HostedSettings.Text("rate"), HostedSettings.Text("cache")));
        Restart(new("http://elsewhere.example/"));
        Assert.Equal("", HostedSettings.Text("rate"));
    }

    [Fact]
    public void Values_are_fetched_again_when_they_are_too_old()
    {
        app.End(HostedSettings.FetchAsync(HostedSettings.UsualCacheExpiration));
        app.End(HostedSettings.ActivateAsync());
        Restart(); // Six hours later.
        // The values are six hours old. A limit of seven hours is met without a request, one of
        // five hours isn't, and zero asks the server even right after a fetch. With the first
        // fetch that makes three requests.
        app.End(HostedSettings.FetchAsync(TimeSpan.FromHours(7)));
        Assert.Single(server.Requests);
        app.End(HostedSettings.FetchAsync(TimeSpan.FromHours(5)));
        app.End(HostedSettings.FetchAsync(TimeSpan.Zero));
        Assert.Equal(3, server.Requests.Length);
    }

    [Theory]
    [InlineData(AuthError.TooManyRequests, FetchFailure.Throttled)]
    [InlineData(AuthError.Failure, FetchFailure.Error)]
    public void A_failed_fetch_says_why_and_keeps_the_values(AuthError error, FetchFailure why)
    {
        app.End(HostedSettings.FetchAsync(TimeSpan.Zero));
        app.End(HostedSettings.ActivateAsync());
        var fetchedAt = HostedSettings.LastFetch.FetchedAt;
        server.Answers["settings"] = FakeBackEnd.Refusal(error);
        var fetch = HostedSettings.FetchAsync(TimeSpan.Zero);
        // The status is Pending as soon as FetchAsync returns, before any frame has run.
        Assert.Equal(FetchStatus.Pending, HostedSettings.LastFetch.Status);
        Assert.Equal((int)error, app.Failure<CloudException>(fetch).Code);
        // A failure changes status and reason but leaves the time of the last successful fetch.
        Assert.Equal((FetchStatus.Failure, why, fetchedAt), (HostedSettings.LastFetch.Status, HostedSettings.LastFetch.Failure, HostedSettings.LastFetch.FetchedAt));
        Assert.Equal(why == FetchFailure.Throttled, HostedSettings.LastFetch.ThrottledUntil > App.Clock.GetUtcNow());
        // The failed fetch left nothing to activate, and the values from before stay in force.
        Assert.False(app.End(HostedSettings.ActivateAsync()));
        Assert.Equal("50", HostedSettings.Text("rate"));
    }

    [Fact]
    public void Values_are_read_as_what_is_asked_for()
    {
        HostedSettings.SetDefaults(new Dictionary<string, object> { ["on"] = true, ["off"] = "false", ["whole"] = 5, ["fraction"] = 2.5, ["text"] = "many" });
        // Bool takes an unknown name as false, while Double throws for one, as the last line
        // shows.
        Assert.Equal((true, false, false), (HostedSettings.Bool("on"), HostedSettings.Bool("off"), HostedSettings.Bool("none")));
        Assert.Equal((5, 5, 2.5), (HostedSettings.Long("whole"), HostedSettings.Double("whole"), HostedSettings.Double("fraction")));
        Assert.Throws<FormatException>(() => HostedSettings.Bool("text"));
        // 2.5 isn't cut down to a whole number.
        Assert.Throws<FormatException>(() => HostedSettings.Long("fraction"));
        Assert.Throws<FormatException>(() => HostedSettings.Double("none"));
    }
}
