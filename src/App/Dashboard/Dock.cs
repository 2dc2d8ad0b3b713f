namespace Pelmora.Dashboard;

/// <summary>What stays at the lower edge, always in reach: the way into the game before all.</summary>
static class Dock
{
    public static SceneObject Build(params IReadOnlyList<SceneObject> rows) => new("Dock")
    {
        Components = [new Column { Padding = new(50, 20, 50, 20), Spacing = 40, StretchesWidth = true }, new FitToContent(), new Entrance()],
        Children = rows,
    };
}
