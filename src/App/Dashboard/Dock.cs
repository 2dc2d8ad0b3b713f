namespace Pelmora.Dashboard;

/// <summary>What stays at the lower edge, always in reach: the way into the game before all.</summary>
static class Dock
{
    /// <summary>The room between two rows.</summary>
    public const float Gap = 40;

    public static SceneObject Build(params IReadOnlyList<SceneObject> rows) => new("Dock")
    {
        Components = [new Column { Padding = new(50, 20, 50, 20), Spacing = Gap, StretchesWidth = true }, new FitToContent(), new Entrance()],
        Children = rows,
    };
}
