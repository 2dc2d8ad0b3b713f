namespace Pelmora.Engine;

/// <summary>A control that is clicked.</summary>
public sealed class Button : Control, IClick
{
    static Button() => App.OnReset(() => PlayClick = null);

    /// <summary>Plays the click of a press that makes no other sound.</summary>
    public static Action? PlayClick { get; set; }

    /// <summary>Raised by a click, or by the keyboard.</summary>
    public Signal Clicked { get; init; } = new();

    /// <summary>Whether Escape presses the button while nothing covers it: the way out of a screen or popup.</summary>
    public bool TakesEscape { get; set; }

    /// <summary>Whether Enter and Space press the button while nothing covers it and nothing else was chosen by keyboard: the way on.</summary>
    public bool TakesEnter { get; set; }

    public void Click(Pointer pointer) => Activate();

    protected internal override void Activate()
    {
        if (!IsUsable) return;
        var before = Sound.Asked;
        Clicked.Raise();
        if (Sound.Asked == before) PlayClick?.Invoke();
    }
}
