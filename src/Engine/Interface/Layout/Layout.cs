namespace Pelmora.Engine;

/// <summary>Gives its own element a size, or the elements in it their sizes and places.</summary>
public abstract partial class Layout : Component
{
    /// <summary>Gives the layout's own element a length along an axis. All that does so runs before the elements in it are placed.</summary>
    protected internal virtual void SizeItself(Axis axis) { }

    /// <summary>Gives the elements in the layout their lengths and places along an axis.</summary>
    protected internal virtual void PlaceChildren(Axis axis) { }

    /// <summary>The length that the elements in the layout need along an axis.</summary>
    protected internal virtual float MeasureChildren(Axis axis) => 0;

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
}
