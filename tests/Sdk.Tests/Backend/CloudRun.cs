namespace Sdk.Tests;

/// <summary>The app with the back end that comes with it, as on a player's machine.</summary>
sealed class CloudRun : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("pelmora-").FullName;
    readonly List<Exception> failures = [];
    readonly Backend backend;

    /// <summary>Starts both.</summary>
    /// <param name="agreed">Whether the player has agreed to the terms before.</param>
    /// <param name="instead">What the back end answers to a function in place of its own answer.</param>
    public CloudRun(bool agreed = true, Func<string, Dictionary<string, object?>?>? instead = null)
    {
        backend = Backend.StartAsync(new(Path.Combine(folder, "server")) { Failed = failures.Add, Instead = instead }).Result;
        App = new(storage: folder);
        Windows.Register();
        if (agreed) TermsAgreement.Instance.SaveTermsAgreementTimeAndVersion();
        HostedApp.Connect(backend.Address, backend.SignatureSecret);
    }

    public Headless App { get; }

    /// <summary>Runs the app until the back end can be used.</summary>
    public CloudRun Ready()
    {
        App.Until(() => CloudManager.IsReady());
        return this;
    }

    public void Dispose()
    {
        App.Dispose();
        StopBackend();
        Directory.Delete(folder, recursive: true);
        Assert.Empty(failures);
    }

    /// <summary>Takes the back end from the network.</summary>
    public void StopBackend() => Task.Run(async () => await backend.DisposeAsync()).Wait();
}
