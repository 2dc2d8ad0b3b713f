namespace Pelmora.Engine;

/// <summary>
/// A part of the interface that is drawn as one thing: its object and all below it, later siblings above earlier ones.
/// The topmost canvas fills the picture and counts in its own units; what lies below it needs no scale for any window.
/// </summary>
public sealed class Canvas : Renderer
{
    /// <summary>The picture for which the interface is made; a window of another shape has more room on one side.</summary>
    public static readonly Vector2 Reference = new(1080, 1920);

    /// <summary>
    /// Which side of the picture keeps its length in units: 0 the width, 1 the height, between them a mixture.
    /// None takes the side that leaves room for the whole reference picture.
    /// </summary>
    public float? Match
    {
        get;
        set
        {
            field = value is { } match ? Math.Clamp(match, 0, 1) : null;
            Fit();
        }
    }

    /// <summary>
    /// Whether the canvas lies in the world before the camera, among sprites and effects; otherwise above all that the camera sees.
    /// </summary>
    public bool IsInWorld
    {
        get;
        set
        {
            field = value;
            Ordering.Change();
            Fit();
        }
    }

    /// <summary>
    /// Whether something opaque on the canvas fills the picture; then nothing below is painted, unless the canvas is transparent.
    /// </summary>
    public bool HidesAllBelow { get; set; }

    /// <summary>
    /// Whether all on the canvas is also seen beside the picture in a wide window; otherwise only grounds as wide as the picture go on
    /// there, up to the window's edges.
    /// </summary>
    public bool FillsWindow { get; set; }

    /// <summary>The topmost canvas above this one, or this one itself.</summary>
    public Canvas Root => Above?.Root ?? this;

    public override bool IsOverlay => !Root.IsInWorld;

    public override Rect Bounds => Root.Object.Area!.Bounds.Transform(Root.Object.World);

    Canvas? Above => Object.Parent?.GetInParents<Canvas>(inactiveToo: true);

    internal override void Attached() => Object.BecomeElement();

    protected override void Enabled() => Fit();

    protected override void LateStep() => Fit();

    void Fit()
    {
        if (!IsRunning || Above is not null) return;
        var picture = Screen.Size;
        var scale = picture / Reference;
        var unit = Match is { } match ? MathF.Pow(scale.X, 1 - match) * MathF.Pow(scale.Y, match) : MathF.Min(scale.X, scale.Y);
        Object.Area!.Size = picture / unit;
        if (!IsInWorld) Place(picture / 2, 0, unit);
        else if (Camera.Main is { } camera) Place(camera.Object.Position, camera.Object.Angle, unit * 2 * camera.Size / picture.Y);
    }

    void Place(Vector2 middle, float angle, float scale) =>
        (Object.Scale, Object.Angle, Object.Position) = (new(scale), angle, middle);

    // How it is painted.

    protected override void Paint(Painter painter) => Paint(painter, Object, new(painter.Alpha, Color.White, Matrix3x2.Identity));

    /// <summary>Paints an element as if nothing else were there.</summary>
    internal static void PaintOnly(Painter painter, SceneObject thing) => Paint(painter, thing, new(thing.AlphaInScene, Color.White, Matrix3x2.Identity));

    static void Paint(Painter painter, SceneObject thing, Sight sight)
    {
        var components = thing.Components;
        Control? control = null;
        Mask? mask = null;
        for (var i = 0; i < components.Count; i++)
        {
            if (!components[i].IsRunning) continue;
            control ??= components[i] as Control;
            mask ??= components[i] as Mask;
        }
        if (control is not null) sight = new(sight.Alpha, sight.Tint * control.Tint, control.Motion * sight.Motion);

        (painter.World, painter.Alpha, painter.Sunk) = (thing.World * sight.Motion, sight.Alpha, control?.Sunk ?? 0);
        for (var i = 0; i < components.Count; i++)
        {
            if (!components[i].IsRunning) continue;
            if (components[i] is Graphic graphic) graphic.PaintOn(painter, sight.Tint);
            else if (!painter.OnlyGrounds && components[i] is Renderer { HasOwnOrder: false } renderer and not Canvas) renderer.PaintOn(painter);
        }
        if (!painter.OnlyGrounds) control?.PaintFocus(painter);

        if (mask is not null && (painter.OnlyGrounds || !mask.Begin(painter))) return;
        var children = thing.Children;
        for (var i = 0; i < children.Count; i++)
        {
            var child = children[i];
            if (IsSeenWith(child)) Paint(painter, child, sight with { Alpha = sight.Alpha * child.Alpha });
        }
        if (mask is not null) painter.Unmask();
    }

    /// <summary>Whether a child is seen as a part of its parent, and not by itself or not at all.</summary>
    static bool IsSeenWith(SceneObject child) =>
        child.Active && child.Alpha > 0 && child.Get<Canvas>() is null or { IsRunning: true, HasOwnOrder: false };

    /// <summary>What an element takes over from those above it. Motion is a look only, in coordinates of the world.</summary>
    readonly record struct Sight(float Alpha, Color Tint, Matrix3x2 Motion);

    // Places of the picture, and what lies there.

    /// <summary>Turns a place of the picture, such as the pointer's, into one in an element's own coordinates.</summary>
    public static Vector2 ToElement(SceneObject element, Vector2 point) =>
        element.ToLocal(CameraOf(element) is { } camera ? camera.ToWorld(point) : point);

    /// <summary>Turns a place in an element's own coordinates into one of the picture.</summary>
    public static Vector2 ToPicture(SceneObject element, Vector2 local) =>
        CameraOf(element) is { } camera ? camera.ToScreen(element.ToWorld(local)) : element.ToWorld(local);

    /// <summary>Where an element is in the window, whose y goes downwards.</summary>
    internal static Rect InWindow(SceneObject element)
    {
        var bounds = element.Area!.Bounds;
        var (one, other) = (Screen.ToWindow(ToPicture(element, bounds.Min)), Screen.ToWindow(ToPicture(element, bounds.Max)));
        return Rect.Between(Vector2.Min(one, other), Vector2.Max(one, other));
    }

    static Camera? CameraOf(SceneObject element) =>
        element.GetInParents<Canvas>(inactiveToo: true) is { IsOverlay: false } ? Camera.Main : null;

    /// <summary>The topmost element at a place of the picture that takes the pointer: a graphic that says so, or whatever listens to it.</summary>
    public static SceneObject? At(Vector2 point) => At(point, null);

    /// <summary>Whether something that takes the pointer lies over the middle of an element.</summary>
    public static bool IsCovered(SceneObject element) => element.Area is { } area
        && At(ToPicture(element, area.Bounds.Center), element) is { } top && !top.IsUnder(element) && !element.IsUnder(top);

    /// <summary>Whether an element lies over something that could be pressed; what is in its own canvas doesn't count.</summary>
    public static bool IsInTheWay(SceneObject element)
    {
        if (element.Area is not { } area || element.GetInParents<Canvas>(inactiveToo: true)?.Root is not { } own) return false;
        var place = Rect.Between(ToPicture(element, area.Bounds.Min), ToPicture(element, area.Bounds.Max));
        var isBelow = false;
        for (var i = DrawList.Count - 1; i >= 0; i--)
        {
            if (DrawList.At(i) is not Canvas { IsRunning: true } canvas) continue;
            if (canvas.Root == own) isBelow = true;
            else if (isBelow && canvas.Object.AlphaInScene > 0 && Pressable(canvas.Object, canvas.InOwn(place), false) is { } found) return found;
        }
        return false;
    }

    /// <param name="point">The place.</param>
    /// <param name="ground">An element that ends the search, as if it took the pointer: what lies below it doesn't count.</param>
    static SceneObject? At(Vector2 point, SceneObject? ground)
    {
        for (var i = DrawList.Count - 1; i >= 0; i--)
        {
            if (DrawList.At(i) is not Canvas { IsRunning: true } canvas || canvas.Object.AlphaInScene <= 0) continue;
            var place = canvas.IsOverlay ? point : Camera.Main?.ToWorld(point);
            if (place is { } inside && Find(canvas.Object, inside, ground) is { } found) return found;
        }
        return null;
    }

    static SceneObject? Find(SceneObject thing, Vector2 point, SceneObject? ground)
    {
        if (thing.Get<CanvasGroup>() is { IsRunning: true, TakesPointer: false }) return null;
        if (thing.Get<Mask>() is not { IsRunning: true } || Covers(thing, point))
        {
            var children = thing.Children;
            for (var i = children.Count - 1; i >= 0; i--)
            {
                if (IsSeenWith(children[i]) && Find(children[i], point, ground) is { } found) return found;
            }
        }
        return thing == ground || TakesPointer(thing) && Covers(thing, point) && App.Runs(thing) ? thing : null;
    }

    /// <summary>A part of the picture as the elements of the canvas count.</summary>
    Rect InOwn(Rect place) => IsOverlay || Camera.Main is not { } camera ? place : Rect.Between(camera.ToWorld(place.Min), camera.ToWorld(place.Max));

    /// <summary>Whether something in a place can be pressed: yes; no, since something else covers the whole place; or none of both.</summary>
    static bool? Pressable(SceneObject thing, Rect place, bool isHeard)
    {
        if (thing.Get<CanvasGroup>() is { IsRunning: true, TakesPointer: false }) return null;
        var bounds = thing.Area?.Bounds.Transform(thing.World) ?? default;
        isHeard |= HearsPress(thing);
        var seen = thing.Get<Mask>() is not { IsRunning: true } ? place : Rect.Between(Vector2.Max(place.Min, bounds.Min), Vector2.Min(place.Max, bounds.Max));
        if (seen is { Width: > 0, Height: > 0 })
        {
            var children = thing.Children;
            for (var i = children.Count - 1; i >= 0; i--)
            {
                if (!IsSeenWith(children[i]) || Pressable(children[i], seen, isHeard) is not { } found) continue;
                if (found || seen == place) return found;
                break; // Only the part inside the mask is covered.
            }
        }
        if (!TakesPointer(thing) || !bounds.Overlaps(place) || !App.Runs(thing)) return null;
        return isHeard ? true : bounds.Grow(1).Contains(place.Min) && bounds.Grow(1).Contains(place.Max) ? false : null;
    }

    static bool HearsPress(SceneObject thing)
    {
        var components = thing.Components;
        for (var i = 0; i < components.Count; i++)
        {
            if (components[i] is { IsRunning: true } and (IClick or IPointerDown) and not ScrollView) return true;
        }
        return false;
    }

    static bool Covers(SceneObject thing, Vector2 point) => thing.Area!.Bounds.Contains(thing.ToLocal(point));

    static bool TakesPointer(SceneObject thing)
    {
        if (thing.Area is null) return false;
        var components = thing.Components;
        for (var i = 0; i < components.Count; i++)
        {
            if (components[i] is { IsRunning: true } and (Graphic { TakesPointer: true } or IPointerDown or IClick or IDrag or IWheel)) return true;
        }
        return false;
    }
}
