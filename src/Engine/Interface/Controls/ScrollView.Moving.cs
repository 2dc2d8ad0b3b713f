namespace Pelmora.Engine;

// How the content moves: an axis is 0 for x and 1 for y, and a place is where the left or lower end of the content lies.
public sealed partial class ScrollView
{
    // How fast motion fades, a second: after a drag, and where it has a goal; and how stiff the ends are.
    const float Coasting = 2.5f, Gliding = 11, Spring = 15;

    // How much of a drag's past counts, in seconds; one notch of the wheel in units; what is nearer than this has arrived.
    const float Memory = 0.03f, Notch = 170, Near = 0.5f;
    Vector2 speeds, moved;
    float fading = Coasting;
    bool isDragged, isLoose;

    /// <inheritdoc/>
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

    /// <inheritdoc/>
    public void EndDrag(Pointer pointer) => isDragged = false;

    /// <inheritdoc/>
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

    /// <inheritdoc/>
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
