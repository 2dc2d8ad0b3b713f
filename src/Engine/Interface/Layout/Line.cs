namespace Pelmora.Engine;

/// <summary>Places elements side by side.</summary>
public sealed class Row() : Line(Axis.Horizontal);

/// <summary>Places elements one below the other.</summary>
public sealed class Column() : Line(Axis.Vertical);

/// <summary>Places elements one after the other, from the left or from the top.</summary>
public abstract class Line : LayoutGroup
{
    readonly Axis along;

    private protected Line(Axis along) => this.along = along;

    /// <summary>The room between two elements.</summary>
    public float Spacing { get; set => Set(ref field, value); }

    /// <summary>Whether the elements fill the width: each for itself in a column, all together in a row.</summary>
    public bool StretchesWidth { get; set => Set(ref field, value); }

    /// <summary>Whether the elements fill the height: each for itself in a row, all together in a column.</summary>
    public bool StretchesHeight { get; set => Set(ref field, value); }

    protected internal override float MeasureChildren(Axis axis) => Sum(axis).Preferred + Margins(axis);

    protected internal override float MeasureSqueezed(Axis axis) => Sum(axis).Min + Margins(axis);

    protected internal override void PlaceChildren(Axis axis)
    {
        var (start, room) = Room(axis);
        if (axis == along) PlaceAlong(start, room);
        else PlaceAcross(axis, start, room);
    }

    void PlaceAcross(Axis axis, float start, float room)
    {
        foreach (var child in Object.Children)
        {
            if (!Takes(child)) continue;
            var length = Stretches(axis) ? room : Ask(child, axis).Preferred;
            Place(child, axis, start + (room - length) * Align[(int)axis], length);
        }
    }

    void PlaceAlong(float start, float room)
    {
        var all = Sum(along);
        // What is missing is taken from those that can be squeezed; what is left goes to those that can grow.
        var squeeze = all.Preferred > all.Min ? Math.Clamp((all.Preferred - room) / (all.Preferred - all.Min), 0, 1) : 0;
        var share = all.Flexible > 0 ? MathF.Max(room - all.Preferred, 0) / all.Flexible : 0;
        var rest = room - float.Lerp(all.Preferred, all.Min, squeeze) - share * all.Flexible;
        var down = along == Axis.Vertical;
        var at = start + rest * Align[(int)along] + (down ? room - rest : 0);
        foreach (var child in Object.Children)
        {
            if (!Takes(child)) continue;
            var ask = Ask(child, along);
            var length = float.Lerp(ask.Preferred, ask.Min, squeeze) + share * ask.Flexible;
            Place(child, along, down ? at - length : at, length);
            at += down ? -length - Spacing : length + Spacing;
        }
    }

    /// <summary>What all elements ask for together; across the line, the most that one of them asks for.</summary>
    Wish Sum(Axis axis)
    {
        var (all, widest, gap) = (default(Wish), default(Wish), 0f);
        foreach (var child in Object.Children)
        {
            if (!Takes(child)) continue;
            var ask = Ask(child, axis);
            all = new(all.Min + ask.Min + gap, all.Preferred + ask.Preferred + gap, all.Flexible + ask.Flexible);
            widest = new(MathF.Max(widest.Min, ask.Min), MathF.Max(widest.Preferred, ask.Preferred), 0);
            gap = Spacing;
        }
        return axis == along ? all : widest;
    }

    Wish Ask(SceneObject child, Axis axis)
    {
        var element = LayoutElement.Of(child);
        var flexible = element?.Flexible(axis) is > 0 and var share ? share : Stretches(axis) ? 1 : 0;
        var fits = flexible > 0 || child.Get<FitToContent>() is { Active: true } fit && fit.Fits(axis);
        var preferred = fits || element?.Preferred(axis) is not null ? Preferred(child, axis) : child.Area!.Size[(int)axis];
        var min = element?.Min(axis) ?? (flexible > 0 ? 0 : preferred);
        return new(min, MathF.Max(min, preferred), flexible);
    }

    bool Stretches(Axis axis) => axis == Axis.Horizontal ? StretchesWidth : StretchesHeight;

    /// <summary>What an element asks for along one axis.</summary>
    readonly record struct Wish(float Min, float Preferred, float Flexible);
}
