namespace Pelmora.Platform;

/// <summary>The service that brings the ads. On a desktop it starts, has none, and never asks the player for anything.</summary>
public static class AdMediation
{
    static AdMediation() => App.OnReset(() => Initialized = null);

    /// <summary>Raised on the main thread when the service has started.</summary>
    public static event Action? Initialized;

    /// <summary>Starts the service; <see cref="Initialized"/> tells when that is done, never inside this call.</summary>
    public static async void Start()
    {
        await Task.Yield();
        Initialized?.Invoke();
    }
}
