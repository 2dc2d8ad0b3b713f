using SkiaSharp;

namespace Pelmora.Engine;

/// <summary>
/// The one thing through which everything is drawn. Coordinates are those of <see cref="World"/>, y upwards;
/// pieces of one texture that follow each other are drawn in one call.
/// </summary>
public sealed class Painter
{
    readonly PictureBatch pictures = new();
    readonly SKPaint ink = new() { IsAntialias = true, StrokeJoin = SKStrokeJoin.Round };
    readonly SKRoundRect rounded = new();
    readonly Dictionary<float, SKMaskFilter> blurs = [];
    readonly Gradients gradients = new();
    readonly Stack<Rect> masks = new();
    Matrix3x2 surface, view, place;

    bool IsOnProcessor => pictures.Card is null;

    /// <summary>Leads from the coordinates in which things are painted to those of the world.</summary>
    public Matrix3x2 World
    {
        get;
        set
        {
            field = value;
            place = value * view;
        }
    }

    /// <summary>Multiplied into the transparency of everything that is painted.</summary>
    public float Alpha { get; set; } = 1;

    /// <summary>How far the element that is painted has gone down, while the side below its box stays where it stands.</summary>
    internal float Sunk { get; set; }

    /// <summary>The one colour in which all is painted, as in a shadow; by default, wholly transparent, each thing has its own.</summary>
    public Color OnlyColor { get; set; }

    // Pictures.

    /// <summary>Paints a sprite stretched over an area; nothing when it is missing or its texture is gone.</summary>
    public void Image(Sprite? sprite, Rect area, Color tint, Material? material = null)
    {
        if (sprite is not null) Image(sprite.Texture, sprite.Part, area, tint, material);
    }

    /// <summary>Paints a part of a texture, in pixels from its lower left corner, stretched over an area.</summary>
    public void Image(Texture? texture, Rect part, Rect area, Color tint, Material? material = null)
    {
        if (OnlyCompares((texture?.Id ?? 0, material?.Version ?? 0, part, area, tint)) || texture is null || !HasSize(area)) return;
        var patch = new Patch(texture, part, area, place).Suited(atOnce: IsOnProcessor);
        if (Shade(tint) is { Alpha: > 0 } shade && pictures.Begin(patch.Texture, material)) pictures.Add(patch, shade);
    }

    /// <summary>Paints a part of a texture with one tint at its lower edge that runs into another at the upper one.</summary>
    public void Image(Texture texture, Rect part, Rect area, Color below, Color above)
    {
        if (OnlyCompares((texture.Id, part, area, below, above)) || !HasSize(area) || !pictures.Begin(texture)) return;
        pictures.AddQuad(new(texture, part, area, place), Shade(below), Shade(above));
    }

    /// <summary>Paints what was kept of a screen of some size, stretched over an area, in one transparency.</summary>
    internal void Image(SKImage kept, Vector2 screen, Rect area)
    {
        if (OnlyCompares((kept.UniqueId, area)) || Shade(Color.White) is not { Alpha: > 0 } shade) return;
        var scale = area.Size / screen;
        ink.Color = shade;
        Bare(new Matrix3x2(scale.X, 0, 0, -scale.Y, area.X, area.Max.Y) * place)
            .DrawImage(kept, MathF.Ceiling((screen.X - kept.Width) / 2), 0, Texture.Smooth, ink);
    }

    // Boxes.

    /// <summary>Paints a rectangle in a style; the tint goes over all its colours.</summary>
    public void Box(Rect area, in BoxStyle style, Color tint)
    {
        if (OnlyCompares((area, tint, style.Fill, style.FillBelow ?? style.Fill, style.Radius, (style.Outline, style.OutlineWidth),
            (style.Shadow, style.ShadowOffset, style.ShadowBlur)))) return;
        if (style.Shadow.A > 0) Shadow(area.Move(style.ShadowOffset), style, tint);
        var half = style.OutlineWidth / 2;
        var edge = EdgeOf(area.Grow(-half));
        var radius = MathF.Max(style.Radius - half, 0);
        if (style.FillBelow is { } below && below != style.Fill) Blend(area, edge, radius, Shade(style.Fill * tint), Shade(below * tint));
        else Draw(edge, radius, style.Fill * tint, 0);
        if (half > 0) Draw(edge, radius, style.Outline * tint, style.OutlineWidth);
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
        Draw(EdgeOf(area), style.Radius, style.Shadow * tint, 0);
        ink.MaskFilter = null;
    }

    void Draw(SKRect edge, float radius, Color color, float stroke)
    {
        var shade = Shade(color);
        if (shade.Alpha == 0) return;
        (ink.Color, ink.StrokeWidth, ink.Style) = (shade, stroke, stroke > 0 ? SKPaintStyle.Stroke : SKPaintStyle.Fill);
        if (radius > 0) Bare(place).DrawRoundRect(edge, radius, radius, ink);
        else Bare(place).DrawRect(edge, ink);
    }

    /// <summary>
    /// Paints a box whose fill runs from one colour to another. The colours lie at the corners, seen through the shape, so they
    /// cost no object of their own.
    /// </summary>
    void Blend(Rect area, SKRect edge, float radius, SKColor above, SKColor below)
    {
        var canvas = Clip(edge, radius);
        if (IsOnProcessor && place is { M12: 0, M21: 0, M22: < 0 } && gradients.Find(above, below, Math.Max((int)MathF.Round(area.Height * -place.M22), 1)) is { } strip)
        {
            canvas.SetMatrix(SKMatrix.CreateTranslation(0, MathF.Round(Vector2.Transform(area.Max, place).Y)));
            canvas.DrawPaint(strip);
        }
        else
        {
            pictures.Begin(null);
            pictures.AddQuad(new(null, default, area, place), below, above);
            pictures.Flush();
        }
        canvas.Restore();
    }

    static SKRect EdgeOf(Rect area) => new(area.X, area.Y, area.X + area.Width, area.Y + area.Height);

    // Texts.

    /// <summary>
    /// Paints a text whose box has its lower left corner at a point. Parts with a colour of their own take only the transparency of
    /// the tint.
    /// </summary>
    internal void Text(TextBlock text, Vector2 corner, Color tint)
    {
        var skips = OnlyCompares((text.Version, text.OutlineWidth, text.Outline, corner, tint));
        for (var i = 0; text.Pose is not null && i < text.Pieces.Count; i++) OnlyCompares(text.PoseOf(text.Pieces[i]));
        if (skips || Shade(tint).Alpha == 0) return;
        var page = new Matrix3x2(1, 0, 0, -1, corner.X, corner.Y + text.Box.Y) * place;
        if (text.OutlineWidth > 0)
        {
            (ink.Style, ink.StrokeWidth) = (SKPaintStyle.Stroke, text.OutlineWidth * 2);
            Letters(text, text.Outline.WithAlpha(text.Outline.A * tint.A), own: false, page);
        }
        ink.Style = SKPaintStyle.Fill;
        Letters(text, tint, own: true, page);
    }

    void Letters(TextBlock text, Color tint, bool own, in Matrix3x2 page)
    {
        var pieces = text.Pieces;
        for (var i = 0; i < pieces.Count; i++)
        {
            var color = own && pieces[i].Color is { } marked && (text.MarkColor ?? marked) is var itsOwn ? itsOwn.WithAlpha(itsOwn.A * tint.A) : tint;
            ink.Color = Shade(color);
            Bare(text.PoseOf(pieces[i]) * page).DrawText(pieces[i].Letters, 0, 0, ink);
        }
    }

    // Masks.

    /// <summary>Whether any mask lies over what is painted now.</summary>
    internal bool IsMasked => masks.Count > 0;

    /// <summary>Whether masks hide all of an area, so that nothing in it needs to be painted.</summary>
    internal bool Hides(Rect area) => masks.TryPeek(out var seen) && !area.Transform(place).Overlaps(seen);

    /// <summary>Shows what is painted until <see cref="Unmask"/> only inside an area, which may have rounded corners.</summary>
    public void Mask(Rect area, float radius = 0)
    {
        if (!OnlyCompares((area, radius))) Clip(EdgeOf(area), radius);
        masks.Push(Seen(area));
    }

    /// <summary>Ends the latest mask.</summary>
    public void Unmask()
    {
        pictures.Flush();
        masks.Pop();
        if (!OnlyCompares(masks.Count)) pictures.Canvas.Restore();
    }

    // The part of an area that the masks around it leave, in coordinates of the canvas.
    Rect Seen(Rect area)
    {
        var seen = area.Transform(place);
        return masks.TryPeek(out var outer) ? Rect.Between(Vector2.Max(seen.Min, outer.Min), Vector2.Min(seen.Max, outer.Max)) : seen;
    }

    SKCanvas Clip(SKRect edge, float radius)
    {
        var canvas = Bare(place);
        canvas.Save();
        rounded.SetRect(edge, radius, radius);
        canvas.ClipRoundRect(rounded, SKClipOperation.Intersect, true);
        return canvas;
    }

    // From the first to the last call on a canvas.

    /// <summary>Keeps what is painted, so that the next picture on the same canvas can be compared with it.</summary>
    internal Record? Record { get; init; }

    /// <summary>Paints only what lies below this graphic.</summary>
    internal Graphic? Last { get; init; }

    /// <summary>Whether all below <see cref="Last"/> is painted.</summary>
    internal bool HasEnded { get; private set; }

    /// <summary>Leads from pixels counted upwards from a lower left corner to those of a canvas of this height.</summary>
    internal static Matrix3x2 UpwardsFrom(float height) => new(1, 0, 0, -1, 0, height);

    /// <summary>Starts to paint on a canvas, to whose coordinates the view leads; without one what is painted is only compared.</summary>
    internal void Begin(SKCanvas? canvas, in Matrix3x2 view)
    {
        Record?.Begin(onlyCompares: canvas is null);
        if (canvas is not null)
        {
            pictures.Canvas = canvas;
            var matrix = canvas.TotalMatrix;
            surface = new(matrix.ScaleX, matrix.SkewY, matrix.SkewX, matrix.ScaleY, matrix.TransX, matrix.TransY);
        }
        Enter(view, Matrix3x2.Identity, 1);
    }

    /// <summary>Fills the whole canvas with one colour.</summary>
    internal void Clear(Color color)
    {
        if (!OnlyCompares(color)) pictures.Canvas.Clear(Shade(color));
    }

    /// <summary>Goes on in other coordinates, and ends what masks were left open.</summary>
    internal void Enter(in Matrix3x2 view, in Matrix3x2 world, float alpha)
    {
        while (masks.Count > 0) Unmask();
        this.view = view * surface;
        (World, Alpha) = (world, alpha);
    }

    /// <summary>Tells which graphic comes; answers whether it and all that follows is left out.</summary>
    internal bool EndsAt(Graphic graphic) => HasEnded |= graphic == Last;

    internal void End()
    {
        Enter(Matrix3x2.Identity, Matrix3x2.Identity, 1);
        Record?.End();
        if (Record is not { OnlyCompares: true }) Bare(surface);
    }

    /// <summary>Takes down a call, with all values that decide its look; answers whether nothing is to be painted.</summary>
    bool OnlyCompares<T>(T call) where T : unmanaged
    {
        if (Record is null) return HasEnded;
        Record.Add((place, Alpha, OnlyColor, call));
        return Record.OnlyCompares;
    }

    /// <summary>Whether anything is seen of an area. The picture of one without isn't even asked for, as it would be read for nothing.</summary>
    bool HasSize(Rect area) => area.Width * area.Height * place.GetDeterminant() != 0;

    /// <summary>The canvas, in other coordinates, for what is no picture: that lies above all pictures so far.</summary>
    SKCanvas Bare(in Matrix3x2 matrix)
    {
        pictures.Flush();
        pictures.Canvas.SetMatrix(new(matrix.M11, matrix.M21, matrix.M31, matrix.M12, matrix.M22, matrix.M32, 0, 0, 1));
        return pictures.Canvas;
    }

    SKColor Shade(Color color)
    {
        if (OnlyColor.A > 0 && color.A > 0) color = OnlyColor;
        return new(Byte(color.R), Byte(color.G), Byte(color.B), Byte(color.A * Alpha));

        static byte Byte(float part) => (byte)(Math.Clamp(part, 0, 1) * 255 + 0.5f);
    }

    // Beside the picture, in a wide window.

    /// <summary>Whether only that is painted which is seen beside the picture.</summary>
    internal bool IsBeside { get; init; }

    /// <summary>Whether the grounds are all that is painted now.</summary>
    internal bool OnlyGrounds { get; set; }

    /// <summary>Lets an area as wide as the picture reach to the window's edges; answers whether it is one.</summary>
    internal bool Widen(ref Rect area)
    {
        const float Near = 1;
        var (seen, window, picture) = (area.Transform(place).Move(-surface.Translation), Screen.Window, Screen.Size.X);
        if (place.M12 != 0 || seen.Width < picture - Near) return false;
        var left = seen.X < Near ? MathF.Max(seen.X - window.X, 0) / place.M11 : 0;
        var right = seen.Max.X > picture - Near ? MathF.Max(window.Max.X - seen.Max.X, 0) / place.M11 : 0;
        area = area with { X = area.X - left, Width = area.Width + left + right };
        return true;
    }
}
