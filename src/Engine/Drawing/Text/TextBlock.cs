using System.Globalization;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Pelmora.Engine;

/// <summary>
/// A text ready to be painted. What was computed is kept until the text or a setting changes, so the same text costs
/// nothing per frame. Colours come with the painting. Main thread only.
/// </summary>
internal sealed class TextBlock
{
    // From the upper edge of a line to the feet of its letters, and on to its lower edge.
    const float Ascent = 0.974f, Descent = 0.236f, LineHeight = Ascent + Descent;

    // For one text at a time.
    static readonly TextLines measured = new();
    static readonly SKTextBlobBuilder builder = new();
    static readonly List<ushort> shapes = [];
    static readonly List<SKPoint> places = [];
    static readonly List<(float Left, float Right)> covered = [];
    static int latest;

    readonly List<Glyph> glyphs = [];
    readonly List<(float Before, float After)> edges = []; // of each letter, from the left end of its line, in ems
    readonly TextLines lines = new();
    readonly List<Piece> pieces = [];
    Rect whole;   // around all letters that are placed by themselves
    Stage stage;
    float size;

    enum Stage { None, Shaped, Broken, Built }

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

    /// <summary>The thickness of an outline around the letters; 0 draws none.</summary>
    public float OutlineWidth { get; set; }

    /// <summary>The colour of the outline.</summary>
    public Color Outline { get; set; } = Color.Black;

    /// <summary>The colour of all that marks give one, where the ground doesn't suit theirs.</summary>
    public Color? MarkColor { get; set; }

    /// <summary>
    /// Places each letter by itself whenever the text is painted: it is told where the letter lies and where the whole text does.
    /// </summary>
    public Func<Rect, Rect, LetterPose>? Pose { get; set => Set(ref field, value, Stage.Broken); }

    /// <summary>A number that no other text has, and another one whenever the text or a setting of its layout changed; 0 at first.</summary>
    internal int Version { get; private set; }

    void Set<T>(ref T field, T value, Stage kept)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        Version = ++latest;
        if (stage > kept) stage = kept;
    }

    void Reach(Stage wanted)
    {
        if (stage < Stage.Shaped && wanted >= Stage.Shaped) TextShaper.Shape(Text, Bold, Marked, glyphs);
        if (stage < Stage.Broken && wanted >= Stage.Broken) Break();
        if (stage < Stage.Built && wanted >= Stage.Built) Build();
        if (stage < wanted) stage = wanted;
    }

    // How large the letters are, and where the lines end.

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

    float WidestLine => Wraps && Box.X > 0 ? Box.X : float.PositiveInfinity;

    /// <summary>The room that the text takes at its full size when its lines are at most this wide.</summary>
    public Vector2 Measure(float width = float.PositiveInfinity)
    {
        Reach(Stage.Shaped);
        measured.Break(glyphs, width / Size);
        return Room(measured, Size);
    }

    void Break()
    {
        size = Fit();
        lines.Break(glyphs, WidestLine / size);
        if (Align.X == 0.5f && lines.Count > 1 && !float.IsInfinity(WidestLine)) lines.Balance(glyphs, WidestLine / size);
        CollectionsMarshal.SetCount(edges, glyphs.Count);
        for (var i = 0; i < lines.Count; i++)
        {
            var (first, end, width) = lines[i];
            var blanks = end;
            while (blanks > first && glyphs[blanks - 1].IsSpace) blanks--;
            Place(first, blanks, 0, 0);
            Place(blanks, end, 2, width); // Those at the end of a line stand there, whatever is around them.
        }
    }

    /// <summary>Puts letters side by side, from where their level begins. Those of a higher one stand among them as one word, which begins at its far end.</summary>
    void Place(int first, int end, int level, float pen)
    {
        for (int i = first, next; i < end; i = next)
        {
            var (isHigher, width) = (glyphs[i].Level > level, glyphs[i].Advance);
            for (next = i + 1; isHigher && next < end && glyphs[next].Level > level; next++) width += glyphs[next].Advance;
            var after = level % 2 == 0 ? pen + width : pen - width;
            if (isHigher) Place(i, next, level + 1, after);
            else edges[i] = (pen, after);
            pen = after;
        }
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
    bool Fits(float size) => lines.Break(glyphs, WidestLine / size) && Room(lines, size) is var room && room.X <= Box.X && room.Y <= Box.Y;

    Vector2 Room(TextLines lines, float size) => new Vector2(lines.Width, lines.Count * LineHeight) * size;

    /// <summary>Where the first letter of a line stands, from the box's upper left corner with y downwards.</summary>
    Vector2 Start(int line) => new(
        (Box.X - lines[line].Width * size) * Align.X,
        (Box.Y - lines.Count * LineHeight * size) * (1 - Align.Y) + (line * LineHeight + Ascent) * size);

    // Places between letters, for a caret and a selection. A place is the index of the character that follows it.

    /// <summary>Where a caret stands before a character: a rectangle without width, from the lower left corner of the box.</summary>
    public Rect Caret(int index)
    {
        Reach(Stage.Broken);
        var line = lines.Count - 1;
        while (line > 0 && glyphs[lines[line].First - 1].Index >= index) line--;
        var pen = Start(line);
        var (at, end, _) = lines[line];
        while (at < end && glyphs[at].Index < index) at++;
        if (at < end) pen.X += edges[at].Before * size;
        else if (end > lines[line].First) pen.X += edges[end - 1].After * size;
        return new(pen.X, Box.Y - pen.Y - Descent * size, 0, LineHeight * size);
    }

    /// <summary>The place between two letters that is nearest to a point, counted from the lower left corner of the box.</summary>
    public int IndexAt(Vector2 point)
    {
        Reach(Stage.Broken);
        var line = 0;
        while (line < lines.Count - 1 && Box.Y - point.Y > Start(line).Y + Descent * size) line++;
        var x = (point.X - Start(line).X) / size;
        var (nearest, end, _) = lines[line];
        for (var i = nearest + 1; i < end; i++) if (Distance(i, x) < Distance(nearest, x)) nearest = i;
        var next = nearest;
        while (next < end && glyphs[next].Index == glyphs[nearest].Index) next++;
        while (nearest > lines[line].First && glyphs[nearest - 1].Index == glyphs[nearest].Index) nearest--; // An emoji may have several parts.
        if (nearest < next && MathF.Abs(x - edges[nearest].Before) < MathF.Abs(x - edges[next - 1].After)) return glyphs[nearest].Index;
        return next < glyphs.Count ? glyphs[next].Index : Text.Length;
    }

    /// <summary>How far a place in a line is from a letter; 0 within it.</summary>
    float Distance(int letter, float x)
    {
        var (before, after) = edges[letter];
        return MathF.Max(MathF.Max(MathF.Min(before, after) - x, x - MathF.Max(before, after)), 0);
    }

    /// <summary>
    /// What the letters between two places of a single line cover, from the left: several parts where scripts of both directions meet.
    /// Valid only until the next call.
    /// </summary>
    public List<(float Left, float Right)> Covered(int from, int to)
    {
        Reach(Stage.Broken);
        covered.Clear();
        var start = Start(0).X;
        for (var i = 0; i < glyphs.Count; i++)
        {
            var (before, after) = edges[i];
            if (glyphs[i].Index >= from && glyphs[i].Index < to) covered.Add((start + MathF.Min(before, after) * size, start + MathF.Max(before, after) * size));
        }
        covered.Sort();
        for (var i = covered.Count - 1; i > 0; i--)
        {
            if (covered[i].Left > covered[i - 1].Right + 0.01f * size) continue;
            covered[i - 1] = (covered[i - 1].Left, covered[i].Right);
            covered.RemoveAt(i);
        }
        return covered;
    }

    /// <summary>Whether all words are written from the right, whatever signs and blanks are around them.</summary>
    public bool IsFromRight
    {
        get
        {
            Reach(Stage.Shaped);
            return glyphs.Exists(static glyph => glyph.Level == 1) && !glyphs.Exists(static glyph => glyph.Level == 0 && char.IsLetterOrDigit(glyph.Character));
        }
    }

    /// <summary>The place after the letter that begins at an index; marks that belong to it and pairs of characters stay whole.</summary>
    public static int Next(string text, int index) =>
        index < text.Length ? index + StringInfo.GetNextTextElementLength(text, index) : text.Length;

    /// <summary>The place before the letter that ends at an index.</summary>
    public static int Previous(string text, int index)
    {
        var at = 0;
        while (Next(text, at) < index) at = Next(text, at);
        return at;
    }

    /// <summary>How many letters begin before an index.</summary>
    internal static int Letters(string text, int end)
    {
        var count = 0;
        for (var at = 0; at < end; at = Next(text, at)) count++;
        return count;
    }

    // What is painted.

    /// <summary>The parts of the text, each with its own colour or none.</summary>
    internal IReadOnlyList<Piece> Pieces
    {
        get
        {
            Reach(Stage.Built);
            return pieces;
        }
    }

    /// <summary>How a piece stands apart from its line now, if the text has a <see cref="Pose"/>.</summary>
    internal Matrix3x2 PoseOf(in Piece piece)
    {
        if (Pose is null) return Matrix3x2.Identity;
        var pose = Pose(piece.Bounds, whole);
        // Letters are painted downwards from the upper edge of the box.
        var middle = new Vector2(piece.Bounds.Center.X, Box.Y - piece.Bounds.Center.Y);
        return Matrix3x2.CreateRotation(-float.DegreesToRadians(pose.Angle), middle) * Matrix3x2.CreateTranslation(pose.Move.X, -pose.Move.Y);
    }

    /// <summary>Makes runs of one font, put together as far as one colour reaches; letters that are placed by themselves are pieces of their own.</summary>
    void Build()
    {
        foreach (var piece in pieces) piece.Letters.Dispose();
        pieces.Clear();
        Glyph? last = null;
        for (var i = 0; i < lines.Count; i++)
        {
            var start = Start(i);
            for (var at = lines[i].First; at < lines[i].End; at++)
            {
                var glyph = glyphs[at];
                if (last is { } before && (before.Font != glyph.Font || before.Color != glyph.Color))
                {
                    EndRun(before.Font);
                    if (before.Color != glyph.Color) EndPiece(before.Color);
                }
                if (Pose is null || !glyph.IsSpace)
                {
                    shapes.Add(glyph.Shape);
                    var left = MathF.Min(edges[at].Before, edges[at].After);
                    places.Add(new(start.X + (left + glyph.Offset.X) * size, start.Y + glyph.Offset.Y * size));
                    if (Pose is null) last = glyph;
                    else EndLetter(glyph);
                }
            }
        }
        if (last is not { } final) return;
        EndRun(final.Font);
        EndPiece(final.Color);
    }

    void EndRun(Font font)
    {
        builder.AddPositionedRun(CollectionsMarshal.AsSpan(shapes), font.At(size), CollectionsMarshal.AsSpan(places));
        shapes.Clear();
        places.Clear();
    }

    void EndPiece(Color? color, Rect bounds = default)
    {
        if (builder.Build() is { } letters) pieces.Add(new(letters, color, bounds));
    }

    void EndLetter(in Glyph letter)
    {
        var ink = letter.Font.Measure(letter.Shape, size);
        var lies = new Rect(places[^1].X + ink.Left, Box.Y - places[^1].Y - ink.Bottom, ink.Width, ink.Height);
        whole = pieces.Count == 0 ? lies : Rect.Between(Vector2.Min(whole.Min, lies.Min), Vector2.Max(whole.Max, lies.Max));
        EndRun(letter.Font);
        EndPiece(letter.Color, lies);
    }

    internal readonly record struct Piece(SKTextBlob Letters, Color? Color, Rect Bounds);
}
