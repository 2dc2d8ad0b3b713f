using SkiaSharp;

namespace Pelmora.Engine;

public sealed partial class Painter
{
    readonly SKRoundRect rounded = new();
    readonly Dictionary<float, SKMaskFilter> blurs = [];
    readonly Gradients gradients = new();
    readonly Stack<(Sprite? Shape, Rect Area, Matrix3x2 World, Rect Seen)> masks = new();

    /// <summary>Paints a rectangle in a style; the tint goes over all its colours.</summary>
    public void Box(Rect area, in BoxStyle style, Color tint)
    {
        if (OnlyCompares((area, tint, style.Fill, style.FillBelow ?? style.Fill, style.Radius, (style.Outline, style.OutlineWidth),
            (style.Shadow, style.ShadowOffset, style.ShadowBlur)))) return;
        if (style.Shadow.A > 0) Shadow(area.Move(style.ShadowOffset), style, tint);
        var half = style.OutlineWidth / 2;
        var edge = new SKRect(area.X + half, area.Y + half, area.X + area.Width - half, area.Y + area.Height - half);
        var radius = MathF.Max(style.Radius - half, 0);
        if (style.FillBelow is { } below && below != style.Fill) Blend(area, edge, radius, Shade(style.Fill * tint), Shade(below * tint));
        else Draw(edge, radius, style.Fill * tint, 0);
        if (half > 0) Draw(edge, radius, style.Outline * tint, style.OutlineWidth);
    }

    /// <summary>Shows what is painted until <see cref="Unmask"/> only inside an area, which may have rounded corners.</summary>
    public void Mask(Rect area, float radius = 0)
    {
        if (!OnlyCompares((area, radius))) Clip(new(area.X, area.Y, area.X + area.Width, area.Y + area.Height), radius);
        masks.Push((null, area, World, Seen(area)));
    }

    /// <summary>Shows what is painted until <see cref="Unmask"/> only where a sprite over an area is opaque. Much dearer than a rectangle.</summary>
    public void Mask(Sprite shape, Rect area)
    {
        if (!OnlyCompares((shape.Texture.Id, shape.Part, area)))
        {
            Clip(new(area.X, area.Y, area.X + area.Width, area.Y + area.Height), 0);
            canvas.SaveLayer();
        }
        masks.Push((shape, area, World, Seen(area)));
    }

    /// <summary>Whether any mask lies over what is painted now.</summary>
    internal bool IsMasked => masks.Count > 0;

    /// <summary>Whether masks hide all of an area, so that nothing in it needs to be painted.</summary>
    internal bool Hides(Rect area) => masks.TryPeek(out var mask) && !area.Transform(place).Overlaps(mask.Seen);

    /// <summary>Ends the latest mask.</summary>
    public void Unmask()
    {
        Flush();
        var (shape, area, world, _) = masks.Pop();
        if (OnlyCompares(masks.Count)) return;
        if (shape is not null)
        {
            var (oldWorld, oldAlpha) = (World, Alpha);
            (World, Alpha) = (world, 1);
            Show(shape.Texture, shape.Part, area, Color.White, null);
            fill.BlendMode = SKBlendMode.DstIn;
            Flush();
            fill.BlendMode = SKBlendMode.SrcOver;
            (World, Alpha) = (oldWorld, oldAlpha);
            canvas.Restore();
        }
        canvas.Restore();
    }

    // The part of an area that the masks around it leave, in coordinates of the canvas.
    Rect Seen(Rect area)
    {
        var seen = area.Transform(place);
        return masks.TryPeek(out var outer) ? Rect.Between(Vector2.Max(seen.Min, outer.Seen.Min), Vector2.Min(seen.Max, outer.Seen.Max)) : seen;
    }

    void Shadow(Rect area, in BoxStyle style, Color tint)
    {
        if (style.ShadowBlur > 0)
        {
            // The library measures blurs by their standard deviation.
            if (!blurs.TryGetValue(style.ShadowBlur, out var blur))
                blurs[style.ShadowBlur] = blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, style.ShadowBlur / 2);
            ink.MaskFilter = blur;
        }
        Draw(new(area.X, area.Y, area.X + area.Width, area.Y + area.Height), style.Radius, style.Shadow * tint, 0);
        ink.MaskFilter = null;
    }

    void Draw(SKRect edge, float radius, Color color, float stroke)
    {
        var shade = Shade(color);
        if (shade.Alpha == 0) return;
        Flush();
        Use(place);
        ink.Color = shade;
        ink.StrokeWidth = stroke;
        ink.Style = stroke > 0 ? SKPaintStyle.Stroke : SKPaintStyle.Fill;
        if (radius > 0) canvas.DrawRoundRect(edge, radius, radius, ink);
        else canvas.DrawRect(edge, ink);
    }

    /// <summary>
    /// Paints a box whose fill runs from one colour to another. The colours lie at the corners, seen through the shape, so they
    /// cost no object of their own.
    /// </summary>
    void Blend(Rect area, SKRect edge, float radius, SKColor above, SKColor below)
    {
        Clip(edge, radius);
        if (onProcessor && place is { M12: 0, M21: 0, M22: < 0 } && gradients.Find(above, below, Math.Max((int)MathF.Round(area.Height * -place.M22), 1)) is { } strip)
        {
            canvas.SetMatrix(SKMatrix.CreateTranslation(0, MathF.Round(Vector2.Transform(area.Max, place).Y)));
            canvas.DrawPaint(strip);
            canvas.Restore();
            return;
        }
        (texture, material) = (null, null);
        batch.Add(Vector2.Transform(area.Min, place), default, below);
        batch.Add(Vector2.Transform(new(area.X + area.Width, area.Y), place), default, below);
        batch.Add(Vector2.Transform(area.Max, place), default, above);
        batch.Add(Vector2.Transform(new(area.X, area.Y + area.Height), place), default, above);
        Flush();
        canvas.Restore();
    }

    void Clip(SKRect edge, float radius)
    {
        Flush();
        canvas.Save();
        Use(place);
        rounded.SetRect(edge, radius, radius);
        canvas.ClipRoundRect(rounded, SKClipOperation.Intersect, true);
    }
}
