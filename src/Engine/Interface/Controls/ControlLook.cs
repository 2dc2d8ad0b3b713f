namespace Pelmora.Engine;

/// <summary>How a control shows its state. The tints go over all that it is made of.</summary>
public sealed record ControlLook
{
    /// <summary>The look of controls that are given no other.</summary>
    public static readonly ControlLook Default = new();

    /// <summary>The look of controls that don't answer a press as a whole and show by themselves that they have the keyboard.</summary>
    public static readonly ControlLook Still = new() { Held = Color.White, HeldScale = 1, Focus = default };

    /// <summary>The tint while the control is held down.</summary>
    public Color Held { get; init; } = new(0.88f, 0.88f, 0.92f);

    /// <summary>
    /// The tint while the control can't be used. A transparent one would let the parts that lie over each other show through.
    /// </summary>
    public Color Disabled { get; init; } = new(0.48f, 0.46f, 0.56f);

    /// <summary>The size of the control while it is held down, as a multiple of its own.</summary>
    public float HeldScale { get; init; } = 0.95f;

    /// <summary>The frame around the control while it has the keyboard; its corners follow those of the control's own box.</summary>
    public BoxStyle Focus { get; init; } = new(Color.Clear) { Outline = Color.White, OutlineWidth = 5, Radius = 12 };

    /// <summary>The room between the control and its <see cref="Focus"/> frame.</summary>
    public float FocusGap { get; init; } = 6;
}
