namespace Pelmora.Sounds;

/// <summary>What things sound like that more than one recipe uses.</summary>
static class Things
{
    /// <summary>A soft bubble that bursts upwards.</summary>
    public static Wave Pop(double pitch) =>
        Tone(0.07, new(pitch * 0.6, pitch * 1.2, 0.03)).Fall(0.002) + Noise(0.005).BandPass(pitch * 4).Fall() * 0.15;

    /// <summary>A short click with a pitch.</summary>
    public static Wave Tick(double pitch) =>
        Ring(0.05, pitch, 0.5, 1, 2.6) + Noise(0.004).HighPass(3000).Fall() * 0.25;

    /// <summary>A knuckle on a wooden door.</summary>
    public static Wave Knock(double pitch) =>
        Ring(0.09, new(pitch * 1.5, pitch, 0.02), 0.6, 1, 2.3, 3.9) + Noise(0.01).LowPass(1500).Fall() * 0.4;

    /// <summary>A blade in the air, nearest at <paramref name="peak"/>.</summary>
    public static Wave Whoosh(double seconds, double peak) =>
        Noise(seconds).BandPass(new(900, 3200, peak * 3), 2.5).Swell(peak)
        + Noise(seconds, 2).BandPass(new(3000, 7500, peak * 3), 1.5).Swell(peak * 1.2) * 0.4;

    /// <summary>A blade that sinks into something firm and juicy.</summary>
    public static Wave Thock(double size, int seed) =>
        (Ring(0.14, new(430 / size, 170 / size, 0.025), 0.6, 1, 2.3, 3.7)
        + Noise(0.015, seed).LowPass(3500 / size).Fall() * 0.4
        + Noise(0.08, seed + 10).BandPass(new(600 / size, 1800 / size, 0.05), 2).Swell(0.012).At(0.01) * 0.3).Drive(2);

    public static Wave Coin(double seconds) =>
        Ring(seconds, E(6), 0.6, 1, 2.67, 4.1) * 0.5 + Ring(seconds, C(7), 0.5, 1, 1.5, 2.7).At(0.012);

    /// <summary>Air that bursts out of a paper bag.</summary>
    public static Wave Burst(double seconds) =>
        Noise(seconds).LowPass(new(9000, 600, seconds * 0.6)).Fall(0.001) + Ring(0.15, new(400, 110, 0.05), 0.5, 1, 1.6) * 0.7;
}
