using SkiaSharp;

namespace Pelmora.Engine;

/// <summary>
/// The one thing through which everything is drawn. Coordinates are those of <see cref="World"/>, y upwards;
/// pieces of one texture that follow each other are drawn in one call.
/// </summary>
public sealed partial class Painter
{
    readonly QuadBatch batch = new();
    readonly StampBatch stamps = new();
    readonly SKPaint fill = new() { Color = SKColors.White };
    readonly SKPaint ink = new() { IsAntialias = true, StrokeJoin = SKStrokeJoin.Round };
    SKCanvas canvas = null!;
    Matrix3x2 surface, view, place;
    Texture? texture;
    Material? material;
    bool onProcessor;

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

    /// <summary>The one colour in which all is painted, as in a shadow; by default, wholly transparent, each thing has its own.</summary>
    public Color OnlyColor { get; set; }

    /// <summary>Leads from pixels counted upwards from a lower left corner to those of a canvas of this height.</summary>
    internal static Matrix3x2 UpwardsFrom(float height) => new(1, 0, 0, -1, 0, height);

    /// <summary>Keeps what is painted, so that the next picture on the same canvas can be compared with it.</summary>
    internal Record? Record { get; init; }

    /// <summary>Paints only what lies below this graphic.</summary>
    internal Graphic? Last { get; init; }

    /// <summary>Whether all below <see cref="Last"/> is painted.</summary>
    internal bool HasEnded { get; private set; }

    /// <summary>Tells which graphic comes; answers whether it and all that follows is left out.</summary>
    internal bool EndsAt(Graphic graphic) => HasEnded |= graphic == Last;

    /// <summary>Starts to paint on a canvas, to whose coordinates the view leads; without one what is painted is only compared.</summary>
    internal void Begin(SKCanvas? canvas, in Matrix3x2 view)
    {
        Record?.Begin(onlyCompares: canvas is null);
        if (canvas is not null)
        {
            this.canvas = canvas;
            onProcessor = canvas.Context is null;
            var matrix = canvas.TotalMatrix;
            surface = new(matrix.ScaleX, matrix.SkewY, matrix.SkewX, matrix.ScaleY, matrix.TransX, matrix.TransY);
        }
        Enter(view, Matrix3x2.Identity, 1);
    }

    /// <summary>Fills the whole canvas with one colour.</summary>
    internal void Clear(Color color)
    {
        if (!OnlyCompares(color)) canvas.Clear(Shade(color));
    }

    /// <summary>Goes on in other coordinates, and ends what masks were left open.</summary>
    internal void Enter(in Matrix3x2 view, in Matrix3x2 world, float alpha)
    {
        while (masks.Count > 0) Unmask();
        this.view = view * surface;
        (World, Alpha) = (world, alpha);
    }

    internal void End()
    {
        Enter(Matrix3x2.Identity, Matrix3x2.Identity, 1);
        Record?.End();
        if (Record is { OnlyCompares: true }) return;
        Flush();
        Use(surface);
    }

    /// <summary>Takes down a call, with all values that decide its look; answers whether nothing is to be painted.</summary>
    bool OnlyCompares<T>(T call) where T : unmanaged
    {
        if (Record is null) return HasEnded;
        Record.Add((place, Alpha, OnlyColor, call));
        return Record.OnlyCompares;
    }

    void Flush()
    {
        if (batch.IsEmpty && stamps.IsEmpty) return;
        canvas.ResetMatrix();
        if (!stamps.IsEmpty)
        {
            stamps.Draw(canvas, texture!, fill);
            return;
        }
        fill.IsDither = texture is null; // so that a large gradient shows no bands
        fill.Shader = texture is null ? null : material?.Over(texture) ?? texture.Shader;
        batch.Draw(canvas, fill);
    }

    void Use(in Matrix3x2 matrix) =>
        canvas.SetMatrix(new(matrix.M11, matrix.M21, matrix.M31, matrix.M12, matrix.M22, matrix.M32, 0, 0, 1));

    SKColor Shade(Color color)
    {
        if (OnlyColor.A > 0 && color.A > 0) color = OnlyColor;
        return new(Byte(color.R), Byte(color.G), Byte(color.B), Byte(color.A * Alpha));
    }

    static byte Byte(float part) => (byte)(Math.Clamp(part, 0, 1) * 255 + 0.5f);
}
