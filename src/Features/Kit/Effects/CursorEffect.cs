namespace TovraSDK;

/// <summary>Lets particles appear where the pointer goes down, and a trail of them where it is drawn along. Each has to remove itself.</summary>
public sealed class CursorEffect : Component
{
    float lastSpawnTime;
    Vector2 lastSpawnArea;

    /// <summary>What appears where the pointer goes down.</summary>
    public required Template touchParticle { get; init; }

    /// <summary>What appears along its way.</summary>
    public required Template dragParticle { get; init; }

    /// <summary>The object below which all of them appear.</summary>
    public required SceneObject parent { get; init; }

    /// <summary>The camera that sees them; none when they are part of the interface.</summary>
    public Camera? cameraB { get; init; }

    public float secondsBetweenSpawns { get; init; } = 0.05f;

    /// <summary>How far apart the particles of the trail are, in either direction.</summary>
    public float minDistanceBetweenSpawns { get; init; } = 50;

    Vector2 Place => cameraB is null ? Canvas.ToElement(parent, Input.PointerPosition) : parent.ToLocal(cameraB.ToWorld(Input.PointerPosition));

    /// <summary>Lets something appear at the pointer.</summary>
    public void SpawnTouchParticle() => Spawn(touchParticle, Place);

    /// <summary>The same for the trail, unless the last particle is too near.</summary>
    public void SpawnDragParticle()
    {
        var (place, near) = (Place, minDistanceBetweenSpawns);
        var way = Vector2.Abs(place - lastSpawnArea);
        if (way.X > near || way.Y > near) Spawn(dragParticle, place);
    }

    protected override void Step()
    {
        if (Input.PointerPressed)
        {
            SpawnTouchParticle();
            lastSpawnTime = secondsBetweenSpawns;
        }
        if (!Input.PointerHeld) return;
        if (lastSpawnTime > 0) lastSpawnTime -= Time.Delta;
        else
        {
            SpawnDragParticle();
            lastSpawnTime = secondsBetweenSpawns;
        }
    }

    void Spawn(Template template, Vector2 place)
    {
        lastSpawnArea = place;
        var particle = template.Spawn(parent, set: copy => (copy.LocalPosition, copy.LocalScale, copy.LocalAngle) = (place, Vector2.One, 0));
        particle.Get<ParticleSystem>()?.Play();
    }
}
