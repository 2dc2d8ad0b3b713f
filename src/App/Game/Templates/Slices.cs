namespace Pelmora.Game;

/// <summary>The quarters into which a target breaks. They are cut from its own picture.</summary>
static class Slices
{
    // Where the weight of a quarter of a disc lies on each side, as a part of its radius: it turns about that point.
    const float Middle = 0.424f, Radius = Sprites.TargetWidth / 2;

    /// <summary>Lets the quarters of a picture fly apart and fall.</summary>
    public static ParticleSystem[] Of(Sprite picture) =>
    [
        .. Slice(picture, 1, 1, 45), .. Slice(picture, 0, 1, 135), .. Slice(picture, 0, 0, 225), .. Slice(picture, 1, 0, 315),
    ];

    // The dark, uneven edges where the slice broke off fly with it, as fast and turning as fast.
    static ParticleSystem[] Slice(Sprite picture, int right, int up, float direction)
    {
        var (speed, spin) = (Chance.Float(4, 5.5f), Chance.Float(-280, 280));
        return [Part(picture), Part(Bits.Cracks)];

        ParticleSystem Part(Sprite whole)
        {
            var half = whole.Part.Size / 2;
            return new()
            {
                Sprites = [new(whole.Texture, new(whole.Part.X + right * half.X, whole.Part.Y + up * half.Y, half.X, half.Y)) { Pivot = new(Pivot(right), Pivot(up)) }],
                Bursts = [1], Shape = Shape.Ring(Radius * Middle * MathF.Sqrt(2), (direction, direction)),
                Size = Radius, Speed = speed, Drag = 1.8f, Gravity = 1.6f, Spin = spin, Lifetime = 2.5f,
            };
        }
    }

    static float Pivot(int side) => side == 1 ? Middle : 1 - Middle;
}
