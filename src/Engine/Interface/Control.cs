namespace Pelmora.Engine;

/// <summary>How a control stands, and so how it looks.</summary>
public enum ControlState
{
    /// <summary>Ready to be used.</summary>
    Normal,
    /// <summary>The pointer holds it down.</summary>
    Held,
    /// <summary>It has the keyboard.</summary>
    Focused,
    /// <summary>It can't be used.</summary>
    Disabled,
}

/// <summary>Something in the interface that can be used, by the pointer and by the keyboard.</summary>
public abstract class Control : Component, IPointerDown, IPointerUp
{
    /// <summary>Whether it can be used; groups above it can switch it off too.</summary>
    public bool Interactable { get; set; } = true;

    /// <summary>Whether it can be used now.</summary>
    public bool IsUsable => Interactable && IsRunning;

    /// <summary>Whether the pointer holds it down.</summary>
    public bool IsHeld { get; private set; }

    /// <summary>Whether it has the keyboard.</summary>
    public bool IsFocused { get; internal set; }

    /// <summary>How it stands now.</summary>
    public ControlState State =>
        !IsUsable ? ControlState.Disabled : IsHeld ? ControlState.Held : IsFocused ? ControlState.Focused : ControlState.Normal;

    /// <summary>Does what the control is for; called for Enter or Space while it has the keyboard.</summary>
    protected internal abstract void Activate();

    /// <inheritdoc/>
    public virtual void PointerDown(Pointer pointer) => IsHeld = IsUsable;

    /// <inheritdoc/>
    public virtual void PointerUp(Pointer pointer) => IsHeld = false;

    /// <inheritdoc/>
    protected override void Disabled() => IsHeld = false;
}
