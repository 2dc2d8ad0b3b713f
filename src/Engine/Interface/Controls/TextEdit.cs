namespace Pelmora.Engine;

/// <summary>A line of text in the hands of its writer: the caret, the selection and what changes them. Letters always stay whole.</summary>
internal sealed class TextEdit
{
    public string Text { get; private set; } = "";

    /// <summary>The place between two letters where typing goes on.</summary>
    public int Caret { get; private set; }

    /// <summary>Where the selection began; its other end is the caret.</summary>
    public int Anchor { get; private set; }

    public int Start => Math.Min(Caret, Anchor);

    public int End => Math.Max(Caret, Anchor);

    public bool HasSelection => Caret != Anchor;

    public string Selected => Text[Start..End];

    /// <summary>Moves the caret, and leaves the selection's other end where it is or takes it along.</summary>
    public void MoveTo(int index, bool select = false)
    {
        Caret = Snap(index);
        if (!select) Anchor = Caret;
    }

    public void Select(int from, int to)
    {
        MoveTo(from);
        MoveTo(to, select: true);
    }

    /// <summary>Another text; the caret stays where it is as far as the text reaches.</summary>
    public void Replace(string text)
    {
        Text = text;
        (Caret, Anchor) = (Snap(Caret), Snap(Anchor));
    }

    /// <summary>Puts a text in the place of the selection, as much of it as a rule lets in.</summary>
    public void Insert(string typed, TextRule rule)
    {
        var (before, after) = (Text[..Start], Text[End..]);
        var added = rule.Filter(before, typed, after);
        Text = before + added + after;
        MoveTo(before.Length + added.Length);
    }

    /// <summary>Removes the selection, or what lies between the caret and another place.</summary>
    public void Delete(int to)
    {
        if (!HasSelection) MoveTo(to, select: true);
        var start = Start;
        Text = Text.Remove(start, End - start);
        MoveTo(start);
    }

    /// <summary>Where the word before a place begins; blanks between are passed.</summary>
    public int WordBefore(int index)
    {
        while (index > 0 && !IsWord(index - 1)) index--;
        while (index > 0 && IsWord(index - 1)) index--;
        return index;
    }

    /// <summary>Where the word after a place ends; blanks between are passed.</summary>
    public int WordAfter(int index)
    {
        while (index < Text.Length && !IsWord(index)) index++;
        while (index < Text.Length && IsWord(index)) index++;
        return index;
    }

    /// <summary>Selects the word around a place, or the blanks and signs between two words.</summary>
    public void SelectWord(int index)
    {
        if (Text.Length == 0) return;
        var start = Math.Min(index, Text.Length - 1);
        // Right behind a word, that word is meant.
        if (start > 0 && !IsWord(start) && IsWord(start - 1)) start--;
        var (end, word) = (start, IsWord(start));
        while (start > 0 && IsWord(start - 1) == word) start--;
        while (end < Text.Length && IsWord(end) == word) end++;
        Select(start, end);
    }

    // Whatever isn't plain writing, such as an emoji of several characters, counts as a part of a word and is never taken apart.
    bool IsWord(int index) => Text[index] is '_' or '\'' || !char.IsWhiteSpace(Text[index]) && !char.IsPunctuation(Text[index]);

    /// <summary>The nearest place between two letters that isn't after the index.</summary>
    int Snap(int index)
    {
        var at = 0;
        while (at < Text.Length && TextBlock.Next(Text, at) is var next && next <= index) at = next;
        return at;
    }
}
