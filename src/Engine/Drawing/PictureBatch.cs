using SkiaSharp;

namespace Pelmora.Engine;

/// <summary>
/// Pieces of pictures on their way to a canvas, each drawn in the cheapest way in which it looks right. Those of one picture that
/// follow each other are drawn in one call.
/// </summary>
internal sealed class PictureBatch
{
    readonly QuadBatch quads = new();
    readonly StampBatch stamps = new();
    readonly SKPaint fill = new() { Color = SKColors.White };
    Texture? texture;
    Material? material;
    PixelCopy? pixels;

    /// <summary>Where the pieces are drawn. Whatever else is drawn there comes after a <see cref="Flush"/>.</summary>
    public SKCanvas Canvas
    {
        get;
        set
        {
            field = value;
            Card = value.Context as GRContext;
        }
    } = null!;

    /// <summary>The graphics card that draws; none where the processor does.</summary>
    public GRContext? Card { get; private set; }

    /// <summary>Makes ready for pieces of a picture, or of plain colours without one; answers whether there is anything to draw.</summary>
    public bool Begin(Texture? texture, Material? material = null)
    {
        if (texture != this.texture || material != this.material) Flush();
        (this.texture, this.material) = (texture, material);
        // What a material makes of the pixels may outlive the frame, and only those in memory can be given back at any time.
        pixels = texture?.PixelsFor(material is null ? Card : null);
        return texture is null || pixels is not null;
    }

    /// <summary>Adds a whole patch.</summary>
    public void Add(in Patch patch, SKColor shade)
    {
        if (patch.IsTurned && texture!.HasHardEdge) AddSoftly(patch, shade);
        else if (material is not null || texture!.RepeatsAtAll || patch.Unstretched is not { } turn) AddQuad(patch, shade, shade);
        else if (shade == SKColors.White && IsOnPixels(turn)) Copy(patch, turn);
        else AddStamp(patch, turn, shade);
    }

    /// <summary>Adds a whole patch with one shade at its lower edge that runs into another at the upper one.</summary>
    public void AddQuad(in Patch patch, SKColor below, SKColor above) =>
        AddQuad(patch, Vector2.Zero, Vector2.UnitX, Vector2.One, Vector2.UnitY, below, above);

    /// <summary>Draws what was added.</summary>
    public void Flush()
    {
        if (quads.IsEmpty && stamps.IsEmpty) return;
        Canvas.ResetMatrix();
        if (!stamps.IsEmpty)
        {
            stamps.Draw(Canvas, pixels!.Image, fill);
            return;
        }
        fill.IsDither = texture is null; // so that a large gradient shows no bands
        fill.Shader = texture is null ? null : material?.Over(texture, pixels!) ?? texture.Fill(pixels!);
        quads.Draw(Canvas, fill);
    }

    /// <summary>Adds what lies between four points of a patch; the last two can have a shade of their own.</summary>
    void AddQuad(in Patch patch, Vector2 a, Vector2 b, Vector2 c, Vector2 d, SKColor shade, SKColor other)
    {
        if (quads.IsFull || !stamps.IsEmpty) Flush();
        quads.Add(patch.Place(a), patch.Pixel(a), shade);
        quads.Add(patch.Place(b), patch.Pixel(b), shade);
        quads.Add(patch.Place(c), patch.Pixel(c), other);
        quads.Add(patch.Place(d), patch.Pixel(d), other);
    }

    /// <summary>A turned picture whose colours reach its edges would show steps there: let it fade out over one pixel.</summary>
    void AddSoftly(in Patch patch, SKColor shade)
    {
        var half = new Vector2(0.5f) / patch.Seen;
        ReadOnlySpan<Vector2> inner = [half, new(1 - half.X, half.Y), Vector2.One - half, new(half.X, 1 - half.Y)];
        ReadOnlySpan<Vector2> outer = [-half, new(1 + half.X, -half.Y), Vector2.One + half, new(-half.X, 1 + half.Y)];
        AddQuad(patch, inner[0], inner[1], inner[2], inner[3], shade, shade);
        for (var side = 0; side < 4; side++)
        {
            var next = (side + 1) % 4;
            AddQuad(patch, inner[side], inner[next], outer[next], outer[side], shade, shade.WithAlpha(0));
        }
    }

    void AddStamp(in Patch patch, SKRotationScaleMatrix turn, SKColor shade)
    {
        if (!quads.IsEmpty) Flush();
        stamps.Add(Pixels(patch), turn, shade);
    }

    /// <summary>For the processor, also behind software OpenGL, copying pixels is several times faster than looking each up in the picture.</summary>
    void Copy(in Patch patch, in SKRotationScaleMatrix turn)
    {
        Flush();
        Canvas.ResetMatrix();
        var part = Pixels(patch);
        Canvas.DrawImage(pixels!.Image, part, SKRect.Create(MathF.Round(turn.TX), MathF.Round(turn.TY), part.Width, part.Height), SKSamplingOptions.Default);
    }

    static SKRect Pixels(in Patch patch)
    {
        var (from, to) = (patch.Pixel(Vector2.UnitY), patch.Pixel(Vector2.UnitX));
        return new(from.X, from.Y, to.X, to.Y);
    }

    /// <summary>Whether each pixel of the picture falls on one of the canvas.</summary>
    static bool IsOnPixels(in SKRotationScaleMatrix turn) =>
        MathF.Abs(turn.SCos - 1) < 1e-5f && MathF.Abs(turn.SSin) < 1e-5f && IsWhole(turn.TX) && IsWhole(turn.TY);

    static bool IsWhole(float number) => MathF.Abs(number - MathF.Round(number)) < 0.01f;
}
