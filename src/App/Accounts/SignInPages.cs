namespace Pelmora.Accounts;

/// <summary>What is seen in each step of signing in.</summary>
static class SignInPages
{
    const float Gap = 30;

    /// <summary>By e-mail, or with an account elsewhere.</summary>
    public static SceneObject Who(AuthHandler it) => Page("Who", Title("Keep your points"),
        Popup.Text("Why", new(Looks.Body) { Text = "Make an account or log in.\nAll that you have earned comes along." }),
        Popup.Room(20),
        it.emailButton,
        ProviderButton.Google(() => it.OnAuthButtonPressed(CredentialHandler.Instance!.GoogleAuth)),
        ProviderButton.Facebook(() => it.OnAuthButtonPressed(CredentialHandler.Instance!.FacebookAuth)));

    /// <summary>The e-mail address.</summary>
    public static SceneObject Email(AuthHandler it) => Page("Email", Title("What's your email?"),
        Popup.Text("Why", new(Looks.Body) { Text = "It finds your account, or begins a new one." }),
        Popup.Room(20),
        Field(it.emailField, it.emailError),
        Looks.GoButton.Button("Continue", Popup.Line(140), () => it.OnSubmitEmailButtonPressed()));

    /// <summary>A new password, or a known one.</summary>
    public static SceneObject Password(PasswordForm it)
    {
        Arrange(it.requirements, (it.numCharacters, 280), (it.numUppercase, 130), (it.numLowercase, 130), (it.numDigits, 130), (it.numSymbols, 130));
        return Page("Password", new("Title") { Area = Popup.Line(92), Components = [it.passwordSubtitle] },
            Popup.Text("Prompt", it.passwordPrompt), Popup.Room(20),
            Field(it.passwordField, it.passwordError), it.requirements, it.signUpButton, it.loginButton, it.passwordResetButton);
    }

    static SceneObject Page(string name, params SceneObject[] content) => new(name)
    {
        Active = false,
        Area = Area.Fill(),
        Components = [new Column { Spacing = Gap, Align = Align.Top, StretchesWidth = true }, new CanvasGroup()],
        Children = content,
    };

    static SceneObject Title(string text) => Looks.Title.Label(text, Popup.Line(92));

    // The room for the error is always there, so that nothing moves when it comes.
    static SceneObject Field(TextInput field, Label error) => new("Field")
    {
        Area = Popup.Line(190),
        Components = [new FormField { Input = field, Error = error }],
        Children =
        [
            new("Input") { Area = Area.Fill(0, 0, 0, 60), Components = [field] },
            new("Error") { Area = Area.Fill(10, 136, 10, 0), Components = [error] },
        ],
    };

    static void Arrange(SceneObject rules, params (Label Text, float Width)[] all)
    {
        foreach (var (text, width) in all)
        {
            rules.Add(new SceneObject(text.Text)
            {
                Area = Area.Center(width, 70),
                Components = [new Image { Box = Looks.Inset, TakesPointer = false }],
                Children = [new("Text") { Area = Area.Fill(), Components = [text] }],
            });
        }
    }
}
