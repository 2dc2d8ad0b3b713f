using Pelmora.Start;

namespace Pelmora.Tests;

public sealed class RewardsOverlayTests : IDisposable
{
    const double Frame = 1.0 / 60;

    readonly Headless app = new();

    public void Dispose() => app.Dispose();

    [Fact]
    public void What_a_level_earned_is_shown_beside_the_game_and_goes_by_itself()
    {
        AppScenes.AddAll();
        TermsAgreement.Instance.SaveTermsAgreementTimeAndVersion();
        LocalBackEnd.Start();
        app.Load("game");
        app.Until(() => CloudManager.IsReady() && PointsAnimation.IsCreated && PointsAnimation.Instance.NumPoints.Text == "0", Frame);
        app.Run(8); // What the next reward is worth has been told.
        List<string> steps = [];
        PartyPower.OnPartyPowerPopupShown += () => steps.Add("party power");
        PartyPower.OnPartyPowerAnimationDone += () => steps.Add("points");
        RewardAnimation.AnimationStarted += () => steps.Add("coins");
        PointsAnimation.OnPointAnimationDone += () => steps.Add("panel gone");
        RewardAnimation.AnimationFinished += () => steps.Add("coins there");

        PlatformGameManager.Instance!.GameReward();
        app.Until(() => PointsAnimation.Instance.IsBusyPlayingAnimation);
        var start = Time.RealNow;
        app.Until(() => !PointsAnimation.Instance.PanelHasVanished(), Frame);
        Assert.True(PointsAnimation.Instance.PointsDisplay!.Active);
        var knife = GamePlayManager.instance!.currentKnife;
        app.Click(Canvas.ToPicture(PointsAnimation.Instance.PopupPanel, default));
        Assert.True(knife!.isFire);

        app.Until(() => !PointsAnimation.Instance.Canvas.GetAllInChildren<Image>().Any(image => image.IsRunning), Frame);
        Assert.InRange(Time.RealNow - start, 4, 6);
        Assert.Equal(["party power", "points", "coins", "panel gone", "coins there"], steps);
        Assert.Equal(($"{Content.LevelPoints}", false, false), (PointsAnimation.Instance.NumPoints.Text, PointsAnimation.Instance.IsBusyPlayingAnimation, PartyPower.Instance.IsVisible));
        Assert.DoesNotContain(app.Lines, line => line.Level == LogLevel.Error);
    }

    [Fact]
    public void After_a_miss_news_are_told_beside_the_offer_to_go_on_and_nobody_is_praised()
    {
        AppScenes.AddAll();
        TermsAgreement.Instance.SaveTermsAgreementTimeAndVersion();
        LocalBackEnd.Start();
        app.Load("game");
        app.Until(() => CloudManager.IsReady() && PointsAnimation.IsCreated, Frame);
        PlatformGameManager.Instance!.GameReward();
        app.Until(() => !PointsAnimation.Instance.PanelHasVanished(), Frame);
        GamePlayManager.instance!.GameOver();
        app.Run(0.5);
        Assert.True(Bottom(Scenes.FindByName("Offer")!.Children[0]) > Canvas.ToPicture(PointsAnimation.Instance.PopupPanel, PointsAnimation.Instance.PopupPanel.Area!.Bounds.Max).Y);

        var praise = PointsAnimation.Instance.TextUI!;
        app.Until(() => praise.Children.Count > 0, Frame);
        Assert.Equal(0, praise.AlphaInScene);

        static float Bottom(SceneObject panel) => Canvas.ToPicture(panel, panel.Area!.Bounds.Min).Y;
    }

    [Fact]
    public void Each_run_begins_with_what_the_next_reward_is_worth_until_the_player_plays()
    {
        AppScenes.AddAll();
        TermsAgreement.Instance.SaveTermsAgreementTimeAndVersion();
        LocalBackEnd.Start();
        app.Load("game");
        app.Until(() => LevelRewardQuote.IsCreated && LevelRewardQuote.Instance.IsVisible, Frame);
        var quote = LevelRewardQuote.Instance;
        Assert.Equal($"{Content.LevelPoints}", quote._QuoteAmount.Text);
        app.Run(8);
        Assert.False(quote.IsVisible);

        app.End(UserDataManager.Instance.ReportLevelCompleted());
        app.Run(10);
        Assert.False(quote.IsVisible); // It doesn't come between the rewards.
        app.Load("game");
        app.Run(1);
        Assert.True(quote.IsVisible);
        app.Run(4);
        Assert.False(quote.IsVisible);
    }
}
