namespace TovraSDK;

/// <summary>Takes events of a kind, or leaves them to the next handler of its processor.</summary>
public abstract class SequentialEventHandler<TEvent> : SettingsAsset
{
    /// <summary>Answers whether the handler took the event; before that it may wait for anything.</summary>
    public abstract Task<bool> Handle(TEvent data, EventArgs? args);
}
