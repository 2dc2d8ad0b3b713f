namespace Features.Tests;

public class PointsAnimationTests
{
    const double Frame = 1 / 60.0;

    [Fact]
    public void WhatALevelEarnsIsShownStepByStep()
    {
        using var overlay = new Overlay();
        var app = overlay.App;
        overlay.Earn(120);
        Assert.Equal(("1 000", "5/10", true), (overlay.Balance, overlay.Power.Text, overlay.Points.IsBusyPlayingAnimation));
        app.Run(0.55);
        Assert.Equal(("4/10", "Away"), (overlay.Power.Text, overlay.Panel));
        app.Until(() => overlay.Panel == "Default", Frame);
        Assert.Equal("1 000", overlay.Balance);
        app.Until(() => overlay.Points.PointsChanging, Frame);
        app.Run(0.6);
        Assert.InRange(int.Parse(overlay.Balance.Replace(" ", "")), 1055, 1065);
        Assert.Equal(0.53f, overlay.Progress.fillBar.Fill, 0.005f);
        app.Run(0.7);
        Assert.Equal(("1 120", false), (overlay.Balance, overlay.Points.IsBusyPlayingAnimation));
        Assert.Empty(app.Said(LogLevel.Error));
    }

    [Theory]
    [InlineData(0, "0", 0f)]
    [InlineData(1800, "1 800", 0.9f)]
    public void ALevelAfterACashOutOrAGiftBeginsWithTheBalanceAndItsBar(long balance, string shown, float bar)
    {
        using var overlay = new Overlay();
        overlay.Earn(50);
        overlay.App.Run(10);
        overlay.Change(balance);
        overlay.Earn(100);
        overlay.App.Until(() => overlay.Panel == "Default", Frame);
        Assert.Equal((shown, bar), (overlay.Balance, overlay.Progress.fillBar.Fill));
        overlay.App.Run(4);
        Assert.Equal(bar + 0.05f, overlay.Progress.fillBar.Fill, 0.001f);
    }

    [Theory]
    [InlineData(150, 2.5, "60", "2.5x", "Multiplier", 15, 59)]
    [InlineData(7, 2, "4", "2x", "Multiplier", 1, 3)]
    [InlineData(1, 3, "1", "3x", "Multiplier", 1, 1)]
    [InlineData(50, 1, "50", "1x", "Default", 13, 49)]
    [InlineData(50, 0, "50", "1x", "Default", 13, 49)]
    public void PointsAreShownBeforeAndAfterTheMultiplier(int earned, double multiplier, string before, string text, string panel, int least, int most)
    {
        using var overlay = new Overlay();
        overlay.Earn(earned, multiplier);
        var points = overlay.Points;
        Assert.Equal((before, text, $"{earned}"), (points.PreMultiplierPointsEarned.Text, points.MultiplierText.Text, points.PostMultiplierPointsEarned.Text));
        Assert.All(overlay.Decoys, decoy => Assert.InRange(decoy, least, most));
        overlay.App.Until(() => overlay.Panel == panel, Frame);
    }

    [Fact]
    public void ASecondResultWaitsForItsTurn()
    {
        using var overlay = new Overlay();
        var first = overlay.Points.CurrentLevelCompletedResult;
        overlay.Earn(100);
        overlay.Earn(30, celebration: 9);
        overlay.Earn(20, celebration: -1);
        Assert.Equal((100, "1 000"), (overlay.Points.CurrentLevelCompletedResult!.PointsAwarded, overlay.Balance));
        overlay.App.Until(() => overlay.Points.CurrentLevelCompletedResult.PointsAwarded == 30, Frame);
        overlay.App.Run(12);
        Assert.Equal((20, "1 150", false), (overlay.Points.CurrentLevelCompletedResult!.PointsAwarded, overlay.Balance, overlay.Points.IsBusyPlayingAnimation));
    }

    [Fact]
    public void ALevelThatEarnsNothingShowsNothing()
    {
        using var overlay = new Overlay();
        overlay.Earn(0, partyPower: 0);
        Assert.Equal((false, "", "1 000"), (overlay.Points.IsBusyPlayingAnimation, overlay.Power.Text, overlay.Balance));
        Assert.Equal(0, overlay.Points.CurrentUserRewardConfig!.PartyPower);
    }

    [Theory]
    [InlineData(false, true)]
    [InlineData(true, false)]
    public void TheBalanceCountsAlsoWhenNothingCanFly(bool counter, bool tiers)
    {
        using var overlay = new Overlay(counter, tiers);
        overlay.Earn(50);
        overlay.App.Run(6);
        Assert.Equal(("1 050", false), (overlay.Balance, overlay.Points.IsBusyPlayingAnimation));
    }

    [Fact]
    public void WhoComesWhilePointsAreShownSeesTheOwnBalanceAfterwards()
    {
        using var overlay = new Overlay();
        overlay.Earn(50);
        overlay.SwitchPlayer(balance: 7);
        Assert.Equal("1 000", overlay.Balance);
        overlay.App.Run(6);
        overlay.App.Until(() => overlay.Balance == "7");
        Assert.Equal(7, overlay.Points.PreviousUserRewardConfig!.TovraPoints);
    }

    [Fact]
    public void WhoComesIsNotShownWhatAnotherPlayerHasEarned()
    {
        using var overlay = new Overlay();
        overlay.Earn(50);
        overlay.Earn(30);
        overlay.App.End(Auth.User.CreateUserWithEmailAndPasswordAsync("ann@example.com", "secret"));
        overlay.App.Run(12);
        Assert.Equal(50, overlay.Points.CurrentLevelCompletedResult!.PointsAwarded);
    }
}
