/*
 * Plays whole runs in the Headless application. Each test starts one with Player.Start, lets
 * PlayUntil or Fail throw the knives, and then compares GameManager, GamePlayManager and
 * Preferences with what the run should have left there. Popups need time to open and to take a
 * press, so the app.Run calls between two steps are part of what is tested.
 */
namespace Game.Tests;

public class RunTests
{
    static PlatformGameState State => PlatformGameManager.Instance!.GameStatus;

    [Fact]
    public void A_player_clears_the_first_five_stages_and_goes_on_after_the_boss()
    {
        using var app = Player.Start();
        app.PlayUntil(() => State == PlatformGameState.PrePlay, seconds: 120);

        // The stage is already 6 while the popup is up, though its text below still names stage 5.
        // Each knife that sticks gives one point, so the score is the sum of the knives of the
        // five stages: 7 + 8 + 9 + 8 + 10 = 42.
        Assert.Equal((6, 1, 7 + 8 + 9 + 8 + 10), (GameManager.Stage, Preferences.GetInt("NumWins"), GameManager.score));
        Assert.Equal("LEVEL: 5", GamePlayManager.instance!.continueView.Stage.Text);
        app.Run(0.7);
        Assert.Equal("Score: 42", GamePlayManager.instance.continueView.Score.Text); // it has counted up
        app.ClickOn(Scenes.FindByName("Continue")!); // which is still growing in
        app.Run(0.5);
        Assert.Equal(PlatformGameState.Playing, State);
        // Reaching stage 7 means that stage 6 was not only shown after the popup but could be
        // played to its end.
        app.PlayUntil(() => GameManager.Stage == 7);
    }

    [Theory]
    [InlineData(3, 9, 9)]
    [InlineData(50, 8, 8)]    // a boss, the last one of the plan
    [InlineData(51, 10, 12)]  // from here on any of the late targets, with two knives more
    [InlineData(55, 10, 12)]
    [InlineData(1003, 10, 12)]
    public void A_run_begins_at_the_stored_stage_and_can_be_won_there(int stage, int fewest, int most)
    {
        using var app = Player.Start(stage);
        // Where fewest and most are equal the stage has a fixed number of knives; from 51 on the
        // target is drawn, so only the range 10 to 12 is certain.
        Assert.InRange(GamePlayManager.instance!.currentCircle!.totalKnife, fewest, most);
        app.PlayUntil(() => GameManager.Stage == stage + 1);
        Assert.Equal(stage + 1, Preferences.GetInt("OpenLevel"));
    }

    [Fact]
    public void A_stored_stage_that_cannot_be_begins_with_the_first()
    {
        using var app = Player.Start(stage: -3);
        // The 7 knives are those of stage 1, the first term of the score sum in the first test.
        Assert.Equal((1, 7), (GameManager.Stage, GamePlayManager.instance!.currentCircle!.totalKnife));
    }

    [Fact]
    public void The_first_clash_of_a_run_can_be_made_up_for_and_the_second_ends_it()
    {
        using var app = Player.Start(stage: 2);
        app.PlayUntil(() => GameManager.score == 1);
        app.Fail();
        // This count includes the knife that was just lost. Going on takes it down by one, and the
        // knife that then appears brings it back to the same number, so the clash costs the player
        // no knife.
        var thrown = GamePlayManager.instance!.totalSpawnKnife;
        app.Run(0.6);
        app.ClickAt(Scenes.FindByName("Continue")!);
        Assert.True(GamePlayManager.instance.adsShowView.Active, "A press that was meant for a throw must not answer the offer.");

        app.Run(0.6);
        app.ClickOn(Scenes.FindByName("Continue")!);
        Assert.Equal((false, thrown - 1), (GameManager.isGameOver, GamePlayManager.instance.totalSpawnKnife));
        app.Run(2);
        Assert.Equal(thrown, GamePlayManager.instance.totalSpawnKnife); // one knife for the lost one, not two
        Assert.Single(GamePlayManager.instance.KnifeSpawnPoint.Children);

        app.Fail();
        app.Run(1.2);
        // After the second clash no offer comes: 1.2 seconds later the run is lost and the stored
        // stage is back at 1, although the run began at 2.
        Assert.Equal((PlatformGameState.Lose, 1), (State, Preferences.GetInt("OpenLevel")));
        Assert.True(GamePlayManager.instance.gameOverView.IsShown);

        app.ClickOn(Scenes.FindByName("Play again")!);
        app.Run(0.5);
        Assert.Equal((PlatformGameState.Playing, 1, 0), (State, GameManager.Stage, GameManager.score));
        app.PlayUntil(() => GameManager.Stage == 2); // the new scene has all that a run needs
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    public void Going_on_as_the_lost_knife_fades_away_brings_one_knife(int framesLater)
    {
        using var app = Player.Start(stage: 2);
        app.Fail();
        var game = GamePlayManager.instance!;
        while (game.KnifeSpawnPoint.Children.Count > 0) app.Step();
        // The loop above ends in the very frame in which the spawn point is empty. The extra life
        // is then used in that frame or one or two frames later, where a second spawn for the same
        // loss would show.
        app.Step(framesLater);
        game.ExtraLifeUse();
        app.Run(0.5);
        Assert.Single(game.KnifeSpawnPoint.Children);
    }

    [Fact]
    public void The_popup_at_the_end_answers_however_soon_it_follows_the_way_on_after_a_boss()
    {
        using var app = Player.Start(stage: 5);
        app.PlayUntil(() => State == PlatformGameState.PrePlay);
        app.Run(0.7);
        app.ClickOn(Scenes.FindByName("Continue")!);
        app.Step();
        // Only one frame has passed since the press, so this popup is asked for while the way on
        // is still under way.
        GamePlayManager.instance!.ShowGameOverPopup();
        app.Run(0.7);
        app.ClickOn(Scenes.FindByName("Play again")!);
        app.Run(0.5);
        Assert.Equal((PlatformGameState.Playing, 1), (State, GameManager.Stage));
    }

    [Fact]
    public void An_offer_that_nobody_answers_ends_the_run()
    {
        using var app = Player.Start();
        app.Fail();
        app.Run(0.5 + 10);
        // At 10.5 seconds the offer still stands and at 10.8 the run is lost, so its end must fall
        // into those 0.3 seconds.
        Assert.Equal(PlatformGameState.Playing, State);
        app.Run(0.3);
        Assert.Equal(PlatformGameState.Lose, State);
    }

    [Fact]
    public void Each_run_ends_with_a_new_best_or_with_the_one_to_beat()
    {
        using var app = Player.Start();
        // The best score is carried from one pass to the next, so the order counts. 1 and 30 beat
        // what was there, 29 is shown the 30 it missed, and the last 30 only equals the best yet
        // counts as a new one. A score of 0 does not, although it equals the 0 at the start.
        foreach (var (score, toBeat) in new[] { (0, "Best: 0"), (1, null), (30, null), (29, "Best: 30"), (30, null) })
        {
            GameManager.score = score;
            GamePlayManager.instance!.ShowGameOverPopup();
            var end = GamePlayManager.instance.gameOverView;
            Assert.Equal((toBeat is null, toBeat), (end.Best.Active, end.ToBeat.Object.ActiveInScene ? end.ToBeat.Text : null));
            end.Hide();
        }
    }
}
