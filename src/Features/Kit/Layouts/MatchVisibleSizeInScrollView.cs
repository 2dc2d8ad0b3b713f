namespace TovraSDK;

/// <summary>Gives its element the size of what is seen of another one in a scroll view.</summary>
public sealed class MatchVisibleSizeInScrollView : Layout
{
    /// <summary>The scroll view in which the other element lies.</summary>
    public ScrollView? scrollViewContainingProxy { get; init; }

    /// <summary>The other element.</summary>
    public SceneObject? proxyElement { get => field.Alive(); init; }

    /// <summary>Whether the other element comes and goes with this one.</summary>
    public bool syncProxyActiveState { get; init; } = true;

    public float minWidth { get; init; }
    public float minHeight { get; init; }

    /// <summary>The largest width; none sets no limit.</summary>
    public float? maxWidth { get; init; }

    /// <summary>The largest height; none sets no limit.</summary>
    public float? maxHeight { get; init; }

    /// <summary>What is added to the width, which may have been raised to the smallest.</summary>
    public float additionalWidth { get; init; }

    /// <summary>What is added to the height, which may have been raised to the smallest.</summary>
    public float additionalHeight { get; init; }

    public bool matchHorizontal { get; init; }
    public bool matchVertical { get; init; }

    /// <summary>Raised with how much of the other element's width is seen.</summary>
    public Signal<float> horizontalProportionChanged { get; init; } = new();

    /// <summary>Raised with how much of the other element's height is seen.</summary>
    public Signal<float> verticalProportionChanged { get; init; } = new();

    /// <summary>To be called when the scroll view shows another part.</summary>
    public void OnScrollViewScroll(Vector2 value) => Change(Object);

    protected override void Enabled()
    {
        base.Enabled();
        if (syncProxyActiveState) proxyElement?.Active = true;
    }

    protected override void Disabled()
    {
        if (syncProxyActiveState) proxyElement?.Active = false;
        Change(Object);
    }

    protected override void SizeItself(Axis axis)
    {
        if (scrollViewContainingProxy.Alive() is not { } view || proxyElement is not { } proxy) return;
        if (axis == Axis.Horizontal && matchHorizontal)
            Match(axis, Visible(view, proxy).Width, proxy.Area!.Size.X, minWidth, additionalWidth, maxWidth, horizontalProportionChanged);
        if (axis == Axis.Vertical && matchVertical)
            Match(axis, Visible(view, proxy).Height, proxy.Area!.Size.Y, minHeight, additionalHeight, maxHeight, verticalProportionChanged);
    }

    void Match(Axis axis, float seen, float whole, float min, float more, float? max, Signal<float> proportionChanged)
    {
        SetLength(Object, axis, MathF.Min(MathF.Max(seen, min) + more, max ?? float.PositiveInfinity));
        proportionChanged.Raise(whole > 0 ? Math.Clamp(seen / whole, 0, 1) : 0);
    }

    /// <summary>The other element without what stands out of the view's far ends.</summary>
    static Rect Visible(ScrollView view, SceneObject proxy)
    {
        var frame = view.Object.TransformRect(view.Object.Area!.Bounds);
        var whole = proxy.TransformRect(proxy.Area!.Bounds);
        var corner = Vector2.Clamp(whole.Min, frame.Min, frame.Max);
        var size = new Vector2(
            corner.X + whole.Width > frame.Max.X ? frame.Max.X - whole.X : whole.Width,
            corner.Y + whole.Height > frame.Max.Y ? frame.Max.Y - whole.Y : whole.Height);
        return proxy.InverseTransformRect(new(corner.X, corner.Y, size.X, size.Y));
    }
}
