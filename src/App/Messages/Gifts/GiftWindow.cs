namespace Pelmora.Messages;

/// <summary>A gift of points: it rattles until the back end has answered, then it opens and its coins fly to the balance.</summary>
static class GiftWindow
{
    const string Open = "art/scene/gift.png";
    const int Coins = 24;
    const float Counter = -420, CoinSize = 150, Pause = 0.35f, Flight = 0.6f, LongestStream = 30;

    public static readonly Template<RedeemTovraPointGiftWindow> Template = new(Build);

    /// <summary>The balance. Its coin stays where it is, however long the number gets, so that the others find it.</summary>
    static readonly Template<TovraPointsDashboardDisplay> balance = new(() =>
    {
        var (coin, number) = (Icons.Icon("coin", Area.At(Align.Left, Align.Center, CoinSize, CoinSize, 84)), new Label(Looks.Number) { SmallestSize = 60 });
        return new("Balance")
        {
            Area = Area.Center(660, 168), Alpha = 0,
            Components = [new Image { Box = Looks.Inset }, new TovraPointsDashboardDisplay { pointsText = number, TovraCoin = coin }],
            Children = [coin, new("Number") { Area = Area.Fill(184, 8, 56, 8), Components = [number] }],
        };
    });

    static SceneObject Build()
    {
        RedeemTovraPointGiftWindow window = null!;
        Animator animator = null!;
        SceneObject closed = Icons.Icon("gift", Area.Center(380, 380, 0, Reveal.Y)), open = Gift(), light = Reveal.Light();
        var amount = (Looks.Number with { Size = 190, Color = Looks.Accent, OutlineWidth = 14, Outline = Looks.Ink }).Label("", Area.Center(1000, 230, 0, Reveal.Y - 330));
        SceneObject target = Icons.Icon("coin", Area.Center(CoinSize, CoinSize)), marker = new("Target") { Area = Area.Center(1, 1) };
        var (swell, sparks) = (new ScaleOnEventEffect { scaleFactorOnHit = 0.14f, maxScaleFactor = 1.35f, scaleDecayPerSecond = 2, impactSounds = [Assets.Sound("sound/coin.wav")], minSoundDelay = 0.07f }, Sparks());
        target.Active = false;
        target.Add(swell);
        target.Add(sparks);
        var coins = Rewards.Coins.Cloud(Coins, Pause + LongestStream);
        coins.PlaysAtOnce = false;
        coins.Ended.Add(() =>
        {
            window.CoinStreamFinishedCallback();
            animator.Fire("Finished");
        });
        var flight = new ParticleAttractionAnimation
        {
            ownParticleSystem = coins, useUnscaledTime = true, timeBeforeParticleAttraction = Pause, durationOfAttraction = Flight, easingCurve = Ease.InQuad,
            progressChanged = new(Arrive),
        };
        SceneObject start = Spot(-60), end = Spot(60), stream = new("Coins") { Area = Area.Center(1, 1, 0, Reveal.Y), Components = [coins, flight] };
        var (veil, container) = (new Image { Material = Reveal.Veil() }, new SceneObject("Counter") { Area = Area.Top(Counter, 1000, 200) });
        var content = new SceneObject("Gift") { Area = Area.Fill(), Children = [light, closed, open, amount] };
        animator = Animator.InRealTime(States(() => window, content, closed, open, amount));
        window = new()
        {
            animator = animator, amountLabels = [amount.Get<Label>()!], canvas = new() { Order = Layers.RevealOrder },
            dashboardDisplayTemplate = balance, dashboardDisplayContainer = container,
            targetMarker = marker, targetCoin = target, hitScaleEffect = swell, targetCoinParticles = [sparks],
            coinStream = stream, coinStreamStart = start, coinStreamEnd = end, coinStreamParticles = [flight],
            blurGraphic = veil, blurMaterial = veil.Material!, finishSound = Assets.Sound("sound/confirm.wav"),
        };
        return new("Gift of points")
        {
            Layer = Layers.Overlay,
            Components = [new PopOut { Panel = content }, window.canvas, window, animator],
            Children = [Reveal.Ground(veil), content, container, target, marker, start, end, stream],
        };

        void Arrive(float part)
        {
            if (part <= 0) return;
            swell.Hit();
            window.OnParticleKilledCallback();
        }
    }

    static State[] States(Func<RedeemTovraPointGiftWindow> window, SceneObject content, SceneObject closed, SceneObject open, SceneObject amount) =>
    [
        new State("Coming", content.FadeTo(1, 0.2f, from: 0).At(0, closed.ScaleTo(1, 0.35f, Ease.OutBack, from: 0.4f)).At(0, open.SwitchTo(false)).At(0, amount.SwitchTo(false)))
            .To("Waiting"),
        new State("Waiting", closed.PunchAngle(7, 0.6f, vibrato: 6).Wait(0.35f).Repeat()).To("Opening", "Activated"),
        new State("Opening", closed.ScaleTo(new Vector2(1.15f, 0.8f), 0.16f, Ease.OutQuad)
            .Then(closed.SwitchTo(false)).At(0.16f, open.SwitchTo(true)).At(0.16f, open.ScaleTo(1, 0.4f, Ease.OutBack, from: 0.7f))
            .At(0.16f, () => window().PlayClipAnimationEvent(Assets.Sound("sound/gift.wav")))
            .At(0.25f, amount.SwitchTo(true)).At(0.25f, amount.ScaleTo(1, 0.4f, Ease.OutBack, from: 0.2f)).At(0.25f, amount.MoveToY(Reveal.Y - 330, 0.4f, Ease.OutCubic, from: Reveal.Y))
            .At(0.7f, () => window().SetUpCoinStreamAnimationEvent())
            .At(1.1f, () => window().PlayStreamAnimation())).To("Flying"),
        new State("Flying").To("Leaving", "Finished"),
        new State("Leaving", content.FadeTo(0, 0.3f).At(0, content.ScaleTo(0.9f, 0.3f, Ease.InQuad))),
    ];

    /// <summary>The open gift, with paper that bursts out of it.</summary>
    static SceneObject Gift() => new("Open gift")
    {
        Area = Area.Center(420, 420, 0, Reveal.Y),
        Components = [new Image { Sprite = Assets.Sprite(Open), TakesPointer = false }, Confetti.Burst(36, (700, 1700), atOnce: true)],
    };

    static ParticleSystem Sparks() => new()
    {
        Sprites = [Game.Bits.Spark], Colors = [Looks.Accent, Color.White], Rate = 14, Loops = true, RealTime = true,
        Shape = Shape.Ring(60), Speed = (40, 140), Lifetime = (0.4f, 0.8f), Size = (16, 34), SizeOverLife = Confetti.Shrink,
    };

    static SceneObject Spot(float x) => new("Spot") { Area = Area.Center(1, 1, x, Reveal.Y) };
}
