namespace Pelmora.Game;

/// <summary>The targets: what all have in common, and those of the stages between the bosses.</summary>
static class TargetTable
{
    const float Apples = 0.6f;

    /// <summary>The targets by stage; those at the places of the boss stages are never asked for on the way up.</summary>
    public static readonly Template<Circle>[] All = [.. Enumerable.Range(0, StageTable.Count - 1).Select(place => new Template<Circle>(() => BuildFood(place)))];

    static SceneObject BuildFood(int place)
    {
        var target = Build("Target", FoodTable.First, place, Apples, FoodTable.All[0].FoodParticles);
        target.Add(new ArrivalSound());
        return target;
    }

    /// <summary>Builds a target for the current stage.</summary>
    /// <param name="name">The name of the object.</param>
    /// <param name="art">The file of its picture.</param>
    /// <param name="place">Its place among those that chance draws from.</param>
    /// <param name="apples">The chance that there are apples on it.</param>
    /// <param name="burst">What it bursts into.</param>
    public static SceneObject Build(string name, string art, int place, float apples, Template burst)
    {
        var (turn, pace, knives, rims) = StageTable.At(Math.Max(GameManager.Stage, 1), place);
        return new(name)
        {
            Tag = "Wood",
            Components =
            [
                new SpriteRenderer { Sprite = Sprites.Target(art), Order = 10 },
                new CircleCollider { Radius = Sprites.TargetWidth / 2 },
                new Circle
                {
                    totalKnife = knives, RandomRotation = turn.At(pace), RandomLevels = [.. rims.Select(rim => rim with { applePosibility = apples })],
                    hitParticle = Effects.Hit, splashParticle = Effects.Splash, WoodSplatParticle = burst,
                    woodHitSfx = Sounds.WoodHits, LasthitSfx = Sounds.LastHit,
                },
            ],
        };
    }
}
