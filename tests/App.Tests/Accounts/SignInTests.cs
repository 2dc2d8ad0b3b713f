namespace Pelmora.Tests.Accounts;

public sealed class SignInTests : IDisposable
{
    const string Email = "ada@example.com", Password = "Analytical-1";
    const double Frame = 1 / 60.0;

    readonly DashboardRun run = new() { HasRealRewards = true };

    static AuthHandler Screen => Scenes.Find<AuthHandler>(inactiveToo: true)!;

    static AlertPanel? Alert => Scenes.Find<AlertPanel>() is { alertPanelObject.Active: true } panel ? panel : null;

    static string Balance => DashboardManager.Instance!.PointsView.LoyaltyPointsTotal.pointsText.Text;

    [Fact]
    public void A_guest_signs_up_by_keyboard_and_finds_the_points_again_after_logging_out()
    {
        run.App.End(UserDataManager.Instance.ReportLevelCompleted());
        run.App.Until(() => Balance == $"{Content.LevelPoints}");
        Open();
        Press(Key.Tab, Key.Enter);
        Type(Email);
        Type(Password);
        run.App.Until(() => UIController.Instance!.IsViewingDashboard(), Frame);
        Assert.Equal((true, $"{Content.LevelPoints}"), (Auth.User.IsStandardAccount, Balance));
        Assert.Equal((Email, "Email"), (CredentialHandler.LastEmailSignedIn, CredentialHandler.LastProviderNameSignedIn));

        run.App.End(Auth.User.SwitchToLimitedAccountAsync());
        run.App.Until(() => Balance == "0");
        Open();
        run.App.Until(() => Screen.LastLogin.continuePopup.Active);
        Assert.Equal($"Continue as {Email}", Screen.LastLogin.continueAsText.Text);
        run.App.Run(0.5);
        Press(Key.Tab, Key.Enter);
        Assert.Equal("", Screen.Password.passwordField.Text);
        Type(Password);
        run.App.Until(() => UIController.Instance!.IsViewingDashboard() && Balance == $"{Content.LevelPoints}", Frame);
    }

    [Fact]
    public void What_is_typed_wrong_is_said_beside_it()
    {
        Open();
        Screen.OnEmailAuthButtonPressed();
        foreach (var (typed, error) in new[] { ("", "Email is required"), ("ada@examp", "Invalid Email") })
        {
            Screen.emailField.Text = typed;
            Screen.OnSubmitEmailButtonPressed();
            Assert.Equal(error, Screen.emailError.Text);
        }
        run.App.Run(0.5);
        Assert.True(Screen.emailField.IsWrong);
        run.App.Type("le");
        run.App.Run(0.1);
        Assert.Equal(("ada@example", "", false), (Screen.emailField.Text, Screen.emailError.Text, Screen.emailField.IsWrong));
        Assert.False(Screen.loading.Active);
    }

    [Fact]
    public void Who_signs_up_with_an_address_that_has_an_account_by_now_is_told_to_sign_in()
    {
        Open();
        Screen.OnEmailAuthButtonPressed();
        Screen.emailField.Text = Email;
        Screen.OnSubmitEmailButtonPressed();
        run.App.Until(() => Screen.Password.signUpButton.ActiveInScene);
        run.Answers["accounts/create"] = FakeBackEnd.Refusal(AuthError.EmailInUse);
        Screen.Password.passwordField.Text = Password;
        Screen.OnSignUpButtonPressed();
        run.App.Until(() => !Screen.loading.Active);
        Assert.Equal("This email is being used. Please sign in instead.", Screen.Password.passwordError.Text);
        Assert.Null(Alert);
    }

    [Theory]
    [InlineData("Abc-123", false)]
    [InlineData("Abcd1234", false)]
    [InlineData("abc-1234", false)]
    [InlineData("ABC-1234", false)]
    [InlineData("Abc-defg", false)]
    [InlineData("Abc 1234", true)]
    public void A_new_password_has_to_be_strong(string password, bool isStrong)
    {
        Assert.True(Screen.Password.IsValidPassword(password, submitting: false));
        Assert.Null(Alert);
        Assert.Equal(isStrong, Screen.Password.IsValidPassword(password, submitting: true));
        Assert.Equal(isStrong, Alert is null);
    }

    [Fact]
    public void Whoever_types_no_password_reads_that_it_is_needed()
    {
        MakeAccount();
        OpenPassword();
        Screen.OnLoginButtonPressed();
        run.App.Run(1);
        Assert.Equal(("Password is required", null), (Screen.Password.passwordError.Text, Alert));
    }

    [Fact]
    public void What_is_typed_after_a_wrong_password_takes_its_place()
    {
        MakeAccount();
        OpenPassword();
        Type("wrong");
        run.App.Until(() => Focus.Current is TextInput { IsWrong: true }, Frame);
        run.App.Type(Password);
        Press(Key.Enter);
        run.App.Until(() => Auth.User.Email == Email, Frame);
    }

    [Fact]
    public void Five_wrong_passwords_lock_for_a_while()
    {
        MakeAccount();
        OpenPassword();
        for (var i = 0; i < 5; i++)
        {
            Screen.Password.passwordField.Text = "wrong";
            Screen.OnLoginButtonPressed();
            run.App.Until(() => Screen.Password.passwordError.Text == "Wrong Password.");
            Assert.False(Screen.loading.Active);
        }
        Screen.OnLoginButtonPressed();
        Assert.Equal("Too Many Attempts!", Alert?.titleText.Text);
        run.App.Frame(119);
        Assert.False(Screen.Lock.CanSubmitPassword());
        run.App.Frame(2);
        Assert.True(Screen.Lock.CanSubmitPassword());

        // A clock that was far ahead locks nobody out for years.
        Preferences.SetInt("canAuth", 0);
        Preferences.SetText("lastAuthAttempt", "4102444800000");
        Assert.True(Screen.Lock.CanSubmitPassword());
    }

    [Fact]
    public void A_forgotten_password_leads_to_a_mail()
    {
        MakeAccount();
        OpenPassword();
        Screen.OnResetPasswordButtonPressed();
        run.App.Until(() => Alert is not null);
        Assert.Equal($"Password reset email sent to {Email}", Alert!.messageText.Text);
    }

    [Theory]
    [InlineData("accounts/providers")]
    [InlineData("accounts/create")]
    [InlineData("accounts/password")]
    [InlineData("accounts/reset")]
    [InlineData("functions/customAuthToken")]
    public void A_back_end_that_fails_leaves_a_sentence_and_a_way_on(string path)
    {
        if (path is not "accounts/create") MakeAccount();
        foreach (var answer in new[] { FakeBackEnd.Silence, FakeBackEnd.Break, "rubbish" })
        {
            Open();
            Screen.OnEmailAuthButtonPressed();
            Screen.emailField.Text = Email;
            if (path is "accounts/providers") run.Answers[path] = (200, answer);
            Screen.OnSubmitEmailButtonPressed();
            if (path is not "accounts/providers")
            {
                run.App.Until(() => Screen.Password.passwordPrompt.Text.Contains(Email) && !Screen.loading.Active);
                run.Answers[path] = (200, answer);
                Screen.Password.passwordField.Text = Password;
                if (path is "accounts/reset") Screen.OnResetPasswordButtonPressed();
                else if (Screen.Password.signUpButton.Active) Screen.OnSignUpButtonPressed();
                else Screen.OnLoginButtonPressed();
            }
            var start = Time.SinceStart;
            run.App.Until(() => Alert is not null, frame: 0.05);
            Assert.InRange(Time.SinceStart - start, 0, 45);
            run.Answers.Clear();
            run.App.Run(0.5);
            Press(Key.Escape);
            run.App.Until(() => !Screen.loading.ActiveInScene);
            Assert.True(Auth.User.IsLimitedAccount);
            if (!UIController.Instance!.IsViewingDashboard()) Screen.ToDashboard();
            run.App.Until(() => UIController.Instance!.IsViewingDashboard(), Frame);
        }
    }

    [Theory]
    [InlineData("Google")]
    [InlineData("Facebook")]
    public void Whoever_has_an_account_elsewhere_gets_the_page_of_that_one(string provider)
    {
        Open();
        run.App.ClickOn(Scenes.FindAll<Button>().First(button => button.Object.Name == $"Continue with {provider}").Object);
        run.App.Until(() => run.App.OpenedAddresses.Count > 0);
        Assert.Contains(provider, run.App.OpenedAddresses[0], StringComparison.OrdinalIgnoreCase);
    }

    [Fact]
    public void Who_has_left_and_come_back_before_the_answer_about_an_address_begins_anew()
    {
        Open();
        Screen.OnEmailAuthButtonPressed();
        Screen.emailField.Text = Email;
        Screen.OnSubmitEmailButtonPressed();
        Screen.Object.Active = false;
        Screen.Object.Active = true;
        run.App.Run(1);
        Assert.False(Screen.Password.signUpButton.ActiveInScene);
    }

    [Fact]
    public void An_account_elsewhere_with_a_known_address_is_linked_with_the_password()
    {
        MakeAccount();
        Open();
        var elsewhere = new Elsewhere();
        Scenes.Active.Add(new("Elsewhere") { Components = [elsewhere] });
        run.Answers["accounts/credential"] = FakeBackEnd.Refusal(AuthError.OtherCredential);
        Screen.OnAuthButtonPressed(elsewhere);
        run.App.Until(() => Alert is not null);
        Assert.Equal($"Login with your Tovra account registered under {Email} to link your Elsewhere.", Alert!.messageText.Text);
        Alert.Dismiss();
        Screen.Password.passwordField.Text = "wrong";
        Screen.OnLoginButtonPressed();
        run.App.Until(() => Screen.Password.passwordError.Text == "Wrong Password.");
        Assert.True(Screen.IsLinkingProvider);
        run.Answers["accounts/link"] = FakeBackEnd.Account("ada", email: Email);
        Screen.Password.passwordField.Text = Password;
        Screen.OnLoginButtonPressed();
        run.App.Until(() => Alert is not null);
        Assert.Equal("Account Connected", Alert!.titleText.Text);
    }

    public void Dispose() => run.Dispose();

    void Open()
    {
        DashboardManager.Instance!.OnAuthButtonPressed();
        run.App.Until(() => UIController.Instance!.Auth!.State == VisibilityState.Visible, Frame);
    }

    void OpenPassword()
    {
        Open();
        Screen.OnEmailAuthButtonPressed();
        Screen.emailField.Text = Email;
        Screen.OnSubmitEmailButtonPressed();
        run.App.Until(() => Screen.Password.loginButton.ActiveInScene);
    }

    void MakeAccount()
    {
        run.App.End(Auth.User.CreateUserWithEmailAndPasswordAsync(Email, Password));
        run.App.End(Auth.User.SwitchToLimitedAccountAsync());
        CredentialHandler.LastEmailSignedIn = "";
    }

    void Press(params Key[] keys)
    {
        foreach (var key in keys)
        {
            run.App.Tap(key);
            run.App.Run(0.1);
        }
    }

    // The input of a step has the keyboard as soon as the step is there.
    void Type(string text)
    {
        run.App.Until(() => Focus.Current is TextInput { Text: "" }, Frame);
        run.App.Type(text);
        Press(Key.Enter);
    }

    sealed class Elsewhere : ExternalAuth
    {
        static readonly HostedCredential credential = HostedCredential.Token("elsewhere", "token");

        public override void OnAuthButtonPressed(string loginHint) => CredentialHandler.Instance!.OnAuth(credential, GetAuthName(), Email);
        public override void LoginAndLink(string password) => CredentialHandler.Instance!.LoginAndLink(credential, GetAuthName(), Email, password);
        public override string GetAuthName() => "Elsewhere";
        public override string? GetCurrEmail() => Email;
        public override void OnReauthenticateAccount() { }
        public override void OnLinkAccountButtonPressed() { }
        public override void OnUnlinkProviderButtonPressed() { }
    }
}
