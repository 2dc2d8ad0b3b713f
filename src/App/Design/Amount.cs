namespace Pelmora.Design;

/// <summary>A number of apples: the picture and, close to it, the number.</summary>
static class Amount
{
    const float Size = 56;

    public static SceneObject Of(Label number, Area area) => new("Apples")
    {
        Area = area,
        Components = [new Row { Spacing = 10 }],
        Children = [Icons.Apples(Area.Center(Size, Size)), Word.Of(number)],
    };
}
