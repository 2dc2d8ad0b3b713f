namespace Pelmora.Engine;

/// <summary>
/// Shows a part of something larger, which the pointer and the wheel move. The content is a child of its object; where it is
/// smaller than the view, its pivot decides at which end it lies.
/// </summary>
public sealed class ScrollView : Control, IDrag, IWheel
{
    // What is kept free around an element that is brought into view.
    const float Margin = 24;

    // How fast motion fades, a second: after a drag, and where it has a goal; and how stiff the ends are.
    const float Coasting = 2.5f, Gliding = 11, Spring = 15;

    // How much of a drag's past counts, in seconds; one notch of the wheel in units; what is nearer than this has arrived.
    const float Memory = 0.03f, Notch = 170, Near = 0.5f;

    Vector2 told = new(0, 1);
    Vector2 speeds, moved;
    float fading = Coasting;
    bool isDragged, isLoose;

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

    protected internal override void Activate() { }

    internal override bool TakesKeyboard => false;

    /// <summary>Cuts off what is out of view, unless the scene does that in its own way.</summary>
    protected override void Created()
    {
        if (Get<Mask>() is null) Object.Add(new Mask());
    }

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

    // How the content moves: an axis is 0 for x and 1 for y, and a place is where the left or lower end of the content lies.

    public void BeginDrag(Pointer pointer)
    {
        isDragged = IsUsable;
        Velocity = moved = default;
    }

    /// <summary>Moves the content by the pointer's delta; beyond its ends it gives way less and less.</summary>
    public void Drag(Pointer pointer)
    {
        if (!IsUsable) return;
        var delta = Canvas.ToElement(Object, pointer.Position) - Canvas.ToElement(Object, pointer.Position - pointer.Delta);
        isLoose = true;
        for (var axis = 0; axis < 2; axis++)
        {
            if (!Moves(axis)) continue;
            var before = PlaceOf(axis);
            MoveTo(axis, Range(axis).Pull(before, delta[axis]));
            moved[axis] += PlaceOf(axis) - before;
        }
    }

    public void EndDrag(Pointer pointer) => isDragged = false;

    public void Wheel(Pointer pointer)
    {
        var turn = pointer.Wheel;
        if (!Vertical && turn.X == 0 && Object.Parent?.GetInParents<ScrollView>() is { } outer)
        {
            outer.Wheel(pointer);
            return;
        }
        if (!IsUsable) return;
        if (!Vertical) turn.X -= turn.Y;
        var rest = speeds / fading;
        for (var axis = 0; axis < 2; axis++)
        {
            if (Moves(axis) && turn[axis] != 0) GlideTo(axis, PlaceOf(axis) + rest[axis] - turn[axis] * Notch);
        }
    }

    protected override void Step()
    {
        var seconds = Time.RealDelta;
        if (Content is null || seconds <= 0) return;
        if (speeds != default && Input.PointerPressed && Object.Area!.Bounds.Contains(Canvas.ToElement(Object, Input.PointerPosition))) Velocity = default;
        if (isDragged || moved != default)
        {
            Velocity = Vector2.Lerp(speeds, moved / seconds, 1 - MathF.Exp(-seconds / Memory));
            moved = default;
        }
        else
        {
            isLoose |= speeds != default;
            var rests = !Moves(0) || Glide(0, seconds);
            rests &= !Moves(1) || Glide(1, seconds);
            if (rests) (isLoose, fading) = (false, Coasting);
        }
        TellValue();
    }

    /// <summary>Moves the content on by itself, and answers whether it has come to rest. Exact for frames of any length.</summary>
    bool Glide(int axis, float seconds)
    {
        var (place, speed) = (PlaceOf(axis), speeds[axis]);
        var end = Range(axis).Nearest(place);
        var beyond = place - end;
        if (MathF.Abs(beyond) > Near)
        {
            var pull = speed + Spring * beyond;
            var left = MathF.Exp(-Spring * seconds);
            (beyond, speed) = ((beyond + pull * seconds) * left, (speed - Spring * pull * seconds) * left);
            // Ends that moved themselves, because the content has another size, take it along at once.
            if (!isLoose || MathF.Abs(beyond) <= Near && MathF.Abs(speed) <= Near * Spring) beyond = speed = 0;
            place = end + beyond;
        }
        else if (speed != 0)
        {
            var left = MathF.Abs(speed) > Near * fading ? MathF.Exp(-fading * seconds) : 0;
            place += speed * (1 - left) / fading;
            speed *= left;
            if (speed == 0) place = Range(axis).Snap(place, Near);
        }
        else return true;
        MoveTo(axis, place);
        speeds[axis] = speed;
        return speed == 0;
    }

    void GlideTo(int axis, float place)
    {
        fading = Gliding;
        speeds[axis] = (Range(axis).Nearest(place) - PlaceOf(axis)) * fading;
    }

    bool Moves(int axis) => Object is not null && Content is not null && (axis == 0 ? Horizontal : Vertical);

    float PlaceOf(int axis) => Content!.LocalPosition[axis] + Content.Area!.Bounds.Min[axis];

    void MoveTo(int axis, float place)
    {
        var position = Content!.LocalPosition;
        position[axis] = place - Content.Area!.Bounds.Min[axis];
        Content.LocalPosition = position;
    }

    float ValueOf(int axis) =>
        Moves(axis) && Range(axis) is var range && range.High > range.Low ? Math.Clamp((range.High - PlaceOf(axis)) / (range.High - range.Low), 0, 1) : axis;

    ElasticRange Range(int axis)
    {
        var (view, length) = (Object.Area!.Bounds, Content!.Area!.Size[axis]);
        var (start, room) = (view.Min[axis], view.Size[axis]);
        if (length < room) start += (room - length) * Content.Area.Pivot[axis];
        return new(start + MathF.Min(room - length, 0), start, room);
    }
}
