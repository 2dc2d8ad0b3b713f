namespace Pelmora.Sounds;

/// <summary>
/// How loud a wave is over its length. All begin and end in silence, so nothing clicks, and reach full loudness once, so
/// that recipes mix by plain proportions.
/// </summary>
static class Shapes
{
    /// <summary>Struck: there at once, then dying away over the whole length.</summary>
    public static Wave Fall(this Wave wave, double attack = 0.0005) => wave.Shape(time =>
        Math.Min(1, time / attack) * (Math.Exp(-5 * time / wave.Seconds) - Math.Exp(-5)));

    /// <summary>Passing by: comes gently, is loudest at <paramref name="peak"/>, and is gone sooner than it came.</summary>
    public static Wave Swell(this Wave wave, double peak) => wave.Shape(time =>
        time < peak ? Ease(time / peak) : Math.Pow(Ease((wave.Seconds - time) / (wave.Seconds - peak)), 2));

    /// <summary>Blown: rises, stays a little under its start, and is let go.</summary>
    public static Wave Hold(this Wave wave, double attack, double release) => wave.Shape(time =>
        Ease(time / attack) * Ease((wave.Seconds - time) / release) * (0.6 + 0.4 * Math.Exp(-time / 0.1)));

    /// <summary>Presses the loud parts together, which makes a sound fuller and adds some grit.</summary>
    public static Wave Drive(this Wave wave, double amount) => wave.Full.Map((value, _) => Math.Tanh(value * amount)).Full;

    static Wave Shape(this Wave wave, Func<double, double> loudness) => wave.Map((value, time) => value * loudness(time)).Full;

    static double Ease(double part) => Math.Pow(Math.Sin(Math.Clamp(part, 0, 1) * Math.PI / 2), 2);
}
