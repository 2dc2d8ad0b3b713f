namespace Game.Tests;

public class RunTests
{
    [Fact]
    public void A_player_clears_the_first_five_stages_and_goes_on_after_the_boss()
    {
        using var app = Player.Start();
        app.PlayUntil(() => PlatformGameManager.Instance!.GameStatus == PlatformGameState.PrePlay, seconds: 120);

        Assert.Equal((6, 1, 5 + 5 + 5 + 5 + 7), (GameManager.Stage, Preferences.GetInt("NumWins"), GameManager.score));
        app.Run(0.5);
        app.ClickOn(Scenes.FindByName("Continue")!);
        app.Run(0.5);
        Assert.Equal(PlatformGameState.Playing, PlatformGameManager.Instance!.GameStatus);
        app.PlayUntil(() => GameManager.Stage == 7);
    }
}
