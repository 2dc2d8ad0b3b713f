namespace TovraSDK;

/// <summary>Makes a component a scenario that a test lab can ask for by its number.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class TestScenarioAttribute(string scenarioName, int scenarioNum, bool addToLoopsRuntime) : Attribute
{
    /// <summary>The scenario's name, such as "to.dashboard".</summary>
    public string ScenarioName => scenarioName;

    /// <summary>The number by which a test lab knows the scenario.</summary>
    public int ScenarioNum => scenarioNum;

    /// <summary>Kept for the lab's own lists; the app makes every scenario when it is asked for.</summary>
    public bool IsAddedRuntime => addToLoopsRuntime;
}
