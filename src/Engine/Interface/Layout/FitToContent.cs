namespace Pelmora.Engine;

/// <summary>Gives an element the size of its content: its text, its picture, or the elements that a layout places in it.</summary>
public sealed class FitToContent : Layout
{
    /// <summary>Whether the width follows the content.</summary>
    public bool Width { get; set => Set(ref field, value); }

    /// <summary>Whether the height follows the content.</summary>
    public bool Height { get; set => Set(ref field, value); } = true;

    /// <inheritdoc/>
    protected internal override void SizeItself(Axis axis)
    {
        if (Fits(axis) && !LayoutGroup.Places(Object)) SetLength(Object, axis, Preferred(Object, axis));
    }

    internal bool Fits(Axis axis) => axis == Axis.Horizontal ? Width : Height;
}
