using System.Diagnostics.CodeAnalysis;
using System.Reflection;

namespace TovraSDK;

/// <summary>
/// Whether a test lab drives this run. Placed on an object of its own in the first scene, it starts the scenario that the lab wants;
/// that takes the object with it.
/// </summary>
public sealed class TestLoops : Component
{
    /// <summary>What the address of the lab's own app on the device begins with.</summary>
    public const string CompanionAddress = "content://com.tovra.testlab";

    /// <summary>The schemes of the links by which a lab starts a scenario and learns of its end.</summary>
    public static readonly string[] LinkSchemes = ["tovra.testloop", "tovra.testloop.complete"];

    /// <summary>Whether a test lab drives this run, and a scenario plays in place of a player.</summary>
    public static bool IsTestScenario => TestLabManager.Current is { IsTestingScenario: true };

    /// <summary>The lab that drives this run; fails outside of test scenarios.</summary>
    public static TestLabManager TestLabManager => IsTestScenario ? TestLabManager.Current!
        : throw new InvalidOperationException("TestLabManager is not available outside of test scenarios");

    /// <summary>The number of the scenario that the lab wants; fails outside of test scenarios.</summary>
    public static int ScenarioNum => TestLabManager.ScenarioNumber;

    protected override void Created()
    {
        if (!IsTestScenario)
        {
            Object.Destroy();
            return;
        }
        Log.Warning("in a test scenario");
        if (!Scenes.FindAll<Component>().Exists(component => IsWanted(component.GetType()))) CreateScenario();
    }

    [UnconditionalSuppressMessage("Trimming", "IL2026", Justification = ServiceLinks.Kept)]
    [UnconditionalSuppressMessage("Trimming", "IL2062", Justification = ServiceLinks.Kept)]
    void CreateScenario()
    {
        Type[] found = [.. AppDomain.CurrentDomain.GetAssemblies().Where(CanHaveScenarios).SelectMany(module => module.GetTypes()).Where(IsWanted)];
        switch (found)
        {
            case [var scenario]:
                Log.Info($"creating scenario {scenario.Name}");
                Object.Add((Component)Activator.CreateInstance(scenario)!);
                break;
            case []:
                App.Quit(); // Nothing else would end this run.
                Log.Error($"could not find scenario {ScenarioNum} to create");
                break;
            default:
                App.Quit();
                throw new InvalidOperationException($"several scenarios have the number {ScenarioNum}: {string.Join<Type>(", ", found)}");
        }
    }

    static bool IsWanted(Type type) => type.GetCustomAttribute<TestScenarioAttribute>()?.ScenarioNum == ScenarioNum;

    // The system's own modules are many, and know nothing of scenarios. They are signed.
    static bool CanHaveScenarios(Assembly module) => module.GetName().GetPublicKeyToken() is null or [];
}
