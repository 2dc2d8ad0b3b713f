namespace TovraSDK;

/// <summary>What windows from elsewhere need of the dashboard.</summary>
public sealed class DashboardReferences : SingleInstance<DashboardReferences>
{
    /// <summary>The counter of the player's points.</summary>
    public TovraPointsDashboardDisplay? TovraPointsDisplay { get; set; }

    /// <summary>Shows the dashboard.</summary>
    public Camera? DashboardCamera { get; set; }

    /// <summary>Tells that points count more for a while.</summary>
    public SceneObject? MultiplierBadge { get; set; }
}
