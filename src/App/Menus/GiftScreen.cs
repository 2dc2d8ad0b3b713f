namespace Pelmora.Menus;

/// <summary>The moment in which the player gets the gift.</summary>
static class GiftScreen
{
    const string Gift = "art/scene/gift.png";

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
        var leave = new Button { Look = ControlLook.Still };
        var screen = new SceneObject("Gift screen")
        {
            Active = false,
            Area = Area.Fill(),
            Components = [new Image { Box = new(Color.Black.WithAlpha(0.7f)) }, new PopIn { Panel = gift }, leave],
            Children = [Rays.Build(Area.Center(1500, 1500), Looks.Accent.WithAlpha(0.3f)), gift, Shield.Build()],
        };
        leave.Clicked.Add(() => screen.Active = false);
        return screen.OnEscape();
    }

    /// <summary>Apples and confetti that burst out of the gift.</summary>
    public static readonly Template Shower = new(() =>
    {
        var paper = Confetti.Burst(28, (700, 1700));
        paper.PlaysAtOnce = true;
        return new("Shower")
        {
            Area = Area.Center(100, 100, 0, 40),
            Components =
            [
                paper,
                new ParticleSystem
                {
                    Sprites = [Assets.Sprite(Icons.Apple)], Bursts = [new(6, Times: 2, Every: 0.15f)], RealTime = true,
                    Direction = (55, 125), Speed = (900, 1500), Gravity = 190, Drag = 0.8f, Lifetime = (1.3f, 1.6f),
                    Size = (90, 140), Angle = (-40, 40), Spin = (-200, 200), SizeOverLife = Confetti.Shrink, RemovesObject = true,
                },
            ],
        };
    });
}
