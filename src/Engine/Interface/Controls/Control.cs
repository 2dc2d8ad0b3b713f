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
public abstract class Control : Component, IPointerDown, IPointerUp
{
    const float PressTime = 0.06f, ReleaseTime = 0.25f;

    // Which part of its thickness the face of a control goes down.
    const float Travel = 0.75f;

    double turned = double.NegativeInfinity;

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

    public virtual void PointerDown(Pointer pointer) => IsHeld = IsUsable;

    public virtual void PointerUp(Pointer pointer) => IsHeld = false;

    protected override void Disabled()
    {
        IsHeld = false;
        if (IsFocused) Focus.Clear();
    }

    internal override void Attached()
    {
        Object.BecomeElement();
        if (OwnFace is { } face) Object.Add(face);
    }

    /// <summary>What the control paints of itself, if it does.</summary>
    private protected virtual Graphic? OwnFace => null;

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

    // How the control looks.

    /// <summary>How the control shows its state.</summary>
    public ControlLook Look { get; set; } = ControlLook.Default;

    /// <summary>
    /// The size in which the control is seen, as a multiple of its own. What the pointer hits stays, so no press is lost on a control
    /// that grows in.
    /// </summary>
    public float SeenSize { get; set; } = 1;

    /// <summary>A state to show whatever the real one is, for a picture of the design.</summary>
    public ControlState? Pose { get; set; }

    /// <summary>
    /// The tint of all that the control is made of. What lies in a control that can't be used has got its tint from that one.
    /// </summary>
    internal Color Tint => IsUsable ? Color.Mix(Color.White, Look.Held, Pressed) : Outer is { IsUsable: false } ? Color.White : Look.Disabled;

    /// <summary>
    /// The motion of a press or of growing in, around the control's middle. It is only seen: the place and size of the object stay for
    /// the game to move, and what the pointer hits doesn't shrink away from it.
    /// </summary>
    internal Matrix3x2 Motion
    {
        get
        {
            var (pressed, sunk) = (Pressed, Sunk);
            if (pressed == 0 && SeenSize == 1) return Matrix3x2.Identity;
            var middle = Object.Area!.Bounds.Center;
            var place = Object.ToWorld(middle);
            return sunk == 0
                ? Matrix3x2.CreateScale(SeenSize * float.Lerp(1, Look.HeldScale, pressed), place)
                : Matrix3x2.CreateScale(SeenSize, place) * Matrix3x2.CreateTranslation(Object.ToWorld(middle - new Vector2(0, sunk)) - place);
        }
    }

    /// <summary>How far the face of something thick has gone down; its side stays where it stands.</summary>
    internal float Sunk => Pressed is var pressed and not 0 ? Thickness * Travel * pressed : 0;

    /// <summary>How much of its side is seen below the control.</summary>
    float Thickness => Get<Image>()?.Box is { Shadow.A: > 0, ShadowBlur: 0, ShadowOffset.Y: < 0 and var side } ? -side : 0;

    /// <summary>
    /// How far the control is pressed: quickly to 1, and back with a small swing beyond 0. However short a tap is, it shows.
    /// </summary>
    float Pressed
    {
        get
        {
            if (Pose is { } pose) return pose == ControlState.Held ? 1 : 0;
            var left = MathF.Max(1 - (float)(Time.RealNow - turned) / (IsHeld ? PressTime : ReleaseTime), 0);
            return IsHeld ? 1 - left * left : left * left * (3.7f * left - 2.7f);
        }
    }

    internal void PaintFocus(Painter painter)
    {
        if (State != ControlState.Focused || Pose is null && !Focus.IsVisible) return;
        var (area, gap) = (Object.Area!.Bounds, Look.FocusGap);
        var radius = Get<Image>()?.Box?.Radius + gap ?? Look.Focus.Radius;
        painter.Box(Rect.Around(area.Center, area.Size + new Vector2(2 * gap)), Look.Focus with { Radius = radius }, Color.White);
    }

    Control? Outer => Object.Parent?.GetInParents<Control>();
}
