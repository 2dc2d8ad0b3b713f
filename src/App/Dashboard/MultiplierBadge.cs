namespace Pelmora.Dashboard;

/// <summary>Tells by how much more points count for a while.</summary>
static class MultiplierBadge
{
    public static readonly Vector2 Size = new(230, 130);

    /// <summary>The number on a badge.</summary>
    public static Label Amount(float size = 64) => new(Looks.AccentButton.Caption with { Size = size });

    /// <summary>A badge; one that tells for how long has its number above that.</summary>
    public static SceneObject Build(Area area, Label amount, Label? time = null) => new("Multiplier")
    {
        LocalAngle = -7, Area = area,
        Components = [new Image { Box = Looks.AccentButton.Box, TakesPointer = false }, new LayoutElement { Ignored = true }],
        Children = time is null ? [Line("Amount", 6, 6, amount)] : [Line("Amount", 6, 46, amount), Line("Time", 80, 10, time)],
    };

    static SceneObject Line(string name, float top, float bottom, Label label) => new(name) { Area = Area.Fill(12, top, 12, bottom), Components = [label] };
}
