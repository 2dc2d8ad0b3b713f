namespace Pelmora.Sounds;

/// <summary>A recipe's result: the file's name, its length, how loud its peak is in decibels (0 is the most a file can hold), and the wave.</summary>
record Sound(string Name, double Seconds, double Decibels, Wave Wave)
{
    /// <summary>The mixer fades every sound in over this time. Starting later than that keeps the attack crisp.</summary>
    const double Lead = 0.002;

    /// <summary>Whether the end runs into the beginning. Otherwise what is too long fades out.</summary>
    public bool Loops { get; init; }

    /// <summary>Brings the wave to its length and loudness.</summary>
    public Wave Finish()
    {
        var wave = Wave.HighPass(35).At(Lead);
        var samples = new double[(int)Math.Round(Seconds * Wave.Rate)];
        for (var i = 0; i < wave.Samples.Length; i++)
            if (Loops || i < samples.Length) samples[i % samples.Length] += wave.Samples[i];
        var cut = new Wave(samples);
        if (!Loops) cut = cut.Map((value, time) => value * Math.Min(1, (Seconds - time) / (Seconds * 0.2)));
        return cut.Full * Math.Pow(10, Decibels / 20);
    }
}
