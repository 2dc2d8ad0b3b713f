namespace TovraSDK;

/// <summary>Offers each event of a kind to its handlers, one after another, until one takes it or fails.</summary>
/// <typeparam name="TEvent">The kind of the events.</typeparam>
/// <typeparam name="THandler">The kind of the handlers.</typeparam>
/// <typeparam name="TSealed">The processor itself, of which there is one.</typeparam>
public abstract class BaseEventProcessorConfig<TEvent, THandler, TSealed> : LazySettingsAssetSingleton<TSealed>
    where THandler : SequentialEventHandler<TEvent>
    where TSealed : SettingsAsset
{
    /// <summary>The handlers in the order in which they are asked.</summary>
    public required IReadOnlyList<THandler> handlers
    {
        get;
        init
        {
            if (value.Count == 0) Log.Error($"{GetType().Name} has no handlers", this);
            field = value;
        }
    }

    /// <summary>Whether it is an error that nobody takes an event.</summary>
    public bool reportUnhandledEvent { get; init; } = true;

    /// <summary>What the log calls the processor.</summary>
    public abstract string ProcessorDescription { get; }

    /// <summary>Offers an event to the handlers, and answers whether one took it.</summary>
    /// <param name="data">The event.</param>
    /// <param name="args">What the handlers need besides the event.</param>
    /// <param name="ignoreErrorReportFlag">Whether it is no error this time that nobody takes the event.</param>
    public virtual async Task<bool> Handle(TEvent data, EventArgs? args, bool ignoreErrorReportFlag = false)
    {
        foreach (var handler in handlers)
        {
            if (await handler.Handle(data, args)) return true;
        }
        if (reportUnhandledEvent && !ignoreErrorReportFlag)
            ULogPrefixer.Get(ProcessorDescription).LogErrorQueued($"did not handle {GetEventDescription(data)}");
        return false;
    }

    /// <summary>What the log calls an event.</summary>
    public abstract string GetEventDescription(TEvent evt);
}
