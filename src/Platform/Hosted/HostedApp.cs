namespace Pelmora.Platform;

/// <summary>Whether the app can use its back end.</summary>
public enum HostedStatus
{
    /// <summary>The address is known; whether the network reaches it shows with each call.</summary>
    Available,

    /// <summary>The back end that comes with the app could not be started.</summary>
    NotStarted,
}

/// <summary>The back end of this app: where it is, and the one way there and back.</summary>
public static class HostedApp
{
    const string Offline = "The Internet connection appears to be offline."; // The reward layer knows it by these words.

    static readonly TimeSpan limit = TimeSpan.FromSeconds(60);

    static TaskCompletionSource<HostedStatus> status = new();

    static HostedApp() => App.OnReset(() => (Address, SignatureSecret, status) = (null, "", new()));

    /// <summary>Whether the address is known.</summary>
    public static bool IsConnected => Address is not null;

    /// <summary>Where the back end is, ending with a slash; none before <see cref="Connect"/>.</summary>
    public static Uri? Address { get; private set; }

    /// <summary>The page that answers whenever the back end can be reached: what every test of the network asks for.</summary>
    public static Uri? HealthAddress => Address is null ? null : new(Address, "health");

    /// <summary>What the calls of functions are signed with; never to be logged.</summary>
    public static string SignatureSecret { get; private set; } = "";

    /// <summary>Tells where the back end is; a sign-in kept from an earlier run is there when this returns.</summary>
    public static void Connect(Uri address, string signatureSecret)
    {
        (Address, SignatureSecret) = (new(address.AbsoluteUri.TrimEnd('/') + '/'), signatureSecret);
        HostedAuth.Restore();
        status.TrySetResult(HostedStatus.Available);
    }

    /// <summary>Tells that there will be no back end, so that nobody waits for <see cref="Connect"/> any longer.</summary>
    public static void GiveUp() => status.TrySetResult(HostedStatus.NotStarted);

    /// <summary>Waits until it is known whether the app has a back end. Being offline is no failure here.</summary>
    public static Task<HostedStatus> CheckAsync() => status.Task.WaitAsync(App.Exit).InLaterFrame();

    /// <summary>
    /// Asks the back end for something and reads the answer, both on a worker thread. Without a whole answer it fails with
    /// <see cref="AuthError.Network"/>, and after a minute of waiting with a <see cref="TimeoutException"/> inside.
    /// </summary>
    internal static Task<T> Ask<T>(HttpMethod method, string path, HttpContent? message, string? idToken, Func<WebResult, T> read) =>
        Exchange(method, path, message, idToken, read).InLaterFrame();

    static async Task<T> Exchange<T>(HttpMethod method, string path, HttpContent? message, string? idToken, Func<WebResult, T> read)
    {
        var request = new HttpRequestMessage(method, new Uri(Address ?? throw new InvalidOperationException("The app has no back end yet."), path)) { Content = message };
        if (idToken is not null) request.Headers.Authorization = new("Bearer", idToken);
        using var slow = new CancellationTokenSource(limit, App.Clock);
        using var end = CancellationTokenSource.CreateLinkedTokenSource(slow.Token, App.Exit);
        try
        {
            var answer = await Web.Send(request, idleLimit: Timeout.InfiniteTimeSpan, token: end.Token).ConfigureAwait(false);
            return answer.Succeeded || answer.Status >= 300 ? read(answer) : throw new CloudException((int)AuthError.Network, Offline);
        }
        catch (OperationCanceledException) when (slow.IsCancellationRequested)
        {
            throw new CloudException((int)AuthError.Network, $"The back end gave no answer within {limit.TotalSeconds} seconds.", new TimeoutException());
        }
    }

    /// <summary>Lets the caller go on in a later frame, even when the task has ended already.</summary>
    static async Task<T> InLaterFrame<T>(this Task<T> task) =>
        await task.ConfigureAwait(ConfigureAwaitOptions.ContinueOnCapturedContext | ConfigureAwaitOptions.ForceYielding);
}
