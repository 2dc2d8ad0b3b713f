namespace Sdk.Tests;

public class AlertTests
{
    [Fact]
    public void AlertsComeOneAtATimeInTheirOrder()
    {
        using var app = Start();
        List<string> dismissed = [];
        var stays = Alert("stays").SetPositiveButton("Try", () => dismissed.Add("tried"), dismissOnClick: false);
        Alert("first").Show();
        var taken = Alert("taken back");
        taken.Show();
        stays.Show();
        Alert("last").Show();

        taken.Dismiss();
        Assert.Equal("first", BareWindows.AlertTitle);
        BareWindows.PressAlert();
        Assert.Equal("stays", BareWindows.AlertTitle);
        BareWindows.PressAlert();
        Assert.Equal("stays", BareWindows.AlertTitle);
        stays.Dismiss();
        stays.Dismiss();
        BareWindows.PressAlert();

        Assert.Null(BareWindows.AlertTitle);
        Assert.Equal(["taken back", "first", "tried", "stays", "last"], dismissed);

        Alert Alert(string title) => new Alert(title, "", cancelable: true)
            .SetPositiveButton("Okay", null, dismissOnClick: true).SetOnDismiss(() => dismissed.Add(title));
    }

    [Fact]
    public void AFailureOnTheWayOutDoesNotHoldUpTheNextAlert()
    {
        using var app = Start();
        TovraSDK.Alert.YouCannotDoThat().SetOnDismiss(() => throw new InvalidOperationException("no")).Show();
        TovraSDK.Alert.SomethingWentWrong().Show();

        BareWindows.PressAlert();

        Assert.Equal("Oops!", BareWindows.AlertTitle);
    }

    [Theory]
    [InlineData("game", true)]
    [InlineData("game1", false)]
    public void TheGameWaitsUntilTheLastAlertIsGone(string scene, bool waits)
    {
        using var app = Start();
        Scenes.Add(new(scene, () => [new("Game") { Components = [new PlatformGameManager { GameStatus = PlatformGameState.Playing }] }]));
        app.Load(scene);
        PlatformGameManager.OnGamePause += () => PlatformGameManager.Instance!.GameStatus = PlatformGameState.Pause;
        PlatformGameManager.OnGamePlaying += () => PlatformGameManager.Instance!.GameStatus = PlatformGameState.Playing;

        TovraSDK.Alert.SomethingWentWrong().Show();
        TovraSDK.Alert.SomethingWentWrong().Show();
        Assert.Equal(waits, IsWaiting());
        BareWindows.PressAlert();
        Assert.Equal(waits, IsWaiting());
        BareWindows.PressAlert();
        Assert.False(IsWaiting());

        static bool IsWaiting() => PlatformGameManager.Instance!.GameStatus == PlatformGameState.Pause;
    }

    [Fact]
    public void AnAlertOfASceneAlwaysHasAButton()
    {
        using var app = Start();
        var pressed = 0;
        var full = new AlertDisplay { alertTitle = "Sure?", positiveButton = new("Yes", true, new(() => pressed++)) };
        Scenes.Active.Add(new("Alerts") { Components = [full, new AlertDisplay()] }).Get<AlertDisplay>()!.ShowAlertPopup();
        full.Object.Components.OfType<AlertDisplay>().Last().ShowAlertPopup();

        BareWindows.PressAlert();
        Assert.Equal((1, "Oops!"), (pressed, BareWindows.AlertTitle));
        BareWindows.PressAlert();
        Assert.Null(BareWindows.AlertTitle);
        Assert.Contains(app.Said(LogLevel.Error), line => line.StartsWith("AlertDisplay: No buttons are set."));
    }

    static Headless Start()
    {
        var app = new Headless();
        BareWindows.Register();
        return app;
    }
}
