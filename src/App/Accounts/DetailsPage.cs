namespace Pelmora.Accounts;

/// <summary>What is kept of the account, and how it is changed or ended.</summary>
sealed class DetailsPage
{
    const float Height = 132;

    /// <param name="account">The screen's behaviour, once there is one.</param>
    public DetailsPage(Func<AccountSettings> account)
    {
        ChangeEmail = new("Change e-mail")
        {
            Area = Area.At(Align.Right, Align.Right, 230, 92, -24),
            Components = [new Image { Box = Looks.AccentButton.Box }, new Button()],
            Children = [new("Caption") { Area = Area.Fill(12), Components = [new Label(Looks.AccentButton.Caption with { Size = 36 }) { Text = "Change" }] }],
        };
        Delete = Looks.DangerButton.Button("Delete account", Area.Center(980, 124), () => account().OnPermanentlyDeleteAccountClicked());
        var id = new Label(Looks.Body) { SmallestSize = 20 };
        var number = Line("Account number", id, 40);
        number.Add(new AccountUidDisplay { accountUidLabel = id });
        Object = AccountPage.Build("Account details", () => account().OnBackClicked(),
            Line("Signed in as", Email, 280, ChangeEmail), Line("Balance", Points, 40), number,
            Popup.Room(20), Delete, DeveloperCard.Build(() => account().OnSignOutButtonPressed()));
        Object.Active = false;
    }

    public SceneObject Object { get; }

    public SceneObject ChangeEmail { get; }

    public SceneObject Delete { get; }

    public Label Email { get; } = new(Looks.Strong) { Marked = false, SmallestSize = 20, Wraps = true };

    public Label Points { get; } = new(Looks.Strong);

    static SceneObject Line(string name, Label value, float right, params SceneObject[] buttons)
    {
        value.Align = Align.Left;
        return new(name)
        {
            Area = Area.Center(980, Height),
            Components = [new Image { Box = Looks.Card }],
            Children =
            [
                new("Name") { Area = Area.Fill(40, 18, right, 74), Components = [new Label(Looks.Caption) { Text = name, Align = Align.Left }] },
                new("Value") { Area = Area.Fill(40, 56, right, 20), Components = [value] },
                .. buttons,
            ],
        };
    }
}
