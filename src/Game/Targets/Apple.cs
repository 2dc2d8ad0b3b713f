namespace Velkard;

/// <summary>An apple on the rim of a target; the player gets it by cutting it with a knife.</summary>
public sealed class Apple : Component
{
    const float TimeOfRemains = 3;

    /// <summary>The effect that is seen when the apple is cut; it waits on the apple.</summary>
    public ParticleSystem? splatApple { get; init; }

    /// <summary>The picture of the whole apple.</summary>
    public SpriteRenderer? Sprite { get; init; }

    /// <summary>The sound of the cut.</summary>
    public SoundClip? appleHitSfx { get; init; }

    /// <summary>What moves the apple when the target bursts.</summary>
    public Body rb { get; private set; } = null!;

    protected override void Started()
    {
        rb = GetInChildren<Body>()!;
        rb.Frozen = true;
    }

    protected override void Entered(Contact contact)
    {
        if (contact.Other.Tag != "Knife") return;
        SoundManager.instance?.PlaySingle(appleHitSfx, 1);
        GameManager.Apple++;
        Object.SetParent(null, keepWorld: true);
        Get<CircleCollider>()!.Active = false;
        Sprite?.Active = false;
        splatApple?.Play();
        Object.Destroy(TimeOfRemains);
    }
}
