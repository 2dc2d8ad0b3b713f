namespace Pelmora.Tests;

public class PopupTests
{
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
