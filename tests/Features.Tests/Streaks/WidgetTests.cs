namespace Features.Tests;

public class WidgetTests
{
    [Fact]
    public void A_badge_that_comes_back_is_still_lit()
    {
        using var app = new Headless();
        var badge = Badge();
        badge.SetHighlighted(true, transitionInstantly: false);
        app.Step();
        Assert.Equal("Lit", badge.animator.StateName());
        badge.Object.Active = false;
        badge.Object.Active = true;
        app.Step();
        Assert.Equal("Lit", badge.animator.StateName());
        badge.Flash();
        app.Step(2);
        Assert.Equal(("Flashing", false), (badge.animator.StateName(), badge.IsHighlighted));
        app.Run(1);
        Assert.Equal("Dark", badge.animator.StateName());
        Assert.Empty(app.Said(LogLevel.Warning));
    }

    [Theory]
    [InlineData(0.125, "12")]
    [InlineData(0.135, "14")]
    [InlineData(0.5, "50")]
    public void A_badge_tells_its_bonus_in_whole_per_cents(decimal bonus, string text)
    {
        using var app = new Headless();
        var badge = Badge();
        badge.Setup(false, bonus, showRequiredTokens: false, 25);
        Assert.Equal((text, "25", false), (badge.rewardPercentageText!.Text, badge.requiredTokensText.Text, badge.requiredTokensText.Object.Active));
    }

    [Fact]
    public void A_button_that_claims_knows_its_state()
    {
        using var app = new Headless();
        var (button, text) = (new Button(), new Label());
        var claim = new ClaimButton
        {
            button = button, buttonText = text, loadingText = new(),
            claimableSprite = new(Color.White), notClaimableSprite = new(Color.Black), claimedSprite = new(Color.Clear),
        };
        Scenes.Active.Add(new SceneObject("Claim") { Components = [new Image(), button, claim], Children = [new("Text") { Components = [text] }] });
        foreach (var state in Enum.GetValues<ClaimButton.State>())
        {
            claim.SetState(state, null);
            Assert.Equal((state, "", state != ClaimButton.State.Claimed), (claim.CurrentState, text.Text, button.Interactable));
        }
        Assert.Throws<ArgumentOutOfRangeException>(() => claim.SetState((ClaimButton.State)3, ""));
    }

    [Fact]
    public void A_coin_hovers_until_it_is_sent_away_and_has_come_to_rest()
    {
        using var app = new Headless();
        var (swell, animator) = (new ScaleOnEventEffect(), new Animator { States = [new State("Hovering").To("Gone", "Hide"), new("Gone")] });
        var coin = new HoveringCoin { scalingHitEffect = swell, coinAnimator = animator };
        Scenes.Active.Add(new SceneObject("Coin") { Components = [swell, animator, coin] });
        coin.Ping();
        Assert.Equal((true, true), (coin.IsScaled, coin.IsSpinning));
        coin.Finish();
        app.Step();
        Assert.Equal((false, true), (coin.IsSpinning, coin.IsHovering));
        app.Run(1);
        Assert.False(coin.IsHovering);
    }

    static BadgeDisplay Badge()
    {
        var animator = new Animator
        {
            States =
            [
                new State("Dark").To("Flashing", "Flash").To("Lit", "InstantActive").And("Active").To("Lit", "Active"), new State("Lit").To("Dark", "Active", false),
                new State("Flashing", new Timeline().Wait(0.5f)).To("Dark"),
            ],
        };
        Label tokens = new(), bonus = new();
        var badge = new BadgeDisplay { animator = animator, requiredTokensText = tokens, rewardPercentageText = bonus, showRewardPercentage = true };
        Scenes.Active.Add(new SceneObject("Badge") { Components = [animator, badge], Children = [new("Tokens") { Components = [tokens] }, new("Bonus") { Components = [bonus] }] });
        return badge;
    }
}
