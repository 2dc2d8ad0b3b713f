using System.Buffers;
using System.Collections.Concurrent;
using System.IO.Pipelines;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Threading.Channels;

namespace Pelmora.Platform;

/// <summary>
/// Talks with a browser in JSON messages that each end with a zero byte. Neither a slow nor a dead one ever holds up the caller. Answers and
/// events come on the main thread, in the order in which the browser sent them.
/// </summary>
sealed class BrowserWire(Stream input, Stream output)
{
    /// <summary>What the browser tells by itself: about a page, or about itself when the session is empty.</summary>
    public delegate void Event(string session, string name, JsonElement facts);

    const string Frame = "Page.screencastFrame";
    readonly Channel<byte[]> waiting = Channel.CreateUnbounded<byte[]>();
    readonly ConcurrentDictionary<int, Action<JsonElement>> questions = [];
    int last, unseen;

    /// <summary>Raised for what the browser tells.</summary>
    public event Event? Told;

    /// <summary>Raised with a new picture of a page, which the session names.</summary>
    public event Action<string, Texture>? Pictured;

    /// <summary>Asks for something.</summary>
    /// <param name="method">What is asked for.</param>
    /// <param name="arguments">Its arguments.</param>
    /// <param name="session">The page that is meant; none for the browser itself.</param>
    /// <param name="answered">Gets the answer; one without content when the browser refuses, and none when it ends.</param>
    public void Ask(string method, JsonObject? arguments = null, string session = "", Action<JsonElement>? answered = null)
    {
        var id = Interlocked.Increment(ref last);
        if (answered is not null) questions[id] = answered;
        var message = new JsonObject { ["id"] = id, ["method"] = method, ["params"] = arguments ?? [] };
        if (session != "") message["sessionId"] = session;
        waiting.Writer.TryWrite(Encoding.UTF8.GetBytes(message.ToJsonString() + '\0'));
    }

    /// <summary>Writes and reads until the browser has ended.</summary>
    public async Task RunAsync()
    {
        var writing = WriteAsync();
        try
        {
            var reader = PipeReader.Create(output);
            while (true)
            {
                var read = await reader.ReadAsync();
                var left = read.Buffer;
                while (left.PositionOf((byte)0) is { } end)
                {
                    Take(left.Slice(0, end));
                    left = left.Slice(left.GetPosition(1, end));
                }
                reader.AdvanceTo(left.Start, left.End);
                if (read.IsCompleted) break;
            }
        }
        catch (IOException) { } // It ended in the middle of a message.
        waiting.Writer.TryComplete();
        await writing;
    }

    async Task WriteAsync()
    {
        try
        {
            await foreach (var message in waiting.Reader.ReadAllAsync())
            {
                await input.WriteAsync(message);
                await input.FlushAsync();
            }
        }
        catch (IOException) { } // It has ended.
    }

    void Take(ReadOnlySequence<byte> text)
    {
        using var message = JsonDocument.Parse(text);
        var root = message.RootElement;
        if (root.TryGetProperty("id", out var id))
        {
            if (!questions.TryRemove(id.GetInt32(), out var answered)) return;
            var answer = root.TryGetProperty("result", out var result) ? result.Clone() : default;
            MainThread.Post(() => answered(answer));
            return;
        }
        var (session, name, facts) = (root.Text("sessionId"), root.Text("method"), root.GetProperty("params"));
        if (name == Frame)
        {
            TakePicture(session, facts);
            return;
        }
        var kept = facts.Clone();
        MainThread.Post(() => Told?.Invoke(session, name, kept));
    }

    /// <summary>
    /// Reads a picture here, so that it costs no frame of the game. Meanwhile the browser makes the next one, unless the game doesn't get to show them:
    /// then it waits for that.
    /// </summary>
    void TakePicture(string session, JsonElement facts)
    {
        var number = facts.GetProperty("sessionId").GetInt32();
        var isAwaited = Interlocked.Increment(ref unseen) == 1;
        if (isAwaited) AskForNext();
        var picture = Texture.Decode(facts.GetProperty("data").GetBytesFromBase64(), "web page");
        MainThread.Post(() =>
        {
            Interlocked.Decrement(ref unseen);
            if (picture is not null) Pictured?.Invoke(session, picture);
            if (!isAwaited) AskForNext();
        });

        void AskForNext() => Ask("Page.screencastFrameAck", new() { ["sessionId"] = number }, session);
    }
}
