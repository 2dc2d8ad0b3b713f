using TovraSDK.Constants;

namespace Sdk.Tests;

/// <summary>The app with the back end that comes with it, as on a player's machine.</summary>
sealed class CloudRun : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("pelmora-").FullName;
    readonly List<Exception> failures = [];
    readonly List<Mail> mails = [];
    readonly Backend backend;
    readonly FakeBackEnd? between;
    readonly Uri address;
    string bundleId = GameUnique.APP_BUNDLE_ID.PELMORA;

    /// <summary>Starts the back end and the app.</summary>
    /// <param name="agreed">Whether the player has agreed to the terms before.</param>
    /// <param name="instead">What the back end answers to a function in place of its own answer.</param>
    /// <param name="other">Stands between the app and the back end, and answers some requests itself.</param>
    /// <param name="hasAds">Whether there are ads.</param>
    public CloudRun(bool agreed = true, Func<string, Dictionary<string, object?>?>? instead = null, FakeBackEnd? other = null, bool hasAds = false)
    {
        backend = Backend.StartAsync(new(Path.Combine(folder, "server")) { Clock = new AppClock(), Failed = failures.Add, Mailed = mails.Add, HasAds = hasAds }).Result;
        if (instead is not null) (other ??= between = new()).Functions = instead;
        other?.Behind = backend.Address;
        address = other?.Address ?? backend.Address;
        App = Start(agreed);
    }

    public Headless App { get; private set; }

    /// <summary>Where the app keeps a file.</summary>
    public string Kept(string file) => Path.Combine(folder, file);

    /// <summary>Ends the app and starts it again on the same device.</summary>
    /// <param name="without">Files that somebody deletes between the end and the new start.</param>
    public CloudRun Restart(params string[] without) => Restart(() =>
    {
        foreach (var file in without) File.Delete(Kept(file));
    });

    /// <inheritdoc cref="Restart(string[])"/>
    /// <param name="before">What happens on the device between the end and the new start.</param>
    public CloudRun Restart(Action before)
    {
        App.Dispose();
        before();
        App = Start(agreed: false);
        return this;
    }

    /// <summary>Ends the app and starts another one of the family.</summary>
    public CloudRun SwitchTo(string bundleId)
    {
        this.bundleId = bundleId;
        return Restart();
    }

    /// <summary>Runs the app until the back end can be used.</summary>
    public CloudRun Ready()
    {
        App.Until(() => CloudManager.IsReady());
        return this;
    }

    /// <summary>Calls a function that answers.</summary>
    public IReadOnlyDictionary<string, object?> Call(string name, Dictionary<string, object?>? data = null, CloudFunctions.Options? options = null) =>
        App.End(CloudFunctions.CallHttpsFunctionAsync(name, data, options)).Values;

    /// <summary>Sets another password in a browser, by the link of a mail.</summary>
    public void SetPasswordElsewhere(string email, string password) => Elsewhere.SetPassword(backend.Address, mails, email, password);

    /// <summary>Deletes the account of whoever is signed in, with the code of a mail if it takes one. The app hears nothing of that.</summary>
    public void DeleteAccount()
    {
        if (Call("deleteAccount").Text("action") != "accountDeleted") Call("handleDeleteVerification", new() { ["code"] = mails[^1].Code });
    }

    /// <summary>Lets the back end's next answer to a function get lost.</summary>
    public void LoseAnswer(string name) => between!.Answers[$"functions/{name}"] = (200, FakeBackEnd.Lost);

    public void Dispose()
    {
        App.Dispose();
        between?.Dispose();
        Task.Run(async () => await backend.DisposeAsync()).Wait();
        Folders.Remove(folder);
        Assert.Empty(failures); // Nothing that the back end didn't expect.
    }

    Headless Start(bool agreed)
    {
        var app = new Headless(storage: folder);
        Device.BundleId = bundleId;
        BareWindows.Register();
        if (agreed) TermsAgreement.Instance.SaveTermsAgreementTimeAndVersion();
        CloudManager.EnsureCreated();
        HostedApp.Connect(address, backend.SignatureSecret);
        return app;
    }
}
