using System.IO.Pipes;
using System.Security.Cryptography;
using System.Text;

namespace Pelmora.Engine;

/// <summary>The one way to open an address outside the app, and the links that lead into it.</summary>
public static class Links
{
    const PipeOptions OwnUserOnly = PipeOptions.CurrentUserOnly | PipeOptions.Asynchronous;
    const int BusyTime = 100; // In milliseconds: the first run may just take another link.

    static readonly TimeSpan patience = TimeSpan.FromSeconds(2);

    static Links() => App.OnReset(() => (Opener, ComeForward, Launch, Arrived) = (null, null, "", null));

    /// <summary>Hands an address to the operating system as one argument, never through a shell; none while no application runs.</summary>
    internal static Func<string, bool>? Opener { get; set; }

    /// <summary>
    /// Opens an absolute http, https or mailto address, or one of the other schemes named here, outside the app.
    /// Everything else is refused with a log line and answers false, files always.
    /// </summary>
    public static bool Open(string address, params ReadOnlySpan<string> otherSchemes)
    {
        // Some systems take a path such as "/home/x" for an absolute address, of a file.
        if (!Uri.TryCreate(address, UriKind.Absolute, out var uri) || uri.IsFile
            || !(uri.Scheme is "http" or "https" or "mailto" || otherSchemes.Contains(uri.Scheme, StringComparer.OrdinalIgnoreCase)))
        {
            Log.Warning($"Refused to open {Shown(uri)} outside the app.");
            return false;
        }
        if (Opener?.Invoke(uri.AbsoluteUri) is true)
            return true;
        Log.Warning($"Nothing here opens {Shown(uri)}.");
        return false;
    }

    // The rest of an address may hold what only its receiver should know.
    static string Shown(Uri? uri) => uri switch
    {
        null => "what isn't an address",
        { Scheme: "http" or "https" } => $"\"{uri.Scheme}://{uri.Host}\"",
        _ => $"\"{uri.Scheme}:\"",
    };

    // A desktop starts a program anew for each link that leads into it, so a second run hands its link to the first and ends.

    /// <summary>The link that the app was started with, or that came before anybody listened to <see cref="Arrived"/>; empty without one.</summary>
    public static string Launch { get; private set; } = "";

    /// <summary>Raised on the main thread with each link that leads into the running app.</summary>
    public static event Action<string>? Arrived;

    /// <summary>Brings the app's window before the others; can be called from any thread.</summary>
    internal static Action? ComeForward { get; set; }

    // Each folder of stored things has an app of its own. The first hash of a process takes a while, so it is made beside the start.
    static string PipeName(string folder) => $"pelmora-{Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(folder)))[..16]}";

    /// <summary>
    /// Takes the link from the start arguments: the first whole address that is no file. Answers true when the app runs already and
    /// has taken the link, so that there is nothing left to do here.
    /// </summary>
    public static bool HandOver(IEnumerable<string> arguments)
    {
        var link = arguments.FirstOrDefault(text => Uri.TryCreate(text, UriKind.Absolute, out var uri) && !uri.IsFile) ?? "";
        var (folder, exit) = (Storage.Folder, App.Exit);
        if (link != "" && Task.Run(() => Send(PipeName(folder), link)).Result) return true;
        Launch = link;
        Task.Run(() => Listen(PipeName(folder), exit));
        return false;
    }

    static async Task<bool> Send(string name, string link)
    {
        try
        {
            using var limit = new CancellationTokenSource(patience);
            using var pipe = new NamedPipeClientStream(".", name, PipeDirection.InOut, OwnUserOnly);
            await pipe.ConnectAsync(BusyTime, limit.Token);
            await pipe.WriteAsync(Encoding.UTF8.GetBytes(link + '\n'), limit.Token);
            return await pipe.ReadAsync(new byte[1], limit.Token) == 1;
        }
        catch (Exception e) when (e is TimeoutException or IOException or UnauthorizedAccessException or OperationCanceledException)
        {
            return false;
        }
    }

    static async Task Listen(string name, CancellationToken exit)
    {
        if (await Send(name, "")) return; // Another run listens already.
        try
        {
            using var pipe = new NamedPipeServerStream(name, PipeDirection.InOut, 1, PipeTransmissionMode.Byte, OwnUserOnly);
            while (true)
            {
                await pipe.WaitForConnectionAsync(exit);
                await Receive(pipe);
                pipe.Disconnect();
            }
        }
        catch (OperationCanceledException) { }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"Links can't lead into the running app: {e.Message}");
        }
    }

    static async Task Receive(NamedPipeServerStream pipe)
    {
        try
        {
            using var limit = new CancellationTokenSource(patience);
            using var reader = new StreamReader(pipe, leaveOpen: true);
            if (await reader.ReadLineAsync(limit.Token) is { Length: > 0 } link)
            {
                MainThread.Post(() => Take(link));
                ComeForward?.Invoke(); // A minimised app would take the link only when the player returns.
            }
            await pipe.WriteAsync(new byte[1], limit.Token);
        }
        catch (Exception e) when (e is IOException or OperationCanceledException) { } // Whoever called has gone.
    }

    static void Take(string link)
    {
        if (Arrived is null) Launch = link;
        else Arrived(link);
    }
}
