/*
 * Plays milestones of a player (levels completed, sign-in, cash-out) through trackers and follows
 * each token from the buffer to the attribution service. Begin puts the handler and its trackers
 * into the scene, readies the run and optionally starts attribution; after that the tests complete
 * levels or sign in and let time pass. What happened is read from the analytics events gathered in
 * one list, from the two stored preferences and from the flags of the trackers. Some tests restart
 * the run halfway, so counts and unsent tokens have to survive in storage.
 */
using Reply = System.Collections.Generic.Dictionary<string, object?>;

namespace Features.Tests;

public sealed class FunnelTests : IDisposable
{
    const string Buffer = "DownFunnelEventBuffer", Sent = "DownFunnelEvents_Sent";

    /// <summary>
    /// Belongs to the test and not to the run, so it keeps its lines across Restart; that is why a
    /// later check skips the two lines of the first run.
    /// </summary>
    readonly List<string> reported = [];
    readonly CloudRun run;
    Reply? cashOut;

    /// <summary>
    /// The function reads cashOut when it is called, so a test can still fill that field after
    /// construction. While it is null, the configuration call gets null just like a name that is
    /// not listed.
    /// </summary>
    public FunnelTests() => run = new(instead: name => name switch
    {
        "tovrasdk-levelComplete" => new Reply { ["adUnitIdList"] = new Reply { ["rewarded"] = "NA" }, ["tovraPoints"] = 10L, ["multiplier"] = 1.0, ["pointsAwarded"] = 10L },
        "tovrasdk-cashoutConfig" => cashOut,
        _ => null,
    });

    Headless App => run.App;

    static Attribution Service => AttributionHandler.Instance.attribution;

    public void Dispose() => run.Dispose();

    /// <summary>
    /// Two games with a token each; the tests expect the one for Pelmora, and "other" must not turn
    /// up in the reports.
    /// </summary>
    static NameEventTokenPair[] Token(string token) => [new("Tavilo", "other"), new("Pelmora", token)];

    /// <summary>
    /// Count and flag go into the token, so trackers in one scene stay distinguishable: Levels(2)
    /// reports as "levels2False", Levels(1, true) as "levels1True".
    /// </summary>
    static LevelCompletedTracker Levels(int count, bool mustBeSignedIn = false) =>
        new() { description = "levels", eventTokens = Token($"levels{count}{mustBeSignedIn}"), triggerThreshold = count, mustBeSignedIn = mustBeSignedIn };

    /// <summary>Starts the handler with trackers, and the attribution service if wanted.</summary>
    void Begin(bool hasAttribution, params DownFunnelEvent[] trackers)
    {
        // Subscribes anew at each Begin. A subscription that outlived Restart would enter each
        // report twice and break the exact lists the tests compare.
        Analytics.Logged += (name, parameters) =>
        {
            // Cuts the first 18 characters of the name and appends the value of the first
            // parameter, which gives lines such as "succeeded levels2False".
            if (name.StartsWith("down_funnel")) reported.Add($"{name[18..]} {parameters[0].Value}");
        };
        Assets.Register(AttributionHandlerFactory.TemplatePath, AttributionHandlerFactory.Template);
        // The trackers have to be complete before this point, as Ready and the steps after it
        // already run them.
        Scenes.Active.Add(new("Funnel") { Components = [new DownFunnelEventHandler()], Children = [.. trackers.Select(tracker => new SceneObject { Components = [tracker] })] });
        run.Ready();
        App.Until(() => Tracking.AnalyticsEnabled);
        if (hasAttribution) Attribute();
        App.Run(0.1);
    }

    void Attribute()
    {
        AttributionHandler.EnsureCreated();
        App.Until(() => AttributionHandler.IsReady);
    }

    void CompleteLevel() => App.End(UserDataManager.Instance.ReportLevelCompleted());

    [Fact]
    public void AMilestoneIsSentOnceForAll()
    {
        Begin(hasAttribution: true, Levels(2));
        CompleteLevel();
        Assert.Empty(reported);
        run.Restart(); // Levels are counted across runs.
        Begin(hasAttribution: true, Levels(2));
        CompleteLevel();
        // The second level reaches the threshold of 2, and the token is stored before it is sent.
        // It moves to the sent list during the next second.
        Assert.Equal("""{"bufferedEvents":[{"token":"levels2False"}]}""", Preferences.GetText(Buffer));
        App.Run(1);
        // A third level passes the threshold again, yet the list below holds one transmission.
        CompleteLevel();

        Assert.Equal(["transmitted levels2False", "succeeded levels2False"], reported);
        Assert.Equal(("""{"bufferedEvents":[]}""", """{"sentEvents":["levels2False"]}"""), (Preferences.GetText(Buffer), Preferences.GetText(Sent)));
        DownFunnelEventHandler.Instance.SendEvent("levels2False");
        DownFunnelEventHandler.Instance.SendEvent("unknown");
        string[] refused = [.. App.Said(LogLevel.Error).TakeLast(2)];
        Assert.Contains("'levels2False' was already sent", refused[0]);
        Assert.Contains("event unknown not recognized", refused[1]);
    }

    [Fact]
    public void AMilestoneWaitsForTheAttributionServiceAndForTheNextRunIfThatFails()
    {
        Begin(hasAttribution: false, Levels(1));
        CompleteLevel();
        Attribute();
        // Has to follow Attribute, because Service reads the instance that is created there.
        Service.EventAnswer = Answer.Soon with { IsYes = false };
        // The token missed the service when it was triggered and now waits for a retry: nothing
        // after 29.5 seconds, one failed attempt within the next 60.
        App.Run(29.5);
        Assert.Empty(reported);
        App.Run(60);
        Assert.Equal(["retransmitted levels1False", "failed levels1False"], reported);

        run.Restart();
        Begin(hasAttribution: true, Levels(1));
        // No level is completed in this run, so the token can come only from the stored buffer.
        // The 32 seconds reach beyond the 29.5 that were too short above.
        App.Run(32);
        Assert.Equal(["retransmitted levels1False", "succeeded levels1False"], reported.Skip(2));
    }

    [Fact]
    public void TheFirstSignInCountsAndWithIt()
    {
        SignInTracker signIn = new() { description = "sign-in", eventTokens = Token("signIn") };
        SignInTracker elsewhere = new() { description = "of another game", eventTokens = [new("Tavilo", "other")] };
        var (level, own) = (Levels(1), Levels(1, mustBeSignedIn: true));
        // Tracks the same two instances that are in the scene themselves, so it triggers once both
        // of them have.
        CompositeEventTracker both = new() { description = "both", eventTokens = Token("both"), tracked = [signIn, level] };
        // This local hides the field of the same name. The field stays null, and the player counts
        // as one who has not cashed out.
        CashoutTracker cashOut = new() { description = "cash-out", eventTokens = Token("cashOut") };
        Begin(hasAttribution: true, signIn, elsewhere, level, own, both, cashOut);
        CompleteLevel();
        Assert.Equal((true, false, false), (level.HasTriggered, own.HasTriggered, both.HasTriggered));

        App.End(Auth.User.CreateUserWithEmailAndPasswordAsync("ann@example.com", "secret"));
        // The tracker that wants a signed-in player ignored the first level, so it needs this one
        // to reach its threshold of 1.
        CompleteLevel();
        // Until the configuration has been read, a cash-out tracker that has not triggered would
        // prove nothing.
        App.Until(() => App.Lines.Any(line => line.Text.Contains("user has not cashed out before")));
        App.Run(1);

        Assert.Equal((true, true, true, false), (signIn.HasTriggered, own.HasTriggered, both.HasTriggered, cashOut.HasTriggered));
        // A tracker is inactive once it has triggered, or when it has no token for this game; the
        // cash-out one goes on waiting.
        Assert.Equal((false, false, true), (signIn.Active, elsewhere.Active, cashOut.Active));
        Assert.Equal(["levels1False", "signIn", "both", "levels1True"], reported.Where(line => line.StartsWith("succeeded")).Select(line => line[10..]));
    }

    [Fact]
    public void AnEarlierCashOutCounts()
    {
        // Filled before the sign-in, so that the first configuration read for this player already
        // names an earlier cash-out.
        cashOut = new()
        {
            ["isCashoutAvailable"] = true, ["exchangeRate"] = 1.5, ["bitcoinExchangeRate"] = 2.0, ["platforms"] = new Reply(),
            ["lastCashout"] = new Reply { ["cashoutEmail"] = "ann@example.com", ["fundsSentAt"] = "1700000000000", ["status"] = "PENDING", ["userInAppNotified"] = true },
        };
        CashoutTracker tracker = new() { description = "cash-out", eventTokens = Token("cashOut") };
        Begin(hasAttribution: true, tracker);
        App.End(Auth.User.CreateUserWithEmailAndPasswordAsync("ann@example.com", "secret"));
        App.Until(() => tracker.HasTriggered);
        Assert.False(tracker.Active);
    }
}
