namespace TovraSDK;

/// <summary>Hands the drags that begin on one element to another.</summary>
public static class DragForwarding
{
    /// <summary>One of the calls of <see cref="IDrag"/>.</summary>
    public delegate void DragEvent(IDrag handler, Pointer pointer);

    /// <summary>
    /// Tells a target of a drag: the way to the side goes to the first that can be dragged from the target upwards, the way up and
    /// down to the target alone.
    /// </summary>
    public static void Forward(SceneObject target, Pointer pointer, DragEvent tell, bool horizontal, bool vertical)
    {
        if (horizontal)
        {
            var part = pointer with { Delta = new(pointer.Delta.X, 0) };
            for (var at = target; at is not null && !Tell(at, part, tell); at = at.Parent) { }
        }
        if (vertical) Tell(target, pointer with { Delta = new(0, pointer.Delta.Y) }, tell);
    }

    static bool Tell(SceneObject target, Pointer pointer, DragEvent tell)
    {
        var (components, isHeard) = (target.Components, false);
        for (var i = 0; i < components.Count; i++)
        {
            if (components[i] is not IDrag handler || !components[i].IsRunning) continue;
            isHeard = true;
            tell(handler, pointer);
        }
        return isHeard;
    }
}
