namespace Pelmora.Game;

/// <summary>The wall behind the game: evening colours, faint cutlery, and a light on the target.</summary>
static class Wall
{
    const string Pattern = "art/scene/pattern.png", Spot = "art/scene/spot.png";
    const int Columns = 4, Rows = 7, Tile = 420;

    /// <summary>All pictures.</summary>
    public static readonly string[] Pictures = [Pattern, Spot];

    /// <summary>The wall in the world, behind the things that move.</summary>
    public static SceneObject Build(Vector2 light) => new("Wall")
    {
        Components = [new Canvas { IsInWorld = true, Order = -100 }, new CanvasGroup { TakesPointer = false }, new Image { Box = Looks.Background }],
        Children = Ornament(light),
    };

    /// <summary>What is on it.</summary>
    public static IReadOnlyList<SceneObject> Ornament(Vector2 light)
    {
        var pattern = Assets.Texture(Pattern);
        pattern.Repeats = true;
        // More tiles than any window shows.
        var tiles = new Sprite(pattern, new(0, 0, Columns * pattern.Width, Rows * pattern.Height));
        return
        [
            new("Pattern") { Area = Area.Center(Columns * Tile, Rows * Tile), Components = [new Image { Sprite = tiles, Color = Color.White.WithAlpha(0.045f), TakesPointer = false }] },
            new("Light")
            {
                Area = Area.Center(1300, 1300, light.X, light.Y),
                Components = [new Image { Sprite = Assets.Sprite(Spot), Color = Color.Parse("#8E7BFF").WithAlpha(0.42f), TakesPointer = false }],
            },
        ];
    }
}
