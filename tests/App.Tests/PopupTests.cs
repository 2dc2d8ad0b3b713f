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
}
