namespace TovraSDK;

/// <summary>Keeps an element at distances from its parent's edges that are fractions of the parent's width.</summary>
public sealed class MaintainRelativeSizeToParentConstraint : Layout
{
    public float relativeLeft { get; init; }
    public float relativeRight { get; init; }
    public float relativeTop { get; init; }
    public float relativeBottom { get; init; }

    protected override void SizeItself(Axis axis)
    {
        if (Object.Parent?.Area is not { } parent)
        {
            Log.Error("cannot maintain relative size to parent if parent is not a RectTransform", Object);
            return;
        }
        var (before, after) = axis == Axis.Horizontal ? (relativeLeft, relativeRight) : (relativeBottom, relativeTop);
        Place((int)axis, parent.Size[(int)axis], parent.Size.X * before, parent.Size.X * after);
    }

    // Between both edges of the parent, so that another size of the parent is one of the element, too, and the layout runs again.
    void Place(int axis, float room, float before, float after)
    {
        var area = Object.Area!;
        var (min, max, extra, position) = (area.AnchorMin, area.AnchorMax, area.Extra, area.Position);
        var length = MathF.Max(room - before - after, 0);
        (min[axis], max[axis], extra[axis]) = (0, 1, length - room);
        // What has no length left lies at its distance from the right or lower edge.
        var start = axis == 0 ? room - after - length : before;
        position[axis] = start + area.Pivot[axis] * (length - room);
        (area.AnchorMin, area.AnchorMax, area.Extra, area.Position) = (min, max, extra, position);
    }
}
