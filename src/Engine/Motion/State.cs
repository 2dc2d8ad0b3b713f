namespace Pelmora.Engine;

/// <summary>
/// A state of an <see cref="Animator"/>. Its clip begins when it is entered, from where things are then; without a
/// clip it just holds. The ways out are tried in the order in which they are written.
/// </summary>
public sealed class State(string name, Timeline? clip = null)
{
    /// <summary>Stands for every state: what leads out of it leads out of each one.</summary>
    public static State Any => new("");

    /// <summary>The name by which other states lead to this one.</summary>
    public string Name => name;

    /// <summary>What happens while the animator is in the state.</summary>
    public IReadOnlyList<StateBehaviour> Behaviours { get; init; } = [];

    internal bool IsAny => name == "";

    internal Timeline? Clip => clip;

    internal List<Exit> Exits { get; } = [];

    /// <summary>Goes on to another state by itself when the clip has ended; a looping one after its first round.</summary>
    public State To(string state)
    {
        Exits.Add(new(state, []));
        return this;
    }

    /// <summary>Goes to another state once a trigger is fired, or while a switch is on (or off).</summary>
    public State To(string state, string parameter, bool on = true) => To(state).And(parameter, on);

    /// <summary>Goes to another state while a number has this value.</summary>
    public State To(string state, string parameter, float value) => To(state).And(parameter, value);

    /// <summary>Adds a condition to the way out that was written last.</summary>
    public State And(string parameter, bool on = true) => And(parameter, on ? 1 : 0);

    /// <summary>Adds a condition to the way out that was written last.</summary>
    public State And(string parameter, float value)
    {
        Exits[^1].Conditions.Add((parameter, value));
        return this;
    }

    internal sealed record Exit(string To, List<(string Parameter, float Value)> Conditions);
}
