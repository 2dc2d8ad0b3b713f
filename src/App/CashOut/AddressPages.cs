using Pelmora.Accounts;

namespace Pelmora.CashOut;

/// <summary>Ask to which address the payout goes; and before that, whether there is an account for it.</summary>
sealed class AddressPages
{
    public AddressPages(Func<CashOutUI> screen, Func<TovraSDK.CashOut> flow)
    {
        SceneObject own = Looks.GoButton.Button("Yes", Popup.Line(132), () => screen().OnOwnAccountButtonPressed()),
            another = Looks.QuietButton.Button("No", Popup.Line(132), () => screen().OnNewAccountButtonPressed()),
            submit = Looks.GoButton.Button("Cash out", Area.Fill(), () => flow().OnSubmitButtonPressed()),
            noSubmit = Looks.QuietButton.Button("Cash out", Area.Fill());
        submit.Active = false;
        noSubmit.Get<Button>()!.Interactable = false;
        Form = new()
        {
            PreCashoutTitle = new(Looks.Title), PreCashoutBody = new(Looks.Body), OwnAccountButton = Caption(own), CreateAccountButton = Caption(another),
            CashoutTitle = new(Looks.Title), CashoutSubject = new(Looks.Strong with { Color = Looks.Accent }), CashoutBody = new(Looks.Body),
            InputField = new() { Style = Looks.Input, Kind = TextKind.Email }, CashOutButton = submit, GreyCashOutButton = noSubmit,
            EmailErrorText = new(Looks.Wrong) { Wraps = true },
        };
        var (email, error) = (Form.InputField, Form.EmailErrorText);
        email.Submitted.Add(() =>
        {
            if (submit.Active) flow().OnSubmitButtonPressed();
        });
        Question = Sheet.Build("Account", Sheet.Head, Icons.Icon("profile", Popup.Line(150)), Sheet.Title(Form.PreCashoutTitle), Sheet.Text(Form.PreCashoutBody), Popup.Room(4), own, another);
        Address = Sheet.Build("Address", Sheet.Head, Icons.Icon("mail", Popup.Line(130)), Sheet.Title(Form.CashoutTitle), Sheet.Text(Form.CashoutSubject), Sheet.Text(Form.CashoutBody),
            new("E-mail") { Area = Popup.Line(112), Components = [email, new FormField { Input = email, Error = error }] },
            new("Error") { Area = Popup.Line(84), Components = [error] },
            new("Submit") { Area = Popup.Line(132), Children = [noSubmit, submit] });
    }

    public SceneObject Question { get; }

    public SceneObject Address { get; }

    public PayoutForm Form { get; }

    static Label Caption(SceneObject button) => button.GetInChildren<Label>(inactiveToo: true)!;
}
