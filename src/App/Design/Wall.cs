namespace Pelmora.Design;

/// <summary>
/// The wall behind the game: faint cutlery, and a light on the target. From boss to boss it has another colour, and it is always that of
/// the stage at which Play goes on. It is painted once for each size of the picture, so that a frame costs no more than one plain image.
/// </summary>
sealed class Wall : Graphic
{
    const string Pattern = "art/scene/pattern.png";
    const float MostWidth = 1080, TileWidth = 0.39f, LightWidth = 1, SecondsToChange = 0.4f;

    // They take turns.
    static readonly WallColors[] all =
    [
        new(Looks.Background, Looks.Shine),
        new("#1C8A97", "#0C2F57", "#5FE0DC"),
        new("#A83A78", "#3E1248", "#FF8CC4"),
        new("#C9652F", "#4D1B38", "#FFB56B"),
    ];

    // The wall for the next scene, or for the next stages of this one. A game that begins anew takes over that of the last one.
    static Painting? next;

    Painting? painting;
    Painting? coming; // Over the other one, until it hides that.
    float shown;      // Of the coming one.
    Task<Painting>? ahead;

    static Wall() => App.OnReset(() => Keep(null));

    public required WallLight Light { get; init; }

    static WallColors Colors => all[(GameManager.StoredStage - 1) / GamePlayManager.StagesToBoss % all.Length];

    /// <summary>What paints the wall for a scene that is still to be built; on any thread.</summary>
    public static Action Ahead(WallLight light)
    {
        var colors = Colors;
        return () =>
        {
            if (next?.Fits(light, colors) != true) Keep(PaintOnce(light, colors));
        };
    }

    public static SceneObject Build(WallLight light) => new("Wall")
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

    protected override void LateStep()
    {
        if (coming is not null)
        {
            shown += Time.RealDelta / SecondsToChange;
            if (shown >= 1) Arrive();
        }
        else if (ahead is { IsCompletedSuccessfully: true }) (coming, ahead, shown) = (ahead.Result, null, 0);
        else if (painting is not null && painting.Colors != Colors) ahead ??= Paint(Light, Colors);
    }

    void PaintFor(Painter painter, SceneObject element, Color color)
    {
        if (painting?.Fits(Light, painting.Colors) != true)
        {
            painting?.Picture.Dispose();
            painting = Interlocked.Exchange(ref next, null);
            if (painting?.Fits(Light, Colors) != true)
            {
                painting?.Picture.Dispose();
                painting = PaintOnce(Light, Colors);
            }
        }
        painting.PaintBehind(painter, element, color);
        coming?.PaintBehind(painter, element, color.WithAlpha(color.A * shown));
    }

    void Arrive()
    {
        painting?.Picture.Dispose();
        (painting, coming) = (coming, null);
    }

    protected override void Destroyed()
    {
        if (coming is not null) Arrive();
        ahead?.ContinueWith(static late => late.Result.Picture.Dispose(), TaskContinuationOptions.OnlyOnRanToCompletion);
        if (Interlocked.CompareExchange(ref next, painting, null) is not null) painting?.Picture.Dispose();
    }

    static void Keep(Painting? wall) => Interlocked.Exchange(ref next, wall)?.Picture.Dispose();

    static Task<Painting> Paint(WallLight light, WallColors colors) => Task.Run(() => PaintOnce(light, colors));

    static Painting PaintOnce(WallLight light, WallColors colors)
    {
        var (window, scale) = (Screen.Window, MathF.Min(MostWidth / Screen.Size.X, 1));
        var (whole, size) = (Vector2.Truncate(window.Size * scale), Screen.Size * scale);
        return new(window, light, colors, Texture.Draw((int)whole.X, (int)whole.Y, painter =>
        {
            painter.Box(new(0, 0, whole.X, whole.Y), colors.Ground, Color.White);
            painter.World = Matrix3x2.CreateTranslation(-window.X * scale, 0);
            var tile = MathF.Min(size.X, size.Y * 9 / 16) * TileWidth;
            tile = whole.X / MathF.Round(whole.X / tile); // The pattern goes on where the next wall begins.
            for (var x = MathF.Floor(window.X * scale / tile); x * tile < whole.X + window.X * scale; x++)
            {
                for (var y = 0; y * tile < size.Y; y++) painter.Image(Assets.Sprite(Pattern), new(x * tile, y * tile, tile, tile), Color.White.WithAlpha(0.095f));
            }
            painter.Image(Assets.Sprite(Backdrop.Spot), Rect.Around(size * light.Place, new(size.Y * 9 / 16 * LightWidth)), colors.Light.WithAlpha(light.Strength));
        }, "wall"));
    }

    /// <summary>The same wall again behind another view, so that the two glide by as if along one long wall.</summary>
    /// <param name="wall">The wall; by default that of the scene, which must be seen when the view comes; without one, its colours remain.</param>
    public sealed class Next(Wall? wall = null) : Graphic
    {
        protected override bool IsGround => true;

        protected override void Enabled() => wall ??= Scenes.Find<Wall>();

        protected override void Paint(Painter painter, Rect area, Color color)
        {
            if (wall.Alive() is { } seen) seen.PaintFor(painter, Object, color);
            else painter.Box(area, Looks.Background, color);
        }
    }

    /// <summary>What a wall is painted in.</summary>
    sealed record WallColors(BoxStyle Ground, Color Light)
    {
        public WallColors(string above, string below, string light) : this(new(Color.Parse(above)) { FillBelow = Color.Parse(below) }, Color.Parse(light)) { }
    }

    /// <summary>A wall as wide as the window.</summary>
    sealed record Painting(Rect Window, WallLight Light, WallColors Colors, Texture Picture)
    {
        public bool Fits(WallLight light, WallColors colors) => Window == Screen.Window && Light == light && Colors == colors;

        /// <summary>Paints the whole wall behind an element as large as the picture.</summary>
        public void PaintBehind(Painter painter, SceneObject element, Color color) =>
            painter.Image(Picture, new(0, 0, Picture.Width, Picture.Height), Around(element.Area!.Bounds), color);

        Rect Around(Rect element)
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

/// <summary>A light on the wall.</summary>
/// <param name="Place">Where it falls, as parts of the picture's width and height.</param>
/// <param name="Strength">How bright it is, 0 to 1; less where texts are read in it.</param>
readonly record struct WallLight(Vector2 Place, float Strength = 0.6f);
