/*
 * Builds the sounds for rewards and menus out of the shared sources, instruments and things.
 * Program joins All with the list in GameSounds, calls Finish on each entry and saves it under its
 * Name, so a name used twice would overwrite a file. Finish sets the peak from Decibels, so
 * factors inside a recipe only balance its parts against each other.
 */
namespace Pelmora.Sounds;

/// <summary>Points, cash-out and the windows around the game.</summary>
static class RewardSounds
{
    /// <summary>
    /// Seconds cuts or pads the wave: the four bells of "game-reward-panel-appear" ring with their
    /// echo until about 1.18 seconds, but the file stops at 0.7 and fades from 0.56.
    /// </summary>
    public static Sound[] All =>
    [
        new("ui-button-1", 0.08, -8, Pop(A(5))),
        new("ui-button-7", 0.08, -8, Pop(D(5)) + Tick(A(5)) * 0.4),
        new("ui-switch", 0.08, -9, Tick(C(5)) + Tick(G(5)).At(0.03)),
        new("ui-alert", 0.45, -10, Run(0.1, note => Bell(0.34, note), G(5), C(6)).InRoom(0.3)),
        new("play-button", 0.25, -6, (Pop(G(5)) + Run(0.05, note => Bell(0.2, note), C(5), G(5)).At(0.02) * 0.7).InRoom(0.25)),
        new("cash-out-button", 0.3, -6, (Pop(G(5)) + Coin(0.25).At(0.05) * 0.6).InRoom(0.25)),

        new("clouds", 0.8, -18, Whoosh(0.78, 0.3).LowPass(500)),

        new("tick", 0.04, -9, Tick(C(6))),
        new("coin", 0.2, -11, Coin(0.19)),
        new("apply-multiplier", 0.5, -7, Stamp.InRoom(0.35)),
        new("game-reward-panel-appear", 0.7, -9, Appear(C(5), E(5), G(5), C(6)).InRoom(0.35)),
        new("party-power-panel-appear", 0.5, -11, Appear(A(4), E(5)).InRoom(0.35)),
        new("party-power-explosion", 0.6, -7, PowerSpent.InRoom(0.35)),
        new("confetti-explosion", 1.2, -5, Confetti.InRoom(0.35)),

        new("on-cash-out", 0.9, -8, Register.InRoom(0.35)),
        new("on-cash-out-complete", 1.6, -7, PaidOut.InRoom(0.4)),
        new("splash", 0.9, -5, Logo.InRoom(0.4)),
    ];

    /// <summary>
    /// Run scales its mix to a peak of 1, so two notes or four keep the same balance with the
    /// whoosh.
    /// </summary>
    static Wave Appear(params double[] notes) =>
        Whoosh(0.22, 0.1) * 0.5 + Run(0.05, note => Bell(0.5, note), notes).At(0.08);

    /// <summary>Winds up, then comes down on the points.</summary>
    static Wave Stamp =>
        Tone(0.14, new(C(4), C(6), 0.3), 0.5).LowPass(2500).Swell(0.11) * 0.3
        + (Drum(0.2, 110) * 0.7 + Run(0.008, note => Bell(0.36, note), C(5), G(5), C(6), E(6))).At(0.12);

    static Wave PowerSpent =>
        Burst(0.2) + Run(0.045, note => Bell(0.35, note), C(6), A(5), G(5), E(5)).At(0.03) * 0.5;

    /// <summary>
    /// The crackle would last until 1.44 seconds; the entry's length of 1.2 cuts it, fading from
    /// 0.96.
    /// </summary>
    static Wave Confetti =>
        Burst(0.35)
        + Crackle(1.4, 400, 3).BandPass(new(5500, 2500, 1), 0.8).Swell(0.1).At(0.04) * 0.4
        + Run(0.06, note => Bell(0.3, note), G(6), C(6), E(6), A(5), D(6), G(5), C(6)).At(0.12) * 0.2;

    /// <summary>A drawer springs open, its bell rings, coins settle.</summary>
    static Wave Register =>
        Tick(G(4)) * 0.5 + Noise(0.07).BandPass(2200).Swell(0.04).At(0.02) * 0.2 + Knock(230).At(0.06) * 0.6
        + Run(0.01, note => Bell(0.7, note), C(6), E(6), G(6)).At(0.13)
        + Coins(5).At(0.3) * 0.3;

    /// <summary>
    /// The bells climb until 0.27, then horns and bells land together at 0.38. The last of the
    /// twelve coins starts at 1.16, early enough to ring out within 1.6 seconds.
    /// </summary>
    static Wave PaidOut =>
        Run(0.09, note => Bell(0.7, note), C(5), E(5), G(5), C(6)) * 0.6
        + (Run(0, note => Brass(0.9, note), C(4), G(4), C(5)) * 0.5 + Run(0.006, note => Bell(1.1, note), C(5), G(5), E(6), G(6))).At(0.38)
        + Coins(12).At(0.5) * 0.25;

    /// <summary>
    /// The array only sets how many coins fall, as its zeros are ignored as pitches. A count of 0
    /// would throw, because Run cannot mix an empty list.
    /// </summary>
    static Wave Coins(int count) => Run(0.06, _ => Coin(0.2), new double[count]);

    /// <summary>A knife flies in, sticks, and the name shines.</summary>
    static Wave Logo =>
        Whoosh(0.16, 0.11) * 0.5
        + (Thock(1, 1) * 0.8 + Steel(0.3, 2100) * 0.15 + Run(0.03, note => Bell(0.75, note), C(5), G(5), C(6), E(6)) * 0.8).At(0.13);
}
