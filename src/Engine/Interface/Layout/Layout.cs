namespace Pelmora.Engine;

/// <summary>Gives its own element a size, or the elements in it their sizes and places.</summary>
public abstract class Layout : Component
{
    static readonly List<Layout> waiting = [];

    static bool isPlacing;

    Vector2? settled;   // the size for which all in it is placed
    bool waits;

    static Layout() => App.OnReset(() =>
    {
        foreach (var layout in waiting) layout.waits = false;
        waiting.Clear();
    });

    /// <summary>Gives the layout's own element a length along an axis. All that does so runs before the elements in it are placed.</summary>
    protected internal virtual void SizeItself(Axis axis) { }

    /// <summary>Gives the elements in the layout their lengths and places along an axis.</summary>
    protected internal virtual void PlaceChildren(Axis axis) { }

    /// <summary>The length that the elements in the layout need along an axis.</summary>
    protected internal virtual float MeasureChildren(Axis axis) => 0;

    /// <summary>The length below which the elements in the layout can't be squeezed along an axis.</summary>
    protected internal virtual float MeasureSqueezed(Axis axis) => MeasureChildren(axis);

    /// <summary>Lets the layout run; whoever overrides this method calls it.</summary>
    protected override void Enabled() => Change(Object);

    /// <summary>Takes a setting, and lets the layout run when the value is another one.</summary>
    protected void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        Change(Object);
    }

    /// <summary>Gives an element a length, whatever its anchors are.</summary>
    protected static void SetLength(SceneObject thing, Axis axis, float length)
    {
        var size = thing.Area!.Size;
        size[(int)axis] = length;
        thing.Area.Size = size;
    }

    /// <summary>
    /// The length that an element asks for: what its <see cref="LayoutElement"/> says, or else what its text, picture or children need.
    /// </summary>
    public static float Preferred(SceneObject thing, Axis axis)
    {
        var content = 0f;
        var components = thing.Components;
        for (var i = 0; i < components.Count; i++)
        {
            if (!components[i].Active) continue;
            if (components[i] is Graphic graphic) content = MathF.Max(content, graphic.PreferredSize[(int)axis]);
            if (components[i] is Layout layout) content = MathF.Max(content, layout.MeasureChildren(axis));
        }
        return LayoutElement.Of(thing) is { } wish ? MathF.Max(wish.Preferred(axis) ?? content, wish.Min(axis) ?? 0) : content;
    }

    /// <summary>
    /// The length below which an element can't be squeezed: what its <see cref="LayoutElement"/> says, or else what its children need.
    /// </summary>
    public static float Smallest(SceneObject thing, Axis axis)
    {
        if (LayoutElement.Of(thing)?.Min(axis) is { } min) return min;
        var needed = 0f;
        foreach (var component in thing.Components)
        {
            if (component is Layout { Active: true } layout) needed = MathF.Max(needed, layout.MeasureSqueezed(axis));
        }
        return needed;
    }

    /// <summary>Has the layouts of an object work again before the next picture is drawn; an object without layouts stays as it is.</summary>
    public static void Change(SceneObject? thing)
    {
        if (isPlacing || thing?.Layout is not { } layout) return;
        layout.settled = null;
        layout.CheckSize();
    }

    /// <summary>Lays out an element at once, with all above it that has a say in its size; afterwards all sizes can be read.</summary>
    public static void Rebuild(SceneObject thing)
    {
        var top = thing;
        while (top.Parent is { Layout: not null } parent) top = parent;
        isPlacing = true;
        try
        {
            // Heights may depend on widths.
            Place(top, Axis.Horizontal);
            Place(top, Axis.Vertical);
        }
        finally
        {
            isPlacing = false;
        }
    }

    /// <summary>Lays out what has changed since the last frame.</summary>
    internal static void RebuildChanged()
    {
        for (var i = 0; i < waiting.Count; i++)
        {
            var layout = waiting[i];
            layout.waits = false;
            if (!layout.Object.ActiveInScene || layout.settled == layout.Object.Area!.Size) continue;
            try
            {
                Rebuild(layout.Object);
            }
            catch (Exception error)
            {
                Log.Exception(error, layout);
            }
        }
        waiting.Clear();
    }

    internal override void Attached()
    {
        Object.BecomeElement();
        Object.Layout ??= this;
    }

    /// <summary>Has the layouts work again before the next picture is drawn, if the object has another size by then.</summary>
    internal void CheckSize()
    {
        if (isPlacing || waits) return;
        waits = true;
        waiting.Add(this);
    }

    static void Place(SceneObject thing, Axis axis)
    {
        if (thing.Layout is { } first)
        {
            var components = thing.Components;
            for (var i = 0; i < components.Count; i++)
            {
                if (components[i] is Layout { Active: true } layout) layout.SizeItself(axis);
            }
            for (var i = 0; i < components.Count; i++)
            {
                if (components[i] is Layout { Active: true } layout) layout.PlaceChildren(axis);
            }
            if (axis == Axis.Vertical) first.settled = thing.Area!.Size;
        }
        var children = thing.Children;
        for (var i = 0; i < children.Count; i++)
        {
            if (children[i].Active) Place(children[i], axis);
        }
    }
}
