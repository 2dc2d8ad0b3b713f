namespace Pelmora.Sounds;

/// <summary>The small wooden room in which all sounds are heard.</summary>
static class Room
{
    const double Fade = 0.45;
    const double Softness = 0.35;

    /// <summary>Eight ways between the walls, in samples; without a common factor, so that no pitch stands out.</summary>
    static readonly int[] ways = [367, 479, 607, 743, 887, 1049, 1223, 1433];

    /// <summary>Adds the echoes of the room, which last on after the wave's end.</summary>
    public static Wave InRoom(this Wave wave, double loudness)
    {
        var walls = ways.Select(way => new double[way]).ToArray();
        var dulled = new double[ways.Length];
        var i = 0;
        return wave + Wave.Of(wave.Seconds + Fade, _ =>
        {
            for (var w = 0; w < ways.Length; w++) dulled[w] += (walls[w][i % ways[w]] - dulled[w]) * (1 - Softness);
            var heard = dulled.Sum();
            var dry = i < wave.Samples.Length ? wave.Samples[i] : 0;
            for (var w = 0; w < ways.Length; w++)
                walls[w][i % ways[w]] = dry + (dulled[w] - heard * 2 / ways.Length) * Math.Pow(10, -3 * ways[w] / (Fade * Wave.Rate));
            i++;
            return heard * loudness / ways.Length;
        });
    }
}
