namespace Velkard;

/// <summary>Waits at its place, flies, and sticks in the target or falls from another knife.</summary>
public sealed class Knife : Component
{
    const float FadeTime = 2, DelayOfEnd = 0.5f, LongestStart = 1f / 60, ClashShake = 0.2f;

    // The knife that was hit glows, so that the player sees what went wrong.
    const float MarkTime = 1.5f;
    static readonly Color mark = new(1, 0.25f, 0.25f);

    /// <summary>How hard the knife is thrown.</summary>
    public float speed { get; set; } = 1;

    /// <summary>Whether the knife has been thrown; those that a target begins with count as thrown.</summary>
    public bool isFire { get; set; }

    /// <summary>Whether the knife has stuck, or has failed on another one.</summary>
    public bool isHitted { get; set; }

    /// <summary>The sound of a throw.</summary>
    public SoundClip? ThrowKnifeSfx { get; set; }

    /// <summary>The sound of knife on knife.</summary>
    public SoundClip? knifeOnKnifeSfx { get; set; }

    /// <summary>What is seen where knife hits knife.</summary>
    public Template? ClashParticle { get; set; }

    /// <summary>What moves the knife; frozen except in flight and when the knife falls.</summary>
    public Body rb { get; private set; } = null!;

    protected override void Started()
    {
        rb = GetInChildren<Body>()!;
        rb.Frozen = true;
    }

    /// <summary>Throws the knife straight up, unless it was thrown before or the run is over.</summary>
    public void ThrowKnife()
    {
        if (isFire || GameManager.isGameOver) return;
        isFire = true;
        Timeline.KillAll(Object); // The knife may still be on its way to its place.
        SwitchColliders(true);
        rb.Frozen = false;
        rb.Push(new(0, speed));
        // Bodies have already moved in this frame, but the player must see the answer in it.
        Object.Position += rb.Velocity * MathF.Min(Time.Delta, LongestStart);
        SoundManager.instance?.PlaySingle(ThrowKnifeSfx, 1);
    }

    /// <summary>Lets the knife fade out, then removes it.</summary>
    public void DestroyMe() => Object.FadeTo(0, FadeTime).Then(() => Object.Destroy()).Play();

    protected override void Touched(Contact contact)
    {
        if (isHitted || GameManager.isGameOver) return;
        if (contact.Other.Tag == "Knife" && isFire && contact.Other.Get<Knife>() is { isFire: true } other) Fail(other, contact.Point);
        else if (contact.Other.Tag == "Wood") contact.Other.Get<Circle>()?.OnKnifeStuck(this);
    }

    /// <summary>Lets the knife fly off, spinning: when the target bursts, or when the knife has failed.</summary>
    internal void Drop(Vector2 impulse, float spin)
    {
        SwitchColliders(false);
        rb.Frozen = false;
        rb.FixedAngle = false;
        rb.Velocity = Vector2.Zero;
        rb.Spin = spin;
        rb.Push(impulse);
        DestroyMe();
    }

    internal void SwitchColliders(bool on)
    {
        foreach (var box in Object.GetAllInChildren<BoxCollider>(inactiveToo: true)) box.Active = on;
    }

    void Fail(Knife other, Vector2 point)
    {
        GameManager.isGameOver = isHitted = true;
        SoundManager.instance?.PlaySingle(knifeOnKnifeSfx, 1);
        if (GameManager.Vibration) Device.Vibrate();
        ClashParticle?.Spawn(at: point);
        Shake.Hit(ClashShake);
        other.GetInParents<Circle>()?.HoldStill();
        other.GetInChildren<SpriteRenderer>()?.TintTo(Color.White, MarkTime, Ease.InQuad, from: mark).Play();
        Drop(new(Chance.Float(-5, 5), -30), Chance.Float(20, 50) * 25);
        After(DelayOfEnd, EndRun);
        Log.Info("Game  Over from Knife");
    }

    static void EndRun()
    {
        Log.Info("Knife gameOver");
        GamePlayManager.instance?.GameOver();
    }
}
