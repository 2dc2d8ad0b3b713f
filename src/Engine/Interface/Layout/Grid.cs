namespace Pelmora.Engine;

/// <summary>Places elements in rows of equal cells, from the upper left on.</summary>
public sealed class Grid : LayoutGroup
{
    /// <summary>The size of every element.</summary>
    public Vector2 Cell { get; set => Set(ref field, value); } = new(100);

    /// <summary>The room between two cells, sideways and downwards.</summary>
    public Vector2 Spacing { get; set => Set(ref field, value); }

    /// <summary>The number of cells in a row; 0 for as many as have room.</summary>
    public int Columns { get; set => Set(ref field, value); }

    protected internal override float MeasureChildren(Axis axis) => Length(axis, Cells(axis)) + Margins(axis);

    protected internal override void PlaceChildren(Axis axis)
    {
        var (start, room) = Room(axis);
        var (cell, step, used) = (Cell[(int)axis], Cell[(int)axis] + Spacing[(int)axis], Length(axis, Cells(axis)));
        var (columns, place) = (Cells(Axis.Horizontal), 0);
        start += (room - used) * Align[(int)axis];
        foreach (var child in Object.Children)
        {
            if (!Takes(child)) continue;
            Place(child, axis, axis == Axis.Horizontal ? start + place % columns * step : start + used - cell - place / columns * step, cell);
            place++;
        }
    }

    float Length(Axis axis, int cells) => Math.Max(cells * (Cell[(int)axis] + Spacing[(int)axis]) - Spacing[(int)axis], 0);

    int Cells(Axis axis)
    {
        var columns = Columns > 0 ? Columns : Math.Max(1, (int)((Room(Axis.Horizontal).Length + Spacing.X) / (Cell.X + Spacing.X) + 1e-3f));
        return axis == Axis.Horizontal ? columns : (Count() + columns - 1) / columns;
    }

    int Count()
    {
        var count = 0;
        foreach (var child in Object.Children) count += Takes(child) ? 1 : 0;
        return count;
    }
}
