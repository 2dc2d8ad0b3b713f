namespace Pelmora.Game;

/// <summary>What flies about for a moment. Each effect removes itself.</summary>
static class Effects
{
    const int Order = 20;

    /// <summary>Crumbs and a short light where a knife sticks.</summary>
    public static readonly Template Hit = Once("Hit", () =>
    [
        new() { Sprites = [Bits.Glow], Bursts = [1], Lifetime = 0.1f, Size = 2.2f },
        new()
        {
            Sprites = [Bits.Crumb], Colors = [Color.Parse("#FFE2A8"), Looks.Text], Bursts = [10], Direction = (200, 340), Speed = (2, 4.5f), Gravity = 1.5f,
            Lifetime = (0.25f, 0.4f), Size = (0.08f, 0.16f), SizeOverLife = Shrink, Angle = (0, 360), Spin = (-500, 500),
        },
    ]);

    /// <summary>
    /// Drops that spring from the rim of a target. The effect is made for a target as wide as the picture, and scaled for others.
    /// </summary>
    public static readonly Template Splash = Once("Splash", () =>
    [
        new()
        {
            Sprites = [Bits.Crumb], Colors = [Color.White.WithAlpha(0.7f)], Bursts = [16], Shape = Shape.Ring(2.8f), Speed = (3, 5), Drag = 2,
            Lifetime = (0.3f, 0.45f), Size = (0.12f, 0.24f), SizeOverLife = Shrink,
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

    /// <summary>A flash and pieces in the colours of a target that bursts.</summary>
    public static Template Burst(Color[] colors) => Once("Burst", () =>
    [
        new() { Sprites = [Bits.Glow], Bursts = [1], Lifetime = 0.25f, Size = 9, SizeOverLife = Shrink },
        new() { Sprites = [Bits.Ring], Bursts = [1], Lifetime = 0.35f, Size = 6.5f, SizeOverLife = Grow, ColorOverLife = Vanish },
        new()
        {
            Sprites = [Bits.Chunk], Colors = colors, Bursts = [28], Shape = Shape.Circle(1.2f), Speed = (4, 9), Gravity = 2.5f,
            Lifetime = (0.8f, 1.2f), Size = (0.25f, 0.6f), SizeOverLife = Shrink, Angle = (0, 360), Spin = (-600, 600),
        },
        new()
        {
            Sprites = [Bits.Crumb], Colors = colors, Bursts = [20], Shape = Shape.Circle(1), Speed = (3, 10), Gravity = 2.5f,
            Lifetime = (0.5f, 1), Size = (0.1f, 0.22f), SizeOverLife = Shrink,
        },
    ]);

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
