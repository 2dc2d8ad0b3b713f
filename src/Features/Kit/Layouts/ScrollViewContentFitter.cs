namespace TovraSDK;

/// <summary>Gives an element the size that it asks for, such as the content of a scroll view.</summary>
public sealed class ScrollViewContentFitter : Layout
{
    /// <summary>Which size an element gets: its own, the one that suits it, or its smallest.</summary>
    public enum ConstraintType { None, Preferred, Min }

    public ConstraintType horizontalConstraint { get; set => Set(ref field, value); }
    public ConstraintType verticalConstraint { get; set => Set(ref field, value); } = ConstraintType.Preferred;

    protected override void SizeItself(Axis axis)
    {
        var constraint = axis == Axis.Horizontal ? horizontalConstraint : verticalConstraint;
        if (constraint == ConstraintType.Preferred) SetLength(Object, axis, Preferred(Object, axis));
        if (constraint == ConstraintType.Min) SetLength(Object, axis, Smallest(Object, axis));
    }

    protected override void Disabled() => Change(Object);
}
