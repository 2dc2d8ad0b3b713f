namespace Pelmora.Engine;

/// <summary>A text. It lets the pointer pass, and its letters are worked out anew only when the text or a setting changes.</summary>
public sealed class Label : Graphic
{
    readonly TextBlock block = new();
    int version;

    /// <summary>A plain label.</summary>
    public Label() => TakesPointer = false;

    /// <summary>A label that begins in a style.</summary>
    public Label(TextStyle style) : this()
    {
        (Size, Color, Bold) = (style.Size, style.Color, style.Bold);
        (OutlineWidth, Outline) = (style.OutlineWidth, style.Outline);
    }

    /// <summary>The text, in which <c>&lt;b&gt;</c> and <c>&lt;color=#RRGGBB&gt;</c> are marks; "\n" ends a line.</summary>
    public string Text { get => block.Text; set { block.Text = value; CheckSize(); } }

    /// <summary>Whether marks in the text are read; switch it off for what others have written.</summary>
    public bool Marked { get => block.Marked; set { block.Marked = value; CheckSize(); } }

    /// <summary>The height of the font in units of the canvas.</summary>
    public float Size { get => block.Size; set { block.Size = value; CheckSize(); } }

    /// <summary>Above 0, the text shrinks to fit its area, down to this size.</summary>
    public float SmallestSize { get => block.SmallestSize; set { block.SmallestSize = value; CheckSize(); } }

    /// <summary>Whether the letters are those of the heavy cut of the font.</summary>
    public bool Bold { get => block.Bold; set { block.Bold = value; CheckSize(); } }

    /// <summary>Whether long lines are broken at the width of the area; otherwise they stand out of it.</summary>
    public bool Wraps { get => block.Wraps; set { block.Wraps = value; CheckSize(); } }

    /// <summary>Where the text stands in its area, such as <see cref="Align.Left"/>.</summary>
    public Vector2 Align { get => block.Align; set => block.Align = value; }

    /// <inheritdoc cref="TextBlock.Pose"/>
    public Func<Rect, Rect, LetterPose>? Pose { get => block.Pose; set => block.Pose = value; }

    /// <summary>The thickness of an outline around the letters; 0 draws none.</summary>
    public float OutlineWidth { get => block.OutlineWidth; set => block.OutlineWidth = value; }

    /// <summary>The colour of the outline.</summary>
    public Color Outline { get => block.Outline; set => block.Outline = value; }

    /// <inheritdoc cref="TextBlock.MarkColor"/>
    public Color? MarkColor { get => block.MarkColor; set => block.MarkColor = value; }

    /// <summary>The room that the text needs: its width in one piece and, where it wraps, its height at the width that it has now.</summary>
    public override Vector2 PreferredSize
    {
        get
        {
            var size = block.Measure();
            return Wraps && Object?.Area is { } area && area.Size.X < size.X ? size with { Y = block.Measure(area.Size.X).Y } : size;
        }
    }

    private protected override Rect Reach(Rect area)
    {
        block.Box = area.Size;
        return area.Grow(block.Overhang);
    }

    protected override void Paint(Painter painter, Rect area, Color color)
    {
        block.Box = area.Size;
        painter.Text(block, area.Min, color);
    }

    void CheckSize()
    {
        if (version == block.Version) return;
        version = block.Version;
        Layout.Change(Object);
    }
}
