namespace Pelmora.Design;

/// <summary>Lets the text beside it jump whenever it is another one.</summary>
sealed class PopWithText : Component
{
    Label label = null!;
    string shown = "";
    Timeline? jump;

    protected override void Started() => shown = (label = Get<Label>()!).Text;

    protected override void Step()
    {
        if (label.Text == shown) return;
        shown = label.Text;
        jump?.Complete();
        jump = Object.PunchScale(new(0.18f), 0.25f, vibrato: 1).InRealTime().Play();
    }
}
