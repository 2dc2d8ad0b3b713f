namespace TovraSDK;

/// <summary>Who plays: there is always somebody, a guest of this device if nobody has signed in.</summary>
public static partial class Auth
{
    static bool _authReady;

    static Auth() => App.OnReset(() => (_authReady, IdentityChanged) = (false, null));

    /// <summary>Raised when somebody else plays from now on, with the current user.</summary>
    public static event Action<IProxyUser>? IdentityChanged;

    /// <summary>The one current user, whoever that is.</summary>
    public static IProxyUser User { get; } = new ProxyUser();

    /// <summary>Whether it is settled who plays.</summary>
    public static bool IsReady() => _authReady;

    /// <summary>Waits until it is settled who plays.</summary>
    public static async Task WaitForReadyAsync(CancellationToken cancelToken = default)
    {
        while (!_authReady)
        {
            cancelToken.ThrowIfCancellationRequested();
            App.Exit.ThrowIfCancellationRequested();
            await Task.Yield();
        }
    }

    /// <summary>Settles who plays, and announces it.</summary>
    public static Task InitializeAsync()
    {
        _authReady = true;
        IdentityChanged?.Invoke(User);
        return Task.CompletedTask;
    }
}
