namespace Pelmora.Engine;

/// <summary>
/// The rectangle of an object in the interface: two anchors in the parent's rectangle, and what is added to the span
/// between them. Its size can be read at any time, also while the object is inactive.
/// </summary>
public sealed class Area
{
    SceneObject? owner;
    Vector2 size;

    /// <summary>The lower left anchor, as a fraction of the parent's rectangle.</summary>
    public Vector2 AnchorMin { get; set => Resize(ref field, value); } = new(0.5f);

    /// <summary>The upper right anchor, as a fraction of the parent's rectangle.</summary>
    public Vector2 AnchorMax { get; set => Resize(ref field, value); } = new(0.5f);

    /// <summary>The point of the rectangle that is placed, and around which it turns and grows.</summary>
    public Vector2 Pivot { get; set => Set(ref field, value); } = new(0.5f);

    /// <summary>The way from the anchors to the pivot.</summary>
    public Vector2 Position { get; set => Set(ref field, value); }

    /// <summary>What is added to the span between the anchors; the whole size where both are one point.</summary>
    public Vector2 Extra { get; set => Resize(ref field, value); } = new(100);

    /// <summary>Width and height.</summary>
    public Vector2 Size
    {
        get
        {
            if (owner is null) return Extra;
            owner.Arrange();
            return size;
        }
        set => Extra = value - Span;
    }

    /// <summary>The rectangle in the object's own coordinates, in which the pivot is the origin.</summary>
    public Rect Bounds
    {
        get
        {
            var now = Size;
            return new(-Pivot.X * now.X, -Pivot.Y * now.Y, now.X, now.Y);
        }
    }

    /// <summary>A rectangle of a size around a place, counted from the parent's middle.</summary>
    public static Area Center(float width, float height, float x = 0, float y = 0) => At(new(0.5f), new(0.5f), width, height, x, y);

    /// <summary>A rectangle whose middle is placed from the middle of the parent's upper edge; y is negative inside.</summary>
    public static Area Top(float y, float width, float height, float x = 0) => At(new(0.5f, 1), new(0.5f), width, height, x, y);

    /// <summary>A rectangle whose middle is placed from the middle of the parent's lower edge.</summary>
    public static Area Bottom(float y, float width, float height, float x = 0) => At(new(0.5f, 0), new(0.5f), width, height, x, y);

    /// <summary>A rectangle in the parent's middle, as high as the parent less a margin above and below.</summary>
    public static Area Column(float width, float margin = 0) => new() { AnchorMin = new(0.5f, 0), AnchorMax = new(0.5f, 1), Extra = new(width, -2 * margin) };

    /// <summary>A rectangle that hangs on one point of the parent (0 to 1 each way) by its own pivot.</summary>
    public static Area At(Vector2 anchor, Vector2 pivot, float width, float height, float x = 0, float y = 0) =>
        new() { AnchorMin = anchor, AnchorMax = anchor, Pivot = pivot, Extra = new(width, height), Position = new(x, y) };

    /// <summary>The parent's whole rectangle, less a margin on each side.</summary>
    public static Area Fill(float margin = 0) => Fill(margin, margin, margin, margin);

    /// <summary>The parent's whole rectangle, less a margin for each side.</summary>
    public static Area Fill(float left, float top, float right, float bottom) => new()
    {
        AnchorMin = Vector2.Zero, AnchorMax = Vector2.One,
        Extra = new(-left - right, -top - bottom), Position = new((left - right) / 2, (bottom - top) / 2),
    };

    internal Vector2 Anchor
    {
        get
        {
            if (Outer is not { } outer) return Vector2.Zero;
            var bounds = outer.Bounds;
            return bounds.Min + bounds.Size * Vector2.Lerp(AnchorMin, AnchorMax, Pivot);
        }
    }

    Vector2 Span => (AnchorMax - AnchorMin) * (Outer?.Size ?? Canvas.Reference);

    /// <summary>The rectangle in which this one lies: the nearest one above.</summary>
    Area? Outer
    {
        get
        {
            for (var at = owner?.Parent; at is not null; at = at.Parent)
            {
                if (at.Area is { } area) return area;
            }
            return null;
        }
    }

    internal void Attach(SceneObject to) => owner = to;

    internal void Measure() => size = Span + Extra;

    void Resize(ref Vector2 field, Vector2 value)
    {
        if (field != value) Layout.Change(owner?.Parent);
        Set(ref field, value);
    }

    void Set(ref Vector2 field, Vector2 value)
    {
        if (field == value) return;
        field = value;
        owner?.Moved();
    }
}
