namespace Pelmora.Sounds;

/// <summary>A stretch of sound. Recipes make some, shape them, and add them up: <c>body + click.At(0.02) * 0.5</c>.</summary>
sealed class Wave(double[] samples)
{
    public const int Rate = 48000;

    public double[] Samples => samples;

    public double Seconds => (double)samples.Length / Rate;

    /// <summary>The same wave at full loudness: its highest peak is 1.</summary>
    public Wave Full => this * (1 / samples.Max(Math.Abs));

    /// <summary>Computes each moment from its time in seconds.</summary>
    public static Wave Of(double seconds, Func<double, double> at)
    {
        var samples = new double[(int)Math.Round(seconds * Rate)];
        for (var i = 0; i < samples.Length; i++) samples[i] = at((double)i / Rate);
        return new(samples);
    }

    /// <summary>Changes each moment, given its value and its time in seconds.</summary>
    public Wave Map(Func<double, double, double> change) => new([.. samples.Select((value, i) => change(value, (double)i / Rate))]);

    /// <summary>The same wave, but later.</summary>
    public Wave At(double seconds) => new([.. new double[(int)Math.Round(seconds * Rate)], .. samples]);

    public static Wave operator *(Wave wave, double loudness) => wave.Map((value, _) => value * loudness);

    /// <summary>Both waves at once, for as long as the longer one lasts.</summary>
    public static Wave operator +(Wave a, Wave b)
    {
        var (longer, shorter) = a.Samples.Length > b.Samples.Length ? (a.Samples, b.Samples) : (b.Samples, a.Samples);
        var sum = longer.ToArray();
        for (var i = 0; i < shorter.Length; i++) sum[i] += shorter[i];
        return new(sum);
    }
}
