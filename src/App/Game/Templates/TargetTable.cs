using static Pelmora.Game.Rims;
using static Pelmora.Game.Turns;

namespace Pelmora.Game;

/// <summary>The targets of the stages between the bosses, from easy to hard.</summary>
static class TargetTable
{
    const int StagesInBlock = 5, Last = 49;

    // Each line is for the four stages before a boss: how their targets turn, one after the other, and what may sit on the rims.
    static readonly (RotationVariation[][] Turns, LevelVariation[] Rims, int Knives, float Apples)[] blocks =
    [
        ([Slow, Back, Steady, Wave], [OneApple, TwoApples], 5, 0.7f),
        ([Back, Wave, Turnabout, Steady], [TwoApples, TwoKnives], 5, 0.6f),
        ([Steady, Turnabout, StopAndGo, Wave], [TwoApples, TwoKnives], 6, 0.5f),
        ([StopAndGo, Wave, FastBack, Turnabout], [ThreeApples, TwoKnives, ThreeKnives], 6, 0.5f),
        ([Turnabout, FastBack, StopAndGo, Sprint], [TwoKnives, ThreeKnives], 6, 0.5f),
        ([FastBack, Sprint, Hitch, StopAndGo], [TwoKnives, ThreeKnives], 7, 0.5f),
        ([Sprint, Hitch, Ticks, FastBack], [ThreeKnives, FourKnives], 7, 0.5f),
        ([Hitch, Ticks, Swing, Sprint], [ThreeKnives, FourKnives], 7, 0.5f),
        ([Ticks, Swing, Sprint, Whirl], [FourKnives, FiveKnives], 7, 0.5f),
        ([Swing, Whirl, Hitch, Whirl], [FourKnives, FiveKnives, TwoGroups], 8, 0.5f),
    ];

    /// <summary>The targets by stage; those at the places of the boss stages are never asked for on the way up.</summary>
    public static readonly Template<Circle>[] All = [.. Enumerable.Range(0, Last).Select(Target)];

    static Template<Circle> Target(int index)
    {
        var (turns, rims, knives, apples) = blocks[index / StagesInBlock];
        var turn = turns[Math.Min(index % StagesInBlock, turns.Length - 1)];
        LevelVariation[] levels = [.. rims.Select(rim => rim with { applePosibility = apples })];
        return new(() => Build("Target", FoodTable.First, turn, levels, knives, FoodTable.Burst("watermelon")));
    }

    /// <summary>Builds a target from what all have in common, bosses included.</summary>
    public static SceneObject Build(string name, string art, RotationVariation[] turn, LevelVariation[] rims, int knives, Template burst) => new(name)
    {
        Tag = "Wood",
        Components =
        [
            new SpriteRenderer { Sprite = Sprites.Target(art), Order = 10 },
            new CircleCollider { Radius = Sprites.TargetWidth / 2 },
            new Circle
            {
                totalKnife = knives, RandomRotation = turn, RandomLevels = rims,
                hitParticle = Effects.Hit, splashParticle = Effects.Splash, WoodSplatParticle = burst,
                woodHitSfx = Sounds.WoodHits, LasthitSfx = Sounds.LastHit,
            },
        ],
    };
}
