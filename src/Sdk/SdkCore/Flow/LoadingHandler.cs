namespace TovraSDK;

/// <summary>Leads the player from one scene to the next, behind clouds.</summary>
public sealed class LoadingHandler : SingleInstance<LoadingHandler>
{
    /// <summary>Whether the application began with its boot scene, which makes all services in their order.</summary>
    public static bool StartedInBootScene { get; set; } = true;
}
