namespace Pelmora.Engine;

/// <summary>Shows a sprite in the world, placed by its pivot.</summary>
public sealed class SpriteRenderer : Renderer
{
    /// <summary>What is shown; nothing when it is null or its texture is gone.</summary>
    public Sprite? Sprite { get => field.Alive(); set; }

    /// <summary>Multiplied into the sprite's colours.</summary>
    public Color Color { get; set; } = Color.White;

    public override Rect Bounds => (Sprite?.Bounds ?? default).Transform(Object.World);

    protected override void Paint(Painter painter)
    {
        if (Sprite is { } sprite) painter.Image(sprite, sprite.Bounds, Color, Material);
    }
}
