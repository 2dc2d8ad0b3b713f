namespace Sdk.Tests;

public class NetworkTests
{
    [Fact]
    public void ThePlayerHearsOfALostConnectionAndTriesAgain()
    {
        using var app = new Headless();
        BareWindows.Register();
        var (found, lost) = (0, 0);
        CheckNetworkHandler.OnConnectionFound += () => found++;
        CheckNetworkHandler.OnConnectionLost += () => lost++;
        var network = CheckNetworkHandler.Instance;
        using (var busy = new FakeBackEnd { Answers = { ["health"] = (503, "") } })
        {
            HostedApp.Connect(busy.Address, "");
            app.Run(10.1);
            app.Until(() => found == 1);
            Assert.True(network.IsConnected);
        }

        app.Run(10.1);
        app.Until(() => lost == 1);
        Assert.Equal((false, "Network Status"), (network.IsConnected, BareWindows.AlertTitle));
        app.Run(30);
        Assert.Equal(1, lost);
        BareWindows.PressAlert();
        app.Until(() => lost == 2);

        using var back = new FakeBackEnd { Answers = { ["health"] = (200, "") } };
        HostedApp.Connect(back.Address, "");
        BareWindows.PressAlert();
        app.Until(() => network.IsConnected);
        Assert.Null(BareWindows.AlertTitle);
    }

    [Theory]
    [InlineData(true, PlatformGameState.Playing, true)]
    [InlineData(true, PlatformGameState.Pause, false)]
    [InlineData(false, PlatformGameState.Playing, false)]
    public void OnlyDevelopersCanPretendALossInAGame(bool isDebugBuild, PlatformGameState state, bool isTold)
    {
        using var app = new Headless();
        App.IsDebugBuild = isDebugBuild;
        BareWindows.Register();
        CheckNetworkHandler.EnsureCreated();
        Scenes.Active.Add(new("Game") { Components = [new PlatformGameManager { GameStatus = state }] });
        app.Tap(Key.I);
        Assert.Equal(isTold, BareWindows.AlertTitle is not null);
    }
}
