using Microsoft.Data.Sqlite;

namespace Pelmora.Tests;

/// <summary>The dashboard with the back end that comes with the game, whose mails the player reads, and nothing but a keyboard.</summary>
sealed class AccountRun : IDisposable
{
    public const string Email = "ann@example.com", Password = "Secret-123";

    readonly string folder = Directory.CreateTempSubdirectory("pelmora-").FullName;
    readonly List<Mail> mails = [];
    readonly Backend backend;

    /// <param name="isGuest">Whether the player has no account.</param>
    /// <param name="size">The size of the picture in pixels.</param>
    public AccountRun(bool isGuest = false, (int Width, int Height)? size = null)
    {
        backend = Backend.StartAsync(new(Path.Combine(folder, "server"))
        {
            Clock = new AppClock(),
            Mailed = mail =>
            {
                lock (mails) mails.Add(mail);
            },
        }).Result;
        Between.Behind = backend.Address;
        App = new(storage: folder, width: size?.Width ?? 540, height: size?.Height ?? 960);
        AppScenes.AddAll();
        TermsAgreement.Instance.SaveTermsAgreementTimeAndVersion();
        HostedApp.Connect(Between.Address, backend.SignatureSecret);
        CloudManager.EnsureCreated();
        var isBuilt = false;
        DashboardManager.OnUIConfigured += () => isBuilt = true;
        App.Load("dashboard");
        App.Until(() => isBuilt);
        if (!isGuest) App.End(Auth.User.CreateUserWithEmailAndPasswordAsync(Email, Password));
        App.Until(() => UserDataManager.Instance is { UserRewardConfig: not null, IsUserRewardConfigUpdateInFlight: false });
    }

    public Headless App { get; }

    /// <summary>Stands between the app and the back end.</summary>
    public FakeBackEnd Between { get; } = new();

    public static string? AlertTitle => Alert?.titleText.Text;

    static AlertPanel? Alert => Scenes.Find<AlertPanel>() is { alertPanelObject.Active: true } panel ? panel : null;

    static VerificationHandler Codes => VerificationHandler.Instance!;

    /// <summary>Gives the player a balance.</summary>
    public void Earn(int points)
    {
        OpenDatabase($"UPDATE record SET content = json_set(content, '$.points', {points}) WHERE name = 'player'").Dispose();
        App.End(UserDataManager.Instance.UpdateUserRewardConfig(forceUpdate: true));
    }

    /// <summary>Lets the back end stand still until the answer is disposed.</summary>
    public IDisposable Hold() => OpenDatabase("BEGIN EXCLUSIVE");

    /// <summary>Opens the account's screen.</summary>
    public AccountSettings Open()
    {
        DashboardManager.Instance!.OnAccountSettingsButtonPressed();
        App.Run(1);
        return AccountSettings.Instance!;
    }

    /// <summary>Goes on with Tab until a button has the keyboard, and presses Enter.</summary>
    public void Choose(string button)
    {
        for (var i = 0; i < 30; i++)
        {
            App.Tap(Key.Tab);
            if (Focus.Current?.Object is not { } at || at.Name != button && at.GetInChildren<Label>()?.Text != button) continue;
            App.Tap(Key.Enter);
            App.Run(0.5);
            return;
        }
        Assert.Fail($"The keyboard doesn't reach \"{button}\".");
    }

    /// <summary>Waits for an alert and answers it.</summary>
    public void Answer(string title, string button)
    {
        App.Until(() => AlertTitle is not null, 1 / 60.0);
        Assert.Equal(title, AlertTitle);
        Choose(button);
    }

    /// <summary>Opens the account's screen, asks for another address and confirms that.</summary>
    public AccountSettings AskForAddress(string email)
    {
        var account = Open();
        Choose("Account details");
        Choose("Change e-mail");
        App.Type(email);
        App.Tap(Key.Enter);
        Answer("Confirm your Email", "Confirm");
        return account;
    }

    /// <summary>Opens the account's screen, and goes through all questions up to the last "Delete".</summary>
    public AccountSettings AskForEnd(string phrase = AccountDeletionHandler.kUI_DELETE_CHALLENGE)
    {
        var account = Open();
        Choose("Account details");
        Choose("Delete account");
        Choose("Continue");
        App.Type(phrase);
        App.Tap(Key.Enter);
        App.Run(0.5);
        Choose("Delete");
        return account;
    }

    /// <summary>The code of a mail, which is the last one so far.</summary>
    public string CodeFor(string address)
    {
        App.Until(() =>
        {
            lock (mails) return mails.Count > 0 && mails[^1].To == address;
        });
        lock (mails) return mails[^1].Code!;
    }

    /// <summary>Pastes a code as soon as the player can type it.</summary>
    public void Paste(string code)
    {
        App.Until(() => Focus.Current == Codes.FakeInputField, 1 / 60.0);
        Clipboard.Text = code;
        App.Tap(Key.V, Modifiers.Control);
    }

    SqliteConnection OpenDatabase(string statement)
    {
        var connection = new SqliteConnection($"Data Source={Path.Combine(folder, "server", "rewards.db")};Pooling=False");
        connection.Open();
        using var command = connection.CreateCommand();
        command.CommandText = statement;
        command.ExecuteNonQuery();
        return connection;
    }

    public void Dispose()
    {
        App.Dispose();
        Between.Dispose();
        Task.Run(async () => await backend.DisposeAsync()).Wait();
        Folders.Remove(folder);
    }
}
