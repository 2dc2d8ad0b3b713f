using static Pelmora.Clips.Art;

namespace Pelmora.Clips;

/// <summary>A tower of pancakes that never ends: each second one slides in, drops and makes the tower sink.</summary>
static class Tavilo
{
    const float Seconds = 3, Height = 54;

    static readonly (string Fill, string Shade, string Top)[] kinds = [("#FFC266", "#E08F35", "#FFE0A3"), ("#FF94B4", "#D95F88", "#FFC9DA"), ("#B0714C", "#7F4728", "#DBA47F")];

    static readonly SKPath syrup = Svg("M-130 -80 H130 V-34 Q112 -18 98 -34 Q88 -46 76 -42 Q60 -36 48 -44 H-40 Q-52 -44 -58 -34 Q-68 -18 -78 -34 Q-84 -44 -98 -42 Q-112 -38 -130 -44 Z");

    public static Clip Clip => new(480, 480, Seconds, new Thing(
        Ground(480, 480, "#3FD0C4", "#12808F", 240, 260, Seconds),
        Tower(240, 278),
        Title("Tavilo", 240, 62, 94, "#FF7A59", "#B83A2E"),
        ComingSoon(240, 430, Seconds)));

    public static Clip Banner => new(960, 400, Seconds, new Thing(
        Ground(960, 400, "#3FD0C4", "#12808F", 730, 230, Seconds),
        Tower(730, 200),
        Title("Tavilo", 300, 136, 142, "#FF7A59", "#B83A2E"),
        ComingSoon(300, 296, Seconds, 58)));

    static Thing Tower(float x, float y)
    {
        var sinking = new Track(x, y);
        for (var i = 0; i < 3; i++) sinking.Wait(i + 0.68f).To(i + 1, Ease.Soft, x, y + (i + 1) * Height);
        return new([.. Enumerable.Range(1, 7).Reverse().Select(i => Pancake(-i, new(0, i * Height))), .. Enumerable.Range(0, 3).Select(Dropping)]) { At = sinking };
    }

    /// <summary>Comes from the side, on the same height for the eye however far the tower has sunk.</summary>
    static Thing Dropping(int i)
    {
        var (side, top) = (i % 2 == 0 ? -1 : 1, -i * Height);
        var at = new Track(10_000, 0).Jump(i + 0.02f, side * 360, top - 62).To(i + 0.42f, Ease.Rise, 0, top - 62).To(i + 0.58f, Ease.Fall, 0, top);
        var size = new Track(1, 1).Wait(i + 0.57f).To(i + 0.64f, Ease.Soft, 1.1f, 0.8f).To(i + 0.78f, Ease.Soft, 0.97f, 1.06f).To(i + 0.9f, Ease.Soft, 1, 1);
        return Pancake(i, at) with { Size = size };
    }

    static Thing Pancake(int i, Track at)
    {
        var kind = kinds[(i + 21) % 3];
        return new(
            Solid(Box(-112, -Height - 6, 224, Height + 6, 29), kind.Fill, kind.Shade, 10, (syrup, kind.Top)),
            Face(0, -23, 0.9f))
        {
            At = at,
        };
    }
}
