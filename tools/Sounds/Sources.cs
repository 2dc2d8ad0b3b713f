namespace Pelmora.Sounds;

/// <summary>What every sound starts from. All last as long as told, at full loudness.</summary>
static class Sources
{
    /// <summary>A steady tone: pure at a <paramref name="brightness"/> of 0, buzzing like a string or a horn towards 1.</summary>
    public static Wave Tone(double seconds, Glide pitch, double brightness = 0)
    {
        var turn = 0.0;
        return Wave.Of(seconds, time =>
        {
            var (sin, cos) = Math.SinCos(turn);
            turn = (turn + pitch.At(time) * Math.Tau / Wave.Rate) % Math.Tau;
            // All overtones at once: the k-th has the loudness brightness^(k-1) / k, so none reaches the limit of the rate.
            return brightness == 0 ? sin : Math.Atan(brightness * sin / (1 - brightness * cos)) / brightness;
        });
    }

    /// <summary>A hiss; each <paramref name="seed"/> gives another, and always the same.</summary>
    public static Wave Noise(double seconds, int seed = 1)
    {
        var random = new Random(seed);
        return Wave.Of(seconds, _ => random.NextDouble() * 2 - 1);
    }

    /// <summary>Tiny snaps at random moments, some loud and most soft, as of crisp things that break.</summary>
    public static Wave Crackle(double seconds, double snapsPerSecond, int seed = 1)
    {
        var random = new Random(seed);
        var snap = 0.0;
        return Wave.Of(seconds, _ =>
        {
            if (random.NextDouble() < snapsPerSecond / Wave.Rate) snap = Math.Pow(random.NextDouble(), 2);
            snap *= 0.985;
            return snap * (random.NextDouble() * 2 - 1);
        });
    }
}
