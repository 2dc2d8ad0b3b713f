namespace Pelmora.Game;

/// <summary>The quarters into which a target breaks. They are cut from its own picture.</summary>
static class Slices
{
    // Where the weight of a quarter of a disc lies on each side, as a part of its radius: it turns about that point.
    const float Middle = 0.424f, Radius = Sprites.TargetWidth / 2;

    /// <summary>Lets the quarters of a picture fly apart and fall, with the face that lay over it, if there was one.</summary>
    public static ParticleSystem[] Of(string art, Sprite? face = null)
    {
        // The dark, uneven edges where a slice broke off fly with it, as fast and turning as fast.
        var cracks = Bits.Cracks.Texture;
        Sprite[] layers = [Sprites.Target(art), .. face is null ? [] : new[] { face }, new(cracks) { PixelsPerUnit = cracks.Width / Sprites.TargetWidth }];
        return [.. Slice(layers, 1, 1, 45), .. Slice(layers, 0, 1, 135), .. Slice(layers, 0, 0, 225), .. Slice(layers, 1, 0, 315)];
    }

    static IEnumerable<ParticleSystem> Slice(Sprite[] layers, int right, int up, float direction)
    {
        var (speed, spin) = (Chance.Float(4, 5.5f), Chance.Float(-280, 280));
        return layers.Select(Part);

        ParticleSystem Part(Sprite whole)
        {
            var (area, middle) = (whole.Part, whole.Part.Size * whole.Pivot);
            var size = new Vector2(right == 1 ? area.Width - middle.X : middle.X, up == 1 ? area.Height - middle.Y : middle.Y);
            var weight = new Vector2(Radius * Middle * whole.PixelsPerUnit) / size;
            return new()
            {
                Sprites = [new(whole.Texture, new(area.X + right * middle.X, area.Y + up * middle.Y, size.X, size.Y)) { Pivot = new(Pivot(right, weight.X), Pivot(up, weight.Y)) }],
                Bursts = [1], Shape = Shape.Ring(Radius * Middle * MathF.Sqrt(2), (direction, direction)),
                Size = MathF.Max(size.X, size.Y) / whole.PixelsPerUnit, Speed = speed, Drag = 1.8f, Gravity = 1.6f, Spin = spin, Lifetime = 2.5f,
            };
        }
    }

    static float Pivot(int side, float weight) => side == 1 ? weight : 1 - weight;
}
