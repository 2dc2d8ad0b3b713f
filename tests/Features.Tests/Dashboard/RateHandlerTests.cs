using static TovraSDK.RateHandler;

namespace Features.Tests;

public sealed class RateHandlerTests : IDisposable
{
    readonly CloudRun run = new();

    public void Dispose() => run.Dispose();

    void SignUp()
    {
        run.Ready().App.End(Auth.User.CreateUserWithEmailAndPasswordAsync("ada@example.com", "analytical"));
        run.App.End(UserDataManager.Instance.UpdateUserRewardConfig(forceUpdate: true));
    }

    static void Last(TimeSpan ago) => Preferences.SetText("lastRatingShown", $"{App.Clock.GetUtcNow().UtcDateTime.Subtract(ago).ToBinary()}");

    [Fact]
    public void Who_has_an_account_and_some_wins_is_asked_once_a_run_and_not_again_for_a_week()
    {
        Preferences.SetInt("NumWins", 5);
        run.Ready();
        UserDataManager.EnsureCreated();
        Refuses("limited account not allowed to rate");
        SignUp();
        Last(TimeSpan.FromDays(7) - TimeSpan.FromHours(1));
        Refuses("not enough time has passed");
        Last(TimeSpan.FromDays(7));
        Preferences.SetInt("NumWins", 4);
        Refuses("user hasn't made enough progress yet");
        Preferences.SetInt("NumWins", 5);
        Preferences.SetText("lastRatingShown", "rubbish");

        PossiblyPromptForRating(RateContext.EnteredDashboard);
        run.App.Until(() => run.App.Lines.Any(line => line.Text.Contains("LaunchReviewFlow")));
        var stored = long.Parse(Preferences.GetText("lastRatingShown", ""));
        Assert.Equal((1L, App.Clock.GetUtcNow().Ticks), (stored >> 62, stored & ((1L << 62) - 1)));
        Refuses("cannot rate because rating was already requested in this session");
        HasRequestedRating = false;
        Refuses("not enough time has passed");

        void Refuses(string reason)
        {
            var before = run.App.Lines.Count;
            PossiblyPromptForRating(RateContext.DashboardAuth);
            Assert.Contains(run.App.Lines.Skip(before), line => line.Text.Contains(reason)); // Other threads write there, too.
        }
    }

    [Fact]
    public void A_store_that_fails_is_not_asked_twice()
    {
        ReviewManager.Request = ReviewError.Refused;
        RateHandler.Instance.ShowRateDialog();
        run.App.Until(() => run.App.Lines.Any(line => line.Text == "review info error: Refused"));
        run.App.Step(5);
        Assert.DoesNotContain(run.App.Lines, line => line.Text == "LaunchReviewFlow");
        Assert.True(HasRequestedRating);
    }
}
