namespace Pelmora.Game;

/// <summary>
/// A large sprite that seldom turns or grows. Once it has kept its size for a moment it is painted in that size, pixel on pixel, and
/// then only copied: where the processor paints, that takes a small part of the time.
/// </summary>
sealed class StillSprite : Renderer
{
    // A larger picture would take much memory, and is drawn by a graphics card.
    const float MostWidth = 1080;
    const int Steady = 5;

    Texture? painted;
    Vector2 size;
    int steps;

    public required Sprite Sprite { get; init; }

    /// <summary>Its tint.</summary>
    public Color Color { get; init; } = Color.White;

    public override Rect Bounds => Sprite.Bounds.Transform(Object.World);

    Vector2 SizeNow => Vector2.Round(Sprite.Size * Object.Scale * PixelsPerUnit);

    /// <summary>Paints a picture of some width and the same height ahead, for a scene that is still to be built; on any thread.</summary>
    public static void Prepare(string picture, float width, Color color) =>
        Still.PreparePixels(picture, Vector2.Round(new Vector2(width * Screen.Size.Y / (2 * new Camera().Size))), color); // The scene's own camera isn't there yet.

    static float PixelsPerUnit => Screen.Size.Y / GameManager.ScreenHeight;

    protected override void LateStep()
    {
        steps = size == SizeNow ? steps + 1 : 0;
        size = SizeNow;
    }

    protected override void Paint(Painter painter)
    {
        var now = SizeNow; // It may have changed after this step.
        if (painted?.Size != now && (Still.Take(Sprite, now, Color) ?? Steadied(now)) is { } made)
        {
            painted?.Dispose();
            painted = made;
        }
        if (painted?.Size != now)
        {
            painter.Image(Sprite, Sprite.Bounds, Color);
            return;
        }
        var camera = Camera.Main!;
        var corner = camera.ToWorld(Vector2.Round(camera.ToScreen(Object.ToWorld(Sprite.Bounds.Min))));
        painter.World = Matrix3x2.Identity;
        painter.Image(painted, new(0, 0, now.X, now.Y), new(corner.X, corner.Y, now.X / PixelsPerUnit, now.Y / PixelsPerUnit), Color.White);
    }

    Texture? Steadied(Vector2 now) => steps < Steady || size != now || now.X > MostWidth ? null : Still.Draw(Sprite, now, Color);

    protected override void Destroyed() => painted?.Dispose();
}
