namespace Pelmora.Engine;

public abstract partial class Layout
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
