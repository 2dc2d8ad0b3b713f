using System.Collections.Concurrent;

namespace Pelmora.Design;

/// <summary>
/// A large picture that stands still. It is painted once in the size and on the pixels where it is seen; where the processor
/// paints, itself or for OpenGL, a frame then takes a small part of the time.
/// </summary>
sealed class Still : Graphic
{
    static readonly ConcurrentDictionary<(string Picture, Vector2 Size, Color Color), Texture> ahead = [];
    Texture? painted;

    static Still() => App.OnReset(ahead.Clear);

    public required Sprite Sprite { get; init; }

    /// <summary>Paints a picture for a scene that is still to be built; on any thread.</summary>
    /// <param name="picture">The picture's file.</param>
    /// <param name="area">Its size in units of the interface.</param>
    /// <param name="color">Its tint.</param>
    public static void Prepare(string picture, Vector2 area, Color color)
    {
        var unit = Screen.Size / Canvas.Reference;
        PreparePixels(picture, SizeOf(area, MathF.Min(unit.X, unit.Y)), color);
    }

    /// <summary>Does the same for a size in pixels.</summary>
    public static void PreparePixels(string picture, Vector2 size, Color color)
    {
        if (!ahead.ContainsKey((picture, size, color))) ahead[(picture, size, color)] = Draw(Assets.Sprite(picture), size, color);
    }

    /// <summary>What was painted ahead in this size, if anything was.</summary>
    public static Texture? Take(Sprite sprite, Vector2 size, Color color) => ahead.TryRemove((sprite.Texture.Name, size, color), out var made) ? made : null;

    /// <summary>Paints a picture in a size.</summary>
    public static Texture Draw(Sprite sprite, Vector2 size, Color color) =>
        Texture.Draw((int)size.X, (int)size.Y, still => still.Image(sprite, new(0, 0, size.X, size.Y), color), "still");

    protected override void Paint(Painter painter, Rect area, Color color)
    {
        var unit = GetInParents<Canvas>()!.Root.Object.Scale.X;
        var size = SizeOf(area.Size, unit);
        if (painted?.Size != size) PaintOnce(size);
        var corner = Object.ToWorld(area.Min);
        var place = area.Min + (Vector2.Round(corner) - corner) / unit;
        painter.Image(painted, new(0, 0, size.X, size.Y), new(place.X, place.Y, size.X / unit, size.Y / unit), Color.White);
    }

    protected override void Destroyed() => painted?.Dispose();

    void PaintOnce(Vector2 size)
    {
        painted?.Dispose();
        painted = Take(Sprite, size, Color) ?? Draw(Sprite, size, Color);
    }

    static Vector2 SizeOf(Vector2 area, float unit) => Vector2.Max(Vector2.Round(area * unit), Vector2.One);
}
