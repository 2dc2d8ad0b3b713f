namespace TovraSDK;

/// <summary>Takes events of a kind, or leaves them to the next handler of its processor.</summary>
public abstract class SequentialEventHandler<TEvent> : SettingsAsset
{
    /// <summary>Answers whether it took the event; it may wait for anything before it does.</summary>
    public abstract Task<bool> Handle(TEvent data, EventArgs? args);
}
