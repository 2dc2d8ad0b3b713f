namespace Pelmora.Design;

/// <summary>
/// The wall behind the game: evening colours, faint cutlery, and a light on the target. It is painted once for each size of the
/// picture, so that a frame costs no more than one plain image.
/// </summary>
sealed class Wall : Graphic
{
    const string Pattern = "art/scene/pattern.png", Spot = "art/scene/spot.png";
    const float MostWidth = 1080, TileWidth = 0.39f, LightWidth = 1;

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
        if (painting is not { } wall) return;
        var behind = Rect.Between(Object.ToLocal(element.ToWorld(part.Min)), Object.ToLocal(element.ToWorld(part.Max)));
        painter.Image(wall.Picture, wall.Behind(behind, Object.Area!.Bounds), part, below, above);
    }

    protected override bool IsGround => true;

    protected override void Paint(Painter painter, Rect area, Color color) => PaintFor(painter, Object, color);

    void PaintFor(Painter painter, SceneObject element, Color color)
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
        painter.Image(painting.Picture, new(0, 0, painting.Picture.Width, painting.Picture.Height), painting.Around(element.Area!.Bounds), color);
    }

    protected override void Destroyed()
    {
        if (Interlocked.CompareExchange(ref next, painting, null) is not null) painting?.Picture.Dispose();
    }

    static void Keep(Painting? wall) => Interlocked.Exchange(ref next, wall)?.Picture.Dispose();

    static Painting PaintOnce(Vector2 light)
    {
        var (window, scale) = (Screen.Window, MathF.Min(MostWidth / Screen.Size.X, 1));
        var (whole, size) = (Vector2.Truncate(window.Size * scale), Screen.Size * scale);
        return new(window, light, Texture.Draw((int)whole.X, (int)whole.Y, painter =>
        {
            painter.Box(new(0, 0, whole.X, whole.Y), Looks.Background, Color.White);
            painter.World = Matrix3x2.CreateTranslation(-window.X * scale, 0);
            var tile = MathF.Min(size.X, size.Y * 9 / 16) * TileWidth;
            tile = whole.X / MathF.Round(whole.X / tile); // The pattern goes on where the next wall begins.
            for (var x = MathF.Floor(window.X * scale / tile); x * tile < whole.X + window.X * scale; x++)
            {
                for (var y = 0; y * tile < size.Y; y++) painter.Image(Assets.Sprite(Pattern), new(x * tile, y * tile, tile, tile), Color.White.WithAlpha(0.045f));
            }
            painter.Image(Assets.Sprite(Spot), Rect.Around(size * light, new(size.Y * 9 / 16 * LightWidth)), Color.Parse("#8E7BFF").WithAlpha(0.42f));
        }, "wall"));
    }

    /// <summary>The same wall again behind another view, so that the two glide by as if along one long wall.</summary>
    /// <param name="wall">The wall; by default that of the scene, which must be seen when the view comes.</param>
    public sealed class Next(Wall? wall = null) : Graphic
    {
        protected override bool IsGround => true;

        protected override void Enabled() => wall ??= Scenes.Find<Wall>();

        protected override void Paint(Painter painter, Rect area, Color color) => wall?.PaintFor(painter, Object, color);
    }

    /// <summary>A wall as wide as the window.</summary>
    sealed record Painting(Rect Window, Vector2 Light, Texture Picture)
    {
        public bool Fits(Vector2 light) => (Window, Light) == (Screen.Window, light);

        /// <summary>The place of the whole wall around an element as large as the picture.</summary>
        public Rect Around(Rect element)
        {
            var unit = element.Height / Window.Height;
            return new(element.X + Window.X * unit, element.Y, Window.Width * unit, element.Height);
        }

        /// <summary>The piece that lies behind a part of an element as large as the picture.</summary>
        public Rect Behind(Rect part, Rect element)
        {
            var pixels = Picture.Height / element.Height;
            var left = -Window.X * Picture.Height / Window.Height;
            return new((part.X - element.X) * pixels + left, (part.Y - element.Y) * pixels, part.Width * pixels, part.Height * pixels);
        }
    }
}
