namespace Pelmora.Tests;

public class CashOutTests
{
    [Fact]
    public void A_guest_signs_in_on_the_way_and_cashes_out_with_the_keyboard_alone()
    {
        using var run = new CashOutRun(isGuest: true, country: false);
        List<string> told = [];
        TovraSDK.CashOut.OnCashoutComplete += (_, platform) => told.Add(platform.name);
        DashboardManager.Instance!.OnCashoutButtonPressed();
        run.App.Run(1);
        run.Account.Choose("Continue with email");
        run.App.Type("bob@example.com");
        run.App.Tap(Key.Enter);
        run.App.Until(() => Focus.Current is TextInput { Kind: TextKind.Password }, 1 / 60.0);
        run.App.Type("Secret-1234");
        run.App.Tap(Key.Enter);
        run.WaitFor("Platforms");

        run.AskForGold();
        run.App.Until(() => CashOutRun.UI.CountrySelectWindow.Active, 1 / 60.0);
        var country = Scenes.Find<CountrySelector>()!;
        run.App.Until(() => !country.loading.Active, 1 / 60.0);
        run.App.Run(0.5);
        run.App.Tap(Key.Enter); // Opens the list.
        run.App.Type("Germ");
        run.App.Tap(Key.Enter);
        run.App.Run(0.5);
        Assert.Equal(("Germany", ""), (country.selectedCountry.Text, country.errorText.Text));
        run.App.Tap(Key.Enter);
        run.TypeCode();
        run.WaitFor("Processing");
        Assert.Equal(("Your Play Gold is on its way", 0), (CashOutRun.Flow.Last.CompleteAvailableTitle.Text, run.Balance));
        Assert.Equal(["Play Wallet"], told);
        run.App.Tap(Key.Enter); // "Done".
        Assert.True(CashOutRun.UI.OpinionSurveyContainer.Object.Active);
        run.App.Run(0.5);
        run.Leave();

        run.Open("Processing");
        run.Leave();
        run.App.Frame(60);
        run.Open("Complete");
        Assert.Equal("520 PLAY GOLD", CashOutRun.Flow.Last.CompleteTitle.Text);
        run.Account.Choose("Great!");
        run.WaitFor("Too soon");
        Assert.StartsWith("23h 5", CashOutRun.Flow.Last.ResetTime.Text);
        run.Leave();
        run.App.Frame(7200);
        run.Open("Too soon");
        Assert.StartsWith("21h 5", CashOutRun.Flow.Last.ResetTime.Text);
        run.App.Frame(22 * 3600);
        Assert.Equal("now", CashOutRun.Flow.Last.ResetTime.Text);
    }

    [Fact]
    public void Who_waits_for_a_cash_out_sees_it_arrive()
    {
        using var run = new CashOutRun();
        run.Open();
        run.AskForGold();
        run.TypeCode();
        run.WaitFor("Processing");
        run.App.Frame(60);
        run.WaitFor("Complete");
        run.Account.Choose("Great!");
        run.WaitFor("Too soon");
        Assert.StartsWith("23h 5", CashOutRun.Flow.Last.ResetTime.Text);
    }

    [Fact]
    public void A_guest_who_leaves_and_comes_back_at_once_can_go_on()
    {
        using var run = new CashOutRun(isGuest: true);
        DashboardManager.Instance!.OnCashoutButtonPressed();
        run.App.Run(1);
        run.App.Tap(Key.Escape);
        run.App.Run(0.1);
        DashboardManager.Instance.OnCashoutButtonPressed();
        run.App.Run(1);
        run.Account.Choose("Continue with email");
    }

    [Fact]
    public void A_guest_whose_new_account_can_not_be_loaded_logs_out_and_can_go_on()
    {
        using var run = new CashOutRun(isGuest: true);
        DashboardManager.Instance!.OnCashoutButtonPressed();
        run.App.Run(1);
        SignUp();
        run.Account.Between.Answers["functions/tovrasdk-userRewardConfig"] = (200, "{}");
        run.App.Tap(Key.Enter);
        run.App.Until(() => AccountRun.AlertTitle is not null, 1 / 60.0);
        run.Account.Between.Answers.Clear();
        run.Account.Answer("Oops!", "Log out");
        run.App.Until(() => Auth.User.IsLimitedAccount, 1 / 60.0);
        run.App.Run(2);
        Assert.Equal("", Scenes.Find<CashOutAuth>()!.authHandler.Password.passwordField.Text); // Who has logged out isn't let in again by two presses.
        SignUp();
        run.App.Tap(Key.Enter);
        run.WaitFor("Platforms");

        void SignUp()
        {
            run.Account.Choose("Continue with email");
            run.App.Type("bob@example.com");
            run.App.Tap(Key.Enter);
            run.App.Until(() => Focus.Current is TextInput { Kind: TextKind.Password }, 1 / 60.0);
            run.App.Type("Secret-1234");
        }
    }

    [Fact]
    public void A_double_click_opens_the_list_of_countries_and_picks_none()
    {
        using var run = new CashOutRun(country: false);
        run.Open();
        run.AskForGold();
        run.App.Until(() => CashOutRun.UI.CountrySelectWindow.Active, 1 / 60.0);
        var country = Scenes.Find<CountrySelector>()!;
        run.App.Until(() => !country.loading.Active, 1 / 60.0);
        run.App.Run(0.5);
        var choose = Scenes.FindByName("Choose")!;
        for (var i = 0; i < 2; i++)
        {
            run.App.ClickAt(choose);
            run.App.Run(0.15);
        }
        Assert.Equal(("Select your Country", true), (country.selectedCountry.Text, country.countryListWindow.Active));
        Assert.Same(country.filterInputField, Focus.Current);

        run.App.Run(0.5);
        run.App.ClickAt(choose); // A country lies there now.
        Assert.NotEqual("Select your Country", country.selectedCountry.Text);
    }

    [Fact]
    public void A_lost_answer_loses_no_points_and_the_player_reads_that_it_has_worked()
    {
        using var run = new CashOutRun();
        run.Open();
        run.AskForGold();
        run.Account.Between.Answers[CashOutRun.Confirm] = (200, FakeBackEnd.Lost);
        run.TypeCode();
        run.WaitFor("Processing");
        Assert.Equal(0, run.Balance);
        Assert.Null(AccountRun.AlertTitle);
        run.Leave();

        run.App.Frame(24 * 3600);
        run.Account.Earn(6000);
        run.Account.Between.Answers[CashOutRun.Redeem] = (200, FakeBackEnd.Lost);
        run.Open();
        run.Account.Choose("Play Wallet");
        run.Account.Choose("Play Silver");
        run.App.Until(() => Focus.Current == CashOutRun.UI.Address.InputField, 1 / 60.0);
        Assert.Equal(CashOutRun.Address, CashOutRun.UI.Address.InputField.Text);
        run.App.Tap(Key.Enter);
        run.App.Until(() => AccountRun.AlertTitle is not null, 1 / 60.0);
        Assert.Contains("6 000 Play Silver", Scenes.Find<AlertPanel>()!.messageText.Text);
        run.Account.Answer("Cash Out Confirmation", "OK");
        run.WaitFor("Processing");
        Assert.Equal("Your Play Silver is on its way", CashOutRun.Flow.Last.CompleteAvailableTitle.Text);
        Assert.Null(AccountRun.AlertTitle);
    }

    [Theory]
    [InlineData(4999, false, "Cash out from")]
    [InlineData(5000, true, "Cash out")]
    public void After_a_cash_out_the_player_is_asked_how_it_was_and_a_day_later_told_of_the_next_one_if_there_are_points_for_it(int points, bool isTold, string offer)
    {
        using var run = new CashOutRun();
        run.Open();
        run.AskForGold();
        run.TypeCode();
        run.WaitFor("Processing");
        run.Account.Choose("Done");
        run.Account.Choose("Skip");
        run.App.Until(() => UIController.Instance!.IsViewingDashboard(), 1 / 60.0);

        run.Account.Earn(points);
        run.App.Run(1);
        run.App.Frame(12 * 3600); // Party power comes back first, which is news, too.
        run.App.Run(1);
        run.App.Frame(12 * 3600);
        run.App.Run(1);
        Assert.Equal(isTold, Scenes.Find<Banner>()?.Title.Text == "Cash out available!");
        run.App.Until(() => DashboardManager.Instance!.CashOutView.CashOutButtonContainer.GetInChildren<Label>()?.Text == offer, 1 / 60.0);
    }

    [Fact]
    public void While_the_back_end_stands_still_the_player_waits_and_then_reads_how_it_has_ended()
    {
        using var run = new CashOutRun();
        run.Open();
        run.AskForGold();
        run.Account.Answer("Verify Cash Out Email!", "Okay!");
        using (run.Account.Hold())
        {
            Headless.AwaitsThreads = false;
            run.Account.Paste(run.Account.CodeFor(CashOutRun.Address));
            run.App.Until(() => run.Account.Between.Requests.Count(request => request.Path == CashOutRun.Confirm) == 2, frame: 0.1);
            run.App.Run(13);
            Assert.Null(AccountRun.AlertTitle);
        }
        Headless.AwaitsThreads = true;
        run.WaitFor("Processing");
        Assert.Equal((0, null), (run.Balance, AccountRun.AlertTitle));
    }

    [Fact]
    public void Who_has_cashed_out_elsewhere_reads_that_it_is_too_soon_and_finds_the_dashboard_as_it_is_now()
    {
        using var run = new CashOutRun();
        run.Open();
        run.App.End(CloudFunctions.CallHttpsFunctionAsync("tovrasdk-redeemTovraPoints", new() { ["transferVia"] = "LIGHTNING", ["currency"] = "PLAY GOLD" }));
        run.AskForGold();
        run.WaitFor("Too soon");
        run.Account.Choose("Done"); // Nobody is asked how it was, because there was nothing.
        run.App.Until(() => UIController.Instance!.IsViewingDashboard(), 1 / 60.0);
        var dashboard = DashboardManager.Instance!;
        run.App.Until(() => dashboard.PointsView.LoyaltyPointsTotal.pointsText.Text == "0" && dashboard.CashOutView.CashOutProcessing.All(sign => sign.ActiveInScene), 1 / 60.0);
    }

    [Fact]
    public void Without_any_answer_the_choice_stays_and_a_second_try_works()
    {
        using var run = new CashOutRun();
        run.Open();
        run.Account.Between.Answers[CashOutRun.Redeem] = run.Account.Between.Answers[CashOutRun.Config] = (500, "");
        run.AskForGold();
        run.Account.Answer("Cashout Failed", "Try Again");
        Assert.Equal("Address", run.Page);
        run.Account.Between.Answers.Clear();
        run.App.Until(() => Focus.Current == CashOutRun.UI.Address.InputField, 1 / 60.0);
        run.App.Tap(Key.Enter);
        run.Account.Answer("Cash Out Confirmation", "OK");

        // The cash-out is made, but how it stands can't be asked any more.
        run.Account.Answer("Verify Cash Out Email!", "Okay!");
        run.Account.Paste(run.Account.CodeFor(CashOutRun.Address));
        run.App.Until(() => UIController.Instance!.CashOut!.State == VisibilityState.Visible, 1 / 60.0);
        run.Account.Between.Answers[CashOutRun.Config] = (500, "");
        run.WaitFor("Processing");
        Assert.Equal("Your cash-out is on its way", CashOutRun.Flow.Last.CompleteAvailableTitle.Text);
    }

    [Fact]
    public void What_cannot_be_loaded_locks_nobody_in_and_the_next_visit_begins_anew()
    {
        using var run = new CashOutRun();
        run.Account.Between.Answers[CashOutRun.Config] = (500, "");
        DashboardManager.Instance!.OnCashoutButtonPressed();
        run.Account.Answer("Oops", "Okay");
        run.WaitFor("Unavailable");
        run.Leave();
        run.Account.Between.Answers.Clear();

        for (var visit = 0; visit < 2; visit++)
        {
            run.Open();
            run.Account.Choose("Play Wallet");
            Assert.Equal(["520 Play Gold", "5 200 Play Silver"],
                CashOutRun.Flow.Choice.CurrencyContainer.GetAllInChildren<Currency>().Select(it => $"{it.currencyAmount.Text} {it.currencyName.Text}"));
            run.Account.Choose("Play Silver");
            run.Account.Choose("Create a Play Wallet account");
            Assert.Equal(AccountRun.Email, CashOutRun.UI.Address.InputField.Text);
            foreach (var page in new[] { "Account", "Account" })
            {
                run.App.Tap(Key.Escape);
                run.App.Run(0.5);
                Assert.Equal(page, run.Page);
            }
            run.Leave(); // From the currencies, which lie over the page.
        }
        run.Open();
        run.Leave();
    }

    [Fact]
    public void Each_answer_shows_its_page_and_leaves_nothing_that_waits()
    {
        using var run = new CashOutRun();
        run.Open();
        run.Account.Choose("Play Wallet");
        run.Account.Choose("Play Gold");
        run.Account.Choose("I have a Play Wallet account");
        (string Action, string Page, string? Alert, string Error)[] answers =
        [
            ("invalidEmail", "Address", null, "Please enter a valid email address."),
            ("emailAlreadyUsed", "Address", null, "This email has reached the maximum number of Tovra Accounts"),
            ("emailAccountClosed", "Address", null, "This email has already been used with a prior account"),
            ("emailTooSoon", "Address", null, "This email has been used within the past 7 days"),
            ("retriesExhausted", "Address", "Too Many Tries", ""),
            ("internalError", "Address", "Something Went Wrong", ""),
            ("unavailable", "Address", "Oops", ""),
            ("news", "Address", "Oops", ""),
            ("belowMinimumPoints", "Not enough points", null, ""),
            ("tooSoon", "Too soon", null, ""),
        ];
        foreach (var (action, page, alert, error) in answers)
        {
            CashOutRun.UI.Address.EmailErrorText.Text = "";
            CashOutRun.Flow.ToggleLoading(true);
            CashOutRun.Flow.HandleRedeemResult(new Dictionary<string, object?> { ["action"] = action, ["verifyEmail"] = "" });
            run.App.Run(0.5);
            Assert.Equal((action, page, alert, error), (action, run.Page, AccountRun.AlertTitle, CashOutRun.UI.Address.EmailErrorText.Text));
            if (alert is null) continue;
            run.App.Tap(Key.Escape);
            run.App.Run(0.5);
        }
        run.Leave();
    }

    [Fact]
    public void Whoever_is_signed_out_while_a_code_is_asked_for_leaves_nothing_to_the_next_player()
    {
        using var run = new CashOutRun();
        run.Open();
        run.AskForGold();
        run.Account.Answer("Verify Cash Out Email!", "Okay!");
        run.App.End(Auth.User.SignOutAsync());
        run.App.Until(() => Auth.User.IsLimitedAccount && UIController.Instance!.IsViewingDashboard(), 1 / 60.0);
        run.App.Run(2);
        Assert.False(UIController.Instance!.CashOut!.Object.Active);

        UIController.Instance.ToCashOut();
        run.App.Until(() => Scenes.Find<CashOutAuth>() is not null, 1 / 60.0);
        run.App.Run(2);
        Assert.True(Scenes.Find<CashOutAuth>()!.IsAuthNeeded);
        Assert.Equal(("Opening", ""), (run.Page, CashOutRun.UI.Address.InputField.Text));
    }

    [Fact]
    public void Backing_out_of_the_code_leads_to_the_dashboard_and_a_wrong_one_can_be_typed_again()
    {
        using var run = new CashOutRun();
        run.Open();
        run.AskForGold();
        run.Account.Answer("Verify Cash Out Email!", "Okay!");
        var code = run.Account.CodeFor(CashOutRun.Address);
        run.Account.Paste(code == "000000" ? "000001" : "000000");
        run.Account.Answer("Invalid Code", "Try Again");
        run.Leave();
        run.App.Run(1);
        Assert.Equal(CashOutRun.Points, run.Balance);
        run.Open();
        Assert.False(CashOutRun.Flow.Loading.Active);
    }

    [Fact]
    public void All_platforms_on_offer_can_be_chosen_also_when_there_are_more_than_last_time()
    {
        using var run = new CashOutRun();
        run.Open();
        var before = Offered();
        run.Leave();
        run.App.Run(0.5);
        Assert.Equal(1, Scenes.Find<StreakPointPanelDisplay>()!.Object.Alpha); // What was on the dashboard is there again.
        run.Open();
        Assert.Equal(before, Offered());
        run.Leave();

        run.Account.Between.Functions = function => function != "tovrasdk-cashoutConfig" ? null : new()
        {
            ["isCashoutAvailable"] = true, ["unavailableCashoutCode"] = "NONE", ["nextCashoutAvailableAt"] = 0, ["minRequiredPoints"] = 5,
            ["exchangeRate"] = 1.0, ["bitcoinExchangeRate"] = 1.0, ["lastCashout"] = new Dictionary<string, object?>(),
            ["currencies"] = new Dictionary<string, object?> { ["bitcoin"] = new Dictionary<string, object?> { ["name"] = "Bitcoin", ["symbol"] = "BTC" } },
            ["platforms"] = new[] { "Coinbase", "Play Wallet", "Third" }.ToDictionary(name => name.ToLowerInvariant(),
                object? (name) => new Dictionary<string, object?> { ["name"] = name, ["currencies"] = new[] { "BITCOIN" } }),
        };
        run.Open();
        Assert.Equal(["coinbase", "Play Wallet", "Third"], Offered().Select(platform => platform.platformName.Text));
        run.Account.Choose("Third");
        run.Account.Choose("Bitcoin");
        Assert.Equal(("VALUE", "0 BTC", "BITCOIN"), (CashOutRun.Flow.Value.TopLabel.Text, CashOutRun.Flow.Value.BitcoinAmount.Text, CashOutRun.Flow.Value.BottomLabel.Text));

        static TovraSDK.Platform[] Offered() => [.. CashOutRun.Flow.Choice.PlatformContainer.GetAllInChildren<TovraSDK.Platform>()];
    }
}
