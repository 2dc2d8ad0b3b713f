namespace Pelmora.Dashboard;

/// <summary>
/// The cards, one below the other: spread over the room that they have, and scrolling when they need more. A card has its own height
/// and the width of the column, or shares a row in a wide picture; see <see cref="Flow"/>. One that is hidden takes no room.
/// </summary>
static class CardColumn
{
    /// <summary>The height of a small card, and the least width of one that shares its row.</summary>
    public const float Low = 150, Half = 440;

    /// <summary>The room between two cards.</summary>
    public const float Gap = 34;

    const float Margin = 50;

    /// <param name="wall">What is behind the cards.</param>
    /// <param name="cards">The cards, from the top.</param>
    public static SceneObject Build(Wall wall, params IReadOnlyList<SceneObject> cards)
    {
        var content = new SceneObject("Cards")
        {
            Area = new() { AnchorMin = Vector2.Zero, AnchorMax = Vector2.One, Pivot = Align.Top, Extra = default },
            Components = [new Flow { Padding = new(Margin, Gap, Margin, Gap / 2), Spacing = Gap }, new FitToContent { FillsParent = true }, new Entrance()],
            Children = cards,
        };
        return new("Column")
        {
            Components = [new ScrollView { Content = content }, new LayoutElement { FlexibleHeight = 1 }],
            Children = [content, new("Edges") { Components = [new SoftEdges { Content = content, Wall = wall }] }],
        };
    }
}
