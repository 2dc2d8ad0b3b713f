namespace Pelmora.Accounts;

/// <summary>Offers whoever was here before to go on with one press.</summary>
sealed class LastAccount
{
    public LastAccount(Action<SceneObject> closed)
    {
        var button = ProviderButton.Build(Text, Looks.GoButton, static () => { }, Google, Facebook, Email);
        Button = button.Get<Button>()!;
        Window = Popup.Over("Last account",
            Looks.Title.Label("Welcome back!", Popup.Line(100)), Popup.Room(6), button,
            Looks.QuietButton.Button("Another account", Popup.Line(110), () => closed(Window!)).OnEscape());
    }

    public SceneObject Window { get; }

    public Label Text { get; } = new(Looks.GoButton.Caption) { Marked = false };

    public Button Button { get; }

    public SceneObject Google { get; } = ProviderButton.GoogleSign();

    public SceneObject Facebook { get; } = ProviderButton.FacebookSign();

    public SceneObject Email { get; } = ProviderButton.EmailSign();
}
