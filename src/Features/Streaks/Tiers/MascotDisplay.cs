namespace TovraSDK;

/// <summary>The mascot of a tier. It idles, and reacts to rewards one after the other.</summary>
public sealed class MascotDisplay : Component
{
    readonly Queue<string> _pendingReactions = [];
    Routine? reacting;

    /// <summary>The mascot's movements: a state for each clip.</summary>
    public Animator? mascot { get; init; }

    /// <summary>The state in which it idles.</summary>
    public required string mascotIdleClip { get; init; }
    public IReadOnlyList<MascotReaction> mascotReactions { get; init; } = [];

    /// <summary>States that are played one after the other when a reward arrives.</summary>
    public readonly record struct MascotReaction(IndividualQuestConfig.RewardType rewardType, params string[] sequence);

    /// <summary>Lets the mascot react to a reward, in any of its ways.</summary>
    public void QueueReactionTo(IndividualQuestConfig.RewardType rewardType)
    {
        if (mascot is null)
        {
            Log.Warning($"No mascot, so no mascot reaction to {rewardType}", this);
            return;
        }
        MascotReaction[] fitting = [.. mascotReactions.Where(reaction => reaction.rewardType == rewardType)];
        if (fitting.Length == 0) Log.Warning($"No mascot reaction defined for reward type {rewardType}", this);
        else QueueReactionSequence(fitting[Chance.Int(0, fitting.Length)].sequence);
    }

    /// <summary>Plays clips after those that wait already; then the mascot does again what it did before.</summary>
    public void QueueReactionSequence(params IEnumerable<string> clips)
    {
        if (mascot is null || !Object.ActiveInScene) return;
        foreach (var clip in clips) _pendingReactions.Enqueue(clip);
        if (reacting is null or { IsDone: true }) reacting = Run(React(mascot));
    }

    /// <summary>Forgets the clips that wait.</summary>
    public void ClearReactions()
    {
        reacting?.Stop();
        reacting = null;
        _pendingReactions.Clear();
    }

    protected override void Enabled()
    {
        ClearReactions();
        mascot?.Play(mascotIdleClip);
    }

    protected override void Disabled() => ClearReactions();

    IEnumerator<Wait> React(Animator mascot)
    {
        yield return Wait.For(CyclePoint(mascot));
        var before = mascot.StateName();
        while (_pendingReactions.TryDequeue(out var clip))
        {
            mascot.Play(clip);
            yield return Wait.For(CyclePoint(mascot));
        }
        mascot.Play(before);
    }

    // Where one round has ended and the next one begins, all clips fit together. A clip that doesn't loop stays at its end.
    static IEnumerator<Wait> CyclePoint(Animator mascot)
    {
        var (next, before) = (MathF.Floor(mascot.Progress()) + 1, -1f);
        while (mascot.Progress() is var now && now < next && now != before)
        {
            before = now;
            yield return Wait.NextFrame;
        }
    }
}
