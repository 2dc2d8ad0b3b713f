namespace Pelmora.Engine;

/// <summary>Reads the marks within a text: <c>&lt;b&gt;</c>, <c>&lt;color=#RRGGBB&gt;</c> or <c>&lt;color=red&gt;</c>, and their ends.</summary>
internal sealed class TextMarks
{
    readonly Stack<Color> colors = new();
    int bold;

    /// <summary>The colour that holds now, or none for that of the whole text.</summary>
    public Color? Tint => colors.TryPeek(out var color) ? color : null;

    public bool Bold => bold > 0;

    public void Clear()
    {
        colors.Clear();
        bold = 0;
    }

    /// <summary>Takes the mark at a place of the text and answers its length; 0 when there is none, and the sign stands for itself.</summary>
    public int Read(ReadOnlySpan<char> text)
    {
        var end = text.IndexOf('>');
        if (end < 0 || text[0] != '<') return 0;
        switch (text[1..end])
        {
            case "b": bold++; break;
            case "/b": bold--; break;
            case "/color": colors.TryPop(out _); break;
            case ['c', 'o', 'l', 'o', 'r', '=', .. var value] when Color.TryParse(value.Trim('"').ToString(), out var color): colors.Push(color); break;
            default: return 0;
        }
        return end + 1;
    }
}
