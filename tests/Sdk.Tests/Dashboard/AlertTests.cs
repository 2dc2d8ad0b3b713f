namespace Sdk.Tests.Dashboard;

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
        Assert.Equal("first", Windows.AlertTitle);
        Windows.PressAlert();
        Assert.Equal("stays", Windows.AlertTitle);
        Windows.PressAlert();
        Assert.Equal("stays", Windows.AlertTitle);
        stays.Dismiss();
        stays.Dismiss();
        Windows.PressAlert();

        Assert.Null(Windows.AlertTitle);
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

        Windows.PressAlert();

        Assert.Equal("Oops!", Windows.AlertTitle);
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
        Windows.PressAlert();
        Assert.Equal(waits, IsWaiting());
        Windows.PressAlert();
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
        full.Object.GetAll<AlertDisplay>()[1].ShowAlertPopup();

        Windows.PressAlert();
        Assert.Equal((1, "Oops!"), (pressed, Windows.AlertTitle));
        Windows.PressAlert();
        Assert.Null(Windows.AlertTitle);
        Assert.Contains(app.Said(LogLevel.Error), line => line.StartsWith("AlertDisplay: No buttons are set."));
    }

    static Headless Start()
    {
        var app = new Headless();
        Windows.Register();
        return app;
    }
}
