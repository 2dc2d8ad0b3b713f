namespace Pelmora.Tests;

public class PopupTests
{
    [Fact]
    public void A_popup_that_comes_is_opaque_while_its_shade_still_grows_dark()
    {
        using var app = new Headless();
        AppScenes.AddAll();
        app.Load("gallery");
        new Alert("First", "One", cancelable: true).SetPositiveButton("Okay", null, dismissOnClick: true).Show();
        app.Until(() => Scenes.Find<AlertPanel>() is { alertPanelObject.ActiveInScene: true }, 1 / 60.0);
        var window = Scenes.Find<AlertPanel>()!.alertPanelObject;
        app.Step(3);
        Assert.Equal(1, window.Children[0].AlphaInScene);
        Assert.InRange(window.Get<Image>()!.Color.A, 0, 0.6f);
        app.Run(0.3);
        Assert.Equal(1, window.Get<Image>()!.Color.A);
    }

    [Fact]
    public void A_popup_that_leaves_is_seen_but_takes_no_press()
    {
        using var app = new Headless();
        AppScenes.AddAll();
        app.Load("gallery");
        new Alert("First", "One", cancelable: true).SetPositiveButton("Okay", null, dismissOnClick: true).Show();
        app.Run(0.5);
        var answer = Scenes.Find<AlertPanel>()!.positiveButton.Object;
        var below = Canvas.ToPicture(answer, answer.Area!.Bounds.Center);

        app.Tap(Key.Enter);
        Assert.NotNull(Scenes.FindByName("Popup that leaves"));
        Assert.Equal("gallery", Canvas.At(below)!.Scene!.Name);

        app.Run(0.3);
        Assert.Null(Scenes.FindByName("Popup that leaves"));
        Assert.DoesNotContain(app.Lines, line => line.Level == LogLevel.Error);
    }

    [Theory]
    [InlineData(null)]
    [InlineData(Key.Space)]
    [InlineData(Key.Enter)]
    public void A_press_answers_no_alert_that_has_just_come_and_no_second_one_throws_a_knife(Key? key)
    {
        using var run = new DashboardRun();
        run.Play();
        run.App.Run(1);
        foreach (var title in new[] { "First", "Second" }) Alert.Tell(title, "");
        var alert = Scenes.Find<AlertPanel>()!;
        foreach (var (wait, seen) in new[] { (0.1, "First"), (0.9, "Second"), (0.1, "Second"), (0.6, null), (0.1, null) })
        {
            run.App.Run(wait);
            if (key is { } pressed) run.App.Tap(pressed);
            else run.App.ClickAt(alert.positiveButton.Object);
            Assert.Equal(seen, alert.alertPanelObject.Active ? alert.titleText.Text : null);
        }
        Assert.False(GamePlayManager.instance!.currentKnife!.isFire);
        Assert.Equal(1, Time.Scale);
    }

    [Theory]
    [InlineData(0.15, false)]
    [InlineData(0.35, true)]
    public void Whoever_closes_a_window_throws_on_at_once_but_not_with_a_double_click(double wait, bool throws)
    {
        using var run = new DashboardRun();
        run.Play();
        run.App.Run(1);
        GamePlayManager.instance!.SettingClick();
        run.App.Run(1);
        var close = Scenes.FindAll<Button>().Last(button => button.TakesEscape && !Canvas.IsCovered(button.Object)).Object;
        run.App.ClickOn(close);
        run.App.Run(wait);
        run.App.ClickAt(close);
        Assert.Equal(throws, GamePlayManager.instance.currentKnife!.isFire);
    }
}
