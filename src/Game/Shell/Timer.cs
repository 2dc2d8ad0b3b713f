namespace Velkard;

/// <summary>Calls something later, for as long as a component lives and its object is active.</summary>
public static class Timer
{
    /// <summary>What is called.</summary>
    public delegate void Task();

    /// <summary>The component of the last call that was asked for.</summary>
    public static Component? behaviour { get => field.Alive(); private set; }

    /// <summary>Calls it once after some game time, in a later frame also where that is none.</summary>
    public static void Schedule(Component component, float delay, Task task)
    {
        behaviour = component;
        component.After(delay, task.Invoke);
    }
}
