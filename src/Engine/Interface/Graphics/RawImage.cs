namespace Pelmora.Engine;

/// <summary>Any texture, or a part of it.</summary>
public sealed class RawImage : Graphic
{
    /// <summary>The texture.</summary>
    public Texture? Texture { get => field.Alive(); set => Show(ref field, value); }

    /// <summary>The part of the texture that is seen, in its widths and heights. Beyond 0 to 1 a texture that repeats goes on.</summary>
    public Rect Part { get; set; } = new(0, 0, 1, 1);

    public override Vector2 PreferredSize => (Texture?.Size ?? default) * Part.Size;

    protected override void Paint(Painter painter, Rect area, Color color)
    {
        if (Texture is not { } texture) return;
        var (min, size) = (Part.Min * texture.Size, Part.Size * texture.Size);
        painter.Image(texture, new(min.X, min.Y, size.X, size.Y), area, color);
    }
}
