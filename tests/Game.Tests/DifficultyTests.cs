using Pelmora.Bench;
using Pelmora.Game;

namespace Game.Tests;

/// <summary>Guards the curve coarsely; <c>bench -- players</c> shows it.</summary>
public sealed class DifficultyTests : IDisposable
{
    const int Tries = 8;

    readonly Headless app = new();

    public DifficultyTests() => AppScenes.AddAll();

    public void Dispose() => app.Dispose();

    [Fact]
    public void The_first_stages_teach_and_soon_nobody_gets_on_without_looking()
    {
        Assert.Equal(0, Failures([1, 2], seed => new AimingPlayer(seed, error: 0.12f)));
        foreach (var pause in new[] { 0.15f, 0.25f, 0.4f, 0.7f }) Assert.InRange(Failures([3, 4], seed => new BlindPlayer(seed, pause)), Tries, 2 * Tries);
    }

    [Fact]
    public void Who_aims_well_gets_far_but_not_for_ever()
    {
        int[] early = [3, 6, 9, 12, 15], late = [41, 44, 47, 50, 53];
        Assert.InRange(Failures(early, seed => new AimingPlayer(seed, error: 0.05f)), 0, 5);
        Assert.InRange(Failures(late, seed => new AimingPlayer(seed, error: 0.05f)), 2, 20);
    }

    [Fact]
    public void Every_rim_leaves_room_for_all_knives_and_no_apple_lies_on_a_knife()
    {
        for (var stage = 1; stage <= StageTable.Count; stage++)
        {
            var (_, _, knives, rims) = StageTable.At(stage, drawn: 0);
            foreach (var rim in rims)
            {
                Assert.InRange(rim.KnifeAngles.Count + knives, 5, 15);
                Assert.All(rim.KnifeAngles, knife => Assert.True(Between(knife, 90) > 30, $"Stage {stage}: the first knife would hit one."));
                Assert.All(rim.AppleAngles, apple => Assert.All(rim.KnifeAngles, knife => Assert.True(Between(knife, apple) >= 15)));
            }
        }
    }

    static float Between(float angle, float other) => MathF.Abs(MathF.IEEERemainder(angle - other, 360));

    int Failures(int[] stages, Func<int, SimulatedPlayer> player) =>
        stages.Sum(stage => Enumerable.Range(0, Tries).Count(seed => !Try.At(stage, player(seed), app).IsCleared));
}
