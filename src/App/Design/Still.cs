namespace Pelmora.Design;

/// <summary>
/// A large picture that stands still. It is painted once in the size and on the pixels where it is seen; where the processor
/// paints, itself or for OpenGL, a frame then takes a small part of the time.
/// </summary>
sealed class Still : Graphic
{
    Texture? painted;

    /// <summary>The picture.</summary>
    public required Sprite Sprite { get; init; }

    protected override void Paint(Painter painter, Rect area, Color color)
    {
        var unit = GetInParents<Canvas>()!.Root.Object.Scale.X;
        var size = Vector2.Max(Vector2.Round(area.Size * unit), Vector2.One);
        if (painted?.Size != size) PaintOnce(size);
        var corner = Object.ToWorld(area.Min);
        var place = area.Min + (Vector2.Round(corner) - corner) / unit;
        painter.Image(painted, new(0, 0, size.X, size.Y), new(place.X, place.Y, size.X / unit, size.Y / unit), Color.White);
    }

    protected override void Destroyed() => painted?.Dispose();

    void PaintOnce(Vector2 size)
    {
        painted?.Dispose();
        painted = Texture.Draw((int)size.X, (int)size.Y, still => still.Image(Sprite, new(0, 0, size.X, size.Y), Color), "still");
    }
}
