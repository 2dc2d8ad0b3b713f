namespace TovraSDK;

/// <summary>Brings all that talks to the back end into service, in one fixed order, and tells when the back end can be used.</summary>
public sealed class CloudManager : Singleton<CloudManager, DefaultFactory<CloudManager>>
{
    static bool ready;

    static CloudManager() => App.OnReset(() => ready = false);

    /// <summary>Whether the back end can be used; once true it stays so.</summary>
    public static bool IsReady(bool forceCreation = true)
    {
        if (IsShuttingDown || !App.Running) return false;
        if (forceCreation) EnsureCreated();
        return ready;
    }

    /// <summary>Waits until the back end can be used.</summary>
    public static async Task WaitForReadyAsync(CancellationToken cancelToken = default, bool forceCreation = true)
    {
        while (!cancelToken.IsCancellationRequested && App.Running && !IsReady(forceCreation)) await Task.Yield();
        cancelToken.ThrowIfCancellationRequested();
        App.Exit.ThrowIfCancellationRequested();
    }
}
