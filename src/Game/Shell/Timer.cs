namespace Velkard;

/// <summary>Calls something later, for as long as a component lives and its object is active.</summary>
public static class Timer
{
    /// <summary>Something to be called later.</summary>
    public delegate void Task();

    /// <summary>The component for which something was scheduled last.</summary>
    public static Component? behaviour { get => field.Alive(); private set; }

    /// <summary>Calls something once after some seconds of game time; never in the same frame.</summary>
    public static void Schedule(Component component, float delay, Task task)
    {
        behaviour = component;
        component.After(delay, task.Invoke);
    }
}
