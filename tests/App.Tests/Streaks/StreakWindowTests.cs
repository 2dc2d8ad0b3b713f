using Pelmora.Streaks;
using static TovraSDK.IndividualQuestConfig;

namespace Pelmora.Tests.Streaks;

public sealed class StreakWindowTests
{
    const double Frame = 1 / 60.0;

    static readonly (int Tokens, double Bonus, int Cost)[] tiers = [(0, 0.1, 0), (5, 0.15, 1), (25, 0.2, 2), (60, 0.3, 3), (120, 0.5, 4)];

    static AlertPanel? Alert => Scenes.Find<AlertPanel>() is { alertPanelObject.Active: true } panel ? panel : null;

    [Fact]
    public void Rewards_of_the_day_are_claimed_fly_to_the_others_and_open_the_way_out()
    {
        using var run = new DashboardRun(isReal: true);
        for (var level = 0; level < 6; level++)
        {
            run.App.End(UserDataManager.Instance.ReportLevelCompleted());
            run.App.Run(1);
        }
        var (window, loader) = Open(run);
        Assert.Equal(["Claim your rewards"], WaysOn(window));
        run.Answers["functions/tovrasdk-questComplete"] = (200, FakeBackEnd.Lost); // That to the first one.
        run.App.ClickOn(window.forcedQuestClaimButton.Object);
        Assert.Equal(["Continue"], WaysOn(window));
        run.App.ClickOn(window.closeButton.Object); // Whoever presses twice sees the rewards, too.
        run.App.Run(0.2);
        Assert.True(loader.Spawned);

        Assert.Equal("0", Tokens(window));
        // One after the other: the tokens land, the popup comes and goes, and then the tier changes.
        run.App.Until(() => Scenes.Find<KeptStreakPopupWindow>() is not null, Frame);
        Assert.Equal(("5", 0), (Tokens(window), Scenes.FindAll<QuestRewardDisplay>().Count(reward => reward is { Context: QuestRewardDisplay.DisplayContext.Moving, Object.Alpha: > 0 })));
        run.App.Until(() => Scenes.Find<KeptStreakPopupWindow>() is null, Frame);
        Assert.Equal("Spark", TierOn(window));
        run.App.Until(() => TierOn(window) == "Flame", Frame);
        Assert.Equal(5 / 120f, window.progressionDisplay.progressBar.Progress);

        run.App.Tap(Key.Space);
        run.App.Until(() => !loader.Spawned, Frame);
        run.App.Until(() => UserDataManager.Instance.UserRewardConfig is { StreakConfig.Tokens: 5 } config && config.QuestConfig.Count(quest => quest.Claimed) == 3, Frame);
        // What the player saw of the fourth quest is where its bar begins the next time.
        Assert.Equal(6, StreakWindow.CachedProgressFromLastVisit.GetPreviouslySeenProgress(Create("master", 6, 12, "", false, RewardType.PlayerPoints, 150, QuestType.PlayAnyGame)));
    }

    [Fact]
    public void What_explains_the_streak_goes_with_the_window()
    {
        using var run = new DashboardRun(Streak(tokens: 6, points: 0, days: 3));
        var (window, loader) = Open(run);
        window.OnInfoButtonPressed();
        window.Close();
        run.App.Until(() => !loader.Spawned, Frame);
        run.App.Step();
        Assert.Null(Scenes.Find<StreakInfoWindow>());
    }

    [Fact]
    public void That_there_cannot_be_more_tokens_is_told_after_the_last_tier()
    {
        using var run = new DashboardRun(Streak(tokens: 118, points: 0, days: 3));
        var (window, _) = Open(run);
        var (progress, sign) = (window.progressionDisplay, window.progressionDisplay.streakRewardReceptacle.maxTokenAnimator);
        var reward = run.App.End(AssetBundleHelper.InstantiateAsync(RewardItems.Token, window.Object), Frame);
        reward.Setup(RewardItems.Token, QuestRewardDisplay.DisplayContext.Unclaimed, 2);
        progress.CollectReward(reward, new(2, 120, RewardType.StreakTokens, Maxed: true));
        run.App.Until(() => TierOn(window) == "Inferno", Frame);
        Assert.Equal("Away", sign.StateName());
        run.App.Until(() => sign.StateName() == "Maxed", Frame);
    }

    [Fact]
    public void Claims_that_fail_can_be_made_again()
    {
        using var run = new DashboardRun(isReal: true);
        for (var level = 0; level < 3; level++)
        {
            run.App.End(UserDataManager.Instance.ReportLevelCompleted());
            run.App.Run(1);
        }
        var (window, _) = Open(run);
        run.Answers["functions/tovrasdk-questComplete"] = (500, "");
        run.App.ClickOn(window.forcedQuestClaimButton.Object);
        for (var quest = 0; quest < 2; quest++)
        {
            run.App.Until(() => Alert is not null);
            run.App.Run(0.5);
            run.App.ClickOn(Alert!.positiveButton.Object);
            run.App.Run(0.5);
        }
        Assert.Equal(["Continue"], WaysOn(window));
        run.Answers.Clear();
        foreach (var quest in Scenes.FindAll<QuestDisplay>()) quest.AttemptClaim();
        run.App.Until(() => Tokens(window) == "5", Frame);
    }

    [Theory]
    [InlineData(-8, 20)]
    [InlineData(14, 22)]
    public void New_quests_take_the_place_of_the_old_ones_at_midnight(double utcOffset, double hoursLeft)
    {
        using var run = new DashboardRun(isReal: true, utcOffset: utcOffset);
        run.App.End(UserDataManager.Instance.ReportLevelCompleted());
        var (window, _) = Open(run);
        var old = Scenes.FindAll<QuestDisplay>();
        run.App.Frame(hoursLeft * 3600);
        run.App.Until(() => Scenes.FindAll<QuestDisplay>() is { Count: > 0 } rows && !rows.Any(row => row.Claimable || old.Contains(row)), Frame);
        Assert.False(window.questListDisplay.questContainerLoading!.Active);
    }

    [Fact]
    public void A_quest_that_is_completed_in_another_game_can_be_claimed_at_once()
    {
        var rewards = Streak(tokens: 30, points: 640, days: -1);
        rewards["questConfig"] = Quest(progress: 2);
        using var run = new DashboardRun(rewards);
        Open(run);
        var quest = Scenes.Find<QuestDisplay>()!;
        Assert.Equal(("Play", false), Button());

        run.Rewards["questConfig"] = Quest(progress: 3);
        run.App.End(UserDataManager.Instance.UpdateUserRewardConfig(forceUpdate: true));
        run.App.Run(0.5);
        Assert.Equal(("Claim", true), Button());
        Assert.Equal("3/3", quest.progressText.Text);

        (string, bool) Button() => (quest.questClaimButton.GetInChildren<Label>()!.Text, quest.questClaimButton.Get<Button>()!.Interactable);

        static Dictionary<string, object?> Quest(int progress) => new()
        {
            ["resetTimerMs"] = 3_600_000,
            ["quests"] = new[]
            {
                new Dictionary<string, object?>
                {
                    ["id"] = "warm-up", ["description"] = "Play", ["progress"] = progress, ["requiredProgress"] = 3, ["claimed"] = false,
                    ["rewardType"] = "PLAYER_POINTS", ["rewardAmount"] = 50,
                },
            },
        };
    }

    [Fact]
    public void One_attempt_to_collect_streak_points_opens_the_way_out_even_if_it_fails()
    {
        using var run = new DashboardRun(Streak(tokens: 30, points: 640, days: -1));
        var (window, loader) = Open(run);
        Assert.Equal(["Collect your streak points"], WaysOn(window));
        run.App.Tap(Key.Escape);
        run.App.Run(0.5);
        Assert.True(loader.Spawned, "Escape is no way around it.");

        run.App.Tap(Key.Enter); // The back end itself says that it is too soon.
        run.App.Until(() => Alert is not null, Frame);
        Assert.Equal(("Error", "Continue"), (Alert!.titleText.Text, WaysOn(window).Single()));
        run.App.Run(0.5);
        run.App.ClickOn(Alert.positiveButton.Object);
        run.App.Until(() => Scenes.Find<RedeemTovraPointGiftWindow>() is null, Frame);

        // News about the streak build the window anew, but never lock it again.
        run.Rewards["streakConfig"] = Streak(tokens: 31, points: 640, days: -1)["streakConfig"];
        run.App.End(UserDataManager.Instance.UpdateUserRewardConfig(forceUpdate: true));
        run.App.Until(() => Tokens(window) == "31", Frame);
        run.App.Run(0.5);
        Assert.Equal(["Continue"], WaysOn(window));
    }

    [Fact]
    public void Streak_points_are_revealed_also_when_the_first_answer_gets_lost()
    {
        using var run = new DashboardRun(isReal: true);
        run.App.End(UserDataManager.Instance.ReportLevelCompleted());
        run.App.Frame(15 * 24 * 3600);
        run.App.End(UserDataManager.Instance.UpdateUserRewardConfig(forceUpdate: true));
        var (window, _) = Open(run);
        var points = UserDataManager.Instance.UserRewardConfig!.StreakConfig!.Points;
        run.Answers["functions/tovrasdk-redeemStreakPoints"] = (200, FakeBackEnd.Lost);
        run.App.ClickOn(window.forcedCollectButton.Object);
        run.App.Until(() => Scenes.Find<RedeemTovraPointGiftWindow>() is { amountLabels: [var label, ..] } && label.Text == $"+{points}", Frame);
        run.App.Until(() => UserDataManager.Instance.UserRewardConfig is { StreakConfig.Points: 0 } config && config.TovraPoints == Content.LevelPoints + points, Frame);
        Assert.Null(Alert);
    }

    [Fact]
    public void A_running_round_waits_until_the_window_is_closed()
    {
        using var run = new DashboardRun(Streak(tokens: 0, points: 0, days: 3));
        run.Play();
        run.App.Run(1);
        var (_, loader) = Open(run);
        Assert.Equal(0, Time.Scale);
        run.App.Click(new(270, 480));
        run.App.Run(1);
        run.App.Tap(Key.Space); // It answers the window.
        run.App.Until(() => !loader.Spawned, Frame);
        run.App.Run(0.2);
        Assert.Equal((1, false), (Time.Scale, GamePlayManager.instance!.currentKnife!.isFire));
        run.App.Press(new(270, 480));
        Assert.True(GamePlayManager.instance.currentKnife.isFire);
    }

    [Theory]
    [InlineData(1, "Next stage")]
    [InlineData(4, "Boss", "Boss defeated!", "Next stage")]
    [InlineData(4, "Boss", "Game over")]
    public void A_complete_quest_interrupts_neither_a_throw_nor_a_boss(int stage, params string[] ways)
    {
        using var run = new DashboardRun(Streak(tokens: 0, points: 0, days: 3));
        Preferences.SetInt("OpenLevel", stage);
        run.Play();
        run.App.Until(() => Scenes.Find<PointsAnimation>() is not null && Scenes.FindAll<QuestProgressAnimation>(inactiveToo: true).Count > 0, Frame);
        var quest = Scenes.FindAll<QuestProgressAnimation>(inactiveToo: true).Single();
        quest.TestComplete();
        run.App.Until(() => quest.Object.Active, Frame);
        run.App.Until(() => !quest.Object.Active, Frame);
        var game = GamePlayManager.instance!;
        foreach (var way in ways)
        {
            run.App.Run(4);
            Assert.Equal((null, 1), (Scenes.Find<StreakWindow>(), Time.Scale));
            if (way == "Game over") game.ShowGameOverPopup();
            else if (game.continueView.IsShown) run.App.ClickOn(Scenes.FindByName("Continue")!);
            else game.NextLevel();
        }
        run.App.Until(() => Time.Scale == 0 || game.gameOverView.IsShown, Frame);
        run.App.Press(new(270, 480));
        run.App.Until(() => Scenes.Find<StreakWindow>() is not null, Frame);
        run.App.Run(1);
        Assert.False(game.currentKnife is { isFire: true });
    }

    [Fact]
    public void A_window_that_could_not_be_opened_can_be_opened_later()
    {
        using var run = new DashboardRun(Streak(tokens: 0, points: 0, days: 3));
        var (loading, unloading) = (0, 0);
        var loader = Scenes.Active.Add(new("Loader")
        {
            Components = [new StreakWindowLoader { streakWindow = StreakScreen.Reference, spawnAutomatically = false, onLoading = new(() => loading++), onUnloading = new(() => unloading++) }],
        }).Get<StreakWindowLoader>()!;
        var camera = Camera.Main!;
        camera.Active = false;
        loader.OpenStreakWindow();
        run.App.Until(() => unloading > 0, Frame);
        Assert.Equal((1, 1, false), (loading, unloading, loader.Spawned));

        camera.Active = true;
        for (var i = 0; i < 3; i++) loader.OpenStreakWindow();
        run.App.Until(() => Scenes.Find<StreakWindow>() is not null, Frame);
        run.App.Run(0.3);
        Assert.Equal(2, loading);
        Assert.Single(Scenes.FindAll<StreakWindow>());
    }

    [Theory]
    [InlineData(0, 1, 1)]
    [InlineData(3, 3, 3)]
    [InlineData(250, 100, 250)]
    public void A_reward_flies_in_pieces_that_add_up_to_it(int amount, int pieces, int sum)
    {
        using var run = new DashboardRun(Streak(tokens: 0, points: 0, days: 3));
        var (window, _) = Open(run);
        var (receptacle, arrived) = (window.progressionDisplay.streakRewardReceptacle, new List<int>());
        var reward = run.App.End(AssetBundleHelper.InstantiateAsync(RewardItems.Token, window.Object), Frame);
        reward.Setup(RewardItems.Token, QuestRewardDisplay.DisplayContext.Unclaimed, amount);
        for (var i = 0; i < 2; i++) receptacle.AcceptRewardIntoReceptacle(reward, new(amount, amount, amount == 0 ? RewardType.KeepStreak : RewardType.StreakTokens, Maxed: false), arrived.Add);
        var flying = Scenes.FindAll<QuestRewardDisplay>().FindAll(piece => piece.Context == QuestRewardDisplay.DisplayContext.Moving);
        Assert.Equal((2 * pieces, 2 * sum), (flying.Count, flying.Sum(piece => int.Parse(piece.rewardAmountText.Text))));
        run.App.Until(() => arrived.Count == 2, Frame);
        Assert.Equal([1, 0], arrived);

        // Flights that are ended don't count as being on their way.
        receptacle.AcceptRewardIntoReceptacle(reward, new(3, 3, RewardType.StreakTokens, Maxed: false), arrived.Add);
        run.App.End(receptacle.SetupAsync(1), Frame);
        receptacle.AcceptRewardIntoReceptacle(reward, new(1, 4, RewardType.StreakTokens, Maxed: false), arrived.Add);
        run.App.Until(() => arrived.Count == 3, Frame);
        Assert.Equal(0, arrived[^1]);
    }

    static (StreakWindow, StreakWindowLoader) Open(DashboardRun run)
    {
        var loader = Scenes.FindAll<StreakWindowLoader>().First(loader => !loader.Object.IsPersistentAcrossScenes() || !SceneChecker.IsInDashboard);
        loader.OpenStreakWindow(); // Where there are streak points to collect, the dashboard has done so already.
        run.App.Until(() => Scenes.Find<StreakWindow>() is { ownAnimator: var animator } && animator.StateName() == "Shown", Frame);
        run.App.Run(1);
        var window = Scenes.Find<StreakWindow>()!;
        run.App.Until(() => window.closeButton.Get<Button>()!.Interactable && !Canvas.IsCovered(window.closeButton.Object.Parent!), Frame); // The dashboard may still be waiting.
        return (window, loader);
    }

    /// <summary>The buttons at the foot of the window.</summary>
    static string[] WaysOn(StreakWindow window) => [.. window.closeButton.Object.Parent!.GetAllInChildren<Button>().Select(button => button.Object.Name)];

    static string TierOn(StreakWindow window) => window.progressionDisplay.currentTierDisplay.currentLevelNameText.Text;

    static string Tokens(StreakWindow window) => window.progressionDisplay.streakRewardReceptacle.tokenTotalText.Text;

    static Dictionary<string, object?> Streak(int tokens, int points, double days) => new()
    {
        ["questConfig"] = new Dictionary<string, object?> { ["resetTimerMs"] = 3_600_000, ["quests"] = Array.Empty<object>() },
        ["streakConfig"] = new Dictionary<string, object?>
        {
            ["streakLevels"] = tiers.Select((tier, place) => new Dictionary<string, object?>
            {
                ["level"] = place, ["requiredTokens"] = tier.Tokens, ["rewardPercentage"] = tier.Bonus, ["tokenConsumptionRate"] = tier.Cost,
            }).ToArray(),
            ["streakPoints"] = points, ["streakTokens"] = tokens, ["redeemIntervalDays"] = 15,
            ["streakPointsRedeemableAt"] = DashboardRun.Noon.AddDays(days).UtcDateTime.ToString("O"),
        },
    };
}
