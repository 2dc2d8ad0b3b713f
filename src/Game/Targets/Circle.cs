namespace Velkard;

/// <summary>The turning target of a stage: takes the knives that reach it, and bursts with the last one.</summary>
public sealed class Circle : Component
{
    const float FirstDepth = -9.7f, HiddenDepth = -100, Bounce = 0.1f, BounceTime = 0.05f;

    // What makes a hit felt. It is over before the next knife can come, which therefore meets all where it belongs.
    const float Weight = 0.15f, Wobble = 9;

    const float FadeTime = 0.15f, Breath = 0.02f, TimeToNext = 1.5f, BurstGravity = 2.5f;
    const float AppleGap = 0.28f, AppleTurn = -90, KnifeGap = -0.14f, KnifeTurn = 90;

    static readonly Vector2 squash = new(1.04f, 0.95f);

    Timeline? fading, turning;

    /// <summary>How many knives the player must stick in the target.</summary>
    public int totalKnife { get; set; } = 5;

    /// <summary>The steps in which the target turns, again and again; it begins with the second one.</summary>
    public IReadOnlyList<RotationVariation> RandomRotation { get; init; } = [];

    /// <summary>What may sit on the target's rim: one of these is chosen by chance.</summary>
    public required IReadOnlyList<LevelVariation> RandomLevels { get; init; }

    /// <summary>What is seen where a knife sticks.</summary>
    public Template? hitParticle { get; init; }

    /// <summary>What is seen around the target at each knife but the last.</summary>
    public Template? splashParticle { get; init; }

    /// <summary>What the target bursts into.</summary>
    public Template? WoodSplatParticle { get; set; }

    /// <summary>The sounds of a knife that sticks, heard in turns.</summary>
    public IReadOnlyList<SoundClip> woodHitSfx { get; init; } = [];

    /// <summary>The sound of the last knife, with which the target bursts.</summary>
    public SoundClip? LasthitSfx { get; set; }

    /// <summary>What the target still does between its last knife and its burst; the next stage comes no later for it. Without it, it bursts at once.</summary>
    public Func<Timeline>? LastStand { get; set; }

    /// <summary>How strongly the player feels the burst.</summary>
    public float BurstShake { get; set; } = 0.25f;

    /// <summary>The knives that the player has stuck in the target.</summary>
    public List<Knife> hitedKnife { get; } = [];

    internal bool IsCleared => hitedKnife.Count >= totalKnife && !GameManager.isGameOver;

    /// <summary>The place in <see cref="RandomRotation"/> of the step that the target is turning through.</summary>
    public int currentRoationIndex { get; private set; }

    /// <summary>The place in <see cref="RandomLevels"/> of what sits on the target's rim.</summary>
    public int currentLevelndex { get; private set; }

    /// <summary>The scale in which the target fits the picture; it grows to this when it appears.</summary>
    public float circleScale { get; set; } = 1;

    protected override void Started()
    {
        if (RandomRotation.Count > 0) ApplyRotation();
        currentLevelndex = Chance.Int(0, RandomLevels.Count);
        Log.Info($"Current Level{currentLevelndex}");
        var level = RandomLevels[currentLevelndex];
        if (level.applePosibility > Chance.Float(0, 1)) SpawnApple(level);
        SpawnKnife(level);
        Object.Depth = FirstDepth;
    }

    /// <summary>Takes a knife that has reached the target.</summary>
    public void OnKnifeStuck(Knife k)
    {
        k.rb.Frozen = true;
        Object.Parent!.LocalScale = Vector2.One; // The knife would take over what is left of the last hit.
        k.Object.SetParent(Object, keepWorld: true);
        k.isHitted = true;
        hitedKnife.Add(k);
        PlayParticle(k.Object.Position, hitParticle);
        Object.MoveToY(Bounce, BounceTime, Ease.OutQuad, from: 0).AndBack().Play();

        if (hitedKnife.Count < totalKnife)
        {
            Splash();
            k.Object.PunchAngle(Wobble, Weight, vibrato: 3).Play();
            Object.Parent!.ScaleTo(Vector2.One, Weight, Ease.OutBack, from: squash).Play(); // The parent doesn't turn, so this stays upright.
        }
        else if (IsCleared)
        {
            Run(RelaseAllKnife());
            SoundManager.instance?.PlaySingle(LasthitSfx, 1);
        }
        ProgressBar.Instance?.Increment();
        GameManager.score++;
    }

    /// <summary>Takes the looks of a food: its picture and what it bursts into.</summary>
    public void InitCircle(Sprite sprite, Template particles)
    {
        Get<SpriteRenderer>()!.Sprite = sprite;
        WoodSplatParticle = particles;
    }

    /// <summary>Stops turning until the target is shown again, so that the player sees which knife was hit.</summary>
    internal void HoldStill() => turning?.Pause();

    /// <summary>Shows the target, or lets it fade and takes it out of the camera's sight, with all that sits in it.</summary>
    public void ToggleShow(bool active)
    {
        fading?.Kill();
        if (active)
        {
            Object.Depth = 0;
            turning?.Play();
        }
        fading = (active ? Object.FadeTo(1, FadeTime) : Object.FadeTo(0, FadeTime).Then(() => Object.Depth = HiddenDepth)).Play();
    }

    /// <summary>Removes the target with all its knives, also those that have left it.</summary>
    public void DestroyMeAndAllKnives()
    {
        foreach (var knife in hitedKnife) knife.Object.Destroy();
        Object.Destroy();
    }

    /// <summary>Plays a copy of an effect at a place; the copy removes itself.</summary>
    public static SceneObject? PlayParticle(Vector2 position, Template? template) => template?.Spawn(at: position);

    void Splash()
    {
        // It is made for a target with a radius of 1, and seen while this one hops.
        if (PlayParticle(Object.Parent!.Position + new Vector2(0, Bounce / 2), splashParticle) is { } splash)
            splash.LocalScale = new(Get<CircleCollider>()!.Radius * Object.LocalScale.X);
        if (woodHitSfx.Count > 0) SoundManager.instance?.PlaySingle(woodHitSfx[(hitedKnife.Count - 1) % woodHitSfx.Count], 1);
    }

    void ApplyRotation()
    {
        // One movement without end, so that nothing has to be made between the steps.
        turning = new Timeline();
        for (var i = 1; i <= RandomRotation.Count; i++)
        {
            var index = i % RandomRotation.Count;
            var (time, z, curve) = RandomRotation[index];
            turning.Then(() => currentRoationIndex = index).Then(Object.TurnBy(z, time, curve));
        }
        turning.Repeat().Play();
    }

    // How the target ends.

    /// <summary>Lets the target burst and lose all that sits in it, then goes on to the next stage.</summary>
    public IEnumerator<Wait> RelaseAllKnife()
    {
        var renderer = Get<SpriteRenderer>()!;
        Timeline.KillAll(Object);
        var stand = LastStand?.Invoke().Play();
        if (stand is not null) yield return stand;
        if (PlayParticle(Object.Position, WoodSplatParticle) is { } pieces) (pieces.LocalAngle, pieces.LocalScale) = (Object.Angle, Object.LocalScale);
        Shake.Hit(BurstShake);
        renderer.Active = false;
        yield return Wait.Seconds(Breath);

        foreach (var child in Object.Children)
        {
            if (child.Tag == "Knife") Release(child.Get<Knife>()!, renderer.Order + 1);
            else if (child.Tag == "Apple") Release(child.Get<Apple>()!, renderer.Order + 1);
        }
        Get<CircleCollider>()!.Active = false;
        yield return Wait.Seconds(TimeToNext - (stand?.Length ?? 0));

        GamePlayManager.instance?.NextLevel();
    }

    static void Release(Knife knife, int order)
    {
        knife.rb.Gravity = BurstGravity;
        knife.GetInChildren<SpriteRenderer>()!.Order = order;
        knife.Drop(new(Chance.Float(-10, 10), Chance.Float(3, 10)), Spin);
    }

    static void Release(Apple apple, int order)
    {
        apple.Get<CircleCollider>()!.Active = false;
        apple.Sprite!.Order = order;
        apple.rb.Gravity = BurstGravity;
        apple.rb.Frozen = false;
        apple.rb.FixedAngle = false;
        apple.rb.Spin = Spin;
        apple.rb.Push(new(Chance.Float(-6, 6), Chance.Float(3, 10)));
    }

    static float Spin => Chance.Float(-20, 20) * 35;

    // What sits on the target's rim from the start.

    /// <summary>Puts a child of a target on its rim.</summary>
    /// <param name="circle">The target.</param>
    /// <param name="obj">The child that is placed.</param>
    /// <param name="angle">Where on the rim, in degrees clockwise from the right-hand side.</param>
    /// <param name="spaceBetweenCircleAndObject">How far outside the rim the child is placed.</param>
    /// <param name="objAngelOffset">How far the child is turned when it is on the right-hand side, in degrees.</param>
    public static void SetPosInCircle(Circle circle, SceneObject obj, float angle, float spaceBetweenCircleAndObject, float objAngelOffset)
    {
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(angle));
        obj.LocalPosition = new Vector2(cos, -sin) * (circle.Get<CircleCollider>()!.Radius + spaceBetweenCircleAndObject);
        obj.LocalAngle = objAngelOffset - angle;
    }

    void SpawnApple(LevelVariation level)
    {
        foreach (var angle in level.AppleAngles)
            GamePlayManager.instance!.AppleTemplate.Spawn(Object, set: apple => SetPosInCircle(this, apple.Object, angle, AppleGap, AppleTurn));
    }

    void SpawnKnife(LevelVariation level)
    {
        if (level.KnifeAngles.Count == 0) return;
        if (GameManager.selectedKnifeTemplate is not { } template)
        {
            Log.Error("No knife is chosen, so the target begins without knives.", this);
            return;
        }
        // As large as a thrown knife, inside a target that is scaled.
        var scale = new Vector2(GamePlayManager.instance!.knifeScale / circleScale);
        foreach (var angle in level.KnifeAngles)
        {
            template.Spawn(Object, set: knife =>
            {
                knife.isHitted = knife.isFire = true;
                knife.SwitchColliders(true);
                knife.Object.LocalScale = scale;
                SetPosInCircle(this, knife.Object, angle, KnifeGap, KnifeTurn);
            });
        }
    }
}
