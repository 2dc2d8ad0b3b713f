namespace Pelmora.Engine;

/// <summary>A line of text to write in. Whatever comes in, by hand or by code, is held to its <see cref="Kind"/> and <see cref="Limit"/>.</summary>
public sealed partial class TextInput : Control, IDrag
{
    readonly TextEdit edit = new();

    /// <summary>A text input; it doesn't answer a press as a whole.</summary>
    public TextInput() => Look = ControlLook.Still;

    /// <summary>The text. Code that changes it raises <see cref="Changed"/> too; what the input is built with doesn't.</summary>
    public string Text
    {
        get => edit.Text;
        set
        {
            var before = edit.Text;
            edit.Replace(Rule.Filter("", value, ""));
            if (!IsFocused) edit.MoveTo(edit.Text.Length);
            TellChange(before);
        }
    }

    /// <summary>What the input is for, and so which characters it takes.</summary>
    public TextKind Kind
    {
        get;
        set
        {
            field = value;
            Text = Text;
        }
    }

    /// <summary>The longest text in characters, of which an emoji has two or more; 0 for any length.</summary>
    public int Limit
    {
        get;
        set
        {
            field = value;
            Text = Text;
        }
    }

    /// <summary>What the input shows while it is empty.</summary>
    public string Placeholder { get => hint.Text; set => hint.Text = value; }

    /// <summary>Whether the text was found wrong; that only changes how the input looks.</summary>
    public bool IsWrong { get; set; }

    /// <summary>How the input looks.</summary>
    public TextInputStyle Style { get; set; } = TextInputStyle.Default;

    /// <summary>Where typing goes on: the index of the character after the caret.</summary>
    public int Caret { get => edit.Caret; set => edit.MoveTo(value); }

    /// <summary>Raised with the new text at once, and only when it is another one.</summary>
    public Signal<string> Changed { get; init; } = new();

    /// <summary>Raised when Enter is pressed in the input.</summary>
    public Signal Submitted { get; init; } = new();

    TextRule Rule => new(Kind, Limit);

    /// <summary>Selects the whole text.</summary>
    public void SelectAll() => edit.Select(0, Text.Length);

    /// <inheritdoc/>
    protected internal override void Activate() => Submitted.Raise();

    void TellChange(string before)
    {
        lastMove = Time.RealNow;
        if (before != edit.Text && Object is not null) Changed.Raise(edit.Text);
    }
}
