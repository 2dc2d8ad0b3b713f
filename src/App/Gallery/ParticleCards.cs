using static Pelmora.Gallery.Exhibit;

namespace Pelmora.Gallery;

/// <summary>Particles that come on demand, meet things and tell of it.</summary>
static class ParticleCards
{
    static readonly Template coin = new(() =>
    {
        var picture = Picture(Coin, 60);
        picture.Add(new Leaving());
        return picture;
    });

    public static SceneObject[] Build() => [Emitting(), Catching(), Bouncing(), Raining()];

    static ParticleSystem Drops(Spread direction) => new()
    {
        Sprites = [Assets.Sprite(Coin)], Direction = direction, Speed = (250, 420), Gravity = 60, Size = 34, Lifetime = 2.4f, Spin = (-90, 90),
    };

    static SceneObject Emitting()
    {
        var drops = Drops((60, 120));
        drops.Gravity = 100;
        var emit = new EmitParticlesEffect { emittingParticleSystem = drops };
        return Of("EmitParticlesEffect", new SceneObject("Source") { Area = Area.Center(10, 10, 0, -10), Components = [drops, emit] }, Press("Emit", () => emit.Emit(6)));
    }

    static SceneObject Catching()
    {
        var area = new BoxCollider { Size = new(140, 140), IsTrigger = true };
        var drops = Drops((6, 14));
        var sparks = new ParticleSystem { Sprites = [Assets.Sprite(Spark)], Speed = (80, 220), Size = 40, Lifetime = 0.4f, Colors = [Looks.Accent] };
        (drops.Meets, drops.Speed, drops.Gravity) = ([area], (300, 420), 20);
        var trophy = Icons.Icon("trophy", Area.Center(120, 120, 150, 30));
        trophy.Add(area);
        trophy.Add(sparks);
        var source = new SceneObject("Source") { Area = Area.Center(10, 10, -190, 30), Components = [drops, new KillParticlesOnCollisionEffect { psToEmit = sparks, numEmittedParticles = 5 }] };
        return Of("KillParticlesOnCollisionEffect", source, trophy, Press("Throw", () => drops.Emit(4)));
    }

    static SceneObject Bouncing()
    {
        SceneObject left = Floor(-108), right = Floor(108);
        var (drops, told, hits) = (Drops((0, 180)), new Label(Looks.Caption), 0);
        drops.Meets = [left.Get<Collider>()!, right.Get<Collider>()!];
        var source = new SceneObject("Source")
        {
            Area = Area.Center(10, 10, 0, 70),
            Components =
            [
                drops,
                new ParticleSystemEventTrampoline
                {
                    ownParticleSystem = drops, particleCollisionEvent = true, stoppedEvent = true,
                    onParticleCollision = new(_ => told.Text = $"Hits: {++hits}"), onParticleSystemStopped = new(() => told.Text = "All gone"),
                },
                new ParticleKilledListener { onCollisionsCounted = new(Count) },
            ],
        };
        return Of("ParticleSystemEventTrampoline, ParticleKilledListener", source, left, right, Line(told, 70), Press("Drop", () => drops.Emit(8)));

        static SceneObject Floor(float x) =>
            Box(Area.Center(204, 36, x, 2), Looks.Edge, new BoxCollider { Size = new(204, 36) }, new Label(Looks.Strong) { Size = 28, Text = "0" });

        static void Count((SceneObject Floor, int Hits) news)
        {
            var number = news.Floor.Get<Label>()!;
            number.Text = $"{int.Parse(number.Text) + news.Hits}";
        }
    }

    static SceneObject Raining()
    {
        var zone = new SceneObject("Zone") { Area = Area.Center(400, 120) };
        zone.Add(new SpawnTemplatesInsideRect { template = coin, spawnZone = zone, delay = (0.1f, 0.5f) });
        return Of("SpawnTemplatesInsideRect", zone);
    }

    /// <summary>Fades and is gone.</summary>
    sealed class Leaving : Component
    {
        protected override void Enabled() => Object.FadeTo(0, 1.2f, Ease.InQuad, from: 1).Then(() => Object.Destroy()).Play();
    }
}
