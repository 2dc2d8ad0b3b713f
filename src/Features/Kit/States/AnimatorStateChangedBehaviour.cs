namespace TovraSDK;

/// <summary>Does authored things when an animator enters and leaves a state.</summary>
public sealed class AnimatorStateChangedBehaviour : StateBehaviour
{
    public enum EventType { OnStarted, OnFinished }

    public IReadOnlyList<ClipEvent> clipEvents { get; init; } = [];
    public bool debug { get; init; }

    /// <summary>What is done at one of the two moments.</summary>
    public readonly record struct ClipEvent(EventType eventType, IClipEventAction? eventAction);

    /// <summary>Something to be done with an animator.</summary>
    public interface IClipEventAction
    {
        void Execute(Animator animator, StateInfo state, int layerIndex);
    }

    protected override void Entered(Animator animator, StateInfo state, int layer) => IssueEvents(EventType.OnStarted, animator, state, layer);

    protected override void Left(Animator animator, StateInfo state, int layer) => IssueEvents(EventType.OnFinished, animator, state, layer);

    void IssueEvents(EventType eventType, Animator animator, StateInfo state, int layer)
    {
        if (debug) Log.Info($"{animator.Object.Name} issuing events for {eventType}");
        foreach (var (type, action) in clipEvents)
        {
            if (type == eventType) action?.Execute(animator, state, layer);
        }
    }
}
