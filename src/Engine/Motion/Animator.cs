namespace Pelmora.Engine;

/// <summary>
/// Leads the looks of an object through states, each with a timeline. Switching it off puts everything back to its
/// start: the state, the parameters and what the clips have changed. What is set while it is off counts when it is
/// switched on.
/// </summary>
public sealed partial class Animator : Component
{
    AnimatorLayer[] layers = [];

    /// <summary>The states; the first one is entered when the animator is switched on.</summary>
    public IReadOnlyList<State> States
    {
        get => Layers.Count > 0 ? Layers[0] : [];
        init => Layers = [value];
    }

    /// <summary>Several sets of states side by side, for things that don't depend on each other.</summary>
    public IReadOnlyList<IReadOnlyList<State>> Layers
    {
        get;
        init
        {
            field = value;
            layers = [.. value.Select((states, place) => new AnimatorLayer(this, states, place))];
        }
    } = [];

    /// <summary>Whether the animator follows real time, and so goes on while the game is paused.</summary>
    public bool RealTime { get; set; }

    /// <summary>The name of the current state.</summary>
    public string StateName(int layer = 0) => layers[layer].State.Name;

    /// <summary>How much of the current clip has been played: 1 at its end, and growing on in a loop.</summary>
    public float Progress(int layer = 0) => layers[layer].Progress;

    /// <summary>The length of the current clip in seconds.</summary>
    public float ClipLength(int layer = 0) => layers[layer].State.Clip?.Length ?? 0;

    /// <summary>Sets a switch that can lead to another state.</summary>
    public void Set(string name, bool on) => Set(name, on ? 1 : 0, fired: false);

    /// <summary>Sets a number that can lead to another state.</summary>
    public void Set(string name, float value) => Set(name, value, fired: false);

    /// <summary>Fires a trigger: it waits until it leads to another state, or is reset.</summary>
    public void Fire(string trigger) => Set(trigger, 1, fired: true);

    /// <summary>Takes a trigger back.</summary>
    public void Reset(string trigger) => Set(trigger, 0, fired: false);

    /// <summary>The value of a number; 1 for a switch that is on and for a trigger that waits.</summary>
    public float Value(string name) => Parameters.GetValueOrDefault(name).Value;

    /// <summary>Enters a state at once, at a part of its clip; does nothing while the animator is off.</summary>
    public void Play(string state, float progress = 0, int layer = 0)
    {
        if (IsRunning) layers[layer].Enter(state, progress);
    }
}
