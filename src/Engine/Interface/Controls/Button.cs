namespace Pelmora.Engine;

/// <summary>A control that is clicked.</summary>
public sealed class Button : Control, IClick
{
    /// <summary>Raised by a click, or by the keyboard.</summary>
    public Signal Clicked { get; init; } = new();

    /// <summary>Whether Escape presses the button while nothing covers it: the way out of a screen or popup.</summary>
    public bool TakesEscape { get; set; }

    /// <summary>Whether Enter presses the button while nothing covers it and nothing else was chosen by keyboard: the main answer of a popup.</summary>
    public bool TakesEnter { get; set; }

    /// <inheritdoc/>
    public void Click(Pointer pointer) => Activate();

    /// <inheritdoc/>
    protected internal override void Activate()
    {
        if (IsUsable) Clicked.Raise();
    }
}
