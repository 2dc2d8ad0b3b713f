namespace Pelmora.Sounds;

/// <summary>What recipes play notes on.</summary>
static class Instruments
{
    /// <summary>A struck body with partials at these multiples of its pitch, each softer than the last by <paramref name="edge"/> and shorter.</summary>
    public static Wave Ring(double seconds, Glide pitch, double edge, params double[] partials) =>
        Mix(partials.Select((ratio, i) => Tone(seconds / Math.Sqrt(ratio), pitch * ratio).Fall() * Math.Pow(edge, i)));

    /// <summary>A small friendly bell: two bars a hair apart, so that it shimmers.</summary>
    public static Wave Bell(double seconds, double pitch) =>
        (Ring(seconds, pitch, 0.4, 1, 2, 4, 5.4) + Ring(seconds, pitch * 1.003, 0.4, 1, 2, 3) * 0.5).Full;

    /// <summary>Thin steel: its partials fit no scale, and they beat.</summary>
    public static Wave Steel(double seconds, double pitch) =>
        (Ring(seconds, pitch, 0.9, 1, 1.52, 2.76, 3.91, 5.4, 6.73, 8.93)
        + Ring(seconds, pitch * 1.007, 0.85, 1, 1.52, 2.76, 4.12, 5.4, 7.1)).Full;

    /// <summary>Three horns that start dark and a little out of tune, and open up.</summary>
    public static Wave Brass(double seconds, double pitch)
    {
        Wave Horn(double tuning) => Tone(seconds, new(pitch * tuning * 0.97, pitch * tuning, 0.06), 0.95);
        return (Horn(1) + Horn(1.004) + Horn(0.995)).LowPass(new(pitch * 2, 6000, 0.15), 0.9).Hold(0.02, seconds * 0.85);
    }

    /// <summary>A large skin with the thump of its mallet.</summary>
    public static Wave Drum(double seconds, double pitch) =>
        (Ring(seconds, new(pitch * 2.2, pitch, 0.07), 0.6, 1, 1.59, 2.14, 2.65).Drive(2)
        + Noise(0.05).LowPass(new(5000, 400, 0.03)).Fall() * 0.6).Full;

    /// <summary>Notes one after the other, each ringing on over the next; with a tiny step, a chord.</summary>
    public static Wave Run(double step, Func<double, Wave> play, params double[] pitches) =>
        Mix(pitches.Select((pitch, i) => play(pitch).At(i * step)));

    static Wave Mix(IEnumerable<Wave> waves) => waves.Aggregate((all, wave) => all + wave).Full;
}
