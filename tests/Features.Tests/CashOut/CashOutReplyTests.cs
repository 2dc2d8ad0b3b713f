/*
 * Lets the app's own readers parse what the back end really answers over a whole cash-out. A new
 * player earns the required points, submits a country, redeems through lightning and then reads
 * the configuration again. The order matters: platform and currency are taken from the replies of
 * the steps before.
 */
namespace Features.Tests;

public sealed class CashOutReplyTests
{
    /// <summary>The app drops the whole configuration when one value is of another kind.</summary>
    [Fact]
    public void TheAppReadsWhatTheBackEndSaysOfACashOut()
    {
        using var run = new CloudRun().Ready();
        run.App.End(HostedAuth.CreateUserAsync("ann@example.com", "secret"));
        // Counts down by what each level awards, so it ends only as long as a level awards
        // something.
        for (var left = Config().MinRequiredPoints; left > 0;)
        {
            run.App.Step(); // At the same moment it would be the same call.
            left -= run.Call("tovrasdk-levelComplete").Int("pointsAwarded");
        }
        Assert.True(Config() is { IsCashoutAvailable: true, ErrorCode: "NONE", HasCashedOutBefore: false });

        run.Call("tovrasdk-submitCountry", new() { ["countryCode"] = "DE" });
        // Platform and currency are looked up and not written down here: the first currency listed
        // for lightning leads to the entry that holds its symbol.
        var lightning = Assert.IsAssignableFrom<IReadOnlyDictionary<string, object?>>(Config().Platforms!["lightning"]);
        var currency = (string)((IReadOnlyList<object?>)lightning["currencies"]!)[0]!;
        var symbol = ((IReadOnlyDictionary<string, object?>)Config().Currencies![currency]!).Text("symbol");
        var answer = ActionRequestResult.From(run.Call("tovrasdk-redeemTovraPoints",
            new() { ["email"] = "", ["currency"] = symbol, ["transferVia"] = lightning.Text("name")!.ToUpper(), ["walletId"] = "manual" }));
        // The request carried an empty address and the answer repeats it, but the configuration
        // read next names the address of the account.
        Assert.Equal(("cashoutCreated", ""), (answer.Action, answer.Email));

        var config = Config();
        // The cash-out just made blocks the next one by time, no longer by points.
        Assert.True(config is { IsCashoutAvailable: false, ErrorCode: "TOO_SOON", LastWithdrawEmail: "ann@example.com" });
        Assert.True(config.LastCashOut is { Status: "PENDING_LIGHTNING", Platform: "Lightning", WalletId: "manual", UserNotified: false });
        Assert.Equal(answer.Lnurl, config.LastCashOut!.CashOutLnUrl);

        // Calls the back end afresh each time, so a configuration kept from before the redemption
        // stays as it was.
        UserCashoutConfig Config() => UserCashoutConfig.From(run.App.End(CloudFunctions.CallHttpsFunctionAsync("tovrasdk-cashoutConfig")));
    }
}
