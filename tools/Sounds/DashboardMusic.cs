/*
 * Renders the looping track as one wave each time Whole is read. Each line of the bar table is
 * split into chord, groove and melody; at each of its eight places Accompany builds bass, guitar
 * and shaker, Marimba adds a note if one is written, and the local Add mixes the result into a
 * shared circular buffer. Scaling has to wait until all bars are in, since it depends on the peak
 * of the whole mix.
 */
namespace Pelmora.Sounds;

/// <summary>
/// The music between two games: a marimba hums to itself while a small guitar and a bass stroll along. It is a circle, so what still
/// rings at its end is heard at its beginning, and nobody hears the seam.
/// </summary>
static class DashboardMusic
{
    const double Beat = 0.5, Decibels = -10;

    // Every second eighth comes a little late, which gives the music its spring.
    const double Swing = 0.07;

    /// <summary>A line for each bar: its chord and its groove, then eight places for the melody. A dot lets the last note ring.</summary>
    static readonly string[] bars =
    [
        "C stroll  E5 .  G5 .  A5 G5 .  . ",
        "A stroll  E5 .  C5 .  D5 E5 .  . ",
        "D stroll  D5 .  E5 .  D5 C5 .  A4",
        "G turn    G4 .  A4 C5 D5 .  .  . ",

        "C stroll  E5 .  G5 .  A5 G5 .  C6",
        "A stroll  A5 .  G5 .  E5 .  .  . ",
        "D skip    D5 .  E5 G5 .  E5 D5 . ",
        "G turn    D5 .  C5 A4 G4 .  .  . ",

        "A skip    A5 .  .  G5 A5 .  C6 . ",
        "E skip    G5 .  .  E5 G5 .  .  . ",
        "D skip    A5 .  .  G5 E5 .  D5 . ",
        "G turn    G5 .  E5 .  D5 .  .  . ",

        "C stroll  E5 .  G5 .  A5 G5 .  . ",
        "A stroll  E5 .  C5 .  D5 E5 .  . ",
        "D skip    D5 .  E5 .  G5 .  A5 . ",
        "G pluck   G5 .  D5 .  .  .  .  . ",

        "A pluck   E5 .  .  .  .  .  D5 C5",
        "E pluck   D5 .  .  .  G4 .  .  . ",
        "A pluck   E5 .  .  .  .  .  G5 A5",
        "E pluck   G5 .  .  .  .  .  .  . ",

        "D pluck   A5 .  .  G5 .  .  E5 . ",
        "A pluck   C5 .  .  D5 .  .  E5 . ",
        "D stroll  D5 .  .  .  E5 .  D5 . ",
        "G turn    G4 .  .  .  A4 .  C5 D5",

        "C skip    E5 .  G5 .  A5 G5 E5 G5",
        "A skip    C6 .  A5 .  G5 E5 .  . ",
        "D skip    D5 .  E5 .  D5 C5 .  A4",
        "G turn    G4 A4 C5 D5 .  E5 D5 . ",

        "C skip    E5 .  G5 .  A5 C6 .  A5",
        "A stroll  G5 .  E5 .  C5 .  .  . ",
        "D stroll  D5 .  E5 G5 .  E5 D5 . ",
        "G pluck   D5 .  C5 A4 G4 .  A4 C5",
    ];

    public static Wave Whole
    {
        get
        {
            // Four beats of half a second make a bar of 2 seconds, so 32 bars give 64 seconds, or
            // 3,072,000 samples.
            var circle = new double[(int)(bars.Length * 4 * Beat * Wave.Rate)];
            for (var bar = 0; bar < bars.Length; bar++)
            {
                // Runs of spaces count as one, so the columns are free, but a bar needs ten words:
                // with fewer, the lookup of a melody place throws.
                var places = bars[bar].Split(' ', StringSplitOptions.RemoveEmptyEntries);
                var (chord, groove) = (ChordOf(places[0]), Groove.Of(places[1]));
                for (var eighth = 0; eighth < 8; eighth++)
                {
                    // An odd eighth is late by Swing beats: eighth 1 falls on beat 0.57 instead of
                    // 0.5, at 0.285 seconds instead of 0.25.
                    var start = (int)((bar * 4 + (eighth + eighth % 2 * Swing * 2) / 2.0) * Beat * Wave.Rate);
                    Add(Accompany(chord, groove, eighth), start);
                    if (places[eighth + 2] is not "." and var note) Add(Marimba(Pitch(note)) * (eighth % 4 == 0 ? 0.6 : 0.5), start);
                }
            }
            // Brings the peak of the sum to 1, then to about 0.316, which is -10 decibels.
            return new Wave(circle).Full * Math.Pow(10, Decibels / 20);

            void Add(Wave sound, int start)
            {
                var heard = sound.HighPass(50).InRoom(0.25).Samples;
                // The room is already in the samples, so echoes wrap round too: the last marimba
                // note starts near 63.8 seconds, sounds for 1.35 with its echo, and spills about
                // 1.1 seconds into the first bar.
                for (var i = 0; i < heard.Length; i++) circle[(start + i) % circle.Length] += heard[i];
            }
        }
    }

    static Wave Accompany(Chord chord, Groove groove, int eighth)
    {
        // The first and fifth places weigh more: the bass of "skip" plays at 0.5, 0.36, 0.42 and
        // 0.34.
        var bass = groove.Bass[eighth] switch
        {
            '1' => Bass(chord.Root) * (eighth == 0 ? 0.5 : 0.36),
            '5' => Bass(chord.Other) * (eighth == 4 ? 0.42 : 0.34),
            _ => Silence,
        };
        // A digit picks a string counted from 1, so '3' reads Above[2], and each chord must have
        // at least three notes there.
        var guitar = groove.Guitar[eighth] switch
        {
            'x' => Run(0.014, Guitar, chord.Above) * 0.38,
            >= '1' and <= '3' and var place => Guitar(chord.Above[place - '1']) * 0.3,
            _ => Silence,
        };
        // The switch binds tighter than the plus signs, so it chooses the shaker alone.
        return bass + guitar + groove.Shaker[eighth] switch { '.' => Shaker(eighth) * 0.05, 'o' => Shaker(eighth) * 0.1, _ => Silence };
    }

    static Wave Marimba(double pitch) => Ring(0.9, pitch, 0.22, 1, 4, 9.2) + Noise(0.006).LowPass(1800).Fall() * 0.08;

    static Wave Guitar(double pitch) => Tone(0.34, pitch, 0.55).LowPass(new(2600, 900, 0.2)).Fall(0.003);

    static Wave Bass(double pitch) => Tone(0.6, pitch, 0.6).LowPass(new(1400, 500, 0.2)).Fall(0.006);

    /// <summary>
    /// The seed follows the place in the bar, so neighbouring strokes differ while each bar repeats
    /// the same eight.
    /// </summary>
    static Wave Shaker(int eighth) => Noise(0.07, eighth + 1).BandPass(6800, 1.2).Swell(0.025);

    /// <summary>
    /// One zero sample adds nothing to a sum and does not lengthen it. Don't take its Full, which
    /// divides by the peak: the sixth place of "pluck" is silent in all three parts and would turn
    /// into NaN.
    /// </summary>
    static Wave Silence => new(new double[1]);

    static Chord ChordOf(string name) => name switch
    {
        "C" => new(C(3), G(2), E(4), G(4), C(5)),
        "A" => new(A(2), E(3), C(4), E(4), A(4)),
        "D" => new(D(3), A(2), D(4), E(4), A(4)),
        "E" => new(E(3), G(2), E(4), G(4), A(4)),
        "G" => new(G(2), D(3), D(4), G(4), A(4)),
        _ => throw new ArgumentException($"There is no chord {name}.", nameof(name)),
    };

    /// <summary>
    /// The second character is the octave as a single digit: "A5" becomes A(5), 880 hertz.
    /// </summary>
    static double Pitch(string note) => (note[0], note[1] - '0') switch
    {
        ('C', var octave) => C(octave),
        ('D', var octave) => D(octave),
        ('E', var octave) => E(octave),
        ('G', var octave) => G(octave),
        ('A', var octave) => A(octave),
        _ => throw new ArgumentException($"{note} is none of the five notes.", nameof(note)),
    };

    record Chord(double Root, double Other, params double[] Above);
}
