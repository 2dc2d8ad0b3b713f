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

    /// <summary>What is shown.</summary>
    public required Sprite Sprite { get; init; }

    /// <inheritdoc/>
    public override Rect Bounds => Sprite.Bounds.Transform(Object.World);

    Vector2 SizeNow => Vector2.Round(Sprite.Size * Object.Scale * PixelsPerUnit);

    static float PixelsPerUnit => Screen.Size.Y / GameManager.ScreenHeight;

    protected override void LateStep()
    {
        steps = size == SizeNow ? steps + 1 : 0;
        size = SizeNow;
    }

    protected override void Paint(Painter painter)
    {
        if (steps < Steady || size != SizeNow || size.X > MostWidth) // It may have changed after this step.
        {
            painter.Image(Sprite, Sprite.Bounds, Color.White);
            return;
        }
        if (painted?.Size != size)
        {
            painted?.Dispose();
            painted = Texture.Draw((int)size.X, (int)size.Y, still => still.Image(Sprite, new(0, 0, size.X, size.Y), Color.White), "still");
        }
        var camera = Camera.Main!;
        var corner = camera.ToWorld(Vector2.Round(camera.ToScreen(Object.ToWorld(Sprite.Bounds.Min))));
        painter.World = Matrix3x2.Identity;
        painter.Image(painted, new(0, 0, size.X, size.Y), new(corner.X, corner.Y, size.X / PixelsPerUnit, size.Y / PixelsPerUnit), Color.White);
    }

    protected override void Destroyed() => painted?.Dispose();
}
