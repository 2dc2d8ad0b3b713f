namespace Pelmora.Tests;

public class DialogWindowTests
{
    [Fact]
    public void The_game_can_ask_in_any_scene()
    {
        using var app = new Headless();
        AppScenes.AddAll();
        app.Load("gallery");
        var answers = new List<string>();

        DialogController.instance.ShowYesNoDialog("Leave?", "Your run ends here.", () => answers.Add("yes"), () => answers.Add("no"), DialogShow.STACK);
        app.Run(0.5);
        app.ClickOn(Scenes.FindByName("No")!);
        Assert.True(Velkard.Sound.instance!.audioSource.IsPlaying);
        app.Run(0.5);

        Assert.Equal(["no"], answers);
        Assert.Null(Scenes.Find<Dialog>());
    }
}
