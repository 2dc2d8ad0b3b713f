/*
 * Fixes template paths as compile-time constants, so assemblies using them need rebuilding after a
 * change.
 */
namespace TovraSDK.Constants;

/// <summary>Where templates are registered.</summary>
public static class TemplatePaths
{
    public const string ALERT = "Prefabs/Alert";
    public const string REWARDS_OVERLAY = "Prefabs/Rewards Overlay";
}
