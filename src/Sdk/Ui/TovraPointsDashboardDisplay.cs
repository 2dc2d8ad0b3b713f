namespace TovraSDK;

/// <summary>The counter of the player's points on the dashboard.</summary>
public sealed partial class TovraPointsDashboardDisplay : Component;
