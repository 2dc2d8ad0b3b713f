namespace Pelmora.Game;

/// <summary>The small shapes that effects are made of. Most are white and get their colours from the effect.</summary>
static class Bits
{
    public static Sprite Crumb => Of("crumb");
    public static Sprite Cracks => Of("cracks");
    public static Sprite Disc => Of("disc");
    public static Sprite Glow => Of("glow");
    public static Sprite Ring => Of("ring");
    public static Sprite Spark => Of("spark");

    public static IEnumerable<string> Pictures => new[] { "cracks", "crumb", "disc", "glow", "ring", "spark" }.Select(Art);

    static Sprite Of(string name) => Assets.Sprite(Art(name));

    static string Art(string name) => $"art/bits/{name}.png";
}
