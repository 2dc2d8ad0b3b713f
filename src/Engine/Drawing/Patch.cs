using SkiaSharp;

namespace Pelmora.Engine;

/// <summary>A part of a texture and where it is drawn. Points in it are told as fractions, from its lower left corner.</summary>
/// <param name="Texture">The texture; none for plain colours.</param>
/// <param name="Part">The part, in pixels from the texture's lower left corner.</param>
/// <param name="Area">What the part is stretched over.</param>
/// <param name="Way">Leads from the coordinates of the area to those of the canvas, where y grows downwards.</param>
internal readonly record struct Patch(Texture? Texture, Rect Part, Rect Area, Matrix3x2 Way)
{
    public bool IsTurned => Way.M12 != 0 && Way.M11 != 0;

    /// <summary>How long the sides are on the canvas.</summary>
    public Vector2 Seen => new(new Vector2(Way.M11, Way.M12).Length() * Area.Width, new Vector2(Way.M21, Way.M22).Length() * Area.Height);

    /// <summary>How the picture lies on the canvas when it is only moved, turned and scaled; else null.</summary>
    public SKRotationScaleMatrix? Unstretched
    {
        get
        {
            var scale = Area.Size / Part.Size;
            var right = new Vector2(Way.M11, Way.M12) * scale.X;
            var down = new Vector2(Way.M21, Way.M22) * -scale.Y;
            var error = Vector2.Distance(down, new(-right.Y, right.X)) * MathF.Max(Part.Width, Part.Height);
            var corner = Place(Vector2.UnitY);
            return error < 0.01f ? new(right.X, right.Y, corner.X, corner.Y) : null;
        }
    }

    /// <summary>The point's place on the canvas.</summary>
    public Vector2 Place(Vector2 at) => Vector2.Transform(Area.Min + at * Area.Size, Way);

    /// <summary>The pixel of the texture at the point, y downwards.</summary>
    public Vector2 Pixel(Vector2 at) =>
        Texture is null ? default : new(Part.X + at.X * Part.Width, Texture.Height - Part.Y - at.Y * Part.Height);

    /// <summary>The same from the copy of the texture that goes with the size in which it is seen.</summary>
    public Patch Suited(bool atOnce)
    {
        if (Texture is null or { IsDestroyed: true } or { RepeatsAtAll: true }) return this;
        var copy = Texture.Suited(Seen.X / Part.Width, atOnce);
        var scale = copy.Size / Texture.Size;
        return this with { Texture = copy, Part = new(Part.X * scale.X, Part.Y * scale.Y, Part.Width * scale.X, Part.Height * scale.Y) };
    }
}
