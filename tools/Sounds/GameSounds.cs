namespace Pelmora.Sounds;

/// <summary>Knives, targets and the shop.</summary>
static class GameSounds
{
    /// <summary>The notes of the hits in a target, from the first to the twelfth.</summary>
    static readonly double[] climb = [C(5), D(5), E(5), G(5), A(5), C(6), D(6), E(6), G(6), A(6), C(7), D(7)];

    /// <summary>For how long a boss holds out after his last knife.</summary>
    const double LastStand = 0.45;

    public static Sound[] All =>
    [
        .. climb.Select((note, i) => new Sound($"wood-hit-{i + 1}", 0.25, -5, Hit(note, i % 3 + 1).InRoom(0.3))),
        new("target", 0.15, -12, Pop(C(5)).InRoom(0.3)),
        new("next-level", 0.7, -12, NextLevel.InRoom(0.35)),
        new("throw", 0.12, -11, Whoosh(0.118, 0.018)),
        new("last-hit", 0.6, -3, LastHit.InRoom(0.35)),
        new("knife-clash", 0.4, -6, Clash.InRoom(0.3)),
        new("apple", 0.2, -5, Bite.InRoom(0.2)),

        new("boss-1", 1.5, -3, ShortLong.InRoom(0.4)),
        new("boss-2", 1.5, -3, ShortShortLong.InRoom(0.4)),
        new("boss-beaten", 1.8, -2, BossBeaten.InRoom(0.4)),
        new("thud", 0.5, -3, Thud.InRoom(0.3)),
        new("triumph", 1.7, -5, Triumph.InRoom(0.4)),
        new("defeat", 1.2, -11, Defeat.InRoom(0.4)),
        new("timer", 1, -4, Tick(G(5)).At(0.01) + Tick(E(5)).At(0.51) * 0.8),
        new("gift", 1.2, -9, Gift.InRoom(0.4)),

        new("button", 0.08, -8, Pop(G(5))),
        new("unlock", 0.8, -8, Fanfare.InRoom(0.4)),
        new("unlocked-knife", 0.25, -9, Drawn.InRoom(0.3)),
        new("locked", 0.2, -5, Knock(230) + Knock(190).At(0.09)),
        new("confirm", 0.3, -11, (Tick(G(5)) * 0.6 + Bell(0.3, C(6)).At(0.05)).InRoom(0.3)),
    ];

    /// <summary>A knife sticks, and a note tells how far the player is.</summary>
    static Wave Hit(double note, int seed) => Thock(1, seed) + Ring(0.22, note, 0.3, 1, 4) * 0.4;

    /// <summary>The target breaks, and it was worth it.</summary>
    static Wave LastHit =>
        (Thock(1.15, 1) + Crackle(0.3, 500, 5).BandPass(new(3000, 1000, 0.2)).Swell(0.02) * 0.7).Drive(1.5)
        + Run(0.012, note => Bell(0.6, note), C(5), G(5), C(6), E(6)).At(0.03) * 0.8;

    /// <summary>Something springs up and says: on we go.</summary>
    static Wave NextLevel =>
        Whoosh(0.2, 0.08) * 0.3 + Run(0.07, note => Bell(0.45, note), G(4), C(5), E(5), G(5)).At(0.04);

    static Wave Clash =>
        (Noise(0.02).HighPass(2500).Fall() * 0.3 + Steel(0.4, 1050) + Steel(0.3, 1530).At(0.04) * 0.4).Drive(2.5);

    static Wave Bite =>
        Noise(0.015).BandPass(2500).Fall() + Tone(0.05, new(500, 250, 0.03)).Fall() * 0.3
        + Crackle(0.15, 700, 4).BandPass(new(4500, 2000, 0.15), 0.8).Swell(0.025).At(0.01) * 0.9;

    static Wave ShortLong => Threat(0.27, G(2)) * 0.7 + Threat(1.2, A(2)).At(0.28);

    static Wave ShortShortLong => Run(0.16, note => Threat(0.15, note), A(2), A(2)) * 0.7 + Threat(1.15, C(3)).At(0.32);

    /// <summary>Drum and horns: too few notes to say whether it ends well.</summary>
    static Wave Threat(double seconds, double root) =>
        Drum(seconds, 70) + Run(0.007, note => Brass(seconds, note), root, root * 1.5, root * 2, root * 4).Drive(1.7);

    /// <summary>The last blow; he strains and cracks until he goes up with a bang, and bells ask for the fanfare that follows.</summary>
    static Wave BossBeaten =>
        ((Thock(1.3, 1) + Drum(0.3, 130) * 0.6).Drive(2) * 0.8 + Strain * 0.45
        + (Bang + Run(0.06, note => Bell(1.7, note), G(4), D(5), G(5), D(6), G(6)).At(0.04) * 0.5).At(LastStand)).Drive(1.5);

    static Wave Bang =>
        (Drum(0.9, 55) * 0.5 + Drum(0.6, 135) + Burst(0.9) + Crackle(1.1, 350, 6).BandPass(new(4000, 1500, 0.8), 0.8).Swell(0.06) * 0.5).Drive(4);

    /// <summary>A voice that climbs two octaves while things snap ever faster.</summary>
    static Wave Strain =>
        Tone(LastStand, new(G(3), G(5), 2 * LastStand), 0.9).LowPass(new(900, 5000, LastStand), 0.9).Swell(LastStand * 0.95)
        + Crackle(LastStand, 250, 2).BandPass(new(1500, 5000, LastStand)).Swell(LastStand * 0.9) * 0.8;

    /// <summary>Something heavy and juicy comes down; the smaller drum is for loudspeakers that have no bass.</summary>
    static Wave Thud => (Drum(0.45, 48) * 0.6 + Drum(0.35, 130) + Thock(0.9, 4)).Drive(2);

    /// <summary>Horns run up while the score counts, and stand on the top when it has.</summary>
    static Wave Triumph =>
        Run(0.1, note => Brass(0.13, note), G(4), G(4), C(5), E(5)).At(0.09) * 0.5
        + (Drum(0.5, 70) * 0.5 + Run(0, note => Brass(1, note), C(4), G(4), C(5), E(5), G(5)).Drive(1.5) + Run(0.04, note => Bell(0.9, note), C(6), E(6), G(6), C(7)) * 0.4).At(0.5);

    /// <summary>Three steps down, each wearier; the last one sinks.</summary>
    static Wave Defeat =>
        Sigh(0.3, G(4), G(4)) * 0.8 + Sigh(0.3, E(4), E(4)).At(0.2) * 0.8 + Sigh(0.8, D(4), C(4)).At(0.4) + Drum(0.6, 55).At(0.4) * 0.4;

    /// <summary>A soft horn that lets its note go.</summary>
    static Wave Sigh(double seconds, double pitch, double end) =>
        (Tone(seconds, new(pitch, end, seconds * 1.5), 0.6).LowPass(new(1800, 700, seconds)) + Ring(seconds, new(pitch, end, seconds * 1.5), 0.4, 1, 4) * 0.5).Hold(0.02, seconds * 0.8);

    static Wave Gift =>
        Run(0.08, note => Bell(0.6, note), C(5), D(5), E(5), G(5), A(5), C(6), E(6))
        + Bell(0.7, G(6)).At(0.56) * 0.4 + Crackle(0.9, 60, 7).HighPass(6000).Swell(0.5).At(0.2) * 0.1;

    static Wave Fanfare =>
        Run(0.1, note => Brass(0.13, note), G(4), G(4)) * 0.6
        + (Run(0, note => Brass(0.58, note), C(4), G(4), C(5), E(5)).Drive(1.5) + Bell(0.58, C(6)) * 0.3).At(0.2);

    /// <summary>A knife leaves its sheath.</summary>
    static Wave Drawn =>
        Noise(0.1).BandPass(new(2500, 9000, 0.1), 3).Swell(0.05) * 0.5 + Steel(0.35, 2100).At(0.03);
}
