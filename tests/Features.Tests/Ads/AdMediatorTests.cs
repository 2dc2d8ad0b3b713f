/*
 * Starts the ads for a player who has not agreed to the terms while the ad units can't be fetched,
 * and waits until the log shows the terms dialog.
 */
namespace Features.Tests;

public class AdMediatorTests
{
    const string Fetch = "functions/getGameAdUnitIdList";

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ThePlayerIsAskedForTheTermsAlsoWhenTheAdsCanNotBeFetched(bool areKnown)
    {
        using var between = new FakeBackEnd();
        between.Answers[Fetch] = (503, "");
        using var run = new CloudRun(agreed: false, other: between);
        if (areKnown) AdUnitConfig.AllNa.Save();
        AdMediator.EnsureCreated();
        if (!areKnown)
        {
            run.App.Until(() => BareWindows.AlertTitle == "Error R11", frame: 0.1);
            // The refusal has to go before the alert is pressed, or what follows would meet it
            // again.
            between.Answers.Remove(Fetch, out _);
            BareWindows.PressAlert();
        }
        run.App.Until(() => run.App.Lines.Any(line => line.Text.Contains("showing standard Tovra terms dialog")), frame: 0.1);
    }
}
