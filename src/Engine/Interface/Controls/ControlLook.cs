namespace Pelmora.Engine;

/// <summary>How a control shows its state. The tints go over all that it is made of.</summary>
public sealed record ControlLook
{
    /// <summary>For controls that have no look of their own.</summary>
    public static readonly ControlLook Default = new();

    /// <summary>For controls that don't answer a press as a whole and show by themselves that they have the keyboard.</summary>
    public static readonly ControlLook Still = new() { Held = Color.White, HeldScale = 1, Focus = default };

    /// <summary>The tint while it is held down.</summary>
    public Color Held { get; init; } = new(0.88f, 0.88f, 0.92f);

    /// <summary>The tint while it can't be used. A transparent one would let the parts that lie over each other show through.</summary>
    public Color Disabled { get; init; } = new(0.48f, 0.46f, 0.56f);

    /// <summary>Its size while it is held down.</summary>
    public float HeldScale { get; init; } = 0.95f;

    /// <summary>The frame around it while it has the keyboard; its corners follow those of the control's own box.</summary>
    public BoxStyle Focus { get; init; } = new(Color.Clear) { Outline = Color.White, OutlineWidth = 5, Radius = 12 };

    /// <summary>The room between it and that frame.</summary>
    public float FocusGap { get; init; } = 6;
}
