namespace Pelmora.Throwing;

/// <summary>Holds the next knife and throws it at a press.</summary>
sealed class Hand : Component
{
    public required Template<Knife> Knife { get; init; }

    Knife? held;

    protected override void Started() => TakeNext();

    protected override void Step()
    {
        if (held is null || !Input.PointerPressed && !Input.Pressed(Key.Space)) return;
        held.Throw();
        held = null;
        After(0.2f, TakeNext);
    }

    void TakeNext()
    {
        held = Knife.Spawn(Object, at: Object.Position - new Vector2(0, 2));
        held.Object.MoveTo(Vector2.Zero, 0.1f).Play();
    }
}
