/*
 * Keeps one knife ready and throws it at a press. A throw empties the hand, and a new knife comes
 * 0.2 seconds later; a knife that falls calls GiveUp, which ends the round and shows the popup.
 */
namespace Pelmora.Throwing;

/// <summary>Holds the next knife and throws it at a press.</summary>
sealed class Hand : Component
{
    public required Template<Knife> Knife { get; init; }

    public required Popup Popup { get; init; }

    /// <summary>
    /// Null between a throw and the next knife; Step ignores presses then, so none is thrown twice.
    /// </summary>
    Knife? held;

    protected override void Started() => TakeNext();

    protected override void Step()
    {
        if (held is null || !IsPressed) return;
        held.Throw();
        held = null;
        After(0.2f, TakeNext);
    }

    /// <summary>
    /// A press on the interface doesn't throw, but the space bar does even then, since &amp;&amp;
    /// binds before ||.
    /// </summary>
    static bool IsPressed => Input.Pressed(Key.Space) || Input.PointerPressed && !Input.InterfacePressed;

    void TakeNext()
    {
        held = Knife.Spawn(Object, at: Object.Position - new Vector2(0, 2), knife => knife.Missed = GiveUp);
        held.Object.MoveTo(Vector2.Zero, 0.1f).Play();
    }

    void GiveUp()
    {
        Object.Active = false;
        Popup.Object.Active = true;
    }
}
