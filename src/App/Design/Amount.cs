namespace Pelmora.Design;

/// <summary>A number of apples: the picture and, close to it, the number.</summary>
static class Amount
{
    public static SceneObject Of(Label number, Area area, float size = 56) => new("Apples")
    {
        Area = area,
        Components = [new Row { Spacing = 10 }],
        Children = [Icons.Apples(Area.Center(size, size)), Word.Of(number)],
    };
}
