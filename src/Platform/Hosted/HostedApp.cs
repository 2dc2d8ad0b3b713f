namespace Pelmora.Platform;

/// <summary>Whether the app can use its back end.</summary>
public enum HostedStatus
{
    /// <summary>The address is known; whether the network reaches it shows with each call.</summary>
    Available,

    /// <summary>The back end that comes with the app could not be started.</summary>
    NotStarted,

    /// <summary>What is kept on the device comes from a later version, in another app of the family perhaps: this one has to be updated.</summary>
    Outdated,

    /// <summary>There is no room for what has to be kept on the device.</summary>
    DiskFull,

    /// <summary>What is kept on the device may not be read or written.</summary>
    AccessDenied,
}

/// <summary>The back end of this app: where it is, and whether there is one.</summary>
public static class HostedApp
{
    static TaskCompletionSource<HostedStatus> status = MainThread.Completion<HostedStatus>();

    static HostedApp() => App.OnReset(() => (Address, SignatureSecret, ServerName, status) = (null, "", "", MainThread.Completion<HostedStatus>()));

    /// <summary>Whether the address of the back end is known.</summary>
    public static bool IsConnected => Address is not null;

    /// <summary>Where the back end is, ending with a slash; none before <see cref="Connect"/>.</summary>
    public static Uri? Address { get; private set; }

    /// <summary>The page that answers whenever the back end can be reached: what every test of the network asks for.</summary>
    public static Uri? HealthAddress => Address is null ? null : new(Address, "health");

    /// <summary>What the calls of functions are signed with; never to be logged.</summary>
    public static string SignatureSecret { get; private set; } = "";

    /// <summary>
    /// The name by which things kept for one back end are told from those of another; empty for the one that comes with the app,
    /// which is always the same, though its port changes.
    /// </summary>
    internal static string ServerName { get; private set; } = "";

    /// <summary>Tells where the back end is; a sign-in kept from an earlier run is there when this returns.</summary>
    /// <param name="address">Where it is.</param>
    /// <param name="signatureSecret">What calls are signed with.</param>
    /// <param name="isOwn">Whether it is the one that comes with the app, which can only be on this machine.</param>
    public static void Connect(Uri address, string signatureSecret, bool isOwn = true)
    {
        (Address, SignatureSecret) = (new(address.AbsoluteUri.TrimEnd('/') + '/'), signatureSecret);
        ServerName = isOwn && address.IsLoopback ? "" : address.Authority;
        HostedAuth.Restore();
        HostedSettings.Restore();
        status.TrySetResult(HostedStatus.Available);
    }

    /// <summary>Tells that there will be no back end, so that nobody waits for <see cref="Connect"/> any longer.</summary>
    public static void GiveUp(HostedStatus reason = HostedStatus.NotStarted) => status.TrySetResult(reason);

    /// <summary>Waits until it is known whether the app has a back end. Being offline is no failure here.</summary>
    public static Task<HostedStatus> CheckAsync() => status.Task.WaitAsync(App.Exit).InLaterFrame();
}
