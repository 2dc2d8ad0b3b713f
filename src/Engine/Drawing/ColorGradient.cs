namespace Pelmora.Engine;

/// <summary>Colours that run into each other between keys, given in order of time from 0 to 1.</summary>
public sealed class ColorGradient(params (float Time, Color Color)[] keys)
{
    readonly Curve red = Part(keys, color => color.R), green = Part(keys, color => color.G), blue = Part(keys, color => color.B),
        alpha = Part(keys, color => color.A);

    /// <summary>The colour at a time.</summary>
    public Color At(float time) => new(red.At(time), green.At(time), blue.At(time), alpha.At(time));

    static Curve Part((float Time, Color Color)[] keys, Func<Color, float> part) =>
        new([.. keys.Select(key => (key.Time, part(key.Color)))]) { Straight = true };
}
