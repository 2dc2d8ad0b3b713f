namespace TovraSDK;

/// <summary>Takes the drags on its element and hands them on, so that what lies behind keeps scrolling.</summary>
public class DragEventForwarder : Component, IDrag
{
    public bool sendHorizontalDrags { get; init; } = true;
    public bool sendVerticalDrags { get; init; } = true;

    /// <summary>What is told of the drags; without it nobody is.</summary>
    public SceneObject? DragTarget { get => field.Alive(); set; }

    public virtual void BeginDrag(Pointer pointer) => SplitDelta(pointer, static (handler, part) => handler.BeginDrag(part));

    public virtual void Drag(Pointer pointer) => SplitDelta(pointer, static (handler, part) => handler.Drag(part));

    public virtual void EndDrag(Pointer pointer) => SplitDelta(pointer, static (handler, part) => handler.EndDrag(part));

    /// <summary>Hands one event on, the way to the side apart from that up and down.</summary>
    protected virtual void SplitDelta(Pointer pointer, DragForwarding.DragEvent tell)
    {
        if (DragTarget is { } target) DragForwarding.Forward(target, pointer, tell, sendHorizontalDrags, sendVerticalDrags);
    }
}
