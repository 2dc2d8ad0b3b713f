namespace Pelmora.Engine;

/// <summary>What happens while an <see cref="Animator"/> is in a <see cref="State"/>. When the animator is switched off, no state is left.</summary>
public abstract class StateBehaviour
{
    /// <summary>The state was entered.</summary>
    protected internal virtual void Entered(Animator animator, StateInfo state, int layer) { }

    /// <summary>A frame has passed in the state.</summary>
    protected internal virtual void Stepped(Animator animator, StateInfo state, int layer) { }

    /// <summary>The state is being left for another one.</summary>
    protected internal virtual void Left(Animator animator, StateInfo state, int layer) { }
}

/// <summary>How a state stands: its name, and how much of its clip has been played, growing past 1 in a loop.</summary>
public readonly record struct StateInfo(string Name, float Progress);
