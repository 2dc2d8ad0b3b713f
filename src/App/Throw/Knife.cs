/*
 * Takes a knife from waiting to thrown to stuck or falling. Hand calls Throw, and the first touch
 * then decides: a melon takes the knife, another knife makes it fall and report to Missed.
 */
namespace Pelmora.Throwing;

/// <summary>Waits in the hand, flies, and sticks in the melon or falls from another knife.</summary>
sealed class Knife : Component
{
    const float Speed = 30;
    Body body = null!;

    public Action? Missed { get; set; }

    public bool IsThrown { get; private set; }

    protected override void Started() => body = Get<Body>()!;

    public void Throw()
    {
        IsThrown = true;
        Get<BoxCollider>()!.Active = true;
        body.Frozen = false;
        body.Push(new(0, Speed));
    }

    protected override void Touched(Contact contact)
    {
        // A stuck knife is frozen but keeps its collider, so the next one can hit it while it
        // ignores the touch itself.
        if (body.Frozen || !IsThrown) return;
        if (contact.Other.Tag == "Knife") Fall();
        else if (contact.Other.Get<Melon>() is { } melon) Stick(melon);
    }

    void Stick(Melon melon)
    {
        // Frozen first, so that only the melon's turning moves it from here on.
        body.Frozen = true;
        melon.Take(this);
    }

    void Fall()
    {
        Get<BoxCollider>()!.Active = false;
        body.FixedAngle = false;
        body.Velocity = new(Chance.Float(-3, 3), -4);
        body.Spin = Chance.Float(500, 1000);
        body.Gravity = 2.5f;
        // It leaves its parent before Missed is called, because the hand switches its own object
        // off there and the fall should still be seen.
        Object.SetParent(null, keepWorld: true);
        Object.FadeTo(0, 0.8f).Then(() => Object.Destroy()).Play();
        Missed?.Invoke();
    }
}
