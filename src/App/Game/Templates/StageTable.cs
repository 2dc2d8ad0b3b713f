using static Pelmora.Game.Rims;
using static Pelmora.Game.Turns;

namespace Pelmora.Game;

/// <summary>What awaits the player at a stage.</summary>
/// <param name="Turn">How the target turns.</param>
/// <param name="Pace">How fast it does so; below zero, the other way round.</param>
/// <param name="Knives">How many knives it takes.</param>
/// <param name="Rims">What may sit on it from the start.</param>
sealed record Challenge(RotationVariation[] Turn, float Pace, int Knives, LevelVariation[] Rims);

/// <summary>
/// The stages from easy to hard; each fifth is a boss. <c>bench -- players</c> shows how often they beat whom: look at it after every
/// change, for a turn that seems harmless can be hard among many knives. Steady turns and swings part good aim from bad; jerks beat both alike,
/// so they stay slow. The second stage after a boss is a rest, and the place for a new turn.
/// </summary>
static class StageTable
{
    // Later targets take two knives more than their row says, and turn slower in return.
    const int FirstOfLater = 41;
    const float LaterPace = 0.9f;

    static readonly Challenge[] rows =
    [
        new(Steady, 0.9f, 7, Apples),
        new(Breath, -0.9f, 8, Apples),
        new(Wave, 0.9f, 9, FourKnives),
        new(Turnabout, -1.2f, 8, FourKnives),
        new(Swing, 0.9f, 10, ThreeKnives),

        new(Steady, -1.8f, 9, TwoKnives),
        new(StopAndGo, 1.8f, 8, FourKnives),
        new(Sprint, -1.5f, 8, FiveKnives),
        new(Steady, 2.1f, 8, ThreeKnives),
        new(Swing, -1.2f, 10, TwoKnives),

        new(Sprint, 1.5f, 10, FourKnives),
        new(Stumble, -1.1f, 8, FiveKnives),
        new(Steady, 2.2f, 9, ThreeKnives),
        new(Steady, -2.5f, 9, TwoKnives),
        new(Swing, 1.2f, 10, TwoKnives),

        new(Steady, -2.2f, 9, ThreeKnives),
        new(Detour, 1.1f, 10, ThreeKnives),
        new(Sprint, -1.5f, 10, FiveKnives),
        new(Steady, 2.5f, 9, TwoKnives),
        new(Swing, -1, 10, FourKnives),

        new(Steady, 3.2f, 8, TwoKnives),
        new(Wave, -1.1f, 10, FourKnives),
        new(Sprint, 1.5f, 10, FiveKnives),
        new(Steady, -2.9f, 8, ThreeKnives),
        new(Swing, 1.2f, 9, FourKnives),

        new(Steady, -2.5f, 9, TwoKnives),
        new(Breath, 1.3f, 10, ThreeKnives),
        new(Sprint, -1.6f, 10, ThreeKnives),
        new(Steady, 3.2f, 8, TwoKnives),
        new(Swing, -1.6f, 8, ThreeKnives),

        new(Steady, 2.9f, 8, ThreeKnives),
        new(StopAndGo, -1.8f, 8, FiveKnives),
        new(Sprint, 1.5f, 10, FiveKnives),
        new(Steady, -3.6f, 8, TwoKnives),
        new(Swing, 1.4f, 8, FourKnives),

        new(Steady, -2.5f, 10, TwoKnives),
        new(Detour, 1.1f, 10, ThreeKnives),
        new(Stumble, -1.1f, 8, FiveKnives),
        new(Steady, 3.2f, 8, ThreeKnives),
        new(Swing, -1.2f, 10, FourKnives),

        new(Steady, 3.2f, 8, ThreeKnives),
        new(Turnabout, -1.2f, 10, FourKnives),
        new(Sprint, 1.5f, 10, FiveKnives),
        new(Steady, -2.9f, 8, FourKnives),
        new(Swing, 1.3f, 8, FourKnives),

        new(Steady, -2.9f, 8, FourKnives),
        new(StopAndGo, 1.8f, 8, FiveKnives),
        new(Steady, 3.6f, 8, ThreeKnives),
        new(Steady, -3.2f, 8, FourKnives),
        new(Swing, 1.4f, 8, FourKnives),
    ];

    /// <summary>How many stages have a row of their own.</summary>
    public static int Count => rows.Length;

    /// <summary>The challenge of a stage. Beyond the last row the hardest ones return.</summary>
    /// <param name="stage">The stage, from 1.</param>
    /// <param name="drawn">The place that chance has drawn for a stage beyond the last row.</param>
    public static Challenge At(int stage, int drawn)
    {
        if (stage <= Count) return rows[stage - 1];
        var later = rows[FirstOfLater - 1 + drawn % (Count - FirstOfLater + 1)];
        return later with { Pace = later.Pace * LaterPace };
    }
}
