namespace Pelmora.Platform;

/// <summary>A message that the back end has sent to this installation.</summary>
/// <param name="id">What the message is known by.</param>
/// <param name="data">What came with it.</param>
public sealed class PushMessage(string id, IReadOnlyDictionary<string, string> data)
{
    /// <summary>What the message is known by.</summary>
    public string Id => id;

    /// <summary>What came with it.</summary>
    public IReadOnlyDictionary<string, string> Data => data;

    /// <summary>Whether the player has opened it; that can still happen long after it came.</summary>
    public bool Opened { get; set; }
}
