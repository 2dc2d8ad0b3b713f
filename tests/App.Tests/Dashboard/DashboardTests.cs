namespace Pelmora.Tests;

public class DashboardTests
{
    static DashboardManager Dashboard => DashboardManager.Instance!;

    static string Balance => Dashboard.PointsView.LoyaltyPointsTotal.pointsText.Text;

    static AlertPanel? Alert => Scenes.Find<AlertPanel>() is { alertPanelObject.Active: true } panel ? panel : null;

    [Theory]
    [InlineData("NONE", "", false, "Cash out")]
    [InlineData("BELOW_MINIMUM_POINTS", "", false, "Cash out from", "1 000", "points")]
    [InlineData("TOO_SOON", "PENDING", false, "Your cash-out is on its way")]
    [InlineData("TOO_SOON", "PENDING_LIGHTNING", true, "Your cash-out is on its way")]
    [InlineData("TOO_SOON", "", false, "Cash-out complete!")]
    [InlineData("TOO_SOON", "SENT", true, "Next cash-out in", "1d 1h")]
    [InlineData("NO_PLATFORM", "", false)]
    [InlineData("NO_AUTH", "", false)]
    public void The_cash_out_says_how_it_stands(string code, string status, bool told, params string[] texts)
    {
        using var run = new DashboardRun(new() { ["tovraPoints"] = DashboardRun.Enough }, new()
        {
            ["isCashoutAvailable"] = code == "NONE", ["unavailableCashoutCode"] = code, ["nextCashoutAvailableAt"] = DashboardRun.In(25.01),
            ["lastCashout"] = new Dictionary<string, object?> { ["status"] = status, ["userInAppNotified"] = told },
        });
        run.App.Step();
        Assert.True(Dashboard.CashOutView.CashOutButtonContainer.ActiveInScene);
        Assert.Equal(texts, run.Texts(Dashboard.CashOutView.CashOutButtonContainer));
    }

    [Theory]
    [InlineData("PENDING")]
    [InlineData("PENDING_LIGHTNING")]
    public void A_cash_out_is_seen_to_arrive(string status)
    {
        using var run = new DashboardRun(cashOut: new() { ["isCashoutAvailable"] = false, ["unavailableCashoutCode"] = "TOO_SOON", ["lastCashout"] = Last(status) });
        run.App.End(Auth.User.CreateUserWithEmailAndPasswordAsync("ada@example.com", "analytical"));
        WaitFor("Your cash-out is on its way");
        run.App.Run(15);
        run.CashOut["lastCashout"] = Last("COMPLETE");
        WaitFor("Cash-out complete!");

        static Dictionary<string, object?> Last(string status) => new() { ["status"] = status };

        void WaitFor(string text) => run.App.Until(() => run.Texts(Dashboard.CashOutView.CashOutButtonContainer).Contains(text), 0.1);
    }

    [Theory]
    [InlineData(3)]
    [InlineData(4)]
    public void Escape_asks_whether_to_quit_however_many_ways_there_are(int tiles)
    {
        using var run = new DashboardRun();
        var strip = GeneralFunction.intance!.Object;
        var games = Scenes.FindAll<TovraGamesHandler>()[0].moreTovraGamesButton;
        run.App.Until(() => games.Active, 1 / 60.0);
        games.Active = tiles == 4;
        run.App.Run(1);
        Assert.Equal(tiles, strip.Children.Count(tile => tile.Active && tile.GetInChildren<Button>() is not null));
        run.App.Tap(Key.Escape);
        Assert.True(Toast.instance!.isShowing);
    }

    [Theory]
    [InlineData("Messages")]
    [InlineData("Points history")]
    [InlineData("Streak")]
    public void What_a_closed_window_uncovers_can_be_pressed_at_once(string name)
    {
        using var run = new DashboardRun(isReal: true);
        run.App.Run(1);
        if (name == "Messages") Scenes.Find<NotificationCenterManager>()!.OnNotificationCenterButtonPressed();
        else if (name == "Points history") Scenes.Find<ReferralHandler>()!.OpenLedger();
        else Scenes.Find<StreakWindowLoader>()!.OpenStreakWindow();
        var play = Scenes.FindByName("Play")!;
        run.App.Until(() => Canvas.IsCovered(play), 1 / 60.0);
        run.App.Run(1);
        run.App.Tap(Key.Escape);
        run.App.Run(0.05);
        run.App.ClickOn(play);
        run.App.Until(() => SceneChecker.IsLoading);
    }

    [Fact]
    public void A_guest_with_few_points_sees_no_cash_out()
    {
        using var run = new DashboardRun();
        Assert.True(Dashboard.CashOutView.SignedOutButtonContainer.ActiveInScene);
        Assert.False(Dashboard.CashOutView.CashOutButtonContainer.ActiveInScene);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Nothing_is_said_of_a_cash_out_that_is_not_known(bool hasAccount)
    {
        using var run = new DashboardRun(cashOut: new() { ["minRequiredPoints"] = "rubbish" });
        if (hasAccount)
        {
            var built = 0;
            DashboardManager.OnUIConfigured += () => built++;
            run.App.End(Auth.User.CreateUserWithEmailAndPasswordAsync("ada@example.com", "analytical"));
            run.App.Until(() => built > 0 && !Auth.User.IsLimitedAccount);
        }
        var view = Dashboard.CashOutView;
        Assert.Equal(hasAccount ? [] : ["Sign in to keep your points"], run.Texts(view.SignedOutButtonContainer).Concat(run.Texts(view.CashOutButtonContainer)));
    }

    [Fact]
    public void Without_party_power_the_way_into_the_game_opens_with_the_next_period()
    {
        using var run = new DashboardRun(new() { ["partyPower"] = 0, ["hasEarnedMaxLoyaltyPoints"] = true });
        run.App.Step();
        Assert.False(Dashboard.PlayView.PlayButton!.ActiveInScene);
        Assert.Equal("1h 59min", Dashboard.PlayView.TimerText.Text.Trim());
        Dashboard.RefreshUI(updateUrc: false);
        Assert.False(Dashboard.PlayView.PlayButton!.ActiveInScene);
        (run.Rewards["partyPower"], run.Rewards["hasEarnedMaxLoyaltyPoints"]) = (10, false);
        run.App.Frame(2 * 3600);
        run.App.Step();
        Assert.True(Dashboard.PlayView.PlayButton.ActiveInScene);
        Assert.False(Dashboard.PlayView.PlayResetTimer.ActiveInScene);
        run.App.Until(() => Dashboard.PartyPowerView.StaminaTotal.Text == "10/10");
    }

    [Fact]
    public void Party_power_of_which_some_is_left_is_seen_whole_again_when_the_next_period_begins()
    {
        using var run = new DashboardRun();
        run.Rewards["partyPower"] = 10;
        run.App.Frame(2 * 3600);
        run.App.Until(() => Dashboard.PartyPowerView.StaminaTotal.Text == "10/10");
    }

    [Fact]
    public void A_reward_that_nobody_claims_is_offered_until_midnight()
    {
        using var run = new DashboardRun(isReal: true);
        run.App.End(UserDataManager.Instance.ReportLevelCompleted());
        run.App.Until(IsOffered, 1 / 60.0);
        run.App.Frame(12 * 3600 - 30);
        run.App.Run(15);
        Assert.True(IsOffered());
        run.App.Until(() => !IsOffered(), 0.1);

        static bool IsOffered() => Scenes.FindAll<Label>().Any(label => label.Text == "Claim");
    }

    [Fact]
    public void Party_power_says_what_it_is_and_when_it_is_back_also_before_a_way_on_that_ends_here()
    {
        using var run = new DashboardRun(utcOffset: 5.5);
        Assert.Equal(["Party power", "7/10", "rewards", "New in 1h 59m"], run.Texts(Dashboard.PartyPowerView.StaminaBar));
        run.App.ClickOn(Dashboard.PartyPowerView.StaminaBar);
        run.App.Until(() => Alert is not null);
        Assert.Contains("Play waits until all of it is back, at 7:30", Alert!.messageText.Text);
        Alert.positiveButton.Clicked.Raise();

        run.Play();
        GamePlayManager.instance!.ShowContinuePopup();
        var popup = Scenes.Find<Game.ResultPopup>()!.Object;
        Assert.Contains("Continue", run.Texts(popup));
        (run.Rewards["partyPower"], run.Rewards["hasEarnedMaxLoyaltyPoints"]) = (0, true);
        run.App.End(UserDataManager.Instance.UpdateUserRewardConfig(forceUpdate: true));
        run.App.Step();
        Assert.Contains("No party power left: new in 1h 59m", run.Texts(popup));
        run.App.Run(1); // The popup has come.
        run.App.ClickOn(popup.GetAllInChildren<Button>().First(button => button.Object.Name == "Continue").Object);
        run.App.Until(() => SceneChecker.IsDashboardActive, frame: 1 / 60.0);
    }

    [Fact]
    public void A_multiplier_is_seen_until_it_ends_and_then_the_next_one()
    {
        using var run = new DashboardRun(new() { ["multiplier"] = 2.25, ["multiplierExpiresAt"] = DashboardRun.In(0.5) });
        run.App.Step();
        Assert.Equal(["2.25x", "29min"], run.Texts(Dashboard.PointsView.Multiplier));
        run.App.Frame(1795);
        Assert.Equal("4s", Dashboard.PointsView.MultiplierTimer.Text);
        (run.Rewards["multiplier"], run.Rewards["multiplierExpiresAt"]) = (2.0, DashboardRun.In(1));
        run.App.Frame(10);
        Assert.False(Dashboard.PointsView.Multiplier.Active);
        run.App.Until(() => Dashboard.PointsView.Multiplier.Active);
        Assert.Equal(["2x", "29min"], run.Texts(Dashboard.PointsView.Multiplier));
    }

    [Fact]
    public void New_rewards_are_shown_at_once_and_the_same_ones_change_nothing()
    {
        using var run = new DashboardRun();
        var built = 0;
        DashboardManager.OnUIConfigured += () => built++;
        run.App.End(UserDataManager.Instance.UpdateUserRewardConfig(forceUpdate: true));
        run.App.Step(5);
        Assert.Equal(0, built);
        (run.Rewards["tovraPoints"], run.Rewards["partyPower"]) = (12_345, 6);
        run.App.End(UserDataManager.Instance.UpdateUserRewardConfig(forceUpdate: true));
        run.App.Until(() => built == 1);
        Assert.Equal(("12 345", "6/10"), (Balance, Dashboard.PartyPowerView.StaminaTotal.Text));
    }

    [Fact]
    public void The_balance_counts_up_when_the_coins_of_a_late_result_arrive()
    {
        using var run = new DashboardRun(new() { ["tovraPoints"] = 0 });
        PointsAnimation.EnsureCreated();
        run.App.Run(0.5);
        run.Rewards["tovraPoints"] = 50;
        run.App.End(UserDataManager.Instance.ReportLevelCompleted());
        run.App.Run(1.5);
        Assert.Equal("0", Balance);
        run.App.Until(() => PointsAnimation.Instance.PointsChanging, frame: 1 / 60.0);
        run.App.Run(0.35);
        Assert.InRange(int.Parse(Balance), 15, 35);
        run.App.Run(3);
        Assert.Equal("50", Balance);
    }

    [Fact]
    public void A_set_up_that_fails_uncovers_the_screen_and_is_made_up_for()
    {
        using var run = new DashboardRun(new() { ["streakConfig"] = "rubbish" });
        Assert.Equal("?", Balance);
        Assert.Contains("OnHideLoad", run.Messages);
        run.Rewards.Remove("streakConfig");
        run.App.End(UserDataManager.Instance.UpdateUserRewardConfig(forceUpdate: true));
        run.App.Until(() => Balance == "50");
    }

    [Fact]
    public void Cards_that_have_no_room_scroll_and_play_stays_in_reach()
    {
        using var run = new DashboardRun();
        var (view, bar) = (Scenes.Find<ScrollView>()!, Dashboard.PartyPowerView.StaminaBar);
        Assert.Equal(view.Object.Area!.Size, view.Content!.Area!.Size);
        for (var i = 0; i < 5; i++) view.Content.Add(new("Card") { Area = Area.Center(980, 300) });
        run.App.Step();
        var place = Canvas.ToPicture(bar, default);
        run.App.Drag(place, place + new Vector2(0, 150));
        Assert.Equal(place.Y + 150, Canvas.ToPicture(bar, default).Y, 15f);
        view.Value = default;
        run.App.ClickOn(Dashboard.PlayView.PlayButton!);
        run.App.Until(() => SceneChecker.IsLoading);
    }

    [Fact]
    public void Others_can_wait_for_the_screen_but_not_for_ever()
    {
        using var run = new DashboardRun();
        using var cancel = new CancellationTokenSource();
        var built = DashboardManager.WaitForUIConfiguredAsync(cancel, TimeSpan.FromSeconds(10));
        Dashboard.RefreshUI(updateUrc: false);
        Assert.True(run.App.End(built));
        built = DashboardManager.WaitForUIConfiguredAsync(cancel, TimeSpan.FromSeconds(10));
        run.App.Frame(11);
        run.App.Failure<TimeoutException>(built);
    }

    [Fact]
    public void Play_leads_into_the_game_once_and_home_leads_back()
    {
        using var run = new DashboardRun();
        Preferences.SetInt("PlaySession", 5);
        run.Play(presses: 3);
        Assert.Equal(0, Preferences.GetInt("PlaySession"));
        Assert.Equal(["game"], Scenes.All.Select(scene => scene.Name));
        run.Rewards["tovraPoints"] = 100;
        GamePlayManager.instance!.BackToHome();
        run.App.Until(() => SceneChecker.IsDashboardActive && !SceneChecker.IsLoading, frame: 1 / 60.0);
        Assert.Equal("100", Balance);
    }

    [Fact]
    public void Without_a_connection_the_screen_stays_covered_until_the_player_has_one_again()
    {
        using var run = new DashboardRun();
        run.Play();
        run.Disconnect();
        GamePlayManager.instance!.BackToHome();
        run.App.Until(() => SceneChecker.IsDashboardActive && Alert is not null, frame: 1 / 60.0);
        Assert.True(SceneChecker.IsLoading);
        run.Connect();
        Alert!.positiveButton.Clicked.Raise();
        run.App.Until(() => !SceneChecker.IsLoading, frame: 1 / 60.0);
        Assert.Equal("50", Balance);
    }

    [Fact]
    public void Rewards_that_can_not_be_read_are_fetched_again_when_the_player_wants()
    {
        using var run = new DashboardRun();
        run.Play();
        run.Rewards["partyPower"] = "rubbish";
        GamePlayManager.instance!.BackToHome();
        run.App.Until(() => Alert is not null, frame: 1 / 60.0);
        Assert.Equal("Oops!", Alert!.titleText.Text);
        run.Rewards["partyPower"] = 6;
        Alert.positiveButton.Clicked.Raise();
        run.App.Until(() => SceneChecker.IsDashboardActive && !SceneChecker.IsLoading, frame: 1 / 60.0);
        Assert.Equal("6/10", Dashboard.PartyPowerView.StaminaTotal.Text);
    }

    [Theory]
    [InlineData(FakeBackEnd.Break)]
    [InlineData(FakeBackEnd.Silence)]
    public void Rewards_that_do_not_come_are_no_endless_wait(string answer)
    {
        using var run = new DashboardRun();
        run.Play();
        run.Answers["functions/tovrasdk-userRewardConfig"] = (200, answer);
        var start = Time.SinceStart;
        GamePlayManager.instance!.BackToHome();
        run.App.Until(() => Alert is not null, frame: 0.05);
        Assert.Equal("Oops!", Alert!.titleText.Text);
        Assert.InRange(Time.SinceStart - start, 1, 30);
        run.Answers.Clear();
        Alert.positiveButton.Clicked.Raise();
        run.App.Until(() => !SceneChecker.IsLoading, frame: 1 / 60.0);
        Assert.Equal("50", Balance);
    }

    [Fact]
    public void Who_has_earned_all_plays_on_as_soon_as_a_new_period_begins()
    {
        using var run = new DashboardRun();
        run.Play();
        (run.Rewards["pointsAwarded"], run.Rewards["hasEarnedPeriodMax"], run.Rewards["hasEarnedMaxLoyaltyPoints"]) = (50, true, true);
        run.App.End(UserDataManager.Instance.ReportLevelCompleted());
        var bar = ProgressBar.Instance!;
        bar.AwardPoints();
        Assert.False(GameHandler.Instance!.CanPlayAgain() || bar.canPlay);
        run.App.Frame(2 * 3600 + 1);
        Assert.True(GameHandler.Instance.CanPlayAgain());
        bar.Increment();
        Assert.InRange(bar.targetProgress, bar.offset + 0.001f, 0.5f);
    }

    [Fact]
    public void Who_was_signed_out_from_elsewhere_is_told_and_plays_on_as_a_guest()
    {
        using var run = new DashboardRun();
        run.App.End(Auth.User.CreateUserWithEmailAndPasswordAsync("ada@example.com", "analytical"));
        run.App.Until(() => Dashboard.CashOutView.CashOutButtonContainer.ActiveInScene);
        run.ChangePassword("ada@example.com", "Engine no. 1");
        run.Play();
        run.App.Frame(7200);
        GamePlayManager.instance!.BackToHome();
        run.App.Until(() => Alert is not null, frame: 1 / 60.0);
        Assert.Equal("You were signed out! Please sign in again.", Alert!.messageText.Text);
        Alert.positiveButton.Clicked.Raise();
        run.App.Until(() => SceneChecker.IsDashboardActive && !SceneChecker.IsLoading && Balance == "50", frame: 1 / 60.0);
        Assert.True(Auth.User.IsLimitedAccount);
    }
}
