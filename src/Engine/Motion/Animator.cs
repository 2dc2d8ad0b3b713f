namespace Pelmora.Engine;

/// <summary>
/// Leads the looks of an object through states, each with a timeline. Switching it off puts everything back to its
/// start: the state, the parameters and what the clips have changed. What is set while it is off counts when it is
/// switched on.
/// </summary>
public sealed class Animator : Component
{
    static readonly List<Animator> All = [];

    AnimatorLayer[] layers = [];
    Dictionary<string, (float Value, bool Fired)>? parameters;
    Action[] authored = [];
    bool listed;

    static Animator() => App.OnReset(All.Clear);

    /// <summary>The states; the first one is entered when the animator is switched on.</summary>
    public IReadOnlyList<State> States { init => Layers = [value]; }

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

    /// <summary>An animator that goes on while the game is paused.</summary>
    public static Animator InRealTime(params IReadOnlyList<State> states) => new() { RealTime = true, States = states };

    /// <summary>The name of the current state.</summary>
    public string StateName(int layer = 0) => layers[layer].State.Name;

    /// <summary>How much of the current clip has been played: 1 at its end, and growing on in a loop.</summary>
    public float Progress(int layer = 0) => layers[layer].Progress;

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

    // Each name that a way out asks for.
    Dictionary<string, (float Value, bool Fired)> Parameters => parameters ??= Layers
        .SelectMany(states => states).SelectMany(state => state.Exits).SelectMany(exit => exit.Conditions)
        .Select(condition => condition.Parameter).Distinct().ToDictionary(name => name, _ => default((float, bool)));

    /// <summary>Leads all animators that are on through this frame; one that is switched on meanwhile joins in the next one.</summary>
    internal static void StepAll()
    {
        int count = All.Count, kept = 0;
        for (var i = 0; i < count; i++)
        {
            var animator = All[i];
            animator.listed = animator.IsRunning;
            if (!animator.listed) continue;
            All[kept++] = animator;
            if (App.Runs(animator.Object)) animator.Advance();
        }
        All.RemoveRange(kept, count - kept);
    }

    internal bool Meets(List<(string Parameter, float Value)> conditions)
    {
        foreach (var (parameter, value) in conditions)
        {
            if (Parameters[parameter].Value != value) return false;
        }
        return true;
    }

    /// <summary>Takes back the triggers among some conditions; answers whether there were any.</summary>
    internal bool Consume(List<(string Parameter, float Value)> conditions)
    {
        var any = false;
        foreach (var (parameter, _) in conditions)
        {
            if (!Parameters[parameter].Fired) continue;
            Parameters[parameter] = default;
            any = true;
        }
        return any;
    }

    protected override void Enabled()
    {
        authored = [.. Layers.SelectMany(states => states).SelectMany(state => state.Clip?.Changes ?? []).Select(change => change.Keep())];
        foreach (var layer in layers) layer.Begin();
        if (!listed) All.Add(this);
        listed = true;
    }

    protected override void Disabled()
    {
        foreach (var layer in layers) layer.Reset();
        foreach (var restore in authored) restore();
        parameters = null;
    }

    void Advance()
    {
        var delta = RealTime ? Time.RealDelta : Time.Delta;
        foreach (var layer in layers)
        {
            if (!IsRunning) return;   // a callback has switched it off
            layer.GoOn();
            layer.Advance(delta);
        }
    }

    void Set(string name, float value, bool fired)
    {
        if (Parameters.ContainsKey(name)) Parameters[name] = (value, fired);
        else Log.Warning($"No state asks for \"{name}\".", this);
    }
}
