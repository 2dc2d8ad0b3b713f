namespace Pelmora.Engine;

/// <summary>Something to see in the interface; it fills the <see cref="SceneObject.Area"/> of its object.</summary>
public abstract class Graphic : Component
{
    /// <summary>The graphic's colour; for pictures a tint, in which white changes nothing.</summary>
    public Color Color { get; set; } = Color.White;

    /// <summary>
    /// Whether a press on the graphic counts as one on the interface, also where nothing listens; then what lies below is out of
    /// reach.
    /// </summary>
    public bool TakesPointer { get; set; } = true;

    /// <summary>Copies of the graphic in one colour, painted below it in this order, such as those of a soft shadow.</summary>
    public GraphicCopy[] Copies { get; set; } = [];

    /// <summary>The size that suits the graphic's content; layouts ask for it.</summary>
    public virtual Vector2 PreferredSize => default;

    /// <summary>
    /// Whether the graphic is a ground: in a wide window one that is as wide as the picture is painted once more beside that, over an
    /// area up to the window's edges.
    /// </summary>
    protected virtual bool IsGround => false;

    /// <summary>Draws the graphic; the painter is already in the coordinates and the transparency of the object.</summary>
    protected abstract void Paint(Painter painter, Rect area, Color color);

    /// <summary>Takes another content, which may suit another size.</summary>
    private protected void Show<T>(ref T? field, T? content) where T : class
    {
        if (field == content) return;
        field = content;
        Layout.Change(Object);
    }

    internal override void Attached() => Object.BecomeElement();

    /// <summary>Where it paints; more than its area when something stands out of that.</summary>
    private protected virtual Rect Reach(Rect area) => area;

    internal void PaintOn(Painter painter, Color tint)
    {
        try
        {
            if (painter.EndsAt(this)) return;
            var area = Object.Area!.Bounds;
            if (painter.IsBeside && !(IsGround && painter.Widen(ref area)) && painter.OnlyGrounds) return;
            if (Copies.Length > 0) PaintCopies(painter, area);
            if (!painter.IsMasked || !painter.Hides(Reach(area))) Paint(painter, area, Color * tint);
        }
        catch (Exception error)
        {
            Log.Exception(error, this);
        }
    }

    void PaintCopies(Painter painter, Rect area)
    {
        var world = painter.World;
        foreach (var copy in Copies)
        {
            painter.World = new Matrix3x2(copy.Scale.X, 0, 0, copy.Scale.Y, copy.Offset.X, copy.Offset.Y) * world;
            painter.OnlyColor = copy.Color;
            if (copy.Color.A > 0) Paint(painter, area, Color.White);
        }
        (painter.World, painter.OnlyColor) = (world, default);
    }
}

/// <summary>A copy of a graphic in one colour: scaled about the graphic's pivot, then moved.</summary>
public readonly record struct GraphicCopy(Color Color, Vector2 Offset, Vector2 Scale);
