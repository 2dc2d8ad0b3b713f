namespace Pelmora.Design;

/// <summary>The dots that say how many pages there are, and which one is seen; for a <see cref="ScrollSnapRect"/>.</summary>
sealed class PageMarks
{
    /// <summary>The width of a dot, and of the room between two.</summary>
    public const int Size = 18;

    public Sprite Selected { get; } = Dot(Looks.Accent);

    public Sprite Other { get; } = Dot(Looks.Edge);

    /// <summary>The place of the dots.</summary>
    public static SceneObject Row(Area area) => new("Marks") { Area = area, Components = [new Row { Spacing = Size }] };

    public SceneObject Mark() => new("Mark") { Area = Area.Center(Size, Size), Components = [new Image { Sprite = Other, TakesPointer = false }] };

    static Sprite Dot(Color color)
    {
        const int Pixels = Size * 4; // Sharp in a large window, too.
        return new(Texture.Draw(Pixels, Pixels, painter => painter.Box(new(2, 2, Pixels - 4, Pixels - 4), new(color) { Radius = Pixels }, Color.White), "mark")) { PixelsPerUnit = 400 };
    }
}
