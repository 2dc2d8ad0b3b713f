namespace Pelmora.Game;

/// <summary>The wall behind the game: evening colours, faint cutlery, and a light on the target.</summary>
static class Wall
{
    const string Pattern = "art/scene/pattern.png", Spot = "art/scene/spot.png";

    /// <summary>All pictures.</summary>
    public static readonly string[] Pictures = [Pattern, Spot];

    public static SceneObject Build(Vector2 light)
    {
        var pattern = Assets.Texture(Pattern);
        pattern.Repeats = true;
        // Six by three tiles are more than any window shows.
        var tiles = new Sprite(pattern, new(0, 0, 4 * pattern.Width, 7 * pattern.Height));
        return new("Wall")
        {
            Components = [new Canvas { IsInWorld = true, Order = -100 }, new CanvasGroup { TakesPointer = false }, new Image { Box = Looks.Background }],
            Children =
            [
                new("Pattern") { Area = Area.Center(4 * 420, 7 * 420), Components = [new Image { Sprite = tiles, Color = Color.White.WithAlpha(0.045f) }] },
                new("Light")
                {
                    Area = Area.Center(1300, 1300, light.X, light.Y),
                    Components = [new Image { Sprite = Assets.Sprite(Spot), Color = Color.Parse("#8E7BFF").WithAlpha(0.42f) }],
                },
            ],
        };
    }
}
