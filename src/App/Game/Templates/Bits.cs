namespace Pelmora.Game;

/// <summary>The small shapes that effects are made of. They are white, get their colours from the effect, and share one picture.</summary>
static class Bits
{
    const int Cell = 64, Count = 4;

    static readonly Lazy<Texture> sheet = new(() => Texture.Draw(Cell * Count, Cell, painter =>
    {
        painter.Box(In(0, 6), White(Cell), Color.White);
        painter.Box(In(1, 8), White(14), Color.White);
        painter.Box(In(2, 4) with { Y = 20, Height = 24 }, White(9), Color.White);
        painter.Box(In(3, 2) with { Y = 27, Height = 10 }, White(Cell), Color.White);
    }, "bits"));

    static readonly Lazy<Texture> ring = new(() => Texture.Draw(512, 512, painter =>
        painter.Box(new(2, 2, 508, 508), new(Color.Clear) { Radius = 512, Outline = Color.White, OutlineWidth = 30 }, Color.White), "ring"));

    static readonly Lazy<Texture> glow = new(() => Texture.Draw(128, 128, painter =>
        painter.Box(new(44, 44, 40, 40), White(20) with { Shadow = Color.White, ShadowBlur = 22 }, Color.White), "glow"));

    /// <summary>A round drop.</summary>
    public static Sprite Drop => At(0);

    /// <summary>A lump with round corners.</summary>
    public static Sprite Lump => At(1);

    /// <summary>A crumb, longer than wide.</summary>
    public static Sprite Crumb => At(2);

    /// <summary>A thin streak of light.</summary>
    public static Sprite Streak => At(3);

    /// <summary>A thin circle.</summary>
    public static Sprite Ring => new(ring.Value);

    /// <summary>A spot of light with a soft edge.</summary>
    public static Sprite Glow => new(glow.Value);

    static Sprite At(int place) => new(sheet.Value, In(place, 0));

    static Rect In(int place, int margin) => new(place * Cell + margin, margin, Cell - 2 * margin, Cell - 2 * margin);

    static BoxStyle White(float radius) => new(Color.White) { Radius = radius };
}
