namespace Pelmora.Game;

/// <summary>What flies about for a moment. Each effect removes itself.</summary>
static class Effects
{
    const int Order = 20;

    /// <summary>A knife sticks: crumbs and a short light.</summary>
    public static readonly Template Hit = Once("Hit", () =>
    [
        new() { Sprites = [Bits.Glow], Bursts = [1], Lifetime = 0.1f, Size = 1.3f, SizeOverLife = age => 0.5f + age / 2 },
        new()
        {
            Sprites = [Bits.Crumb, Bits.Lump], Colors = [Color.Parse("#FFE2A8"), Color.Parse("#FFF6E5")], Bursts = [10],
            Direction = (200, 340), Speed = (2, 4.5f), Gravity = 1.5f, Lifetime = (0.25f, 0.4f), Size = (0.05f, 0.13f), SizeOverLife = Shrink, Angle = (0, 360), Spin = (-500, 500),
        },
    ]);

    /// <summary>Drops that spring from the rim of a target. It is made for one as wide as the picture, and scaled.</summary>
    public static readonly Template Splash = Once("Splash", () =>
    [
        new()
        {
            Sprites = [Bits.Drop], Colors = [Color.White.WithAlpha(0.7f)], Bursts = [16],
            Shape = Shape.Ring(2.8f), Speed = (3, 5), Drag = 2, Lifetime = (0.3f, 0.45f), Size = (0.1f, 0.2f), SizeOverLife = Shrink,
        },
    ]);

    /// <summary>Knife on knife: sparks and a flash.</summary>
    public static readonly Template Clash = Once("Clash", () =>
    [
        new() { Sprites = [Bits.Glow], Bursts = [1], Lifetime = 0.16f, Size = 2.4f, SizeOverLife = Shrink },
        new() { Sprites = [Bits.Ring], Colors = [Looks.Danger], Bursts = [1], Lifetime = 0.35f, Size = 1.6f, SizeOverLife = Ease.OutCubic, ColorOverLife = Vanish },
        new()
        {
            Sprites = [Bits.Streak], Colors = [Looks.Accent, Color.White, Looks.Danger], Bursts = [18],
            Speed = (3, 8), Gravity = 1, Drag = 2, Lifetime = (0.25f, 0.5f), Size = (0.12f, 0.4f), SizeOverLife = Shrink, Angle = (0, 180),
        },
    ]);

    /// <summary>A cut apple: drops of juice.</summary>
    public static ParticleSystem Juice => new()
    {
        Sprites = [Bits.Drop], Colors = [Color.Parse("#E63946"), Color.Parse("#FFF1E0")], Bursts = [12], PlaysAtOnce = false, Order = Order,
        Speed = (1.5f, 4), Gravity = 1, Lifetime = (0.35f, 0.6f), Size = (0.06f, 0.16f), SizeOverLife = Shrink, InWorld = true,
    };

    /// <summary>A target bursts into its colours.</summary>
    public static Template Burst(Color[] colors) => Once("Burst", () =>
    [
        new() { Sprites = [Bits.Glow], Bursts = [1], Lifetime = 0.2f, Size = 6, SizeOverLife = Shrink },
        new() { Sprites = [Bits.Ring], Bursts = [1], Lifetime = 0.3f, Size = 5, SizeOverLife = age => 0.5f + Ease.OutCubic(age) / 2, ColorOverLife = Vanish },
        new()
        {
            Sprites = [Bits.Lump, Bits.Crumb], Colors = colors, Bursts = [28], Shape = Shape.Circle(1.2f),
            Speed = (4, 9), Gravity = 2.5f, Lifetime = (0.8f, 1.2f), Size = (0.2f, 0.5f), SizeOverLife = Shrink, Angle = (0, 360), Spin = (-600, 600),
        },
        new()
        {
            Sprites = [Bits.Drop], Colors = colors, Bursts = [20], Shape = Shape.Circle(1),
            Speed = (3, 9), Gravity = 2.5f, Lifetime = (0.5f, 1), Size = (0.08f, 0.2f), SizeOverLife = Shrink,
        },
    ]);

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

    static Color Vanish(float age) => Color.White.WithAlpha(1 - Ease.InQuad(age));
}
