namespace Features.Tests;

/// <summary>A dashboard on which players sign in with Google and Facebook, in a browser that fills in the page by itself.</summary>
sealed class ProviderRun : IDisposable
{
    public const string Email = "ann@pelmora.test";

    readonly CloudRun run;
    readonly HttpClient browser = new();

    public ProviderRun(FakeBackEnd? other = null)
    {
        run = new CloudRun(other: other).Ready();
        Assets.Register(BrowserWindow.TemplatePath, new Template<BrowserWindow>(() =>
            new("Window") { Components = [new BrowserWindow { cancelButton = new Button() }] }));
        Scenes.Active.Add(new("Services") { Components = [Google, Facebook, new CredentialHandler { GoogleAuth = Google, FacebookAuth = Facebook }] });
        GoogleAuth.OnCancel += () => Told.Add("Google cancelled");
        FacebookAuth.OnCancel += () => Told.Add("Facebook cancelled");
        CredentialHandler.OnAuthComplete += _ => Told.Add("in");
        CredentialHandler.OnLinkComplete += provider => Told.Add($"{provider} linked");
        CredentialHandler.OnUnlinkComplete += provider => Told.Add($"{provider} unlinked");
        CredentialHandler.OnReauthComplete += () => Told.Add("proved");
        CredentialHandler.OnAuthError0 += () => Told.Add("refused");
        App.Step(2);
    }

    public GoogleAuth Google { get; } = new();

    public FacebookAuth Facebook { get; } = new();

    /// <summary>What the screens were told.</summary>
    public List<string> Told { get; } = [];

    public Headless App => run.App;

    /// <summary>Presses a button of the game, then one of the page that opens, and waits for what the screens are told.</summary>
    public string Answer(Action begin, string press = "create", string email = Email, bool sharesAddress = true)
    {
        var (opened, told) = (App.OpenedAddresses.Count, Told.Count);
        begin();
        App.Until(() => App.OpenedAddresses.Count > opened);
        (string, string)[] fields = [("email", email), ("password", "long enough"), ("do", press), ("share", sharesAddress ? "" : "no")];
        var form = new FormUrlEncodedContent(fields.Select(field => KeyValuePair.Create(field.Item1, field.Item2)));
        Task.Run(() => browser.PostAsync(App.OpenedAddresses[^1], form)).Wait();
        App.Until(() => Told.Count > told);
        return Told[^1];
    }

    public void Dispose()
    {
        browser.Dispose();
        run.Dispose();
    }
}
