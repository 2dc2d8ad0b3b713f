using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;

namespace TovraSDK;

/// <summary>The events that the attribution service hasn't confirmed yet, in their order.</summary>
sealed class EventBuffer : IStored<EventBuffer>
{
    public List<BufferedEvent> bufferedEvents = [];

    public static JsonTypeInfo<EventBuffer> Format => FunnelFormat.Default.EventBuffer;

    [JsonIgnore]
    public List<BufferedEvent> IdleEvents => bufferedEvents.FindAll(buffered => !buffered.TransmissionInProgress);

    public bool IsEmpty() => bufferedEvents.Count == 0;

    public BufferedEvent? GetEvent(string token) => bufferedEvents.Find(buffered => buffered.token == token);

    public void RemoveEvent(string token) => bufferedEvents.RemoveAll(buffered => buffered.token == token);
}

/// <summary>An event that waits for its confirmation.</summary>
sealed class BufferedEvent
{
    public string token = "";

    /// <summary>Whether the event is on its way, or about to be.</summary>
    [JsonIgnore]
    public bool TransmissionInProgress;
}

/// <summary>The events that the attribution service has confirmed: they are never sent again.</summary>
sealed class SentEvents : IStored<SentEvents>
{
    public List<string> sentEvents = [];

    public static JsonTypeInfo<SentEvents> Format => FunnelFormat.Default.SentEvents;
}
