namespace Velkard;

/// <summary>
/// Brings in the target of a stage: every fifth is a boss. The first stages have a target each; later ones draw any of the late targets,
/// and take more knives.
/// </summary>
sealed class TargetSupply(SceneObject place, IReadOnlyList<Template<Circle>> targets, IReadOnlyList<Foods> foods, Bosses[] bosses)
{
    const int StagesToBoss = GamePlayManager.StagesToBoss, LastPlannedStage = 50, FirstRandomTarget = 11, MoreKnivesLater = 2;
    const float FirstScale = 0.2f, GrowTime = 0.3f;

    /// <summary>The name of the boss that is on screen or was last, as "Boss : Name".</summary>
    public string BossName { get; private set; } = "";

    /// <summary>The boss who is announced; none once he is there.</summary>
    public Bosses? Announced { get; private set; }

    /// <summary>Whether a stage has a boss.</summary>
    public static bool IsBoss(int stage) => stage % StagesToBoss == 0;

    /// <summary>Chooses the boss of a stage before he comes.</summary>
    public void Announce(int stage) => Announced = BossOf(stage);

    /// <summary>Brings it in, growing.</summary>
    public Circle Bring(int stage)
    {
        var (template, food) = IsBoss(stage) ? (NextBoss(stage), null) : (TargetOf(stage), foods[Chance.Int(0, foods.Count)]);
        var target = template.Spawn(place, at: place.Position, set: circle =>
        {
            circle.circleScale = MathF.Min(1, GameManager.ScreenWidth / 2 / circle.Get<SpriteRenderer>()!.Sprite!.Size.X);
            if (food is not null) circle.InitCircle(food.FoodSprite, food.FoodParticles);
            if (stage > LastPlannedStage) circle.totalKnife += MoreKnivesLater;
        });
        target.Object.ScaleTo(target.circleScale, GrowTime, Ease.OutBack, from: FirstScale).Play();
        return target;
    }

    Template<Circle> TargetOf(int stage) => targets[stage <= LastPlannedStage ? stage - 1 : Chance.Int(FirstRandomTarget, targets.Count - 1)];

    Template<Circle> NextBoss(int stage)
    {
        var boss = Announced ?? BossOf(stage);
        Announced = null;
        BossName = $"Boss : {boss.Bossname}";
        return boss.BossTemplate;
    }

    Bosses BossOf(int stage)
    {
        var turn = stage / StagesToBoss - 1;
        return bosses[turn < bosses.Length ? turn : Chance.Int(0, bosses.Length)];
    }
}
