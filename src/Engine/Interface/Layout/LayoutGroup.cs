namespace Pelmora.Engine;

/// <summary>
/// Places the elements directly below its object, in their order. An element keeps the size of its area unless the group
/// stretches it, it fits its content (<see cref="FitToContent"/>) or asks for something else (<see cref="LayoutElement"/>).
/// </summary>
public abstract class LayoutGroup : Layout
{
    /// <summary>The room between the group's edges and the elements.</summary>
    public Edges Padding { get; set => Set(ref field, value); }

    /// <summary>Where the elements lie when they don't fill the group.</summary>
    public Vector2 Align { get; set => Set(ref field, value); } = Engine.Align.Center;

    /// <summary>Whether a group places an element.</summary>
    internal static bool Places(SceneObject thing) =>
        thing.Parent?.Layout is not null && thing.Parent.Get<LayoutGroup>() is { Active: true } group && group.Takes(thing);

    /// <summary>Whether the group places a child.</summary>
    protected bool Takes(SceneObject child) => child.Active && child.Area is not null && LayoutElement.Of(child) is not { Ignored: true };

    /// <summary>The room inside the padding, from its lower or left end.</summary>
    protected (float Start, float Length) Room(Axis axis)
    {
        var bounds = Object.Area!.Bounds;
        var start = axis == Axis.Horizontal ? Padding.Left : Padding.Bottom;
        return (bounds.Min[(int)axis] + start, MathF.Max(bounds.Size[(int)axis] - Margins(axis), 0));
    }

    /// <summary>The padding of both ends together.</summary>
    protected float Margins(Axis axis) => axis == Axis.Horizontal ? Padding.Left + Padding.Right : Padding.Top + Padding.Bottom;

    /// <summary>Puts the lower or left end of an element to a place in the group.</summary>
    protected static void Place(SceneObject child, Axis axis, float start, float length)
    {
        SetLength(child, axis, length);
        var place = child.LocalPosition;
        place[(int)axis] = start + child.Area!.Pivot[(int)axis] * length;
        child.LocalPosition = place;
    }
}
