using static Pelmora.Gallery.Exhibit;

namespace Pelmora.Gallery;

/// <summary>The crystals of an event that is over; here they can still be earned.</summary>
static class CrystalCard
{
    const string Gemstone = "art/bits/crystal.png";

    public static SceneObject Build()
    {
        var amount = new Label(Looks.Strong) { Size = 32 };
        SceneObject spawn = new("Spawn") { Area = Area.Center(60, 40, -190, 16) }, loiter = new("Loiter") { Area = Area.Center(190, 50, -60, 12) };
        var collector = Gem(90, isForCollection: false);
        collector.Area!.Position = new(160, 30);
        var sparks = Sparks(40);
        var fade = new ColorTweenForRenderer { target = sparks, propertyName = "_Light", toValue = Color.Clear, effectDuration = 0.4f, loopCount = 0, Active = false };
        var container = new SceneObject("Container") { Area = Area.Fill() };
        var sliding = container.Add(new Animator
        {
            States =
            [
                new State("In", container.MoveToY(0, 0.4f, Ease.OutBack, from: 200).At(0, container.FadeTo(1, 0.3f, from: 0))).To("Out", "Hide"),
                new State("Out", container.MoveToY(200, 0.3f, Ease.InBack).At(0, container.FadeTo(0, 0.3f))) { Behaviours = [new DisableSceneObjectAfterAnimationBehaviour()] },
            ],
        });
        foreach (var part in new[] { spawn, loiter, new("Lightning") { Area = Area.Center(10, 10, 160, 30), Components = [sparks, fade] }, collector, new("Amount") { Area = Area.Center(300, 40, -70, 74), Components = [amount] } }) container.Add(part);
        var crystals = new CrystalAnimation
        {
            collectorCrystal = collector.Get<Crystal>()!, collectorCrystalCanvas = collector.Get<Canvas>()!, collectorCrystalLightning = sparks, fadeOutLightning = [fade],
            crystalSpawnZone = spawn, loiterZone = loiter, slidingContainerAnimator = sliding, crystalTemplate = new(() => Gem(48, isForCollection: true)), amountLabel = amount,
            minMaxLoiterAreaFlyDuration = (1, 3), loiterEase = Ease.OutQuad, magnetizeDuration = 0.7f,
        };
        return Of("CrystalAnimation", new SceneObject("Event") { Area = Area.Fill(), Components = [crystals], Children = [container] }, Press("Earn 1.5", () =>
        {
            crystals.LevelComplete(new() { RewardConfig = null!, B3Balance = 0.25, B3Awarded = 1.5 });
            crystals.PartyPowerShown();
        }));
    }

    /// <summary>Light that crackles around something of this size.</summary>
    public static ParticleSystem Sparks(float radius) => new()
    {
        Sprites = [Assets.Sprite(Spark)], Material = Materials.Lightning(), Colors = [Color.Parse("#6CC7FF"), Color.Parse("#A99DFF")],
        Rate = 40, Loops = true, RealTime = true, Shape = Shape.Ring(radius), Speed = (10, 60), Lifetime = (0.15f, 0.35f), Size = (30, 70), Angle = (0, 90),
    };

    static SceneObject Gem(float size, bool isForCollection)
    {
        var (canvas, picture) = (new Canvas(), Picture(Gemstone, size));
        var bolt = new LightningBolt { Active = false };
        var spin = Animator.InRealTime(new State("CrystalSpin", picture.TurnTo(12, 0.8f, Ease.InOutSine, from: -12).AndBack().Repeat()));
        var sorting = new SortingModifier { targetCanvas = canvas };
        return new("Crystal")
        {
            Area = Area.Center(size, size),
            Components = [canvas, bolt, spin, sorting, new Crystal
            {
                isForCollection = isForCollection, lightningBolt = bolt, ownSortingModifier = sorting, ownAnimator = spin, relativeSortingOrder = 1,
                punchScaleMultiplier = 0.3f, punchVibrato = 4,
            }],
            Children = [picture],
        };
    }
}
