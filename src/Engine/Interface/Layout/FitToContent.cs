namespace Pelmora.Engine;

/// <summary>Gives an element the size of its content: its text, its picture, or the elements that a layout places in it.</summary>
public sealed class FitToContent : Layout
{
    /// <summary>Whether the width follows the content.</summary>
    public bool Width { get; set => Set(ref field, value); }

    /// <summary>Whether the height follows the content.</summary>
    public bool Height { get; set => Set(ref field, value); } = true;

    /// <summary>Whether it is never smaller than the element around it, as for the content of a scroll view.</summary>
    public bool FillsParent { get; set => Set(ref field, value); }

    protected internal override void SizeItself(Axis axis)
    {
        if (!Fits(axis) || LayoutGroup.Places(Object)) return;
        SetLength(Object, axis, MathF.Max(Preferred(Object, axis), FillsParent ? Object.Parent!.Area!.Size[(int)axis] : 0));
    }

    internal bool Fits(Axis axis) => axis == Axis.Horizontal ? Width : Height;
}
