/*
 * Builds two pop-ups, the form for the new address and the choice of a proof, and wires them to a
 * ChangeEmail that does the work. The constructor makes the controls, Connect creates the
 * ChangeEmail and gives it those controls, and Steps supplies the animator states that show or
 * hide the proof as "Step" goes between 0 and 1. Connect has to run before a button is pressed,
 * since the handlers go through the field that it sets.
 */
namespace Pelmora.Accounts;

/// <summary>Takes a new e-mail address for the account; and, if the back end wants that first, a proof of who the player is.</summary>
sealed class AddressForm
{
    readonly Label wrongProof = Wrong(), wrongPassword = Wrong();
    readonly TextInput password = new() { Style = Looks.Input, Kind = TextKind.Password, Placeholder = "Password" };
    readonly SceneObject submit, google, facebook, apple, byPassword, sendPassword, back;
    /// <summary>
    /// Null until Connect. The lambdas in the constructor read this field when they are pressed, so
    /// they can be made before it is set.
    /// </summary>
    ChangeEmail change = null!;

    public AddressForm()
    {
        submit = Looks.GoButton.Button("Continue", Area.Fill(), () => change.OnSubmitEmailButtonPressed());
        // Gets no action here; the button is handed out through Close, and AccountScreen passes it
        // to AccountSettings.
        var close = Looks.QuietButton.Button("Cancel", Area.Fill()).OnEscape();
        Close = close.Get<Button>()!;
        // Submitting from the field takes the same path as the Continue button.
        Email.Submitted.Add(() => change.OnSubmitEmailButtonPressed());
        Form = Popup.Over("New address",
            Icons.Icon("mail", Popup.Line(170)),
            Popup.Text("Title", new(Looks.Title) { Text = "New email address" }),
            Popup.Text("Text", new(Looks.Body) { Text = "We send a code to the old address and one to the new." }),
            new("E-mail") { Area = Popup.Line(112), Components = [Email, new KeyboardFirst(), new FormField { Input = Email, Error = Error }] },
            new("Error") { Area = Popup.Line(84), Components = [Error] },
            Popup.Answers(close, submit));

        // The handler's instance is looked up at the press, so the account services needn't exist
        // yet when the form is built.
        google = Way("Google", () => change.OnReauthButtonPressed(CredentialHandler.Instance!.GoogleAuth));
        facebook = Way("Facebook", () => change.OnReauthButtonPressed(CredentialHandler.Instance!.FacebookAuth));
        apple = Way("Apple");
        // Only moves the focus to the password field; the proof itself is sent by the Continue
        // button or by submitting that field.
        byPassword = Way("Password", () => Focus.Set(password));
        sendPassword = Looks.GoButton.Button("Continue", Area.Fill(), () => change.ReauthPassword());
        back = Looks.QuietButton.Button("Back", Area.Fill(), () => change.BackToAccountSettings(), () => change.ToStep(0)).OnEscape();
        password.Submitted.Add(() => change.ReauthPassword());
        Proof = Popup.Over("Proof",
            Popup.Text("Title", new(Looks.Title) { Text = "Is it you?" }), google, facebook, apple, byPassword,
            new("Why not") { Area = Popup.Line(60), Components = [wrongProof] },
            new("Password") { Area = Popup.Line(112), Components = [password] },
            new("Error") { Area = Popup.Line(60), Components = [wrongPassword] },
            Popup.Answers(back, sendPassword));
    }

    /// <summary>The form, closed.</summary>
    public SceneObject Form { get; }

    /// <summary>The choice of a proof, closed.</summary>
    public SceneObject Proof { get; }

    /// <summary>
    /// Set by an initializer, which runs before the constructor's body, so the form can already
    /// hold it there.
    /// </summary>
    public TextInput Email { get; } = new() { Style = Looks.Input, Kind = TextKind.Email, Placeholder = "Email address" };

    public Label Error { get; } = Wrong();

    public Button Close { get; }

    /// <summary>Shows the choice of a proof in its step.</summary>
    public State[] Steps() =>
    [
        new State("Form", Proof.SwitchTo(false)).To("Proof", "Step", 1f),
        new State("Proof", Proof.SwitchTo(true)).To("Form", "Step", 0f),
    ];

    /// <summary>Gives the form its behaviour.</summary>
    public ChangeEmail Connect(Animator steps, UIView account, SceneObject waiting) => change = new()
    {
        accountSettingsView = account, loading = waiting, anim = steps, changeEmailContainer = Form,
        emailField = Email, emailError = Error, emailSubmitButton = submit.Get<Button>()!,
        backButton = back,
        Proof = new()
        {
            passwordField = password, passwordError = wrongPassword, passwordSubmitButton = sendPassword.Get<Button>()!, providerError = wrongProof,
            googleProviderButton = google.Get<Button>()!, facebookProviderButton = facebook.Get<Button>()!,
            appleProviderButton = apple.Get<Button>()!, passwordProviderButton = byPassword.Get<Button>()!,
        },
    };

    static SceneObject Way(string name, params Action[] pressed) => Looks.QuietButton.Button(name, Popup.Line(124), pressed);

    /// <summary>
    /// Makes a new label on each call, because the three messages sit in different objects and
    /// change separately.
    /// </summary>
    static Label Wrong() => new(Looks.Wrong with { Size = 38 }) { Wraps = true };
}
