namespace Pelmora.Engine;

/// <summary>How a control stands, and so how it looks.</summary>
public enum ControlState
{
    /// <summary>The control is ready to be used.</summary>
    Normal,
    /// <summary>The pointer holds the control down.</summary>
    Held,
    /// <summary>The control has the keyboard.</summary>
    Focused,
    /// <summary>The control can't be used.</summary>
    Disabled,
}

/// <summary>Something in the interface that can be used, by the pointer and by the keyboard.</summary>
public abstract partial class Control : Component, IPointerDown, IPointerUp
{
    /// <summary>
    /// Whether the control can be used; a <see cref="CanvasGroup"/> here or above, or a control around it, can switch it off too.
    /// </summary>
    public bool Interactable { get; set; } = true;

    /// <summary>Whether the control can be used now.</summary>
    public bool IsUsable => Interactable && IsRunning && IsAllowed();

    /// <summary>Whether the pointer holds the control down.</summary>
    public bool IsHeld
    {
        get;
        private set
        {
            if (field == value) return;
            field = value;
            turned = Time.RealNow;
        }
    }

    /// <summary>Whether the control has the keyboard; see <see cref="Focus"/>.</summary>
    public bool IsFocused
    {
        get;
        internal set
        {
            if (field == value) return;
            field = value;
            FocusTurned();
            FocusChanged.Raise(value);
        }
    }

    /// <summary>Raised when the control gets the keyboard (true) and when it loses it.</summary>
    public Signal<bool> FocusChanged { get; init; } = new();

    /// <summary>How the control stands now.</summary>
    public ControlState State => Pose ??
        (!IsUsable ? ControlState.Disabled : IsHeld ? ControlState.Held : IsFocused ? ControlState.Focused : ControlState.Normal);

    /// <summary>Does what the control is for; called for Enter or Space while it has the keyboard.</summary>
    protected internal abstract void Activate();

    /// <inheritdoc/>
    public virtual void PointerDown(Pointer pointer) => IsHeld = IsUsable;

    /// <inheritdoc/>
    public virtual void PointerUp(Pointer pointer) => IsHeld = false;

    /// <inheritdoc/>
    protected override void Disabled()
    {
        IsHeld = false;
        if (IsFocused) Focus.Clear();
    }

    internal override void Attached() => Object.BecomeElement();

    /// <summary>Whether Tab stops at the control and a press gives it the keyboard.</summary>
    internal virtual bool TakesKeyboard => true;

    /// <summary>Takes a key or a typed text while the control has the keyboard, and answers whether it had a use for it.</summary>
    internal virtual bool Type(in InputEvent input) => false;

    internal virtual void FocusTurned() { }

    bool IsAllowed()
    {
        for (var at = Object; at is not null; at = at.Parent)
        {
            if (at.Get<CanvasGroup>() is { IsRunning: true, Interactable: false } || at.Get<Control>() is { Interactable: false }) return false;
        }
        return true;
    }
}
