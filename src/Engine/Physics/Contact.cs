namespace Pelmora.Engine;

/// <summary>
/// The beginning of a contact, as one of the two sees it. Both sides are told: every running component of the
/// collider's object and, where it is another, of its body's object.
/// </summary>
/// <param name="Other">The other thing: the object of its body, or of its collider where it has no body.</param>
/// <param name="Mine">The collider of the one who is told.</param>
/// <param name="Theirs">The other's collider.</param>
/// <param name="Point">Where they meet, in the world.</param>
public readonly record struct Contact(SceneObject Other, Collider Mine, Collider Theirs, Vector2 Point)
{
    internal void Tell()
    {
        var (near, whole) = (Mine.Object, Mine.Whole);
        Tell(near);
        if (whole != near) Tell(whole);
    }

    void Tell(SceneObject thing)
    {
        for (int i = 0; i < thing.Components.Count; i++)
            if (thing.Components[i].IsRunning) thing.Components[i].Tell(this, solid: !Mine.IsTrigger && !Theirs.IsTrigger);
    }
}
