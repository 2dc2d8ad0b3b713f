using SkiaSharp;

namespace Pelmora.Engine;

/// <summary>Towards where a partly shown picture grows.</summary>
public enum FillDirection { Right, Left, Up, Down, Clockwise }

public sealed partial class Painter
{
    /// <summary>Paints a sprite stretched over an area; nothing when it is missing or its texture is gone.</summary>
    public void Image(Sprite? sprite, Rect area, Color tint, Material? material = null)
    {
        if (sprite is not null) Image(sprite.Texture, sprite.Part, area, tint, material);
    }

    /// <summary>Paints a part of a texture, in pixels from its lower left corner, stretched over an area.</summary>
    public void Image(Texture? texture, Rect part, Rect area, Color tint, Material? material = null)
    {
        if (!OnlyCompares((texture?.Id ?? 0, material?.Version ?? 0, part, area, tint))) Show(texture, part, area, tint, material);
    }

    void Show(Texture? texture, Rect part, Rect area, Color tint, Material? material)
    {
        if (texture is { IsDestroyed: false, RepeatsAtAll: false }) texture = Suited(texture, ref part, area);
        if (Begin(texture, material, tint) is not { } shade) return;
        var patch = new Patch(texture!, part, area);
        if (texture!.HasHardEdge && place.M12 != 0 && place.M11 != 0) Soft(patch, shade);
        else if (material is null && !texture.RepeatsAtAll && Unstretched(patch) is { } turn)
        {
            if (shade == SKColors.White && IsOnPixels(turn)) Copy(patch, turn);
            else Stamp(patch, turn, shade);
        }
        else Quad(patch, Vector2.Zero, Vector2.UnitX, Vector2.One, Vector2.UnitY, shade);
    }

    /// <summary>Paints a part of a texture with one tint at its lower edge that runs into another at the upper one.</summary>
    public void Image(Texture texture, Rect part, Rect area, Color below, Color above)
    {
        if (OnlyCompares((texture.Id, part, area, below, above)) || Begin(texture, null, Color.White) is null) return;
        Quad(new(texture, part, area), Vector2.Zero, Vector2.UnitX, Vector2.One, Vector2.UnitY, Shade(below), Shade(above));
    }

    /// <summary>The copy of the texture that goes with the size in which a part of it is seen; the part then counts its pixels.</summary>
    Texture Suited(Texture texture, ref Rect part, in Rect area)
    {
        var copy = texture.Suited(area.Width * new Vector2(place.M11, place.M12).Length() / part.Width, atOnce: onProcessor);
        var scale = copy.Size / texture.Size;
        part = new(part.X * scale.X, part.Y * scale.Y, part.Width * scale.X, part.Height * scale.Y);
        return copy;
    }

    /// <summary>How a picture lies on the canvas when it is only moved, turned and scaled; else null.</summary>
    SKRotationScaleMatrix? Unstretched(in Patch patch)
    {
        var scale = patch.Area.Size / patch.Part.Size;
        var right = new Vector2(place.M11, place.M12) * scale.X;
        var down = new Vector2(place.M21, place.M22) * -scale.Y;
        var error = Vector2.Distance(down, new(-right.Y, right.X)) * MathF.Max(patch.Part.Width, patch.Part.Height);
        var corner = Vector2.Transform(patch.Place(Vector2.UnitY), place);
        return error < 0.01f ? new(right.X, right.Y, corner.X, corner.Y) : null;
    }

    /// <summary>Whether each pixel of the picture falls on one of the surface.</summary>
    static bool IsOnPixels(in SKRotationScaleMatrix turn) =>
        MathF.Abs(turn.SCos - 1) < 1e-5f && MathF.Abs(turn.SSin) < 1e-5f && IsWhole(turn.TX) && IsWhole(turn.TY);

    static bool IsWhole(float number) => MathF.Abs(number - MathF.Round(number)) < 0.01f;

    /// <summary>For the processor, also behind software OpenGL, copying pixels is several times faster than looking each up in the picture.</summary>
    void Copy(in Patch patch, in SKRotationScaleMatrix turn)
    {
        Flush();
        canvas.ResetMatrix();
        var (from, to) = (patch.Pixel(Vector2.UnitY), patch.Pixel(Vector2.UnitX));
        canvas.DrawImage(texture!.Image, new SKRect(from.X, from.Y, to.X, to.Y), SKRect.Create(MathF.Round(turn.TX), MathF.Round(turn.TY), to.X - from.X, to.Y - from.Y), SKSamplingOptions.Default);
    }

    void Stamp(in Patch patch, SKRotationScaleMatrix turn, SKColor shade)
    {
        if (!batch.IsEmpty) Flush();
        var (from, to) = (patch.Pixel(Vector2.UnitY), patch.Pixel(Vector2.UnitX));
        stamps.Add(new(from.X, from.Y, to.X, to.Y), turn, shade);
    }

    /// <summary>A turned picture whose colours reach its edges would show steps there: let it fade out over one pixel.</summary>
    void Soft(in Patch patch, SKColor shade)
    {
        var half = new Vector2(
            0.5f / (new Vector2(place.M11, place.M12).Length() * patch.Area.Width),
            0.5f / (new Vector2(place.M21, place.M22).Length() * patch.Area.Height));
        ReadOnlySpan<Vector2> inner = [half, new(1 - half.X, half.Y), Vector2.One - half, new(half.X, 1 - half.Y)];
        ReadOnlySpan<Vector2> outer = [-half, new(1 + half.X, -half.Y), Vector2.One + half, new(-half.X, 1 + half.Y)];
        Quad(patch, inner[0], inner[1], inner[2], inner[3], shade);
        for (var side = 0; side < 4; side++)
        {
            var next = (side + 1) % 4;
            Quad(patch, inner[side], inner[next], outer[next], outer[side], shade, shade.WithAlpha(0));
        }
    }

    /// <summary>
    /// Paints a sprite of which only the middle is stretched; the border keeps its thickness, with each of its pixels as long as
    /// <paramref name="pixel"/>.
    /// </summary>
    public void Sliced(Sprite? sprite, Rect area, Color tint, float pixel = 1, Material? material = null)
    {
        if (sprite is null || OnlyCompares((sprite.Texture.Id, material?.Version ?? 0, sprite.Part, sprite.Border, pixel, area, tint))) return;
        if (Begin(sprite.Texture, material, tint) is not { } shade) return;
        var border = sprite.Border;
        // In an area too small for both borders they shrink alike.
        var room = area.Size / new Vector2(MathF.Max(border.Left + border.Right, 1e-6f), MathF.Max(border.Top + border.Bottom, 1e-6f));
        pixel = MathF.Min(pixel, MathF.Min(room.X, room.Y));
        ReadOnlySpan<float> x = [0, border.Left, sprite.Part.Width - border.Right, sprite.Part.Width];
        ReadOnlySpan<float> y = [0, border.Bottom, sprite.Part.Height - border.Top, sprite.Part.Height];
        ReadOnlySpan<float> left = [0, border.Left * pixel, area.Width - border.Right * pixel, area.Width];
        ReadOnlySpan<float> up = [0, border.Bottom * pixel, area.Height - border.Top * pixel, area.Height];
        for (var row = 0; row < 3; row++)
        {
            for (var column = 0; column < 3; column++)
            {
                var part = Rect.Between(new(x[column], y[row]), new(x[column + 1], y[row + 1]));
                var piece = Rect.Between(new(left[column], up[row]), new(left[column + 1], up[row + 1]));
                if (piece.Width <= 0 || piece.Height <= 0) continue;
                var patch = new Patch(sprite.Texture, part.Move(sprite.Part.Min), piece.Move(area.Min));
                Quad(patch, Vector2.Zero, Vector2.UnitX, Vector2.One, Vector2.UnitY, shade);
            }
        }
    }

    /// <summary>Paints a fraction of a sprite, from nothing at 0 to all at 1.</summary>
    public void Filled(Sprite? sprite, Rect area, FillDirection direction, float amount, Color tint, Material? material = null)
    {
        amount = Math.Clamp(amount, 0, 1);
        if (sprite is null || OnlyCompares((sprite.Texture.Id, material?.Version ?? 0, sprite.Part, direction, amount, area, tint))) return;
        if (amount == 0 || Begin(sprite.Texture, material, tint) is not { } shade) return;
        var patch = new Patch(sprite.Texture, sprite.Part, area);
        if (direction == FillDirection.Clockwise)
        {
            Sweep(patch, amount, shade);
            return;
        }
        var (from, to) = direction switch
        {
            FillDirection.Right => (Vector2.Zero, new Vector2(amount, 1)),
            FillDirection.Left => (new Vector2(1 - amount, 0), Vector2.One),
            FillDirection.Up => (Vector2.Zero, new Vector2(1, amount)),
            _ => (new Vector2(0, 1 - amount), Vector2.One),
        };
        Quad(patch, from, new(to.X, from.Y), to, new(from.X, to.Y), shade);
    }

    /// <summary>Fills like the hand of a clock, from the top: each quarter is a quad from the middle over a corner.</summary>
    void Sweep(in Patch patch, float amount, SKColor shade)
    {
        for (var quarter = 0; quarter < 4; quarter++)
        {
            var part = Math.Clamp(amount * 4 - quarter, 0, 1);
            if (part == 0) return;
            var (first, second) = ClockSides[quarter];
            var start = new Vector2(0.5f) + first / 2;
            var corner = start + second / 2;
            // The hand meets the first side up to the corner, then the next one.
            var turn = part * MathF.PI / 2;
            var end = part <= 0.5f
                ? start + second / 2 * MathF.Tan(turn)
                : corner - first / 2 * (1 - 1 / MathF.Tan(turn));
            Quad(patch, new(0.5f), start, part <= 0.5f ? end : corner, end, shade);
        }
    }

    static readonly (Vector2, Vector2)[] ClockSides =
        [(Vector2.UnitY, Vector2.UnitX), (Vector2.UnitX, -Vector2.UnitY), (-Vector2.UnitY, -Vector2.UnitX), (-Vector2.UnitX, Vector2.UnitY)];

    /// <summary>Makes the batch ready for pieces of a picture; null when there is nothing to see of them.</summary>
    SKColor? Begin(Texture? texture, Material? material, Color tint)
    {
        var shade = Shade(tint);
        if (shade.Alpha == 0 || texture is null or { IsDestroyed: true }) return null;
        if (texture != this.texture || material != this.material) Flush();
        (this.texture, this.material) = (texture, material);
        return shade;
    }

    void Quad(in Patch patch, Vector2 a, Vector2 b, Vector2 c, Vector2 d, SKColor shade) => Quad(patch, a, b, c, d, shade, shade);

    /// <summary>Adds four corners, told as fractions of the patch; the last two can have a shade of their own.</summary>
    void Quad(in Patch patch, Vector2 a, Vector2 b, Vector2 c, Vector2 d, SKColor shade, SKColor other)
    {
        if (batch.IsFull || !stamps.IsEmpty) Flush();
        batch.Add(Vector2.Transform(patch.Place(a), place), patch.Pixel(a), shade);
        batch.Add(Vector2.Transform(patch.Place(b), place), patch.Pixel(b), shade);
        batch.Add(Vector2.Transform(patch.Place(c), place), patch.Pixel(c), other);
        batch.Add(Vector2.Transform(patch.Place(d), place), patch.Pixel(d), other);
    }

    /// <summary>A part of a texture and the area that it covers; points of both are told as fractions.</summary>
    readonly record struct Patch(Texture Texture, Rect Part, Rect Area)
    {
        public Vector2 Place(Vector2 at) => Area.Min + at * Area.Size;

        public Vector2 Pixel(Vector2 at) => new(Part.X + at.X * Part.Width, Texture.Height - Part.Y - at.Y * Part.Height);
    }
}
