namespace Pelmora.Engine;

/// <summary>
/// A text ready to be painted. What was computed is kept until the text or a setting changes, so the same text costs
/// nothing per frame. Colours come with the painting. Main thread only.
/// </summary>
public sealed partial class TextBlock
{
    static int latest;

    /// <summary>The text; "\n" ends a line.</summary>
    public string Text { get; set => Set(ref field, value, Stage.None); } = "";

    /// <summary>Whether <c>&lt;b&gt;</c> and <c>&lt;color=#RRGGBB&gt;</c> are marks; otherwise they are text like any other.</summary>
    public bool Marked { get; set => Set(ref field, value, Stage.None); } = true;

    /// <summary>Whether the letters are those of the heavy cut of the font.</summary>
    public bool Bold { get; set => Set(ref field, value, Stage.None); }

    /// <summary>The height of the font, in units of whatever it is painted on.</summary>
    public float Size { get; set => Set(ref field, value, Stage.Shaped); } = 40;

    /// <summary>Above 0, the text shrinks to fit the box, down to this size.</summary>
    public float SmallestSize { get; set => Set(ref field, value, Stage.Shaped); }

    /// <summary>The room of the text. Without a size it is a point, around which the text stands.</summary>
    public Vector2 Box { get; set => Set(ref field, value, Stage.Shaped); }

    /// <summary>Whether lines end at the width of the box; otherwise long ones stand out of it.</summary>
    public bool Wraps { get; set => Set(ref field, value, Stage.Shaped); }

    /// <summary>Where the text stands in the box.</summary>
    public Vector2 Align { get; set => Set(ref field, value, Stage.Shaped); } = Engine.Align.Center;

    /// <summary>The distance from line to line, as a multiple of the font's own.</summary>
    public float LineSpacing { get; set => Set(ref field, value, Stage.Shaped); } = 1;

    /// <summary>The thickness of an outline around the letters; 0 draws none.</summary>
    public float OutlineWidth { get; set; }

    /// <summary>The colour of the outline.</summary>
    public Color Outline { get; set; } = Color.Black;

    /// <summary>A number that no other text has, and another one whenever the text or a setting of its layout changed; 0 at first.</summary>
    internal int Version { get; private set; }

    void Set<T>(ref T field, T value, Stage kept)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        Version = ++latest;
        if (stage > kept) stage = kept;
    }
}
