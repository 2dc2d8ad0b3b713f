namespace Pelmora.Accounts;

/// <summary>The first page of the account: who plays, the ways into the account, and those to everything else.</summary>
sealed class OverviewPage
{
    public static readonly BoxStyle Connected = Looks.GoButton.Box, NotConnected = Looks.QuietButton.Box;

    /// <param name="account">The screen's behaviour, once there is one.</param>
    /// <param name="profile">How others see the player.</param>
    /// <param name="promo">The window for promo codes.</param>
    public OverviewPage(Func<AccountSettings> account, SceneObject profile, SceneObject promo)
    {
        SignIn = Invitation(() => account().OnAuthButtonPressed());
        (Google, Facebook, Apple) = (Provider("Google", ProviderButton.GoogleSign()), Provider("Facebook", ProviderButton.FacebookSign()), Provider("Apple"));
        Apple.Container.Active = false;
        Ways = new("Ways in")
        {
            Components = [new Image { Box = Looks.Card }, new Column { Padding = new(40, 34, 40, 34), Spacing = 20, StretchesWidth = true }, new FitToContent()],
            Children = [(Looks.Caption with { Bold = true }).Label("Sign in with", Area.Center(600, 40)), Google.Container, Facebook.Container, Apple.Container],
        };
        Details = AccountPage.Row("Account details", "profile", () => account().OnAccountDetailsClicked());
        LogOut = Looks.QuietButton.Button("Log out", Area.Center(980, 124), () => account().OnSignOutButtonPressed());
        Object = AccountPage.Build("Account", () => account().ToDashboard(),
        [
            profile, Who(promo), SignIn, Ways, SoundCard.Build(), Details,
            AccountPage.Row("Help", "mail", () => account().OnHelpCenterClicked()),
            AccountPage.Row("Terms and privacy", "lock", () => account().OnTermsClicked()),
            LogOut,
        ]);
    }

    public SceneObject Object { get; }

    public SceneObject SignIn { get; }

    public SceneObject Ways { get; }

    public SceneObject Details { get; }

    public SceneObject LogOut { get; }

    public ProviderRow Google { get; }

    public ProviderRow Facebook { get; }

    public ProviderRow Apple { get; }

    public Label Email { get; } = new(Looks.Strong with { Size = 48 }) { Marked = false, SmallestSize = 20, Wraps = true, Align = Align.Left };

    public Label Points { get; } = new(Looks.Body) { Align = Align.Left };

    SceneObject Who(SceneObject promo) => new("Who")
    {
        Area = Area.Center(980, 190),
        Components = [new Image { Box = Looks.Card }],
        Children =
        [
            Icons.Icon("coin", Area.At(Align.Left, Align.Center, 124, 124, 112)),
            new("E-mail") { Area = Area.Fill(204, 34, 340, 92), Components = [Email] },
            new("Points") { Area = Area.Fill(204, 100, 340, 36), Components = [Points] },
            Looks.QuietButton.Button("Promo code", Area.At(Align.Right, Align.Right, 280, 108, -40), () => promo.Active = true),
        ],
    };

    static SceneObject Invitation(Action pressed) => new("Sign in")
    {
        Components = [new Image { Box = Looks.Card }, new Column { Padding = new(60, 50, 60, 60), Spacing = 36, StretchesWidth = true }, new FitToContent()],
        Children =
        [
            Popup.Text("Why", new(Looks.Body) { Text = "With an account your points stay yours, even if the game is removed and comes back." }),
            Looks.GoButton.Button("Sign up or log in", Area.Center(860, 132), pressed),
        ],
    };

    static ProviderRow Provider(string name, params SceneObject[] sign)
    {
        foreach (var part in sign) part.Area!.Position = default;
        var status = new Label(Looks.Strong with { Size = 34 }) { SmallestSize = 20 };
        var button = new Button();
        var row = new SceneObject(name)
        {
            Area = Area.Center(900, 100),
            Children =
            [
                .. sign,
                new("Name") { Area = Area.Fill(116, 0, 360, 0), Components = [new Label(Looks.Strong with { Size = 44 }) { Text = name, Align = Align.Left }] },
                new("Status")
                {
                    Area = Area.At(Align.Right, Align.Right, 330, 92),
                    Components = [new Image { Box = NotConnected }, button],
                    Children = [new("Text") { Area = Area.Fill(20, 6, 20, 6), Components = [status] }],
                },
            ],
        };
        return new(row, button, status);
    }
}
