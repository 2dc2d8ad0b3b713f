namespace Pelmora.Menus;

/// <summary>The moment in which the player gets the gift: it bursts open, and its apples fly to the others.</summary>
static class GiftScreen
{
    /// <summary>When the first apple is there, in seconds.</summary>
    public const float Arrival = Hanging + Flight;

    const string Gift = "art/scene/gift.png";
    const int Apples = 16;
    const float Hanging = 0.75f, Flight = 0.4f, Between = 0.03f;

    /// <summary>The files of the pictures that are seen while a gift is given.</summary>
    public static IEnumerable<string> Pictures => [Gift, Rays.Picture, Confetti.Picture, Icons.Apple];

    /// <summary>The open gift in the dark, hidden until a gift is given. It goes by itself, or when the player has seen enough.</summary>
    public static SceneObject Build()
    {
        var gift = new SceneObject("Open gift")
        {
            Area = Area.Center(400, 400),
            Components = [new Image { Sprite = Assets.Sprite(Gift), TakesPointer = false }],
        };
        var (ground, rays) = (new SceneObject("Ground") { Area = Area.Fill(), Components = [new Image { Box = new(Color.Black.WithAlpha(0.7f)), TakesPointer = false }] },
            Rays.Build(Area.Center(1500, 1500), Looks.Accent.WithAlpha(0.3f)));
        var leave = new Button { Look = ControlLook.Still };
        var screen = new SceneObject("Gift screen")
        {
            Active = false,
            Area = Area.Fill(),
            Components = [new PopOut { Panel = gift }, new Image { Color = Color.Clear }, leave, Animator.InRealTime(new State("Giving", Give(ground, rays, gift)))],
            Children = [ground, rays, gift],
        };
        leave.Clicked.Add(() => screen.Active = false);
        return screen.OnEscape();
    }

    /// <summary>The apples, which burst out of the gift and fly to their place, and confetti.</summary>
    public static Template Shower(ScaleOnEventEffect place) => new(() =>
    {
        var apples = new ParticleSystem
        {
            Sprites = [Assets.Sprite(Icons.Apple)], Bursts = [new(Apples)], RealTime = true,
            Direction = (20, 160), Speed = (900, 2600), Gravity = 60, Drag = 4, Lifetime = 3, Size = (90, 130), Angle = (-40, 40), Spin = (-60, 60),
        };
        var flight = new ParticleAttractionAnimation
        {
            ownParticleSystem = apples, useUnscaledTime = true, timeBeforeParticleAttraction = Hanging, durationOfAttraction = Flight, delay = Between, easingCurve = Ease.InQuad,
            progressChanged = new(part => { if (part > 0) place.Hit(); }),
        };
        return new("Shower")
        {
            Area = Area.Center(100, 100, 0, 40),
            Components = [Confetti.Burst(28, (700, 1700), atOnce: true), new Burst { Flight = flight, Place = place.Object }],
            Children = [new("Apples") { Area = Area.Center(1, 1), Components = [apples, flight] }],
        };
    });

    // While the apples fly, the light comes back to the place where they arrive.
    static Timeline Give(SceneObject ground, SceneObject rays, SceneObject gift) => new Timeline()
        .At(0, gift.ScaleTo(1, 0.25f, Ease.OutBack, from: 0.6f))
        .At(0, gift.FadeTo(1, 0.12f, from: 0))
        .At(0, ground.FadeTo(1, 0.12f, from: 0))
        .At(0, rays.FadeTo(1, 0.2f, from: 0))
        .At(Hanging, gift.ScaleTo(0, 0.3f, Ease.InBack))
        .At(Hanging, rays.FadeTo(0, 0.3f))
        .At(Hanging, ground.FadeTo(0, 0.5f));

    sealed class Burst : Component
    {
        public required ParticleAttractionAnimation Flight { get; init; }

        public required SceneObject Place { get; init; }

        protected override void Started() => Flight.Setup(Place);

        // Whoever has seen enough doesn't want the rest with the next gift.
        protected override void Disabled() => Object.Destroy();
    }
}
