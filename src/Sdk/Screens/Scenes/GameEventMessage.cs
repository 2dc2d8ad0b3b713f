namespace TovraSDK;

/// <summary>Messages by name, by which scenes and views tell each other to come and go. Everybody hears all of them, the sender too.</summary>
public static class GameEventMessage
{
    static GameEventMessage() => App.OnReset(() => Sent = delegate { });

    /// <summary>Raised for each message, inside the call that sends it.</summary>
    public static event Action<string> Sent = delegate { };

    /// <summary>Sends a message to everybody.</summary>
    public static void Send(string name) => Sent(name);
}
