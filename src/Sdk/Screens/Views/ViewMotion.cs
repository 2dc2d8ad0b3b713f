namespace TovraSDK;

/// <summary>How a view comes or goes: from or to one side of its parent. Without a side it comes at once, and stays in its place until another has come over it.</summary>
public sealed class ViewMotion
{
    static readonly Dictionary<(string Category, string Name), Vector2?> Presets = new()
    {
        [("Tovra", "FromLeft")] = new(-1, 0), [("Tovra", "ToLeft")] = new(-1, 0),
        [("Tovra", "FromRight")] = new(1, 0), [("Tovra", "ToRight")] = new(1, 0),
        [("Tovra", "FromTop")] = new(0, 1), [("Tovra", "ToTop")] = new(0, 1),
        [("Tovra", "FromBottom")] = new(0, -1), [("Tovra", "ToBottom")] = new(0, -1),
        [("Tovra", "None")] = null,
        [("Account", "Show Left")] = new(-1, 0),
    };

    /// <summary>The side from or to which the view moves, as a step of its size each way.</summary>
    public Vector2? Side { get; private set; }

    /// <summary>How long the motion takes, in seconds.</summary>
    public float Seconds { get; init; } = 0.3f;

    /// <summary>Takes a known motion; it counts from the next time on.</summary>
    public void LoadPreset(string category, string name) => Side = Presets[(category, name)];
}
