/*
 * Calls each function in a table through the client and lets the record that reads the reply judge
 * it, so a field that changes its name or type on one side shows up here. One loop runs the rows
 * in their order as one and the same user, so earlier rows affect later ones. A second test moves
 * a guest's points into an account and repeats the step to prove that they count once.
 */
using static TovraSDK.CloudFunctions;
using Reply = System.Collections.Generic.IReadOnlyDictionary<string, object?>;

namespace Features.Tests;

/// <summary>The functions that the app needs to count points, each through the real client against the real back end.</summary>
public class FunctionTableTests
{
    static readonly Options Unsigned = new(), TrackingOnly = new() { InsertTrackingData = true };

    /// <summary>
    /// Read anew at each use, since the user changes when a guest creates an account.
    /// </summary>
    static string Uid => HostedAuth.CurrentUser!.Uid;

    /// <summary>
    /// Data is a function because the table is built once for the class, while the uid is known
    /// only after a run has signed somebody in. Null options leave the choice to the client's
    /// default.
    /// </summary>
    static readonly (string Name, Options? Options, Func<Dictionary<string, object?>?> Data, Action<CallResult> Check)[] Functions =
    [
        ("getGameAdUnitIdList", Unsigned, () => null, result => Assert.True(AdUnitConfig.From(result.Values).AreAllNA)),
        ("tovrasdk-signInToLimitedAccount", TrackingOnly, () => null, result => Assert.Equal(Uid, result.Values.Text("luid"))),
        ("customAuthToken", new() { InsertUid = true, OverrideUid = "the caller's" }, () => null, result => Assert.NotEmpty(result.Values.TextOrEmpty("token"))),
        ("customAuthToken", null, () => new() { ["uid"] = Uid }, result => Assert.NotEmpty(result.Values.TextOrEmpty("token"))),
        ("termsAgreement", null, () => new() { ["termsAgreedAt"] = 1782900000000.5, ["termsAgreedVersion"] = "1.0.3" }, _ => { }),
        ("requiresUpgrade", null, () => new() { ["appVersion"] = App.Version }, result => Assert.False(result.Values.RequiredFlag("requiresUpgrade"))),
        ("tovrasdk-userRewardConfig", null, () => null, result =>
        {
            // Zero points are expected, so this row has to stay before the one that completes a
            // level.
            var rewards = UserRewardConfig.From(Auth.User.Snapshot(), result);
            Assert.Equal((0, "1.0.3", 1f), (rewards.TovraPoints, rewards.TermsVersion, rewards.Multiplier));
            Assert.False(rewards.QuestConfig.IsEmpty || rewards.StreakConfig.IsEmpty);
        }),
        ("tovrasdk-levelComplete", null, () => null, result =>
        {
            // The first level starts from nothing, so the points awarded equal the whole balance,
            // and it uses up one of the full party power.
            var level = LevelCompletedResult.From(Auth.User.Snapshot(), result);
            Assert.True(level.EarnedLoyaltyPoints);
            Assert.Equal(level.PointsAwarded, level.RewardConfig.TovraPoints);
            Assert.Equal(level.RewardConfig.MaxPartyPower - 1, level.RewardConfig.PartyPower);
        }),
        ("tovrasdk-cashoutConfig", null, () => null, result => Assert.Equal("BELOW_MINIMUM_POINTS", UserCashoutConfig.From(result).ErrorCode)),
    ];

    [Fact]
    public void EveryFunctionAnswersWhatItsRecordReads()
    {
        using var run = new CloudRun().Ready();
        foreach (var (name, options, data, check) in Functions)
        {
            // A row that sets OverrideUid gets the present user's uid instead. The with expression
            // makes a copy, so the static table stays as it is for the next use.
            var wanted = options is { OverrideUid: not null } other ? other with { OverrideUid = Uid } : options;
            check(run.App.End(CallHttpsFunctionAsync(name, data(), wanted)));
        }
        // A name that the back end does not know must come back as a typed error and not as an
        // empty reply.
        Assert.Equal(FunctionError.NotFound, run.App.Failure<FunctionException>(CallHttpsFunctionAsync("userOpenedDailyGift")).Code);
    }

    [Fact]
    public void AGuestTakesThePointsAlongIntoAnAccountOnce()
    {
        using var run = new CloudRun().Ready();
        // Kept before the account is created, because afterwards Uid names the new user.
        var luid = Uid;
        var points = run.Call("tovrasdk-levelComplete").Int("tovraPoints");
        run.App.End(HostedAuth.CreateUserAsync("ann@example.com", "secret"));
        Reply Link() => run.Call("tovrasdk-linkLimitedAccount", new() { ["uid"] = Uid, ["luid"] = luid }, TrackingOnly);
        Assert.Equal("SUCCESS", Link().Text("responseCode"));
        // The second call succeeds like the first, as a client may repeat it after a lost answer,
        // but the balance below shows that the points were added only once.
        Assert.Equal("SUCCESS", Link().Text("responseCode"));
        Assert.Equal(points, run.Call("tovrasdk-userRewardConfig").Int("tovraPoints"));
    }
}
