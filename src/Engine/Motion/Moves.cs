namespace Pelmora.Engine;

/// <summary>
/// Movements of scene objects, to be played or placed in a timeline: <c>knife.MoveTo(new(0, 0), 0.1f, Ease.OutQuad).Play()</c>.
/// Each starts where the object is when its turn comes, or from a given start, which shows from the first moment of
/// the whole timeline on. Places are local unless <c>world</c> is set; in the interface they count from the anchor,
/// as an <see cref="Area"/> is written.
/// </summary>
public static class Moves
{
    /// <summary>Moves an object in a straight line.</summary>
    public static Timeline MoveTo(this SceneObject it, Vector2 to, float seconds, Func<float, float>? ease = null,
        Vector2? from = null, bool world = false) =>
        Place(it, (start, t) => Vector2.Lerp(start, to, t), seconds, ease, world, from);

    /// <summary>Moves an object sideways only.</summary>
    public static Timeline MoveToX(this SceneObject it, float to, float seconds, Func<float, float>? ease = null,
        float? from = null, bool world = false) =>
        Timeline.Lead(it, () => Spot(it, world).X, x => SetSpot(it, world, Spot(it, world) with { X = x }), to, seconds, ease, from);

    /// <summary>Moves an object up or down only.</summary>
    public static Timeline MoveToY(this SceneObject it, float to, float seconds, Func<float, float>? ease = null,
        float? from = null, bool world = false) =>
        Timeline.Lead(it, () => Spot(it, world).Y, y => SetSpot(it, world, Spot(it, world) with { Y = y }), to, seconds, ease, from);

    /// <summary>Moves an object on a smooth path through all points, at an even speed.</summary>
    public static Timeline MoveAlong(this SceneObject it, Vector2[] points, float seconds, Func<float, float>? ease = null) =>
        Place(it, (start, t) => SmoothPath.At(start, points, t), seconds, ease);

    /// <summary>Turns an object to an angle, the number as it is: from 0 to 720 are two turns.</summary>
    public static Timeline TurnTo(this SceneObject it, float degrees, float seconds, Func<float, float>? ease = null, float? from = null) =>
        Timeline.Lead(it, () => it.LocalAngle, angle => it.LocalAngle = angle, degrees, seconds, ease, from);

    /// <summary>Turns an object on from where it is; in a loop every round goes on from the last.</summary>
    public static Timeline TurnBy(this SceneObject it, float degrees, float seconds, Func<float, float>? ease = null) =>
        Turn(it, t => degrees * t, seconds, ease);

    /// <summary>Scales an object evenly.</summary>
    public static Timeline ScaleTo(this SceneObject it, float to, float seconds, Func<float, float>? ease = null, float? from = null) =>
        it.ScaleTo(new Vector2(to), seconds, ease, from is { } start ? new(start) : null);

    /// <summary>Scales an object, each way by itself.</summary>
    public static Timeline ScaleTo(this SceneObject it, Vector2 to, float seconds, Func<float, float>? ease = null, Vector2? from = null) =>
        Scale(it, (start, t) => Vector2.Lerp(start, to, t), seconds, ease, from);

    /// <summary>Makes an object, with all below it, more or less transparent.</summary>
    public static Timeline FadeTo(this SceneObject it, float alpha, float seconds, Func<float, float>? ease = null, float? from = null) =>
        Timeline.Lead(it, () => it.Alpha, value => it.Alpha = value, alpha, seconds, ease, from);

    /// <summary>Switches an object on or off.</summary>
    public static Timeline SwitchTo(this SceneObject it, bool active) =>
        new(new Change<bool>(() => it.Active, value => it.Active = value, (_, _) => active, 0) { Target = it, GoesOn = true });

    /// <summary>Shakes the place of an object, which comes to rest where it was. Vibrato is the number of swings.</summary>
    public static Timeline PunchPosition(this SceneObject it, Vector2 by, float seconds, int vibrato = 10) =>
        Place(it, (start, t) => start + by * Swing(t, vibrato), seconds);

    /// <summary>Shakes the angle of an object, as <see cref="PunchPosition"/> does its place.</summary>
    public static Timeline PunchAngle(this SceneObject it, float degrees, float seconds, int vibrato = 10) =>
        Turn(it, t => degrees * Swing(t, vibrato), seconds);

    /// <summary>Shakes the scale of an object, as <see cref="PunchPosition"/> does its place. Elasticity, 0 to 1, says how far it swings to the other side.</summary>
    public static Timeline PunchScale(this SceneObject it, Vector2 by, float seconds, int vibrato = 10, float elasticity = 1) =>
        Scale(it, (start, t) => start + by * Swing(t, vibrato, elasticity), seconds);

    static float Swing(float t, int vibrato, float elasticity = 1)
    {
        var swing = MathF.Sin(t * vibrato * MathF.PI) * (1 - t);
        return swing < 0 ? swing * elasticity : swing;
    }

    static Timeline Place(SceneObject it, Func<Vector2, float, Vector2> at, float seconds, Func<float, float>? ease = null, bool world = false, Vector2? from = null) =>
        new(new Change<Vector2>(() => Spot(it, world), spot => SetSpot(it, world, spot), at, seconds, ease) { Target = it, From = from });

    static Timeline Scale(SceneObject it, Func<Vector2, float, Vector2> at, float seconds, Func<float, float>? ease = null, Vector2? from = null) =>
        new(new Change<Vector2>(() => it.LocalScale, scale => it.LocalScale = scale, at, seconds, ease) { Target = it, From = from });

    static Timeline Turn(SceneObject it, Func<float, float> by, float seconds, Func<float, float>? ease = null) =>
        new(new Change<float>(() => it.LocalAngle, angle => it.LocalAngle = angle, (start, t) => start + by(t), seconds, ease) { Target = it, GoesOn = true });

    static Vector2 Spot(SceneObject it, bool world) => world ? it.Position : it.Area?.Position ?? it.LocalPosition;

    static void SetSpot(SceneObject it, bool world, Vector2 spot)
    {
        if (world) it.Position = spot;
        else if (it.Area is { } area) area.Position = spot;
        else it.LocalPosition = spot;
    }

    // Changes of what a component shows.

    /// <summary>Leads the tint of a sprite to another colour.</summary>
    public static Timeline TintTo(this SpriteRenderer it, Color to, float seconds, Func<float, float>? ease = null, Color? from = null) =>
        Timeline.Lead(it, () => it.Color, color => it.Color = color, to, seconds, ease, from);

    /// <summary>Leads the colour of a text, or the tint of a picture, to another.</summary>
    public static Timeline TintTo(this Graphic it, Color to, float seconds, Func<float, float>? ease = null, Color? from = null) =>
        Timeline.Lead(it, () => it.Color, color => it.Color = color, to, seconds, ease, from);

    /// <summary>Shows more or less of a picture, as a bar does; 1 is all of it.</summary>
    public static Timeline FillTo(this Image it, float to, float seconds, Func<float, float>? ease = null, float? from = null) =>
        Timeline.Lead(it, () => it.Fill, fill => it.Fill = fill, to, seconds, ease, from);

    /// <summary>Lets a control be seen smaller or larger, while what the pointer hits stays; see <see cref="Control.SeenSize"/>.</summary>
    public static Timeline SeenSizeTo(this Control it, float to, float seconds, Func<float, float>? ease = null, float? from = null) =>
        Timeline.Lead(it, () => it.SeenSize, size => it.SeenSize = size, to, seconds, ease, from);

    /// <summary>Leads a colour of a material to another.</summary>
    public static Timeline ColorTo(this Material it, string name, Color to, float seconds, Func<float, float>? ease = null) =>
        Timeline.Change(() => it.GetColor(name), color => it.SetColor(name, color), to, seconds, ease);

    /// <summary>Leads a number of a material to another.</summary>
    public static Timeline NumberTo(this Material it, string name, float to, float seconds, Func<float, float>? ease = null) =>
        Timeline.Change(() => it.GetNumber(name), value => it.SetNumber(name, value), to, seconds, ease);
}
