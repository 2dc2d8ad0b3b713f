namespace Pelmora.Platform;

/// <summary>A test lab that drives this run: it names the scenario that plays the app, and is told how that goes.</summary>
public abstract class TestLabManager
{
    /// <summary>The scenario's number when there is none.</summary>
    public const int NO_SCENARIO_PRESENT = -1;

    static TestLabManager() => App.OnReset(() => Current = null);

    /// <summary>The lab of this run, if there is one; set before the application runs.</summary>
    public static TestLabManager? Current { get; set; }

    /// <summary>The number of the scenario that the lab wants.</summary>
    public int ScenarioNumber { get; protected init; } = NO_SCENARIO_PRESENT;

    /// <summary>Whether the lab wants a scenario.</summary>
    public bool IsTestingScenario => ScenarioNumber >= 0;

    /// <summary>Tells the lab that the scenario is over; can come twice.</summary>
    public abstract void NotifyHarnessTestIsComplete();

    /// <summary>Writes a line into the lab's results.</summary>
    public abstract void LogToResults(string s);
}
