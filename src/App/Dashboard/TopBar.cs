namespace Pelmora.Dashboard;

/// <summary>What stays at the upper edge, whatever part of the cards is seen: the title, and room for buttons on both sides of it.</summary>
static class TopBar
{
    const float Height = 204, Margin = 40, Gap = 20;

    public static SceneObject Build(IReadOnlyList<SceneObject> left, IReadOnlyList<SceneObject> right) => new("Top bar")
    {
        Area = Area.Center(1080, Height),
        Children =
        [
            new("Title") { Area = Area.Center(470, 188, 0, -6), Components = [new Still { Sprite = Assets.Sprite(Backdrop.Logo), TakesPointer = false }] },
            Side("Left", Align.Left, left), Side("Right", Align.Right, right),
        ],
    };

    static SceneObject Side(string name, Vector2 align, IReadOnlyList<SceneObject> buttons) => new(name)
    {
        Area = Area.Fill(Margin, 0, Margin, 0),
        Components = [new Row { Spacing = Gap, Align = align }],
        Children = buttons,
    };
}
