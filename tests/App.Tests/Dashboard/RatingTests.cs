using TovraSDK.Constants;

namespace Pelmora.Tests;

public class RatingTests
{
    [Theory]
    [InlineData("No", false)]
    [InlineData("Yes", true)]
    [InlineData("close", false)]
    public void After_three_bosses_a_new_player_is_asked_once_and_no_early_press_answers(string answer, bool rates)
    {
        using var run = new DashboardRun();
        Prefs.IsFirstRun = true;
        run.Play();
        var question = Scenes.Find<EarlyRatingRequestTrigger>()!.ratingRequestDialogAnimator.Object;
        Win();
        Win();
        Assert.False(question.Active);
        Win();
        Assert.True(question.Active);
        var button = question.GetAllInChildren<Button>(inactiveToo: true).Single(button => button.Object.Name == answer).Object;
        for (var i = 0; i < 7; i++)
        {
            run.App.Run(0.1);
            run.App.ClickAt(button); // Meant for the next knife.
        }
        run.App.Run(1.5);
        Assert.Equal((true, false), (question.Active, RateHandler.HasRequestedRating));

        run.App.ClickOn(button);
        run.App.ClickAt(button); // A double-click answers nothing that this uncovers.
        run.App.Run(2.5);
        Assert.Equal((false, rates), (question.Active, RateHandler.HasRequestedRating));
        Assert.Equal(rates ? 1 : 0, run.App.Lines.Count(line => line.Text == "LaunchReviewFlow"));
        Win();
        Assert.False(question.Active);
        run.App.Load("game");
        Assert.Null(Scenes.Find<EarlyRatingRequestTrigger>());

        void Win()
        {
            GameManager.Stage = 5;
            GamePlayManager.instance!.NextLevel();
            run.App.Step();
        }
    }
}
