/*
 * Builds the card with the balance, its progress bar and the button for cashing out, and animates
 * them. One animator has three layers that run independently: the card comes and goes, the rays
 * shine, and the button appears. RewardsOverlay gives this animator to PointsAnimation under three
 * names, so the parameters of all layers live side by side and their names must stay distinct. The
 * constructor makes the parts, and Build then puts them into the scene.
 */
namespace Pelmora.Rewards;

/// <summary>The balance, which comes in from the right when it changes, and the way to the cash-out as soon as it is high enough.</summary>
sealed class BalanceCard
{
    /// <summary>
    /// X is where the outer object stays; Away is how far the card inside it moves to the right of
    /// that.
    /// </summary>
    const float X = 370, Away = 800;

    readonly SceneObject rays, button;
    /// <summary>
    /// Waits for onFlashAppears of the progress display instead of bursting as soon as it exists.
    /// </summary>
    readonly ParticleSystem sparks = new()
    {
        Sprites = [Game.Bits.Spark], Colors = [Looks.Accent, Color.White], Bursts = [14], PlaysAtOnce = false, RealTime = true, Shape = Shape.Box(240, 60),
        Speed = (120, 420), Drag = 2, Lifetime = (0.4f, 0.8f), Size = (24, 60), SizeOverLife = age => 1 - age, Spin = (-200, 200),
    };

    public BalanceCard()
    {
        var fill = new Image { Box = new(Color.Parse("#FFDC73")) { FillBelow = Looks.Accent, Radius = 10 }, Fill = 0 };
        Progress = new() { fillBar = fill, onFlashAppears = new(sparks.Play) };
        var coin = Icons.Icon("coin", Area.At(Align.Left, Align.Center, 118, 118, 52));
        // The lowest order gets the coins, so a place with order 0 would take them from this one.
        Coins.LandOn(coin, order: 1);
        // Begins inactive and at alpha 0, which is the state that Shining expects and to which it
        // returns.
        rays = Rays.Build(Area.Center(380, 380), Looks.Accent.WithAlpha(0.9f));
        (rays.Alpha, rays.Active) = (0, false);
        button = new("Way")
        {
            Area = Area.Bottom(-60, 280, 88), Active = false,
            Children =
            [
                (Looks.GoButton with { TakesEnter = false }).Button("Cash out", Area.Fill(), () => PointsAnimation.Instance.GoToCashout()),
                new("Sparks") { Area = Area.Center(1, 1), Components = [sparks] },
            ],
        };
        Card = new("Card")
        {
            Area = Area.Fill(), Active = false,
            Children =
            [
                new("Face")
                {
                    // The group keeps everything in Face from taking the pointer. The button is
                    // therefore a sibling of Face; inside it, it couldn't be pressed.
                    Area = Area.Fill(),
                    Components = [new CanvasGroup { TakesPointer = false }],
                    Children =
                    [
                        rays,
                        new("Box") { Area = Area.Fill(), Components = [new Image { Box = Looks.Card }] },
                        new("Number") { Area = Area.Fill(114, 8, 18, 42), Components = [Number] },
                        Bars.Plain(Area.Fill(118, 90, 24, 18), new(Looks.Ink) { Radius = 14 }, 4, fill),
                        coin,
                    ],
                },
                button,
            ],
        };
        // Has to come last: the layers build their timelines from the rays, the button, the card
        // and the progress display, which must exist by then.
        Animator = new() { RealTime = true, Layers = [Coming(), Shining(), CashingOut()] };
    }

    /// <summary>
    /// Null until Build has run, so RewardsOverlay calls Build before it passes this on.
    /// </summary>
    public SceneObject Object { get; private set; } = null!;

    /// <summary>What comes in and leaves.</summary>
    public SceneObject Card { get; }

    public Animator Animator { get; }

    public CashOutProgressDisplay Progress { get; }

    public Label Number { get; } = new(Looks.Strong with { Size = 60 }) { SmallestSize = 30 };

    public SceneObject Build() => Object = new("Balance") { Area = Area.Top(RewardsOverlay.Side, 306, 132, X), Components = [Animator, Progress], Children = [Card] };

    /// <summary>
    /// Looks up the instance only when a timeline plays, because RewardsOverlay adds
    /// PointsAnimation after this card has been built.
    /// </summary>
    static void Show(bool active) => PointsAnimation.Instance.TogglePointsShow(active);

    /// <summary>
    /// The card starts inactive, and TogglePointsShow is told when it starts to come and once it is
    /// gone. On leaving, the fade begins at 0.15 and takes 0.2 seconds, so it ends together with
    /// the slide at 0.35.
    /// </summary>
    State[] Coming() =>
    [
        new State("Away").To("Here", "Slide"),
        new State("Here", Card.MoveToX(0, 0.4f, Ease.OutCubic, from: Away).At(0, Card.FadeTo(1, 0.2f, from: 0)).At(0, () => Show(true))).To("Leaving", "Slide", false),
        new State("Leaving", Card.MoveToX(Away, 0.35f, Ease.InBack).At(0.15f, Card.FadeTo(0, 0.2f)).Then(() => Show(false))).To("Away"),
    ];

    /// <summary>
    /// The rays are switched off only after the fade, or they would vanish abruptly.
    /// </summary>
    State[] Shining() =>
    [
        new State("Dull").To("Bright", "Shine"),
        new State("Bright", rays.SwitchTo(true).At(0, rays.FadeTo(1, 0.2f)).At(0, Number.TintTo(Looks.Accent, 0.2f))).To("Fading", "Shine", false),
        new State("Fading", rays.FadeTo(0, 0.5f).At(0, Number.TintTo(Looks.Text, 0.5f)).Then(rays.SwitchTo(false))).To("Dull"),
    ];

    /// <summary>
    /// ReadyInstant skips the entrance, which is why Possible switches the button on itself.
    /// Possible lasts only while CanCashOut is true, so ReadyInstant without it would lead there
    /// and straight back.
    /// </summary>
    State[] CashingOut() =>
    [
        new State("Not yet", button.SwitchTo(false)).To("Possible", "ReadyInstant").To("Becoming possible", "CanCashOut"),
        new State("Becoming possible", button.SwitchTo(true).At(0, button.ScaleTo(1, 0.4f, Ease.OutBack, from: 0)).At(0.2f, Progress.BigFlashAppears)).To("Possible"),
        new State("Possible", button.SwitchTo(true)).To("Not yet", "CanCashOut", false).To("Bouncing", "Bounce"),
        new State("Bouncing", button.PunchScale(new(0.15f), 0.4f, vibrato: 4)).To("Possible"),
    ];
}
