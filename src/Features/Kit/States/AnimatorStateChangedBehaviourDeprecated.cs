namespace TovraSDK;

/// <summary>Tells channels when an animator enters and leaves a state. New scenes take <see cref="AnimatorStateChangedBehaviour"/>.</summary>
public sealed class AnimatorStateChangedBehaviourDeprecated : StateBehaviour
{
    public enum EventType { OnStarted, OnFinished }

    public IReadOnlyList<ClipEvent> clipEvents { get; init; } = [];

    /// <summary>Which channel is told at one of the two moments.</summary>
    public readonly record struct ClipEvent(EventType eventType, T1EventChannel<Animator>? eventChannel);

    protected override void Entered(Animator animator, StateInfo state, int layer) => Raise(EventType.OnStarted, animator);

    protected override void Left(Animator animator, StateInfo state, int layer) => Raise(EventType.OnFinished, animator);

    void Raise(EventType eventType, Animator animator)
    {
        foreach (var (type, channel) in clipEvents)
        {
            if (type == eventType) channel?.Raise(animator);
        }
    }
}
