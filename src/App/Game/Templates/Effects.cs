namespace Pelmora.Game;

/// <summary>What flies about for a moment. Each effect removes itself.</summary>
static class Effects
{
    const int Order = 20;

    /// <summary>Crumbs and a short light where a knife sticks.</summary>
    public static readonly Template Hit = Once("Hit", () =>
    [
        new() { Sprites = [Bits.Glow], Colors = [Color.White.WithAlpha(0.85f)], Bursts = [1], Lifetime = 0.08f, Size = 1.7f, SizeOverLife = Shrink },
        new()
        {
            Sprites = [Bits.Crumb], Colors = [Color.Parse("#FFE2A8"), Looks.Text], Bursts = [10], Direction = (200, 340), Speed = (2, 4.5f), Gravity = 1.5f,
            Lifetime = (0.25f, 0.4f), Size = (0.08f, 0.16f), SizeOverLife = Shrink, Angle = (0, 360), Spin = (-500, 500),
        },
    ]);

    /// <summary>
    /// A target that turns white for a moment, and drops that spring from its rim. The effect is made for a target with a radius of 1, and scaled for others.
    /// </summary>
    public static readonly Template Splash = Once("Splash", () =>
    [
        new() { Sprites = [Bits.Disc], Colors = [Color.White.WithAlpha(0.45f)], Bursts = [1], Lifetime = 0.016f, Size = 2 },
        new()
        {
            Sprites = [Bits.Crumb], Colors = [Color.White.WithAlpha(0.7f)], Bursts = [16], Shape = Shape.Ring(1.04f), Speed = (1.1f, 1.9f), Drag = 2,
            Lifetime = (0.3f, 0.45f), Size = (0.045f, 0.09f), SizeOverLife = Shrink,
        },
    ]);

    /// <summary>What a boss whirls up who falls into his place.</summary>
    public static readonly Template Landing = Once("Landing", () =>
    [
        new() { Sprites = [Bits.Ring], Colors = [Looks.Danger.WithAlpha(0.7f)], Bursts = [1], Lifetime = 0.4f, Size = 5.4f, SizeOverLife = Grow, ColorOverLife = Vanish },
        new()
        {
            Sprites = [Bits.Crumb], Colors = [Looks.Danger, Looks.Accent, Color.White], Bursts = [24], Shape = Shape.Ring(1.4f), Speed = (3, 7), Drag = 3,
            Lifetime = (0.4f, 0.7f), Size = (0.12f, 0.26f), SizeOverLife = Shrink, Spin = (-300, 300),
        },
    ]);

    /// <summary>A flash, a ring and sparks where a knife hits another one.</summary>
    public static readonly Template Clash = Once("Clash", () =>
    [
        new() { Sprites = [Bits.Ring], Colors = [Looks.Danger], Bursts = [1], Lifetime = 0.4f, Size = 2.4f, SizeOverLife = Grow, ColorOverLife = Vanish },
        new() { Sprites = [Bits.Spark], Bursts = [1], Lifetime = 0.3f, Size = 2.4f, SizeOverLife = Shrink, Spin = 200 },
        new()
        {
            Sprites = [Bits.Spark], Colors = [Looks.Accent, Color.White, Looks.Danger], Bursts = [16], Speed = (3, 9), Gravity = 1, Drag = 2.5f,
            Lifetime = (0.3f, 0.6f), Size = (0.2f, 0.5f), SizeOverLife = Shrink, Angle = (0, 90), Spin = (-300, 300),
        },
    ]);

    /// <summary>A target that bursts: its slices, and crumbs in its colours.</summary>
    public static Template Burst(Func<Sprite> picture, Color[] colors) => Once("Burst", () =>
    [
        new() { Sprites = [Bits.Glow], Colors = [Color.White.WithAlpha(0.8f)], Bursts = [1], Lifetime = 0.16f, Size = 6, SizeOverLife = Shrink },
        new() { Sprites = [Bits.Ring], Colors = [Color.White.WithAlpha(0.5f)], Bursts = [1], Lifetime = 0.3f, Size = 4.2f, SizeOverLife = Grow, ColorOverLife = Vanish },
        .. Slices.Of(picture()),
        new()
        {
            Sprites = [Bits.Crumb], Colors = colors, Bursts = [26], Shape = Shape.Circle(1.2f), Speed = (3, 10), Gravity = 1.8f, Drag = 1,
            Lifetime = (0.6f, 1.2f), Size = (0.1f, 0.3f), SizeOverLife = Shrink, Angle = (0, 360), Spin = (-500, 500),
        },
    ]);

    /// <summary>Cracks that run through a boss, and the light that breaks out of them until he bursts.</summary>
    public static readonly Template Cracking = Once("Cracking", () =>
    [
        new() { Sprites = [Bits.Glow], Colors = [Looks.Accent], Bursts = [1], Lifetime = BossEnd.Seconds, Size = 5.5f, SizeOverLife = Ease.InQuad },
        new() { Sprites = [Bits.Cracks], Bursts = [1], Lifetime = BossEnd.Seconds, Size = Sprites.TargetWidth, SizeOverLife = static age => Ease.OutCubic(MathF.Min(4 * age, 1)) },
        new()
        {
            Sprites = [Bits.Spark], Colors = [Looks.Accent, Color.White], Rate = 70, Length = BossEnd.Seconds, Shape = Shape.Circle(1), Speed = (4, 8), Drag = 2,
            Lifetime = (0.2f, 0.35f), Size = (0.2f, 0.45f), SizeOverLife = Shrink, Angle = (0, 90),
        },
        new() { Sprites = [Bits.Spark], Bursts = [1], Lifetime = BossEnd.Seconds, Size = 6.5f, SizeOverLife = Ease.InQuad },
    ]);

    /// <summary>What flies over a boss who bursts: golden rings, stars that hang in the air, and paper.</summary>
    public static readonly Template Victory = Once("Victory", () =>
    [
        new() { Sprites = [Bits.Ring], Colors = [Looks.Accent], Bursts = [1], Lifetime = 0.35f, Size = 6.5f, SizeOverLife = Grow, ColorOverLife = Vanish },
        new()
        {
            Sprites = [Bits.Crumb], Colors = [Looks.Accent, Color.Parse("#FFE9A8")], Bursts = [new(36, Times: 2, Every: 0.1f)], Shape = Shape.Ring(1.5f), Speed = 11, Drag = 1.5f,
            Lifetime = 0.7f, Size = (0.14f, 0.24f), SizeOverLife = Shrink,
        },
        new()
        {
            Sprites = [Bits.Spark], Colors = [Looks.Accent, Color.White], Bursts = [26], Shape = Shape.Ring(1), Speed = (4, 13), Drag = 3.5f, Gravity = 0.08f,
            Lifetime = (0.9f, 1.6f), Size = (0.25f, 0.7f), SizeOverLife = Shrink, Angle = (0, 90), Spin = (-120, 120),
        },
        new()
        {
            Sprites = [Assets.Sprite(Confetti.Picture)], Colors = Confetti.Colors, Bursts = [36], Direction = (20, 160), Speed = (6, 17), Drag = 2.4f, Gravity = 0.9f,
            Lifetime = (1.2f, 1.7f), Size = (0.2f, 0.36f), SizeOverLife = Confetti.Shrink, Angle = (0, 360), Spin = (-400, 400),
        },
    ]);

    /// <summary>A golden ring for the interface, which widens and is gone with its object.</summary>
    public static ParticleSystem Ring(float size, float seconds) => new()
    {
        Sprites = [Bits.Ring], Colors = [Looks.Accent], Bursts = [1], RealTime = true, Lifetime = seconds, Size = size, RemovesObject = true,
        SizeOverLife = Grow, ColorOverLife = age => Color.White.WithAlpha(1 - age),
    };

    /// <summary>One object with all parts of an effect.</summary>
    static Template Once(string name, Func<ParticleSystem[]> parts) => new(() =>
    {
        var effect = new SceneObject(name);
        foreach (var part in parts())
        {
            (part.Order, part.RemovesObject) = (Order, true);
            effect.Add(part);
        }
        return effect;
    });

    static float Shrink(float age) => 1 - Ease.InCubic(age);

    static float Grow(float age) => 0.3f + 0.7f * Ease.OutCubic(age);

    static Color Vanish(float age) => Color.White.WithAlpha(1 - Ease.InQuad(age));
}
