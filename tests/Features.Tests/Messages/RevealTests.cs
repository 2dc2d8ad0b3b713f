using Reply = System.Collections.Generic.Dictionary<string, object?>;

namespace Features.Tests;

/// <summary>Gifts and multipliers out of messages, with windows that show nothing.</summary>
public sealed class RevealTests : IDisposable
{
    readonly Dictionary<string, Reply> answers = [];
    readonly CloudRun run;
    readonly SceneObject badge = new("Badge") { Area = Area.Center(100, 50), Components = [new Image()] };
    readonly List<bool> closed = [];

    public RevealTests()
    {
        run = new CloudRun(instead: answers.GetValueOrDefault).Ready();
        Scenes.Add(new SceneRecipe("dashboard", () =>
        [
            new("Card") { Components = [new Canvas()], Children = [new("First"), badge, new("Last")] },
            new("References") { Components = [new DashboardReferences { MultiplierBadge = badge, TovraPointsDisplay = Display().Get<TovraPointsDashboardDisplay>() }] },
        ]));
        run.App.Load("dashboard");
    }

    public void Dispose() => run.Dispose();

    [Fact]
    public void AGiftCountsUpToTheNewBalanceAndOpensOnce()
    {
        var gift = new RedeemTovraPointGiftHandler { windowTemplate = new(GiftWindow) };
        run.LoseAnswer("redeemTovraPointsGift");
        var redemption = gift.RedeemGift("welcome", null);
        var window = Scenes.Find<RedeemTovraPointGiftWindow>()!;
        run.App.Until(() => window.amountLabels[0].Text == "+200");

        window.SetUpCoinStreamAnimationEvent();
        window.PlayStreamAnimation();
        var counter = window.dashboardDisplayContainer.GetInChildren<TovraPointsDashboardDisplay>()!.pointsText;
        Assert.Equal("0", counter.Text);
        for (var i = 0; i < 3; i++) window.OnParticleKilledCallback();
        run.App.Run(1);
        Assert.Equal("50", counter.Text);
        run.App.Run(1.1);
        Assert.Equal("200", counter.Text);
        window.CoinStreamFinishedCallback();
        run.App.End(redemption, frame: 0.02);
        Assert.Equal([true], closed);

        Refuse("welcome", "Error: You have already redeemed this gift");
        Refuse("nothing", "Error: Your gift has expired!");
        answers["redeemTovraPointsGift"] = new() { ["action"] = "maybe" };
        Refuse("welcome", "Oops!: Something went wrong. Please try again later.");
        Assert.Equal([true, false, false, false], closed);

        void Refuse(string id, string why)
        {
            var refused = gift.RedeemGift(id, null);
            Assert.Equal(why, ReadAlert());
            run.App.End(refused);
        }
    }

    [Fact]
    public void TheBadgeOfAMultiplierFliesToItsPlaceOnTheDashboard()
    {
        var (home, window) = (badge.Parent!, default(ActivateMultiplierWindow));
        for (var i = 0; i < 5; i++)
        {
            run.Call("tovrasdk-levelComplete");
            run.App.Run(0.1); // The same call at the same moment would be a repetition.
        }
        var handler = new ActivateMultiplierHandler { windowTemplate = new(MultiplierWindow) };
        run.LoseAnswer("applyUniqueMultiplier");
        var activation = handler.ActivateMultiplier("double", null);
        window = Scenes.Find<ActivateMultiplierWindow>()!;
        run.App.Until(() => window.multiplierText.Text == "2x");
        run.App.Step(2);
        Assert.False(badge.ActiveInScene);

        window.OnDismissAnimationEvent();
        run.App.Run(0.3);
        Assert.False(activation.IsCompleted);
        run.App.End(activation, frame: 0.02);
        Assert.True(badge.ActiveInScene);
        Assert.Equal(["First", "Badge", "Last"], home.Children.Select(child => child.Name));

        var again = handler.ActivateMultiplier("double", null);
        Assert.Equal("Error: This multiplier has already been activated!", ReadAlert());
        run.App.End(again);
    }

    [Theory]
    [InlineData("activated", null, "1x")]
    [InlineData("ACTIVATED", 2.5, "2.5x")]
    [InlineData("Activated", "many", "1x")]
    public void AMultiplierIsToldByTheBackEndOrTheRewards(string action, object? value, string text)
    {
        answers["applyUniqueMultiplier"] = value is null ? new() { ["action"] = action } : new() { ["action"] = action, ["multiplierValue"] = value };
        var activation = new ActivateMultiplierHandler { windowTemplate = new(MultiplierWindow) }.ActivateMultiplier("any", null);
        var window = Scenes.Find<ActivateMultiplierWindow>()!;
        run.App.Until(() => window.multiplierText.Text == text);
        run.App.Step(2);
        window.OnDismissAnimationEvent(); // The rewards know of none, so no badge flies.
        run.App.End(activation, frame: 0.02);
        Assert.True(badge.ActiveInScene);
    }

    string ReadAlert()
    {
        run.App.Until(() => BareWindows.AlertTitle is not null);
        var read = $"{BareWindows.AlertTitle}: {BareWindows.AlertMessage}";
        BareWindows.PressAlert();
        return read;
    }

    static Material Veil() => new("uniform float _Size; uniform float4 _Color; half4 main(float2 at) { return half4(_Color * _Size); }");

    static Animator Reveal() => new() { States = [new State("Waiting").To("Shown", "Activated"), new("Shown")] };

    static SceneObject Display()
    {
        SceneObject coin = new("Coin") { Area = Area.Center(10, 10) }, text = new("Text") { Components = [new Label()] };
        return new("Points") { Area = Area.Center(100, 20), Components = [new TovraPointsDashboardDisplay { pointsText = text.Get<Label>()!, TovraCoin = coin }], Children = [coin, text] };
    }

    SceneObject GiftWindow()
    {
        SceneObject Spot() => new("Spot") { Area = Area.Center(10, 10) };
        SceneObject amount = new("Amount") { Components = [new Label()] }, veil = new("Veil") { Components = [new Image()] };
        SceneObject container = Spot(), marker = Spot(), coin = Spot(), stream = Spot(), start = Spot(), end = Spot();
        var (animator, swell, canvas) = (Reveal(), coin.Add(new ScaleOnEventEffect()), new Canvas());
        return new("Gift")
        {
            Components =
            [
                canvas, animator,
                new RedeemTovraPointGiftWindow
                {
                    animator = animator, canvas = canvas, amountLabels = [amount.Get<Label>()!], dashboardDisplayTemplate = new(Display), dashboardDisplayContainer = container,
                    targetMarker = marker, targetCoin = coin, hitScaleEffect = swell, coinStream = stream, coinStreamStart = start, coinStreamEnd = end, coinStreamParticles = [],
                    blurGraphic = veil.Get<Image>()!, blurMaterial = Veil(), onWindowClosed = new(closed.Add),
                },
            ],
            Children = [amount, veil, container, marker, coin, stream, start, end],
        };
    }

    static SceneObject MultiplierWindow()
    {
        SceneObject amount = new("Amount") { Components = [new Label()] }, veil = new("Veil") { Components = [new Image { Material = Veil() }] };
        SceneObject logIn = new("Log in"), size = new("Size") { Area = Area.Fill() }, own = new("Own badge") { Area = Area.Center(100, 50), Children = [size] };
        var (animator, canvas) = (Reveal(), new Canvas());
        return new("Multiplier")
        {
            Components =
            [
                canvas, animator,
                new ActivateMultiplierWindow
                {
                    animator = animator, canvas = canvas, multiplierText = amount.Get<Label>()!, logInToEarnText = logIn, badge = own, badgeScale = size,
                    blurredBackground = veil.Get<Image>()!,
                },
            ],
            Children = [amount, veil, logIn, own],
        };
    }
}
