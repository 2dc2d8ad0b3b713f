/*
 * Checks the attribution service from the player's agreement to the events, links and tracking
 * permission that pass through AttributionHandler. Each test makes a CloudRun, registers the
 * handler's template and then works with the simulated service in the handler's attribution field,
 * which decides how events and questions are answered. The outcome is read from the handler's
 * events, the service's parameters and the log.
 */
namespace Features.Tests;

public class AttributionHandlerTests
{
    /// <summary>
    /// Has to run after the CloudRun is made and before the handler is first used, since the
    /// handler is built from this template.
    /// </summary>
    static void Register() => Assets.Register(AttributionHandlerFactory.TemplatePath, AttributionHandlerFactory.Template);

    [Fact]
    public void TheServiceWorksOnceTheTermsAreAgreed()
    {
        using var run = new CloudRun(agreed: false);
        Register();
        List<string> told = [];
        AttributionHandler.OnAttributionStarted += () => told.Add("started");
        AttributionHandler.OnEventSuccess += result => told.Add($"{result.EventToken} taken");
        AttributionHandler.OnEventFailure += result => told.Add($"{result.EventToken} refused");
        AttributionHandler.EnsureCreated();
        var service = AttributionHandler.Instance.attribution;
        // Tracked before the agreement, this event is neither taken nor refused, and it is missing
        // from the list below even after the start.
        AttributionHandler.TrackEvent("early");
        run.App.Run(1);
        Assert.False(AttributionHandler.IsReady || service.IsOn || told.Count > 0);
        Assert.DoesNotContain("attributionid", Envelope());

        TermsAgreement.Instance.SaveTermsAgreementTimeAndVersion();
        // The id arrives some time after the agreement, and from then on it travels in the
        // envelope too.
        run.App.Until(() => Tracking.AttributionId != "", frame: 0.02);
        AttributionHandler.TrackEvent("one");
        run.App.Run(1);
        service.EventAnswer = Answer.Soon with { IsYes = false };
        AttributionHandler.TrackEvent("two");
        run.App.Run(1);
        // Who subscribes after the start is still told of it, so this entry comes last in the
        // list.
        AttributionHandler.OnAttributionStarted += () => told.Add("has started");

        Assert.Equal(["started", "one taken", "two refused", "has started"], told);
        Assert.Equal(Tracking.AttributionId, Envelope()["attributionid"]);
        run.Ready().App.Until(() => service.Parameters.ContainsKey("uid"));
        Assert.EndsWith("_L", service.Parameters["uid"]);
        Assert.Equal(UserTrackingManager.TovraDeviceGuid, service.Parameters["tovradeviceguid"]);
        // The device id goes to the service but must not appear in the log.
        Assert.DoesNotContain(run.App.Lines, line => line.Text.Contains(UserTrackingManager.TovraDeviceGuid));

        // Builds the data afresh at each call, so the same check shows it before and after the id
        // is known.
        static Dictionary<string, object?> Envelope() => CloudFunctions.AddAppInfo(null, "uid", insertTrackingData: true);
    }

    [Fact]
    public void TheLinkThatHasBroughtThePlayerIsAnsweredButNotLogged()
    {
        using var run = new CloudRun();
        Register();
        // Registered before the handler exists, so that a link arriving at the start already finds
        // the processor that opens it.
        Assets.Register("Event Config/Deep Link Event Processor Config", new DeepLinkEventProcessorConfig { handlers = [new OpenNonSelfLinksHandler()] });
        AttributionHandler.EnsureCreated();
        run.App.Until(() => AttributionHandler.IsReady);

        AttributionHandler.Instance.attribution.BringLink("https://elsewhere.example/?tovra_code=SECRET&x=1");
        run.App.Until(() => run.App.OpenedAddresses.Count > 0);

        Assert.Equal(["https://elsewhere.example/?tovra_code=SECRET&x=1"], run.App.OpenedAddresses);
        // The link is opened unchanged, but in the log the value of tovra_code is replaced by "…",
        // while the other parameter stays readable.
        Assert.Contains(run.App.Said(LogLevel.Warning), line => line.Contains("OnDeferredDeepLink: 'https://elsewhere.example/?tovra_code=…&x=1'"));
        Assert.DoesNotContain(run.App.Lines, line => line.Text.Contains("SECRET"));
    }

    /// <summary>
    /// Only status 3 allows tracking. A status such as 9, which is neither yes nor no, gets a log
    /// line of its own and counts as not allowed.
    /// </summary>
    [Theory]
    [InlineData(3, true, "User consents to app tracking.")]
    [InlineData(2, false, "User does not consent to app tracking.")]
    [InlineData(9, false, "User selected option")]
    public void ThePlayerMaySayWhetherTheyAreFollowed(int status, bool isAllowed, string line)
    {
        using var run = new CloudRun();
        Register();
        var isAnswered = false;
        // Subscribed before the question is asked, so the answer can't be missed however soon it
        // comes.
        AttributionHandler.OnUserClosedAttDialog += () => isAnswered = true;
        AttributionHandler.Instance.attribution.TrackingStatus = status;
        AttributionHandler.AskForTrackingPermission();
        run.App.Until(() => isAnswered);
        Assert.Equal(isAllowed, SocialNetwork.AllowsAdvertiserTracking);
        Assert.Contains(run.App.Said(LogLevel.Info), text => text.Contains(line));
    }
}
