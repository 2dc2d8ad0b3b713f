namespace Pelmora.Accounts;

/// <summary>
/// All of signing up and in, for any view that has room for it: who signs in, the e-mail address, the password. Call <see cref="Open"/> each time
/// the view comes.
/// </summary>
static class SignInPanel
{
    static readonly TextStyle rule = Looks.WallCaption with { Size = 34, Bold = true };

    /// <summary>The panel, with its <see cref="AuthHandler"/>.</summary>
    /// <param name="signedIn">What happens when the dashboard has been built for whoever plays now.</param>
    /// <param name="close">What the player does who doesn't want to sign in; by default they leave for the dashboard.</param>
    public static SceneObject Build(Signal signedIn, Action? close = null)
    {
        AuthHandler it = null!;
        var pages = new Pages();
        var friends = Friends.Build(Area.Center(860, 400, 0, 420));
        var back = Icons.Button("back", Corner(Align.TopLeft)).OnEscape();
        it = new()
        {
            steps = [.. Enumerable.Range(0, 3).Select(page => new Signal(() => pages.Show(page), () => back.Active = page > 0, () => Friends.Cheer(friends)))],
            backButton = back.Get<Button>()!, loading = Waiting(),
            LastLogin = LastAccount.Build(window => it.CancelPreviousAuth(window)),
            emailButton = ProviderButton.Email(() => it.OnEmailAuthButtonPressed()),
            emailField = Input(TextKind.Email, "you@example.com", () => it.OnSubmitEmailButtonPressed()),
            emailError = new(Looks.Wrong),
            Password = new()
            {
                passwordField = Input(TextKind.Password, "Password", () => Submit(it), _ => it.Password.OnValueChanged()),
                passwordError = new(Looks.Wrong), passwordPrompt = new(Looks.Body) { MarkColor = Looks.Accent }, passwordSubtitle = new(Looks.Title),
                signUpButton = Looks.GoButton.Button("Create account", Popup.Line(140), () => it.OnSignUpButtonPressed()),
                loginButton = Looks.GoButton.Button("Log in", Popup.Line(140), () => it.OnLoginButtonPressed()),
                passwordResetButton = Looks.QuietButton.Button("Forgot your password?", Popup.Line(110), Focus.Clear, () => it.OnResetPasswordButtonPressed()),
                requirements = new("Rules") { Area = Popup.Line(74), Components = [new Row { Spacing = 15 }] },
                conditionFulfilled = Looks.GoButton.Box.Fill, conditionUnfulfilled = rule.Color,
                numCharacters = new(rule) { Text = "8 characters" }, numUppercase = new(rule) { Text = "ABC" }, numLowercase = new(rule) { Text = "abc" },
                numDigits = new(rule) { Text = "123" }, numSymbols = new(rule) { Text = "#!?" },
            },
        };
        return new("Sign-in panel")
        {
            Area = Area.Fill(),
            Components =
            [
                it, new NewPlayer { newUserRewardConfigFetched = signedIn },
                new ComponentEvents { onDisabled = new(Banner.EndTask) }, // It may have brought a link for a new password.
            ],
            Children =
            [
                new("Column")
                {
                    Area = Area.Column(Canvas.Reference.X),
                    Children =
                    [
                        friends,
                        new("Pages")
                        {
                            Area = Area.At(Align.Center, Align.Top, 860, 1160, 0, 190),
                            Components = [pages],
                            Children = [SignInPages.Who(it), SignInPages.Email(it), SignInPages.Password(it.Password)],
                        },
                        Icons.Button("close", Corner(Align.TopRight), close ?? (() => it.ToDashboard())).OnEscape(),
                        back,
                    ],
                },
                it.LastLogin.continuePopup, it.loading,
            ],
        };
    }

    /// <summary>Begins anew, with the account that was used last if there is one.</summary>
    public static void Open(AuthHandler it)
    {
        it.ToStep(0);
        it.CheckLastLogin();
    }

    static void Submit(AuthHandler it)
    {
        if (it.Password.signUpButton.Active) it.OnSignUpButtonPressed();
        else it.OnLoginButtonPressed();
    }

    static TextInput Input(TextKind kind, string placeholder, Action submitted, params Action<string>[] changed) =>
        new() { Kind = kind, Placeholder = placeholder, Style = Looks.Input, Submitted = new(submitted), Changed = new(changed) };

    static Area Corner(Vector2 corner) => Area.At(corner, Align.Center, 124, 124, corner.X > 0 ? -102 : 102, -102);

    static SceneObject Waiting()
    {
        var waiting = WaitingWindow.Build();
        waiting.Add(new ComponentEvents { onEnabled = new(Focus.Clear) }); // What is typed now would come too late.
        return waiting;
    }
}
