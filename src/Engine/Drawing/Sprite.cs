namespace Pelmora.Engine;

/// <summary>A picture as a thing of the world: a part of a texture, the point by which it is placed, and its scale.</summary>
public sealed class Sprite(Texture texture, Rect? part = null) : IMortal
{
    /// <summary>The texture; many sprites can share one.</summary>
    public Texture Texture { get; } = texture;

    /// <summary>The part of the texture, in pixels from its lower left corner.</summary>
    public Rect Part { get; } = part ?? new(0, 0, texture.Width, texture.Height);

    /// <summary>The point by which the sprite is placed and turned: (0, 0) is its lower left corner, (1, 1) the upper right one.</summary>
    public Vector2 Pivot { get; init; } = new(0.5f);

    /// <summary>How many pixels make one unit of the world.</summary>
    public float PixelsPerUnit { get; init; } = 100;

    /// <summary>The sprite's natural size in units of the world.</summary>
    public Vector2 Size => Part.Size / PixelsPerUnit;

    /// <summary>The natural rectangle around the pivot, in units.</summary>
    public Rect Bounds => new(-Pivot.X * Size.X, -Pivot.Y * Size.Y, Size.X, Size.Y);

    public bool IsDestroyed => Texture.IsDestroyed;
}
