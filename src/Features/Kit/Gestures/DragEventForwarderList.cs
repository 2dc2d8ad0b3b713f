namespace TovraSDK;

/// <summary>Takes the drags on its element and hands them to the first of some targets that is there.</summary>
public sealed class DragEventForwarderList : Component, IDrag
{
    public bool sendHorizontalDrags { get; init; } = true;
    public bool sendVerticalDrags { get; init; } = true;
    public bool warnIfNoTargets { get; init; } = true;

    /// <summary>Who may be told of the drags, the first choice first.</summary>
    public required SceneObject[] dragTargets { get; init; }

    /// <summary>Who is told now, if anybody.</summary>
    public SceneObject? GetDragTarget() => dragTargets.FirstOrDefault(target => target is { IsDestroyed: false, ActiveInScene: true });

    public void BeginDrag(Pointer pointer) => SplitDelta(pointer, static (handler, part) => handler.BeginDrag(part));

    public void Drag(Pointer pointer) => SplitDelta(pointer, static (handler, part) => handler.Drag(part));

    public void EndDrag(Pointer pointer) => SplitDelta(pointer, static (handler, part) => handler.EndDrag(part));

    void SplitDelta(Pointer pointer, DragForwarding.DragEvent tell)
    {
        if (GetDragTarget() is { } target) DragForwarding.Forward(target, pointer, tell, sendHorizontalDrags, sendVerticalDrags);
        else if (warnIfNoTargets) Log.Warning("No drag targets are active, so no drag events will be forwarded.");
    }
}
