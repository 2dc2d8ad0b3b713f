using static Pelmora.Clips.Art;

namespace Pelmora.Clips;

/// <summary>A little monster that hops from island to island and catches stars.</summary>
static class Munpoli
{
    const int Hops = 3;
    const float Hop = 0.8f, OnGround = 0.1f, Seconds = Hops * Hop, Gap = 230, Middle = 240, Floor = 350;

    static readonly SKPath star = Svg("M0 -30 L9 -11 L30 -8 L15 7 L19 28 L0 18 L-19 28 L-15 7 L-30 -8 L-9 -11 Z");

    public static Clip Clip => new(480, 480, Seconds, new Thing(
        Ground(480, 480, "#58C4F6", "#D2F5FF", Middle, 300, Seconds),
        Hills(350, 380, 240, 1, "#8FDDB0"),
        Hills(395, 360, 240, 2, "#5CC48A"),
        new Thing(Enumerable.Range(-1, Hops + 4).Select(Island)) { At = Journey() },
        Monster(),
        new Thing(Enumerable.Range(0, Hops + 2).Select(Star)) { At = Journey() },
        Title("Munpoli", 240, 60, 86, "#9B7BFF", "#5B3BC4"),
        ComingSoon(240, 430, Seconds)));

    /// <summary>The land moves while the monster is in the air.</summary>
    static Track Journey()
    {
        var at = new Track(Middle, Floor);
        for (var i = 0; i < Hops; i++) at.Wait(i * Hop + OnGround).To((i + 1) * Hop, new(0.3f, 0.2f, 0.7f, 0.8f), Middle - (i + 1) * Gap, Floor);
        return at;
    }

    static Thing Monster() => new(
        Solid(Oval(-34, -104, 34, 44), "#9B7BFF", "#6F4FDB", 6), Solid(Oval(34, -104, 34, 44), "#9B7BFF", "#6F4FDB", 6),
        Solid(Oval(-24, -4, 40, 22), "#FFB02E", "#DB7E14", 5), Solid(Oval(24, -4, 40, 22), "#FFB02E", "#DB7E14", 5),
        Solid(Svg("M-60 -46 C-62 -92 -32 -114 0 -114 C32 -114 62 -92 60 -46 C58 -16 36 -6 0 -6 C-36 -6 -58 -16 -60 -46 Z"), "#9B7BFF", "#6F4FDB", 12, (Oval(0, -20, 80, 56), "#D9CCFF")),
        Face(0, -70, 1.2f))
    {
        At = new Track(Middle, Floor).Wait(OnGround).To(0.45f, Ease.Rise, Middle, Floor - 66).To(Hop, Ease.Fall, Middle, Floor).Repeat(Hops, Hop),
        Size = new Track(1, 1).To(0.07f, Ease.Soft, 1.16f, 0.78f).To(0.2f, Ease.Soft, 0.9f, 1.1f).To(0.5f, Ease.Soft, 1, 1).To(Hop, Ease.Even, 1, 1).Repeat(Hops, Hop),
        Turn = new Track(0).Wait(OnGround).To(0.3f, Ease.Soft, -8).To(0.7f, Ease.Soft, 7).To(Hop, Ease.Soft, 0).Repeat(Hops, Hop),
    };

    static Thing Island(int i)
    {
        var (x, landing) = (i * Gap, i * Hop);
        var at = new Track(x, 0);
        if (i is >= 0 and < Hops) at.Wait(landing).To(landing + 0.09f, Ease.Soft, x, 12).To(landing + 0.4f, Ease.Soft, x, 0);
        return new(
            Solid(Svg("M-66 14 C-60 66 -30 94 0 100 C30 94 60 66 66 14 Z"), "#C98A5E", "#96603A"),
            Solid(Box(-82, -6, 164, 36, 18), "#7BE07F", "#3FA84F", 10))
        {
            At = at,
        };
    }

    static Thing Star(int i)
    {
        var caught = i * Hop + 0.3f;
        var size = new Track(1, 1);
        if (i < Hops) size.Wait(caught).To(caught + 0.07f, Ease.Soft, 1.35f, 1.35f).To(caught + 0.2f, Ease.Soft, 0, 0);
        return new(Solid(star, "#FFD84A", "#F0A020", 7)) { At = new((i + 0.5f) * Gap, -136), Size = size };
    }

    /// <summary>Hills that move on by some of them within the clip.</summary>
    static Thing Hills(float y, float width, float gap, int steps, string color) =>
        new(Enumerable.Range(0, 4 + steps).Select(i => new Shape(Oval(i * gap, 100, width, 200)) { Fill = color })) { At = new Track(-60, y).To(Seconds, Ease.Even, -60 - steps * gap, y) };
}
