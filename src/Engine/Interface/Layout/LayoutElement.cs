namespace Pelmora.Engine;

/// <summary>What an element asks of the layout around it, where that isn't simply the size of its area.</summary>
public class LayoutElement : Component
{
    /// <summary>Whether layouts leave the element alone.</summary>
    public bool Ignored { get; set => Set(ref field, value); }

    /// <summary>The width below which the element isn't squeezed; none for its preferred one.</summary>
    public virtual float? MinWidth { get; set => Set(ref field, value); }

    /// <summary>The height below which the element isn't squeezed; none for its preferred one.</summary>
    public virtual float? MinHeight { get; set => Set(ref field, value); }

    /// <summary>The width that the element takes where there is room.</summary>
    public virtual float? PreferredWidth { get; set => Set(ref field, value); }

    /// <summary>The height that the element takes where there is room.</summary>
    public virtual float? PreferredHeight { get; set => Set(ref field, value); }

    /// <summary>The element's share of the width that is left; two elements with 1 and 2 get a third and two thirds.</summary>
    public virtual float FlexibleWidth { get; set => Set(ref field, value); }

    /// <summary>The element's share of the height that is left.</summary>
    public virtual float FlexibleHeight { get; set => Set(ref field, value); }

    /// <summary>What counts for an object: the first that is switched on.</summary>
    internal static LayoutElement? Of(SceneObject thing)
    {
        var components = thing.Components;
        for (var i = 0; i < components.Count; i++)
        {
            if (components[i] is LayoutElement { Active: true, IsDestroyed: false } element) return element;
        }
        return null;
    }

    internal float? Min(Axis axis) => axis == Axis.Horizontal ? MinWidth : MinHeight;

    internal float? Preferred(Axis axis) => axis == Axis.Horizontal ? PreferredWidth : PreferredHeight;

    internal float Flexible(Axis axis) => axis == Axis.Horizontal ? FlexibleWidth : FlexibleHeight;

    /// <summary>Lets the layout run; whoever overrides this method calls it.</summary>
    protected override void Enabled() => Change();

    /// <summary>Lets the layout run; whoever overrides this method calls it.</summary>
    protected override void Disabled() => Change();

    void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        Change();
    }

    void Change()
    {
        Layout.Change(Object);
        Layout.Change(Object?.Parent);
    }
}
