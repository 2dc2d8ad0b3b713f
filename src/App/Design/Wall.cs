namespace Pelmora.Design;

/// <summary>
/// The wall behind the game: evening colours, faint cutlery, and a light on the target. It is painted once for each size of the
/// picture, so that a frame costs no more than one plain image.
/// </summary>
sealed class Wall : Graphic
{
    const string Pattern = "art/scene/pattern.png", Spot = "art/scene/spot.png";
    const float MostWidth = 1080, TileWidth = 0.39f, LightWidth = 1.2f;

    // The wall for the next scene. A game that begins anew takes over that of the last one.
    static Painting? next;
    Painting? painting;

    static Wall() => App.OnReset(() => Keep(null));

    /// <summary>Where the light falls, as parts of the picture's width and height.</summary>
    public required Vector2 Light { get; init; }

    /// <summary>Paints the wall for a scene that is still to be built; on any thread.</summary>
    public static void Prepare(Vector2 light)
    {
        if (next?.Fits(light) != true) Keep(PaintOnce(light));
    }

    public static SceneObject Build(Vector2 light) => new("Wall")
    {
        Components = [new Canvas { IsInWorld = true, Order = -100 }, new Wall { Light = light, TakesPointer = false }],
    };

    /// <summary>Paints the piece of the wall that lies behind a part of an element over that part, fading from one tint into another.</summary>
    public void PaintOver(Painter painter, SceneObject element, Rect part, Color below, Color above)
    {
        if (painting?.Picture is not { } painted) return;
        var behind = Object.Area!.Bounds;
        var scale = painted.Size / behind.Size;
        var (min, max) = ((Object.ToLocal(element.ToWorld(part.Min)) - behind.Min) * scale, (Object.ToLocal(element.ToWorld(part.Max)) - behind.Min) * scale);
        painter.Image(painted, Rect.Between(min, max), part, below, above);
    }

    protected override void Paint(Painter painter, Rect area, Color color)
    {
        if (painting?.Fits(Light) != true)
        {
            painting?.Picture.Dispose();
            painting = Interlocked.Exchange(ref next, null);
        }
        if (painting?.Fits(Light) != true)
        {
            painting?.Picture.Dispose();
            painting = PaintOnce(Light);
        }
        painter.Image(painting.Picture, new(0, 0, painting.Picture.Width, painting.Picture.Height), area, color);
    }

    protected override void Destroyed()
    {
        if (Interlocked.CompareExchange(ref next, painting, null) is not null) painting?.Picture.Dispose();
    }

    static void Keep(Painting? wall) => Interlocked.Exchange(ref next, wall)?.Picture.Dispose();

    static Painting PaintOnce(Vector2 light)
    {
        var size = Screen.Size;
        var whole = Vector2.Truncate(size * MathF.Min(MostWidth / size.X, 1));
        return new(size, light, Texture.Draw((int)whole.X, (int)whole.Y, painter =>
        {
            painter.Box(new(0, 0, whole.X, whole.Y), Looks.Background, Color.White);
            var tile = new Vector2(MathF.Min(whole.X, whole.Y * 9 / 16) * TileWidth);
            for (var x = 0; x * tile.X < whole.X; x++)
            {
                for (var y = 0; y * tile.Y < whole.Y; y++)
                    painter.Image(Assets.Sprite(Pattern), new(x * tile.X, y * tile.Y, tile.X, tile.Y), Color.White.WithAlpha(0.045f));
            }
            painter.Image(Assets.Sprite(Spot), Rect.Around(whole * light, new(whole.Y * 9 / 16 * LightWidth)), Color.Parse("#8E7BFF").WithAlpha(0.42f));
        }, "wall"));
    }

    sealed record Painting(Vector2 Size, Vector2 Light, Texture Picture)
    {
        public bool Fits(Vector2 light) => (Size, Light) == (Screen.Size, light);
    }
}
