namespace Pelmora.Engine;

/// <summary>A control that is clicked.</summary>
public sealed class Button : Control, IClick
{
    /// <summary>Raised by a click, or by the keyboard.</summary>
    public Signal Clicked { get; init; } = new();

    /// <inheritdoc/>
    public void Click(Pointer pointer) => Activate();

    /// <inheritdoc/>
    protected internal override void Activate()
    {
        if (IsUsable) Clicked.Raise();
    }
}
