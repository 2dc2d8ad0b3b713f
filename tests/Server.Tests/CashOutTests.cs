using System.Net;

public sealed class CashOutTests : Home
{
    const string Redeem = "tovrasdk-redeemTovraPoints", Confirm = "handleVerificationCode_V2", Cancel = "tovrasdk-cancelLightningCashOut", Config = "tovrasdk-cashoutConfig";

    static readonly Dictionary<string, object?>
        wallet = new() { ["email"] = "pay@pelmora.test", ["currency"] = "PLAY GOLD", ["transferVia"] = "PLAY WALLET" },
        lightning = new() { ["email"] = "whatever", ["currency"] = "PLAY GOLD", ["transferVia"] = "LIGHTNING", ["walletId"] = "manual", ["promoted"] = "False" };

    string Code => Mails[^1].Code!;

    [Fact]
    public async Task A_first_cash_out_asks_for_the_country_and_a_code_then_takes_the_whole_balance()
    {
        await BecomeRichAsync(12345);
        var offers = (Dictionary<string, object?>)(await CallAsync(Config))["currencies"]!;
        Assert.Equal("1 234.5", ((Dictionary<string, object?>)offers["play gold"]!)["amount"]);
        Assert.Equal("countryVerification", await ActAsync(Redeem, wallet));
        var countries = await CallAsync("tovrasdk-getCountries");
        Assert.False(countries.ContainsKey("lastCountryCode"));
        Assert.All((Dictionary<string, object?>)countries["countryDictionary"]!, country => Assert.Matches("^[A-Z]{2}$", country.Key));
        Assert.Equal(FunctionError.InvalidArgument, (await TryCallAsync("tovrasdk-submitCountry", new() { ["countryCode"] = "150" })).Error?.Status);
        await CallAsync("tovrasdk-submitCountry", new() { ["countryCode"] = "DE" });
        Assert.Equal("DE", (await CallAsync("tovrasdk-getCountries"))["lastCountryCode"]);

        var asked = await CallAsync(Redeem, wallet);
        Assert.Equal(("cashoutEmailVerification", "pay@pelmora.test", "pay@pelmora.test"), (asked["action"], asked["verifyEmail"], Mails[^1].To));
        Assert.Equal("codeWrongRetry", await ConfirmAsync(Code == "000000" ? "000001" : "000000"));
        Assert.Equal("codeWrongRetry", await ConfirmAsync(Code, "PLAY SILVER")); // That was asked for in another window, if at all.
        Assert.Equal(12345L, await PointsAsync());
        Assert.Equal("cashoutCreated", await ConfirmAsync(Code));
        Assert.Equal("cashoutCreated", await ConfirmAsync(Code)); // The answer got lost, and the player tries again.
        Assert.Equal("tooSoon", await ActAsync(Redeem, wallet));
        Assert.Equal(0L, await PointsAsync());

        var config = await CallAsync(Config);
        Assert.Equal((false, "TOO_SOON", Clock.Now.AddDays(1).ToUnixTimeMilliseconds()),
            (config["isCashoutAvailable"], config["unavailableCashoutCode"], config["nextCashoutAvailableAt"]));
        Assert.Equal(new Dictionary<string, object?> { ["play wallet"] = "pay@pelmora.test" }, config["lastCashoutEmails"]);
        Assert.Equivalent(new Dictionary<string, object?>
        {
            ["status"] = "PENDING", ["cashoutEmail"] = "pay@pelmora.test", ["cryptoName"] = "Play Gold", ["cryptoAmount"] = "1 234.5", ["transferVia"] = "Play Wallet",
        }, config["lastCashout"]);
    }

    [Fact]
    public async Task A_finished_cash_out_is_told_by_one_mail_and_the_next_day_brings_another()
    {
        await BecomeRichAsync(5000, "DE");
        await ActAsync(Redeem, wallet);
        await ConfirmAsync(Code);
        var id = (string)(await LastAsync())["cashoutId"]!;
        await CallAsync("userNotifiedOfCashout", new() { ["cashoutId"] = id }); // Too early to have seen it.
        Mails.Clear();
        await WalkAsync(TimeSpan.FromMinutes(1));
        for (var look = 0; look < 3; look++) Assert.Equal(("COMPLETE", false), await StateAsync());
        var mail = Assert.Single(Mails);
        Assert.Equal(("pay@pelmora.test", "Your Play Gold is here"), (mail.To, mail.Title));
        Assert.Contains("nothing left for you to do", await PageAsync(mail.Link!.AbsoluteUri));

        await CallAsync("userNotifiedOfCashout");
        Assert.Equal(("COMPLETE", false), await StateAsync());
        await CallAsync("userNotifiedOfCashout", new() { ["cashoutId"] = id });
        Assert.Equal(("COMPLETE", true), await StateAsync());

        SetPoints(4999);
        await WalkAsync(TimeSpan.FromDays(1) - TimeSpan.FromMinutes(1));
        Assert.Equal("BELOW_MINIMUM_POINTS", (await CallAsync(Config))["unavailableCashoutCode"]);
        Assert.Equal("belowMinimumPoints", await ActAsync(Redeem, wallet));
        SetPoints(5000);
        Assert.Equal("cashoutCreated", await ActAsync(Redeem, wallet)); // The address is known by now.
    }

    [Fact]
    public async Task A_cash_out_is_told_also_when_the_mail_about_the_last_one_cant_leave()
    {
        await BecomeRichAsync(5000, "DE");
        await CallAsync(Redeem, lightning);
        await WalkAsync(TimeSpan.FromDays(1));
        SetPoints(5000);
        File.WriteAllText(Path.Combine(Folder, "outbox"), "in the way of the folder");
        Assert.Equal("cashoutCreated", await ActAsync(Redeem, lightning));
        Assert.Equal(0L, await PointsAsync());
        Assert.IsType<IOException>(Assert.Single(Failures));
        Failures.Clear();
    }

    [Fact]
    public async Task A_Lightning_cash_out_can_be_cancelled_while_it_is_under_way_and_leaves_no_trace()
    {
        await BecomeRichAsync(5000, "DE");
        var before = await CallAsync(Config);
        var reply = await CallAsync(Redeem, lightning);
        Assert.Equal(("cashoutCreated", ""), (reply["action"], reply["verifyEmail"]));
        var last = await LastAsync();
        Assert.Equal(("PENDING_LIGHTNING", "Lightning", "manual"), (last["status"], last["transferVia"], last["walletId"]));
        Assert.StartsWith("PELMORA-PLAY-INVOICE-", Assert.IsType<string>(last["lnurl"]));
        Assert.Equal(reply["lnurl"], last["lnurl"]);

        await CallAsync("tovrasdk-levelComplete");
        var cancelled = await CallAsync(Cancel);
        Assert.Equal(("SUCCESS", "5000"), (cancelled["status"], cancelled["refundedPoints"]));
        Assert.NotEqual("SUCCESS", (await CallAsync(Cancel))["status"]);
        Assert.Equal(5000 + Bar, await PointsAsync());
        SetPoints(5000);
        Assert.Equivalent(before, await CallAsync(Config), strict: true);
        var (history, messages) = (await PageAsync("points-history/"), await PageAsync("notification-center/"));
        foreach (var line in new[] { "Cash-out: 500 Play Gold", "\u22125\u00a0000", "Canceled: 500 Play Gold", "+5\u00a0000" }) Assert.Contains(line, history);
        Assert.Contains("goToCashOut", messages); // It still proposes the first cash-out.

        await CallAsync(Redeem, lightning);
        await WalkAsync(TimeSpan.FromMinutes(5));
        Assert.NotEqual("SUCCESS", (await CallAsync(Cancel))["status"]);
        Assert.Equal("ann@pelmora.test", Mails[^1].To);
        Assert.Equal(("COMPLETE", false), await StateAsync());
        Assert.DoesNotContain("goToCashOut", await PageAsync("notification-center/"));

        await WalkAsync(-TimeSpan.FromMinutes(30)); // Somebody sets the clock.
        Assert.NotEqual("SUCCESS", (await CallAsync(Cancel))["status"]);
        Assert.Equal(("COMPLETE", false), await StateAsync());
    }

    [Fact]
    public async Task Some_cash_outs_are_refused()
    {
        await SignInGuestAsync();
        SetPoints(5000);
        Assert.Equal("unavailable", await ActAsync(Redeem, lightning));
        Assert.Equal("internalError", await ConfirmAsync("000000"));

        await BecomeRichAsync(5000);
        Assert.Equal("invalidEmail", await ActAsync(Redeem, new(wallet) { ["email"] = "pay" }));
        foreach (var wrong in new[] { "currency", "transferVia" })
            Assert.Equal(FunctionError.InvalidArgument, (await TryCallAsync(Redeem, new(wallet) { [wrong] = "DOLLAR" })).Error?.Status);
        await CallAsync("tovrasdk-submitCountry", new() { ["countryCode"] = "TR" });

        // What was possible when the code was sent may no longer be.
        await ActAsync(Redeem, wallet);
        Assert.Equal("cashoutCreated", await ActAsync(Redeem, new(lightning) { ["transferVia"] = "LİGHTNİNG" }));
        SetPoints(6000);
        Assert.Equal("internalError", await ConfirmAsync(Code));
        Assert.Equal(6000L, await PointsAsync());
    }

    [Fact]
    public async Task A_wrong_clock_keeps_nobody_waiting_for_years()
    {
        await BecomeRichAsync(5000, "DE");
        await WalkAsync(TimeSpan.FromDays(900));
        await CallAsync(Redeem, lightning);
        await WalkAsync(-TimeSpan.FromDays(900));
        Assert.Equal(Clock.Now.AddDays(1).ToUnixTimeMilliseconds(), (await CallAsync(Config))["nextCashoutAvailableAt"]);
        await WalkAsync(TimeSpan.FromDays(1));
        Assert.Equal("BELOW_MINIMUM_POINTS", (await CallAsync(Config))["unavailableCashoutCode"]);
    }

    [Fact]
    public async Task Asked_from_two_processes_at_once_the_points_leave_once()
    {
        await BecomeRichAsync(5000, "DE");
        var first = Address;
        await using var second = await Backend.StartAsync(new(Folder) { Clock = Clock });
        var actions = await Task.WhenAll(Enumerable.Range(0, 8).Select(press =>
        {
            Address = press % 2 == 0 ? first : second.Address;
            return ActAsync(Redeem, lightning);
        }));
        Assert.Equal(["cashoutCreated", .. Enumerable.Repeat("tooSoon", 7)], actions.Order());
        var refunds = await Task.WhenAll(Enumerable.Range(0, 8).Select(press =>
        {
            Address = press % 2 == 0 ? first : second.Address;
            return CallAsync(Cancel);
        }));
        Assert.Single(refunds, refund => refund["status"] is "SUCCESS");
        Assert.Equal(5000L, await PointsAsync());
    }

    [Fact]
    public async Task A_killed_process_has_paid_once_or_not_at_all()
    {
        await BecomeRichAsync(0, "DE");
        await StopAsync();
        for (var (round, process) = (0, await StartProcessAsync()); round < 5; round++)
        {
            await SignInAsync("password", new("ann@pelmora.test", "secret"));
            Sql("UPDATE record SET content = json_remove(content, '$.last') WHERE name = 'cash-outs'");
            SetPoints(5000);
            string? told = null;
            var killing = Task.Delay(Random.Shared.Next(80)).ContinueWith(_ => process.Kill());
            try
            {
                told = (string?)await ActAsync(Redeem, lightning);
            }
            catch (HttpRequestException) { }
            await killing;
            process = await StartProcessAsync();
            var isPaid = (await LastAsync()).Count > 0;
            Assert.True(isPaid || told is null);
            Assert.Equal(isPaid ? 0L : 5000L, await PointsAsync());
        }
    }

    [Fact]
    public async Task An_opinion_is_kept()
    {
        await SignInAsync("create", new("ann@pelmora.test", "secret"));
        await CallAsync("recordFeedback", new() { ["stars"] = 4, ["text"] = "More knives!" });
        await CallAsync("recordFeedback", new() { ["stars"] = 5, ["text"] = "" });
        Assert.Equal(FunctionError.InvalidArgument, (await TryCallAsync("recordFeedback", new() { ["stars"] = 6 })).Error?.Status);
        Assert.Equal("4 More knives! 5", Sql("SELECT (content ->> '$.opinions[0].stars') || ' ' || (content ->> '$.opinions[0].text') || ' ' || (content ->> '$.opinions[1].stars') FROM record"));
    }

    /// <summary>Signs Ann up, with points.</summary>
    async Task BecomeRichAsync(int points, string? country = null)
    {
        await SignInAsync("create", new("ann@pelmora.test", "secret"));
        if (country is not null) await CallAsync("tovrasdk-submitCountry", new() { ["countryCode"] = country });
        SetPoints(points);
    }

    void SetPoints(int points) =>
        Sql($$"""INSERT INTO record VALUES ('{{Uid}}', 'player', '{"points":{{points}}}') ON CONFLICT DO UPDATE SET content = json_set(content, '$.points', {{points}})""");

    async Task<string> PageAsync(string path) => WebUtility.HtmlDecode(await (await GetAsync(path)).Content.ReadAsStringAsync(TestContext.Current.CancellationToken));

    async Task<object?> PointsAsync() => (await CallAsync("tovrasdk-userRewardConfig"))["tovraPoints"];

    async Task<object?> ActAsync(string function, Dictionary<string, object?> data) => (await CallAsync(function, data))["action"];

    Task<object?> ConfirmAsync(string code, string currency = "PLAY GOLD") =>
        ActAsync(Confirm, new() { ["code"] = code, ["transferVia"] = "PLAY WALLET", ["currency"] = currency });

    async Task<Dictionary<string, object?>> LastAsync() => (Dictionary<string, object?>)(await CallAsync(Config))["lastCashout"]!;

    async Task<(object?, object?)> StateAsync() => await LastAsync() is var last ? (last["status"], last["userInAppNotified"]) : default;
}
