namespace Pelmora.Sounds;

/// <summary>Keeps a part of the pitches in a wave. The limit may move.</summary>
static class Filters
{
    public static Wave LowPass(this Wave wave, Glide limit, double sharpness = 0.7) => wave.Filter(limit, sharpness, (_, _, low) => low);

    public static Wave HighPass(this Wave wave, Glide limit, double sharpness = 0.7) =>
        wave.Filter(limit, sharpness, (all, band, low) => all - band - low);

    /// <summary>Keeps the pitches around a centre. The higher the sharpness, the more the rest sings at this one pitch.</summary>
    public static Wave BandPass(this Wave wave, Glide centre, double sharpness = 1) => wave.Filter(centre, sharpness, (_, band, _) => band);

    /// <summary>A state-variable filter, solved for each step, so that it stays stable however fast its pitch moves.</summary>
    static Wave Filter(this Wave wave, Glide pitch, double sharpness, Func<double, double, double, double> pick)
    {
        var (first, second) = (0.0, 0.0);
        return wave.Map((value, time) =>
        {
            var step = Math.Tan(Math.PI * Math.Min(pitch.At(time) / Wave.Rate, 0.49));
            var band = (first + step * (value - second)) / (1 + step * (step + 1 / sharpness));
            var low = second + step * band;
            (first, second) = (2 * band - first, 2 * low - second);
            return pick(value, band / sharpness, low);
        });
    }
}
