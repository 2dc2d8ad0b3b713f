namespace Pelmora.Engine;

public abstract partial class Control
{
    const float PressTime = 0.06f, ReleaseTime = 0.25f;
    double turned = double.NegativeInfinity;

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
            var scale = SeenSize * float.Lerp(1, Look.HeldScale, Pressed);
            return scale == 1 ? Matrix3x2.Identity : Matrix3x2.CreateScale(scale, Object.ToWorld(Object.Area!.Bounds.Center));
        }
    }

    /// <summary>
    /// How far the control is pressed: quickly to 1, and back with a small swing beyond 0. However short a tap is, it shows.
    /// </summary>
    float Pressed
    {
        get
        {
            if (Pose is { } pose) return pose == ControlState.Held ? 1 : 0;
            var left = MathF.Max(1 - (float)(Time.RealNow - turned) / (IsHeld ? PressTime : ReleaseTime), 0);
            return IsHeld ? 1 - left * left : left * left * (2.7f * left - 1.7f);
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
