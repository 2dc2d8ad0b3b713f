namespace Pelmora.Engine;

/// <summary>The components that take part in each phase of a frame.</summary>
internal static class Phases
{
    public static readonly Starting Starting = new();
    public static readonly Phase Steps = new(Hook.Step);
    public static readonly Phase LateSteps = new(Hook.LateStep);
    public static readonly Phase Resizing = new(Hook.Resized);

    static Phases() => App.OnReset(() =>
    {
        Starting.Clear();
        Steps.Clear();
        LateSteps.Clear();
        Resizing.Clear();
    });

    /// <summary>Lets a component that has started take part in what it overrides.</summary>
    public static void Join(Component component)
    {
        Steps.Join(component);
        LateSteps.Join(component);
        Resizing.Join(component);
    }
}

/// <summary>All running components that override one callback. Who joins during the phase is called from the next frame on.</summary>
internal sealed class Phase(Hook hook)
{
    readonly List<Component> members = [];

    public void Join(Component component)
    {
        if (component.Overrides(hook) && component.TryJoin(hook)) members.Add(component);
    }

    public void Run()
    {
        int count = members.Count, kept = 0;
        for (var i = 0; i < count; i++)
        {
            var component = members[i];
            if (!component.IsRunning)
            {
                component.Leave(hook);
                continue;
            }
            members[kept++] = component;
            if (App.Runs(component.Object)) component.Call(hook);
        }
        members.RemoveRange(kept, count - kept);
    }

    public void Clear() => members.Clear();
}

/// <summary>The components that run but have not started yet, in the order in which they ask to be started.</summary>
internal sealed class Starting
{
    readonly List<Component> members = [];
    readonly List<Component> batch = [];

    public void Join(Component component)
    {
        if (component.TryJoin(Hook.Started)) members.Add(component);
    }

    /// <summary>Starts all who wait now; who joins meanwhile is started the next time.</summary>
    public void Run()
    {
        if (members.Count == 0) return;
        batch.AddRange(members);
        members.Clear();
        if (batch.Exists(component => component.StartOrder != 0))
        {
            var sorted = batch.OrderBy(component => component.StartOrder).ToList();
            batch.Clear();
            batch.AddRange(sorted);
        }
        foreach (var component in batch)
        {
            component.Leave(Hook.Started);
            if (!component.IsRunning || component.IsStarted) continue;
            if (App.Runs(component.Object)) component.Start();
            else Join(component);
        }
        batch.Clear();
    }

    public void Clear() => members.Clear();
}
