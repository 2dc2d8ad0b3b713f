namespace Pelmora.Engine;

/// <summary>A control that is on or off, with a knob that slides over its area.</summary>
public sealed class Switch : Control, IClick
{
    const float SlideTime = 0.2f, Stretch = 0.3f;
    static readonly ControlLook round = ControlLook.Default with { Focus = ControlLook.Default.Focus with { Radius = 1000 } };
    double turned = double.NegativeInfinity;
    float start;

    /// <summary>A switch with a round frame.</summary>
    public Switch() => Look = round;

    /// <summary>
    /// Whether the switch is on. Code that changes it raises <see cref="Changed"/> too; what the switch is built with doesn't.
    /// </summary>
    public bool On
    {
        get;
        set
        {
            if (field == value) return;
            start = Slide;
            field = value;
            if (Object is null) return;
            turned = Time.RealNow;
            Changed.Raise(value);
        }
    }

    /// <summary>Raised with the new state when the switch is turned.</summary>
    public Signal<bool> Changed { get; init; } = new();

    /// <summary>How the switch looks.</summary>
    public SwitchStyle Style { get; set; } = SwitchStyle.Default;

    public void Click(Pointer pointer) => Activate();

    protected internal override void Activate()
    {
        if (IsUsable) On = !On;
    }

    /// <summary>How much of its way the knob has made since it was turned, in real time.</summary>
    float Progress => MathF.Min((float)(Time.RealNow - turned) / SlideTime, 1);

    /// <summary>Where the knob is, from off (0) to on (1).</summary>
    float Slide => Progress is var way && way < 1 ? float.Lerp(start, On ? 1 : 0, 1 - MathF.Pow(1 - way, 3)) : On ? 1 : 0;

    private protected override Graphic OwnFace => new Face(Paint);

    void Paint(Painter painter, Rect area, Color color)
    {
        var slide = Slide;
        if (slide < 1) painter.Box(area, Style.Off, color);
        painter.Box(area, Style.On, color.WithAlpha(color.A * slide));
        // The knob is drawn out a little while it travels.
        var height = area.Height - 2 * Style.Gap;
        var width = height * (1 + Stretch * MathF.Sin(MathF.PI * Progress));
        var x = area.X + Style.Gap + (area.Width - 2 * Style.Gap - width) * slide;
        painter.Box(new(x, area.Y + Style.Gap, width, height), Style.Knob, color);
    }
}
