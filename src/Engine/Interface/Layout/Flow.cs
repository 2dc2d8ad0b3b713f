namespace Pelmora.Engine;

/// <summary>
/// Places elements in rows that fill the width, from the top. Elements with a <see cref="LayoutElement.MinWidth"/> share a row as long
/// as each gets that much; all others have one to themselves. Height that is left goes to the gaps between the rows and at both ends,
/// and to elements that can grow: each gap gets as much as one with a share of 1.
/// </summary>
public sealed class Flow : LayoutGroup
{
    /// <summary>The least room between two elements.</summary>
    public float Spacing { get; set => Set(ref field, value); }

    protected internal override float MeasureChildren(Axis axis) => (axis == Axis.Vertical ? Sum().Height : 0) + Margins(axis);

    protected internal override void PlaceChildren(Axis axis)
    {
        var (start, room) = Room(axis);
        var all = Sum();
        var share = MathF.Max(room - all.Height, 0) / (all.Count + 1 + all.Flexible);
        var top = start + room;
        for (var row = Next(0); row.Count > 0; row = Next(row.End))
        {
            var (width, height) = ((room + Spacing) / row.Count - Spacing, row.Height + row.Flexible * share);
            var (left, bottom) = (start, top - share - height);
            for (var i = row.First; i < row.End; i++)
            {
                var child = Object.Children[i];
                if (!Takes(child)) continue;
                if (axis == Axis.Vertical) Place(child, axis, bottom, height);
                else Place(child, axis, left, width);
                left += width + Spacing;
            }
            top = bottom - Spacing;
        }
    }

    /// <summary>All rows together, as if they were the elements of one.</summary>
    Line Sum()
    {
        var all = default(Line);
        for (var row = Next(0); row.Count > 0; row = Next(row.End))
            all = new(0, row.End, all.Count + 1, all.Height + row.Height + (all.Count > 0 ? Spacing : 0), all.Flexible + row.Flexible);
        return all;
    }

    /// <summary>The row that begins with this child or the next one that is placed.</summary>
    Line Next(int first)
    {
        var room = Room(Axis.Horizontal).Length;
        var (row, widest) = (new Line(first, first, 0, 0, 0), 0f);
        for (var i = first; i < Object.Children.Count; i++)
        {
            var child = Object.Children[i];
            if (!Takes(child)) continue;
            var wish = LayoutElement.Of(child);
            widest = MathF.Max(widest, wish?.MinWidth ?? room);
            if (row.Count > 0 && (row.Count + 1) * (widest + Spacing) - Spacing > room) break;
            var height = wish is not null || child.Get<FitToContent>() is { Active: true } ? Preferred(child, Axis.Vertical) : child.Area!.Size.Y;
            row = new(first, i + 1, row.Count + 1, MathF.Max(row.Height, height), MathF.Max(row.Flexible, wish?.FlexibleHeight ?? 0));
        }
        return row;
    }

    readonly record struct Line(int First, int End, int Count, float Height, float Flexible);
}
