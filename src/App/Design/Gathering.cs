namespace Pelmora.Design;

/// <summary>The stars of the game around the title. They hover by the clock, so the next scene goes on where the last one stopped.</summary>
sealed class Gathering : Component
{
    const string Gloss = "art/scene/gloss.png";
    const float Hover = 9, Speed = 1.7f, Apart = 1.3f, Coming = 0.5f, Between = 0.045f, Settling = 1.5f;

    static readonly Guest[] guests =
    [
        new("knife/05-gold", new(-215, 325), 420, 33),
        new("knife/07-ice", new(-80, 400), 420, 12),
        new("knife/06-candy", new(90, 400), 420, -12),
        new("knife/11-ember", new(235, 325), 420, -33),
        new("boss/pizza", new(-275, 180), 250, 10),
        new("boss/tomato", new(280, 185), 250, -10),
        new("boss/watermelon", new(5, 235), 310),
        new("food/doughnut", new(-425, 20), 170, -12),
        new("food/orange", new(430, 0), 170, 14),
        new("food/cookie", new(-275, -140), 190, 10),
        new("food/pancake", new(285, -135), 190, -10),
        new("food/lemon", new(-85, -180), 160, -6),
        new("food/kiwi", new(105, -170), 170, 10),
    ];

    float hover = 1;

    /// <summary>Whether they come to rest, since nobody knows how long they will be seen.</summary>
    public bool Rests { get; set; }

    public static IEnumerable<string> Pictures => [Gloss, .. guests.Select(guest => guest.File)];

    public static SceneObject Build() => new("Gathering")
    {
        Area = Area.Center(0, 0, y: Backdrop.Up),
        Components = [new Gathering()],
        Children = [.. guests.Select(guest => guest.Build())],
    };

    /// <summary>All spring out from behind the title, one after another.</summary>
    public static Timeline Come(SceneObject gathering)
    {
        var all = new Timeline();
        for (var i = 0; i < guests.Length; i++) all.At(i * Between, gathering.Children[i].ScaleTo(1, Coming, Ease.OutBack, from: 0));
        return all;
    }

    protected override void Step()
    {
        hover = Math.Clamp(hover + (Rests ? -1 : 1) * Time.Delta / Settling, 0, 1);
        for (var i = 0; i < guests.Length; i++)
        {
            var wave = MathF.Sin((float)Time.SinceStart * Speed + i * Apart);
            Object.Children[i].Children[0].Area!.Position = guests[i].Place + new Vector2(0, Hover * wave * Ease.InOutSine(hover));
        }
    }

    sealed record Guest(string Name, Vector2 Place, float Size, float Angle = 0)
    {
        public string File => $"art/{Name}.png";

        // Growing from the middle, it also comes from there.
        public SceneObject Build() => new(Name)
        {
            Area = Area.Center(0, 0),
            Children =
            [
                new("Picture")
                {
                    Area = Area.Center(Size, Size, Place.X, Place.Y), LocalAngle = Angle,
                    Components = [new Image { Sprite = Assets.Sprite(File), KeepsAspect = true, TakesPointer = false }],
                    Children = Name.StartsWith("knife", StringComparison.Ordinal) ? [] : [Light()],
                },
            ],
        };

        // It falls from one side on all of them.
        SceneObject Light() => new("Light")
        {
            Area = Area.Fill(), LocalAngle = -Angle,
            Components = [new Image { Sprite = Assets.Sprite(Gloss), TakesPointer = false }],
        };
    }
}
