namespace Pelmora.Engine;

/// <summary>
/// Shows a part of something larger, which the pointer and the wheel move. The content is a child of its object; where it is
/// smaller than the view, its pivot decides at which end it lies.
/// </summary>
public sealed partial class ScrollView : Control, IDrag, IWheel
{
    // What is kept free around an element that is brought into view.
    const float Margin = 24;
    Vector2 told = new(0, 1);

    /// <summary>A view; it doesn't answer a press as a whole.</summary>
    public ScrollView() => Look = ControlLook.Still;

    /// <summary>What is moved: a child of the view's object.</summary>
    public SceneObject? Content { get => field.Alive(); set; }

    /// <summary>Whether the content moves to the left and right.</summary>
    public bool Horizontal { get; set; }

    /// <summary>Whether the content moves up and down.</summary>
    public bool Vertical { get; set; } = true;

    /// <summary>Which part of the content is seen: (0, 1) is the upper left end, (1, 0) the lower right one.</summary>
    public Vector2 Value
    {
        get => new(ValueOf(0), ValueOf(1));
        set
        {
            Velocity = default;
            for (var axis = 0; axis < 2; axis++)
            {
                if (Moves(axis) && Range(axis) is var range) MoveTo(axis, float.Lerp(range.High, range.Low, Math.Clamp(value[axis], 0, 1)));
            }
            TellValue();
        }
    }

    /// <summary>How fast the content moves by itself, in units a second.</summary>
    public Vector2 Velocity { get => speeds; set => (speeds, fading) = (value, Coasting); }

    /// <summary>Raised with the new value whenever another part is seen, also when the content grows or code moves it.</summary>
    public Signal<Vector2> Changed { get; init; } = new();

    /// <summary>Whether the middle of an element of the content is in view.</summary>
    public bool Shows(SceneObject element) => Object.Area!.Bounds.Contains(Place(element).Center);

    /// <summary>Moves the content, gliding or at once, as far as it takes to see one of its elements.</summary>
    public void Show(SceneObject element, bool atOnce = false)
    {
        var (view, place) = (Object.Area!.Bounds, Place(element));
        for (var axis = 0; axis < 2; axis++)
        {
            if (!Moves(axis)) continue;
            var before = view.Min[axis] + Margin - place.Min[axis];
            var behind = view.Max[axis] - Margin - place.Max[axis];
            // Of an element larger than the view the upper or left end is shown.
            var way = axis == 0 ? MathF.Max(MathF.Min(behind, 0), before) : MathF.Min(MathF.Max(before, 0), behind);
            if (before <= 0 && behind >= 0) continue;
            if (atOnce) MoveTo(axis, PlaceOf(axis) + way);
            else GlideTo(axis, PlaceOf(axis) + way);
        }
        TellValue();
    }

    /// <inheritdoc/>
    protected internal override void Activate() { }

    internal override bool TakesKeyboard => false;

    /// <summary>Cuts off what is out of view, unless the scene does that in its own way.</summary>
    protected override void Created()
    {
        if (Get<Mask>() is null) Object.Add(new Mask());
    }

    /// <inheritdoc/>
    protected override void Started() => told = Value;

    /// <summary>Where an element is in the view's own coordinates.</summary>
    Rect Place(SceneObject element)
    {
        var bounds = element.Area!.Bounds;
        return Rect.Between(Object.ToLocal(element.ToWorld(bounds.Min)), Object.ToLocal(element.ToWorld(bounds.Max)));
    }

    void TellValue()
    {
        if (Value is var value && value == told) return;
        told = value;
        Changed.Raise(value);
    }
}
