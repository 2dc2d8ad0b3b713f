namespace Pelmora.Sounds;

/// <summary>What becomes a file: its name, its length, how loud its peak is (0 decibels is the most a file can hold), and the wave.</summary>
record Sound(string Name, double Seconds, double Decibels, Wave Wave)
{
    /// <summary>The mixer fades every sound in over this time. Starting later than that keeps the attack crisp.</summary>
    const double Lead = 0.002;

    /// <summary>Brings the wave to its length and loudness. What is still heard in the last fifth fades out.</summary>
    public Wave Finish()
    {
        var samples = Wave.HighPass(35).At(Lead).Samples;
        Array.Resize(ref samples, (int)Math.Round(Seconds * Wave.Rate));
        var level = Math.Pow(10, Decibels / 20);
        return new Wave(samples).Map((value, time) => value * Math.Min(1, (Seconds - time) / (Seconds / 5))).Full * level;
    }
}
