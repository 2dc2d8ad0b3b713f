namespace Pelmora.Engine;

/// <summary>One set of states of an <see cref="Animator"/>, with the one it is in.</summary>
sealed class AnimatorLayer
{
    readonly Animator animator;
    readonly State[] states;
    readonly int place;

    public AnimatorLayer(Animator animator, IReadOnlyList<State> states, int place)
    {
        (this.animator, this.states, this.place) = (animator, [.. states], place);
        State = First;
        foreach (var exit in states.SelectMany(state => state.Exits)) Find(exit.To);
    }

    public State State { get; private set; }

    State First => states.First(state => !state.IsAny);

    public float Progress => State.Clip?.Progress ?? 1;

    public void Enter(string name, float progress = 0) => Enter(Find(name), progress);

    /// <summary>Enters the first state, and goes on at once to where the parameters lead.</summary>
    public void Begin()
    {
        Start(State, 0);
        for (var i = 0; i < states.Length && GoOn(); i++) { }
    }

    /// <summary>Back to the first state, which waits until it begins again.</summary>
    public void Reset()
    {
        State.Clip?.Pause();
        State = First;
        State.Clip?.Rewind();
    }

    /// <summary>Takes the first way out that is open, if there is one.</summary>
    public bool GoOn()
    {
        if (GoOn(State)) return true;
        foreach (var state in states)
        {
            if (state.IsAny && GoOn(state)) return true;
        }
        return false;
    }

    public void Advance(float seconds)
    {
        if (seconds > 0) State.Clip?.Advance(seconds);
        Tell(static (behaviour, animator, state, layer) => behaviour.Stepped(animator, state, layer));
    }

    bool GoOn(State from)
    {
        foreach (var exit in from.Exits)
        {
            if (exit.Conditions.Count == 0 ? State.Clip is { HadRound: false } : !animator.Meets(exit.Conditions)) continue;
            var fired = animator.Consume(exit.Conditions);
            // A switch that stays on leads out of any state once, not again and again into the same one.
            if (from.IsAny && exit.To == State.Name && !fired) continue;
            Enter(exit.To);
            return true;
        }
        return false;
    }

    void Enter(State next, float progress)
    {
        Tell(static (behaviour, animator, state, layer) => behaviour.Left(animator, state, layer));
        State.Clip?.Pause();
        if (animator.IsRunning) Start(next, progress);
    }

    void Start(State next, float progress)
    {
        State = next;
        next.Clip?.Show(progress * next.Clip.Length);
        Tell(static (behaviour, animator, state, layer) => behaviour.Entered(animator, state, layer));
    }

    void Tell(Action<StateBehaviour, Animator, StateInfo, int> call)
    {
        var (state, all) = (new StateInfo(State.Name, Progress), State.Behaviours);
        for (var i = 0; i < all.Count; i++)
        {
            try { call(all[i], animator, state, place); }
            catch (Exception error) { Log.Exception(error, animator); }
        }
    }

    State Find(string name)
    {
        foreach (var state in states)
        {
            if (!state.IsAny && state.Name == name) return state;
        }
        throw new ArgumentException($"There is no state \"{name}\".");
    }
}
