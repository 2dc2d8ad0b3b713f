namespace Pelmora.Engine;

/// <summary>A sprite, or a drawn box that is sharp at any size, or a sprite in a box. What is missing or destroyed isn't drawn.</summary>
public sealed class Image : Graphic
{
    /// <summary>The picture.</summary>
    public Sprite? Sprite { get => field.Alive(); set => Show(ref field, value); }

    /// <summary>Shown in place of <see cref="Sprite"/> while there is one; the size that suits the image stays that of the sprite.</summary>
    public Sprite? OverrideSprite { get => field.Alive(); set; }

    /// <summary>The box, drawn below the sprite.</summary>
    public BoxStyle? Box { get; set; }

    /// <summary>How the sprite is drawn, where a tint isn't enough.</summary>
    public Material? Material { get; set; }

    /// <summary>Whether the sprite keeps its proportions and lies in the middle; otherwise it is stretched.</summary>
    public bool KeepsAspect { get; set; }

    /// <summary>How much of the image is seen, 0 to 1 and from the left, as in a progress bar.</summary>
    public float Fill { get; set => field = Math.Clamp(value, 0, 1); } = 1;

    /// <summary>The natural size of the sprite in units of the canvas.</summary>
    public override Vector2 PreferredSize => Sprite is { } sprite ? sprite.Size * UnitsPerWorldUnit : default;

    /// <summary>Gives the element the natural size of the sprite.</summary>
    public void UseNaturalSize() => Object.Area!.Size = PreferredSize;

    // Chosen so that a sprite of usual density has one pixel a unit.
    const float UnitsPerWorldUnit = 100;

    /// <summary>Where the sprite lies in the element.</summary>
    Rect Place(Rect area, Sprite sprite)
    {
        if (!KeepsAspect || sprite.Size.X <= 0 || sprite.Size.Y <= 0) return area;
        var scale = area.Size / sprite.Size;
        return Rect.Around(area.Center, sprite.Size * MathF.Min(scale.X, scale.Y));
    }

    protected override bool IsGround => Sprite is null ? Box is { Radius: 0 } : Material is not null;

    private protected override Rect Reach(Rect area) => Box?.Reach(area) ?? area;

    protected override void Paint(Painter painter, Rect area, Color color)
    {
        if (Fill <= 0) return;
        if (Box is { } box) painter.Box(area with { Width = area.Width * Fill }, painter.Sunk == 0 ? box : box with { ShadowOffset = box.ShadowOffset + new Vector2(0, painter.Sunk) }, color);
        if ((OverrideSprite ?? Sprite) is not { } sprite) return;
        if (painter.IsBeside && Object.Area!.Bounds is var own && area != own)
        {
            // A veil goes on in the colours of its edges.
            var (part, pixels) = (sprite.Part, sprite.Part.Width / own.Width);
            painter.Image(sprite.Texture, part with { X = part.X + (area.X - own.X) * pixels, Width = area.Width * pixels }, area, color, Material);
            return;
        }
        var place = Place(area, sprite);
        painter.Image(sprite.Texture, sprite.Part with { Width = sprite.Part.Width * Fill }, place with { Width = place.Width * Fill }, color, Material);
    }
}
