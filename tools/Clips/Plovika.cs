using static Pelmora.Clips.Art;

namespace Pelmora.Clips;

/// <summary>Fruits rise in bubbles, which burst one after another.</summary>
static class Plovika
{
    const float Seconds = 3, Burst = 1.7f, Gone = 2.3f, Radius = 60;

    static readonly (float X, float Y, float Size, float Start)[] bubbles =
        [(74, 330, 0.95f, 0.2f), (296, 340, 0.95f, 0.95f), (406, 320, 0.85f, 1.7f), (185, 345, 0.95f, 2.45f)];

    public static Clip Clip => new(480, 480, Seconds, new Thing(
        Ground(480, 480, "#FF86B8", "#8A4BE0", 240, 270, Seconds),
        // What begins late goes on in the next round.
        new Thing(bubbles.SelectMany((bubble, i) => new[] { Bubble(i, bubble.Start), Bubble(i, bubble.Start - Seconds) })),
        Title("Plovika", 240, 62, 92, "#38C6D9", "#14788F"),
        ComingSoon(240, 430, Seconds)));

    static Thing Bubble(int i, float start)
    {
        var (x, y, size, _) = bubbles[i];
        return new(
            new Thing(Fruit(i))
            {
                At = new Track(0, 0).Wait(Burst).To(Burst + 0.2f, Ease.Rise, 0, -34).To(Gone, Ease.Fall, 0, 330).Later(start),
                Turn = new Track(-8).To(0.85f, Ease.Soft, 8).To(Burst, Ease.Soft, -8).To(Gone, Ease.Even, 50).Later(start),
            },
            new Thing(
                new Shape(Oval(0, 0, Radius * 2, Radius * 2)) { Fill = White, Alpha = 0.25f },
                new Shape(Oval(0, 0, Radius * 2, Radius * 2)) { Line = Ink },
                new Shape(Oval(0, 0, Radius * 2 - 13, Radius * 2 - 13)) { Line = White, Width = 5, Alpha = 0.85f },
                new Shape(Svg("M-40 -14 Q-34 -34 -14 -41")) { Line = White, Width = 9 })
            {
                Size = new Track(1, 1).Wait(Burst - 0.12f).To(Burst, Ease.Soft, 1.18f, 1.18f).Jump(Burst + 0.01f, 0, 0).Later(start),
            },
            new Thing(Enumerable.Range(0, 8).Select(i => new Thing(new Shape(Oval(0, -Radius, 13, 20)) { Fill = White }) { Turn = i * 45 }))
            {
                Size = new Track(0, 0).Jump(Burst, 1, 1).To(Burst + 0.3f, Ease.Rise, 1.7f, 1.7f).Later(start),
                Alpha = new Track(1).Wait(Burst).To(Burst + 0.3f, Ease.Soft, 0).Later(start),
            })
        {
            At = new Track(x, y).To(Burst, Ease.Even, x, y - 115).Later(start),
            Size = new Track(0, 0).To(0.35f, Ease.Spring, size, size).To(Gone, Ease.Even, size, size).Jump(Gone + 0.01f, 0, 0).Later(start),
        };
    }

    static Thing Fruit(int i) => i switch
    {
        0 => new(
            Solid(Svg("M0 42 C-32 24 -42 -2 -34 -20 C-24 -36 -8 -32 0 -27 C8 -32 24 -36 34 -20 C42 -2 32 24 0 42 Z"), "#FF4F5E", "#C42744", 10),
            Solid(Svg("M0 -20 L-26 -22 L-14 -32 L-18 -44 L0 -36 L18 -44 L14 -32 L26 -22 Z"), "#5FD068", "#2F8F45", 5),
            Face(0, 0)),
        1 => Round("#FFB02E", "#E07A14"),
        3 => Round("#B7E34B", "#76A823"),
        _ => new(Solid(Oval(0, 2, 76, 74), "#5E8BFF", "#3555C4", 10), Solid(Svg("M0 -28 L-16 -26 L-10 -36 L0 -42 L10 -36 L16 -26 Z"), "#3555C4", "#263E96", 4), Face(0, 4)),
    };

    static Thing Round(string fill, string shade) =>
        new(Solid(Oval(0, 2, 78, 74), fill, shade, 10), Solid(Svg("M0 -34 Q6 -54 30 -50 Q26 -32 0 -34 Z"), "#5FD068", "#2F8F45", 5), Face(0, 2));
}
