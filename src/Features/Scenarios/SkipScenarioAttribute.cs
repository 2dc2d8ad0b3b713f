using System.Reflection;

namespace TovraSDK;

/// <summary>Leaves an automated test scenario out in some apps of the family.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class SkipScenarioAttribute : Attribute
{
    readonly string[] _appIds;

    public SkipScenarioAttribute(params string[] appIds)
    {
        if (appIds.Length == 0) throw new ArgumentException("Value cannot be an empty collection.", nameof(appIds));
        _appIds = appIds;
    }

    /// <summary>Whether a scenario is left out in this app.</summary>
    public static bool ShouldSkipScenario(object scenario)
    {
        ArgumentNullException.ThrowIfNull(scenario);
        return scenario.GetType().GetCustomAttribute<SkipScenarioAttribute>()?._appIds.Contains(Device.BundleId, StringComparer.OrdinalIgnoreCase) is true;
    }
}
