using System.Diagnostics;
using System.IO.Pipes;
using System.Net.Sockets;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Pelmora.Engine;

/// <summary>
/// The one window for each folder of stored things. A desktop starts a program anew for each click on its icon, each link and each
/// notification; such a start brings the window forward, hands it what it was started with, and ends.
/// </summary>
public sealed class OneWindow : IDisposable
{
    const PipeOptions OwnUserOnly = PipeOptions.CurrentUserOnly | PipeOptions.Asynchronous;
    const int BetweenTries = 100; // In milliseconds.
    const int LongestSocket = 100; // In bytes; systems differ a little.

    static readonly TimeSpan usualPatience = TimeSpan.FromSeconds(5);

    readonly CancellationTokenSource end = new();
    readonly IDisposable? place;
    readonly Task listening;

    static OneWindow() => App.OnReset(() => (ComeForward, Patience) = (null, usualPatience));

    OneWindow(IDisposable? place = null, string path = "", Action<string[]>? take = null)
    {
        this.place = place;
        listening = take is null ? Task.CompletedTask : Task.Run(() => Listen(path, take)); // Not on the way to the first picture.
    }

    /// <summary>Brings the window before the others; can be called from any thread.</summary>
    internal static Action? ComeForward { get; set; }

    /// <summary>How long a window may need to open, to answer and to close. One that takes longer is frozen, and blocks no other.</summary>
    internal static TimeSpan Patience { get; set; } = usualPatience;

    /// <summary>
    /// Claims the window for this process, until the result is disposed. Answers null when there is one already: it has taken the
    /// arguments, so that there is nothing left to do here.
    /// </summary>
    /// <param name="arguments">What this process was started with.</param>
    /// <param name="take">Called on the main thread with what a later one was started with.</param>
    public static OneWindow? Claim(string[] arguments, Action<string[]> take)
    {
        OneWindow? own = null;
        try
        {
            // A frozen window keeps its place and the next one is taken, so there may be a window behind a free place, too.
            for (var number = 1; own is null || File.Exists(PathOf(number)); number++)
            {
                var (path, waited) = (PathOf(number), Stopwatch.StartNew());
                IDisposable? free;
                while ((free = Storage.TryHold(path)) is null && Patience - waited.Elapsed is var left && left > TimeSpan.Zero)
                {
                    if (!Task.Run(() => HandOver(path, arguments, left)).Result) continue;
                    own?.Dispose();
                    return null;
                }
                if (free is null) Log.Warning("The window that is open already doesn't answer.");
                else if (own is null) own = new(free, path, take);
                else free.Dispose();
            }
            return own;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"Whether there is a window already can't be told: {e.Message}");
            return own ?? new();
        }
    }

    /// <summary>Lets the next start have a window of its own.</summary>
    public void Dispose()
    {
        end.Cancel();
        listening.Wait();
        place?.Dispose();
    }

    static string PathOf(int number) => Path.Combine(Storage.Folder, $"window-{number}");

    /// <summary>
    /// Where a window listens. On Windows pipes have no place, only names. Elsewhere they are sockets: files with short paths, which lie with the player's
    /// things where they can. The folder for temporary files is no place for them: it isn't the same for all programs of a player.
    /// </summary>
    static string PipeOf(string path)
    {
        path = Path.GetFullPath(path);
        var socket = path + ".pipe";
        if (!OperatingSystem.IsWindows() && Encoding.UTF8.GetByteCount(socket) <= LongestSocket) return socket;
        var name = $"pelmora-{Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(path)))[..16]}";
        return OperatingSystem.IsWindows() ? name : "/tmp/" + name;
    }

    static async Task<bool> HandOver(string path, string[] arguments, TimeSpan time)
    {
        try
        {
            using var limit = new CancellationTokenSource(time);
            using var pipe = new NamedPipeClientStream(".", PipeOf(path), PipeDirection.InOut, OwnUserOnly);
            await pipe.ConnectAsync(BetweenTries, limit.Token);
            await pipe.WriteAsync(Encoding.UTF8.GetBytes(Json.Write(arguments, ArgumentsFormat.Default.StringArray) + '\n'), limit.Token);
            return await pipe.ReadAsync(new byte[1], limit.Token) == 1;
        }
        catch (Exception e) when (e is TimeoutException or IOException or SocketException or UnauthorizedAccessException or OperationCanceledException)
        {
            return false;
        }
    }

    async Task Listen(string path, Action<string[]> take)
    {
        try
        {
            while (!end.IsCancellationRequested)
            {
                using var pipe = new NamedPipeServerStream(PipeOf(path), PipeDirection.InOut, NamedPipeServerStream.MaxAllowedServerInstances, PipeTransmissionMode.Byte, OwnUserOnly);
                try { await Answer(pipe, take); }
                catch (Exception e) when (e is IOException or OperationCanceledException or JsonException) { } // Whoever called has gone.
            }
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or SocketException)
        {
            Log.Warning($"A second start can't be led here: {e.Message}");
        }
    }

    async Task Answer(NamedPipeServerStream pipe, Action<string[]> take)
    {
        await pipe.WaitForConnectionAsync(end.Token);
        using var limit = CancellationTokenSource.CreateLinkedTokenSource(end.Token);
        limit.CancelAfter(Patience);
        using var reader = new StreamReader(pipe, leaveOpen: true);
        var arguments = Json.Read(await reader.ReadLineAsync(limit.Token) ?? "", ArgumentsFormat.Default.StringArray);
        ComeForward?.Invoke(); // A minimised window runs no frames in which it could answer.
        if (!await IsOpen()) return;
        await pipe.WriteAsync(new byte[1], limit.Token); // Fails when nobody waits any more.
        MainThread.Post(() => take(arguments));
        await reader.ReadLineAsync(limit.Token); // Ends when the answer has been read.
    }

    /// <summary>Asks the main thread, which answers only if it isn't frozen.</summary>
    Task<bool> IsOpen()
    {
        var answer = MainThread.Completion<bool>();
        MainThread.Post(() => answer.SetResult(App.Running && !App.Quitting));
        return answer.Task.WaitAsync(end.Token);
    }
}

[JsonSerializable(typeof(string[]))]
sealed partial class ArgumentsFormat : JsonSerializerContext;
