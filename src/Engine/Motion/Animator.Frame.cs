namespace Pelmora.Engine;

public sealed partial class Animator
{
    static readonly List<Animator> All = [];

    Dictionary<string, (float Value, bool Fired)>? parameters;
    Action[] authored = [];
    bool listed;

    static Animator() => App.OnReset(All.Clear);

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

    /// <inheritdoc/>
    protected override void Enabled()
    {
        authored = [.. Layers.SelectMany(states => states).SelectMany(state => state.Clip?.Changes ?? []).Select(change => change.Keep())];
        foreach (var layer in layers) layer.Begin();
        if (!listed) All.Add(this);
        listed = true;
    }

    /// <inheritdoc/>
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
