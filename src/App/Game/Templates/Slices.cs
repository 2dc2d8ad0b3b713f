namespace Pelmora.Game;

/// <summary>The quarters into which a target breaks. They are cut from its own picture.</summary>
static class Slices
{
    // Where the weight of a quarter of a disc lies on each side, as a part of its radius: it turns about that point.
    const float Middle = 0.424f, Radius = Sprites.TargetWidth / 2;

    const float Covered = 0.014f;

    /// <summary>Lets the quarters of a picture fly apart and fall.</summary>
    public static ParticleSystem[] Of(Sprite picture) =>
    [
        .. Slice(picture, 1, 1, 45), .. Slice(picture, 0, 1, 135), .. Slice(picture, 0, 0, 225), .. Slice(picture, 1, 0, 315),
    ];

    // The dark, uneven edges where the slice broke off fly with it, as fast and turning as fast. The picture ends below them: where two
    // edges lie on each other, the lower one shines through.
    static ParticleSystem[] Slice(Sprite picture, int right, int up, float direction)
    {
        var (speed, spin) = (Chance.Float(4, 5.5f), Chance.Float(-280, 280));
        return [Part(picture, Covered), Part(Bits.Cracks, 0)];

        ParticleSystem Part(Sprite whole, float missing)
        {
            var (half, rest) = (whole.Part.Size / 2, 1 - missing);
            var corner = whole.Part.Min + half * new Vector2(right, up) * (1 + missing);
            return new()
            {
                Sprites = [new(whole.Texture, new(corner.X, corner.Y, rest * half.X, rest * half.Y)) { Pivot = new(Pivot(right), Pivot(up)) }],
                Bursts = [1], Shape = Shape.Ring(Radius * Middle * MathF.Sqrt(2), (direction, direction)),
                Size = Radius * rest, Speed = speed, Drag = 1.8f, Gravity = 1.6f, Spin = spin, Lifetime = 2.5f,
            };

            float Pivot(int side) => side == 1 ? (Middle - missing) / rest : (1 - Middle) / rest;
        }
    }
}
