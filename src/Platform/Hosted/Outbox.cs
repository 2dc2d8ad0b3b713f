using System.Text;
using System.Text.Json;

namespace Pelmora.Platform;

/// <summary>
/// Notes on their way to the back end, which gets them in batches: a JSON array each. There is room for so much, then new ones
/// are lost. What hasn't left when the app ends waits in a file for the next run.
/// </summary>
sealed class Outbox(string path)
{
    const int Room = 500_000, LargestBatch = 100_000; // In characters, which are bytes here: all others are escaped.

    static readonly TimeSpan pause = TimeSpan.FromSeconds(10);

    readonly Lock gate = new();
    readonly List<string> waiting = [];
    int size;
    bool sends;

    string Location => Path.Combine(Storage.Folder, $"unsent-{path}.txt");

    /// <summary>Whether notes may be kept and sent. With the first yes comes what an earlier run left; a no forgets all that hasn't left.</summary>
    public bool Takes
    {
        get;
        set
        {
            field = value;
            if (!value) Clear();
            else if (!sends)
            {
                sends = true;
                _ = SendAll();
            }
        }
    }

    /// <summary>Puts in a note; from any thread.</summary>
    public void Add(Dictionary<string, object?> note) => Add(JsonSerializer.Serialize(note, WireJson.Default.DictionaryStringObject));

    /// <summary>Writes what hasn't left to the disk; from any thread.</summary>
    public void Save()
    {
        lock (gate)
        {
            if (waiting.Count > 0) Storage.Write(Location, Encoding.UTF8.GetBytes(string.Join('\n', waiting)), secret: true);
        }
    }

    /// <summary>Saves what hasn't left, and takes no more notes.</summary>
    public void Close()
    {
        Save();
        Takes = sends = false;
    }

    async Task SendAll()
    {
        await Task.Run(TakeUp);
        while (true)
        {
            await Task.Delay(pause, App.Clock, App.Exit);
            while (HostedApp.IsConnected && FirstBatch() is { Length: > 0 } batch && await Send(batch)) { }
        }
    }

    /// <summary>Answers false when the batch must wait for the network.</summary>
    async Task<bool> Send(string[] batch)
    {
        try
        {
            await Wire.Ask(path, () => Encoding.UTF8.GetBytes($"[{string.Join(',', batch)}]"), null, _ => true, Wire.Patient);
        }
        catch (CloudException e) when (e.Code == (int)AuthError.Network) { return false; }
        catch (CloudException) { } // The back end will never want it.
        lock (gate)
        {
            if (waiting.Count > 0 && ReferenceEquals(waiting[0], batch[0])) Drop(batch.Length); // Else all was forgotten meanwhile.
        }
        return true;
    }

    string[] FirstBatch()
    {
        lock (gate)
        {
            var length = 0;
            return [.. waiting.TakeWhile(line => (length += line.Length) == line.Length || length <= LargestBatch)];
        }
    }

    void Add(string line)
    {
        lock (gate)
        {
            if (size + line.Length > Room) return;
            waiting.Add(line);
            size += line.Length;
        }
    }

    void Clear()
    {
        lock (gate) Drop(waiting.Count);
    }

    void Drop(int count)
    {
        for (var i = 0; i < count; i++) size -= waiting[i].Length;
        waiting.RemoveRange(0, count);
    }

    void TakeUp()
    {
        try
        {
            if (!File.Exists(Location)) return;
            var left = File.ReadAllLines(Location);
            File.Delete(Location);
            lock (gate)
            {
                waiting.InsertRange(0, left);
                size += left.Sum(line => line.Length);
            }
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { Log.Warning($"The {path} of the last run could not be sent: {e.Message}"); }
    }
}
