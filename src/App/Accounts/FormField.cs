namespace Pelmora.Accounts;

/// <summary>
/// An input with its error: it shakes, and looks wrong until the player types something else. It has the keyboard whenever nothing else
/// has, so that after an alert typing simply goes on.
/// </summary>
sealed class FormField : Component
{
    string told = "";

    public required TextInput Input { get; init; }

    public required Label Error { get; init; }

    protected override void Created() => Input.Changed.Add(_ => Error.Text = "");

    protected override void Step()
    {
        Focus.Offer(Input);
        if (Error.Text == told) return;
        told = Error.Text;
        Input.IsWrong = told != "";
        if (Input.IsWrong) Input.Object.PunchPosition(new(16, 0), 0.35f, vibrato: 4).InRealTime().Play();
    }
}
