using Pelmora.Accounts;

namespace Pelmora.CashOut;

/// <summary>Ask to which address the payout goes; and before that, whether there is an account for it.</summary>
sealed class AddressPages
{
    public AddressPages(Func<CashOutUI> screen, Func<TovraSDK.CashOut> flow)
    {
        OwnAccount = Looks.GoButton.Button("Yes", Popup.Line(132), () => screen().OnOwnAccountButtonPressed());
        NewAccount = Looks.QuietButton.Button("No", Popup.Line(132), () => screen().OnNewAccountButtonPressed());
        Question = Sheet.Build("Account", Sheet.Head, Icons.Icon("profile", Popup.Line(150)), Sheet.Title(QuestionTitle), Sheet.Text(QuestionText), Popup.Room(4), OwnAccount, NewAccount);

        Submit = Looks.GoButton.Button("Cash out", Area.Fill(), () => flow().OnSubmitButtonPressed());
        Submit.Active = false;
        NoSubmit = Looks.QuietButton.Button("Cash out", Area.Fill());
        NoSubmit.Get<Button>()!.Interactable = false;
        Email.Submitted.Add(() =>
        {
            if (Submit.Active) flow().OnSubmitButtonPressed();
        });
        Address = Sheet.Build("Address", Sheet.Head, Icons.Icon("mail", Popup.Line(130)), Sheet.Title(Title), Sheet.Text(Subject), Sheet.Text(Text),
            new("E-mail") { Area = Popup.Line(112), Components = [Email, new FormField { Input = Email, Error = Error }] },
            new("Error") { Area = Popup.Line(84), Components = [Error] },
            new("Submit") { Area = Popup.Line(132), Children = [NoSubmit, Submit] });
    }

    public SceneObject Question { get; }

    public SceneObject Address { get; }

    public Label QuestionTitle { get; } = new(Looks.Title);

    public Label QuestionText { get; } = new(Looks.Body);

    public SceneObject OwnAccount { get; }

    public SceneObject NewAccount { get; }

    public Label Title { get; } = new(Looks.Title);

    public Label Subject { get; } = new(Looks.Strong with { Color = Looks.Accent });

    public Label Text { get; } = new(Looks.Body);

    public TextInput Email { get; } = new() { Style = Looks.Input, Kind = TextKind.Email };

    public Label Error { get; } = new(Looks.Strong with { Size = 34, Color = Looks.Danger }) { Wraps = true };

    public SceneObject Submit { get; }

    public SceneObject NoSubmit { get; }
}
