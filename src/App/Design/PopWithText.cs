namespace Pelmora.Design;

/// <summary>Lets the text beside it, or what was typed there, jump whenever it is another one.</summary>
sealed class PopWithText : Component
{
    Label? label;
    TextInput? input;
    string shown = "";
    Timeline? jump;

    string Text => label?.Text ?? input!.Text;

    protected override void Started()
    {
        (label, input) = (Get<Label>(), Get<TextInput>());
        shown = Text;
    }

    protected override void Step()
    {
        if (Text == shown) return;
        shown = Text;
        jump?.Complete();
        jump = Object.PunchScale(new(0.18f), 0.25f, vibrato: 1).InRealTime().Play();
    }
}
