using SkiaSharp;

namespace Pelmora.Engine;

public sealed partial class TextBlock
{
    // From the upper edge of a line to the feet of its letters, and on to its lower edge.
    const float Ascent = 0.974f, Descent = 0.236f;
    static readonly List<Line> measured = [];
    readonly List<Glyph> glyphs = [];
    readonly List<Line> lines = [];
    readonly List<Piece> pieces = [];
    Stage stage;
    float size;

    enum Stage { None, Shaped, Broken, Built }

    /// <summary>The size of the font after shrinking.</summary>
    public float FittedSize
    {
        get
        {
            Reach(Stage.Broken);
            return size;
        }
    }

    float WidestLine => Wraps && Box.X > 0 ? Box.X : float.PositiveInfinity;

    float LineHeight => (Ascent + Descent) * LineSpacing;

    /// <summary>The room that the text takes at its full size when its lines are at most this wide.</summary>
    public Vector2 Measure(float width = float.PositiveInfinity)
    {
        Reach(Stage.Shaped);
        Break(width / Size, measured);
        return Room(measured, Size);
    }

    /// <summary>How far letters may stand out of the box.</summary>
    internal float Overhang
    {
        get
        {
            Reach(Stage.Broken);
            var beyond = Room(lines, size) - Box;
            return MathF.Max(MathF.Max(beyond.X, beyond.Y), 0) + OutlineWidth;
        }
    }

    /// <summary>The parts of the text, each with its own colour or none.</summary>
    internal IReadOnlyList<Piece> Pieces
    {
        get
        {
            Reach(Stage.Built);
            return pieces;
        }
    }

    void Reach(Stage wanted)
    {
        if (stage < Stage.Shaped && wanted >= Stage.Shaped) TextShaper.Shape(Text, Bold, Marked, glyphs);
        if (stage < Stage.Broken && wanted >= Stage.Broken)
        {
            size = Fit();
            Break(WidestLine / size, lines);
            Balance();
        }
        if (stage < Stage.Built && wanted >= Stage.Built) Build();
        if (stage < wanted) stage = wanted;
    }

    float Fit()
    {
        if (SmallestSize <= 0 || SmallestSize >= Size || Fits(Size)) return Size;
        var (small, large) = (SmallestSize, Size);
        while (large - small > Size / 100)
        {
            var middle = (small + large) / 2;
            if (Fits(middle)) small = middle;
            else large = middle;
        }
        return small;
    }

    // A smaller text is better than a word in two parts.
    bool Fits(float size)
    {
        var whole = Break(WidestLine / size, measured);
        var room = Room(measured, size);
        return whole && room.X <= Box.X && room.Y <= Box.Y;
    }

    Vector2 Room(List<Line> lines, float size)
    {
        var widest = 0f;
        foreach (var line in lines) widest = MathF.Max(widest, line.Width);
        return new Vector2(widest, Height(lines.Count)) * size;
    }

    float Height(int lines) => (lines - 1) * LineHeight + Ascent + Descent;

    /// <summary>Where the first letter of a line stands, from the box's upper left corner with y downwards.</summary>
    Vector2 Start(int line) => new(
        (Box.X - lines[line].Width * size) * Align.X,
        (Box.Y - Height(lines.Count) * size) * (1 - Align.Y) + (line * LineHeight + Ascent) * size);

    /// <summary>Glyphs from first up to end, and the width without blanks at the end, in ems.</summary>
    readonly record struct Line(int First, int End, float Width);

    internal readonly record struct Piece(SKTextBlob Letters, Color? Color);
}
