namespace Pelmora.Tests;

public sealed class InvoiceTests : IDisposable
{
    readonly AccountRun run = new();

    public void Dispose() => run.Dispose();

    [Fact]
    public void A_cash_out_by_invoice_can_be_had_and_cancelled_with_the_keyboard_alone()
    {
        Order();
        run.App.Until(() => Scenes.Find<CountrySelector>()?.loading.Active == false, 1 / 60.0);
        run.Choose("Choose");
        run.App.Type("germ");
        run.App.Tap(Key.Enter);
        run.Choose("Continue");
        run.Answer("Copied!", "Okay");
        Assert.StartsWith("PELMORA-PLAY-INVOICE-", Clipboard.Text);
        Assert.DoesNotContain(run.App.Lines, line => line.Text.Contains(Clipboard.Text));

        run.App.Until(() => IsSeen("Pending"), 1 / 60.0);
        Assert.Equal(0, UserDataManager.Instance.UserRewardConfig!.TovraPoints);
        Assert.Contains("520", Scenes.FindByName("Pending")!.GetAllInChildren<Label>().Select(label => label.Text));
        Clipboard.Text = "";
        run.Choose("Copy the invoice");
        run.Answer("Copied!", "Okay");
        Assert.NotEmpty(Clipboard.Text);

        // The points come back, but the answer gets lost.
        run.Between.Answers["functions/tovrasdk-cancelLightningCashOut"] = (200, FakeBackEnd.Lost);
        run.Choose("Cancel this cash-out");
        run.Answer("Are you sure?", "Yes");
        run.Answer("Cancellation Confirmed", "Okay!");
        Assert.Equal(5200, UserDataManager.Instance.UserRewardConfig!.TovraPoints);
        run.App.Run(1);
        Assert.True(UIController.Instance!.IsViewingDashboard());
    }

    [Fact]
    public void Who_waits_for_a_cash_out_by_invoice_sees_it_arrive()
    {
        run.App.End(CloudFunctions.CallHttpsFunctionAsync("tovrasdk-submitCountry", new() { ["countryCode"] = "DE" }));
        Order();
        run.Answer("Copied!", "Okay");
        run.App.Until(() => IsSeen("Pending"), 1 / 60.0);
        run.App.Frame(5 * 60);
        run.App.Until(() => IsSeen("Complete"), 0.1);
        run.Choose("Great!");
        run.App.Until(() => IsSeen("Too soon"), 1 / 60.0);
        Assert.StartsWith("23h 5", TovraSDK.CashOut.Instance!.Last.ResetTime.Text);
    }

    [Fact]
    public void An_opinion_takes_a_face()
    {
        run.Earn(5200);
        DashboardManager.Instance!.OnCashoutButtonPressed();
        run.App.Until(() => IsSeen("Platforms"), 1 / 60.0);
        var survey = Scenes.Find<OpinionSurveyHandler>(inactiveToo: true)!;
        survey.Object.Active = true;
        run.Choose("Send");
        Assert.True(survey.IsRunning);
        run.Choose("Face 2");
        run.Choose("Face 4");
        Assert.Equal([4], survey.Emojis.Where(face => face.Outline.Active).Select(face => face.Rating));
        run.App.ClickOn(survey.Emojis[2].Button.Object);
        run.App.Step();
        run.App.Type("so");
        run.App.Tap(Key.Space);
        run.App.Type(" good");
        run.Choose("Face 3");
        run.App.Type("!");
        run.App.Tap(Key.Enter);
        run.App.Until(() => Opinions.Length > 0, 1 / 60.0);
        Assert.Contains("\"stars\":3,\"text\":\"so good!\"", Assert.Single(Opinions).Body);
        run.App.Run(1);
        Assert.True(UIController.Instance!.IsViewingDashboard());
    }

    Request[] Opinions => [.. run.Between.Requests.Where(request => request.Path.EndsWith("recordFeedback"))];

    static bool IsSeen(string page) => Scenes.FindByName(page) is { ActiveInScene: true, Alpha: 1 } && TovraSDK.CashOut.Instance?.Loading.Active == false;

    /// <summary>Goes up to the wallet for a cash-out, and confirms it.</summary>
    void Order()
    {
        run.Earn(5200);
        DashboardManager.Instance!.OnCashoutButtonPressed();
        run.App.Until(() => IsSeen("Platforms"), 1 / 60.0);
        run.Choose("Lightning");
        run.Choose("Play Gold");
        run.App.Run(1);
        run.Choose("Manual invoice");
        run.App.Tap(Key.Enter);
    }
}
