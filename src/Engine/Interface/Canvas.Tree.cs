namespace Pelmora.Engine;

public sealed partial class Canvas
{
    /// <summary>The topmost element at a place of the picture that takes the pointer: a graphic that says so, or whatever listens to it.</summary>
    public static SceneObject? At(Vector2 point)
    {
        for (var i = DrawList.Count - 1; i >= 0; i--)
        {
            if (DrawList.At(i) is not Canvas { IsRunning: true } canvas || canvas.Object.AlphaInScene <= 0) continue;
            var place = canvas.IsOverlay ? point : Camera.Main?.ToWorld(point);
            if (place is { } inside && Find(canvas.Object, inside) is { } found) return found;
        }
        return null;
    }

    /// <summary>Whether something that takes the pointer lies over the middle of an element.</summary>
    public static bool IsCovered(SceneObject element) => element.Area is { } area
        && At(ToPicture(element, area.Bounds.Center)) is { } top && !top.IsUnder(element) && !element.IsUnder(top);

    /// <inheritdoc/>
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

        (painter.World, painter.Alpha) = (thing.World * sight.Motion, sight.Alpha);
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

    static SceneObject? Find(SceneObject thing, Vector2 point)
    {
        if (thing.Get<CanvasGroup>() is { IsRunning: true, TakesPointer: false }) return null;
        if (thing.Get<Mask>() is not { IsRunning: true } || Covers(thing, point))
        {
            var children = thing.Children;
            for (var i = children.Count - 1; i >= 0; i--)
            {
                if (IsSeenWith(children[i]) && Find(children[i], point) is { } found) return found;
            }
        }
        return TakesPointer(thing) && Covers(thing, point) && App.Runs(thing) ? thing : null;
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

    /// <summary>Whether a child is seen as a part of its parent, and not by itself or not at all.</summary>
    static bool IsSeenWith(SceneObject child) =>
        child.Active && child.Alpha > 0 && child.Get<Canvas>() is null or { IsRunning: true, HasOwnOrder: false };

    /// <summary>What an element takes over from those above it. Motion is a look only, in coordinates of the world.</summary>
    readonly record struct Sight(float Alpha, Color Tint, Matrix3x2 Motion);
}
