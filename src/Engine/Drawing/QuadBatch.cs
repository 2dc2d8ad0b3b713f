using System.Runtime.InteropServices;
using SkiaSharp;

namespace Pelmora.Engine;

/// <summary>
/// Four-cornered pieces of one picture, each corner with its tint, collected to be drawn in one call. The drawing library's own
/// method copies them into a new object each time; calling what lies below it leaves no garbage.
/// </summary>
internal sealed unsafe partial class QuadBatch
{
    const int Capacity = 1024;
    static readonly ushort[] triangles = new ushort[Capacity * 6];
    SKPoint[] places = new SKPoint[64], pixels = new SKPoint[64];
    SKColor[] tints = new SKColor[64];
    int corners;

    static QuadBatch()
    {
        ReadOnlySpan<ushort> halves = [0, 1, 2, 0, 2, 3];
        for (var i = 0; i < triangles.Length; i++) triangles[i] = (ushort)(i / 6 * 4 + halves[i % 6]);
    }

    public bool IsEmpty => corners == 0;

    public bool IsFull => corners == Capacity * 4;

    /// <summary>Adds a corner: where it is drawn, which pixel of the picture lies there, and its tint.</summary>
    public void Add(Vector2 place, Vector2 pixel, SKColor tint)
    {
        if (corners == places.Length)
        {
            Array.Resize(ref places, corners * 2);
            Array.Resize(ref pixels, corners * 2);
            Array.Resize(ref tints, corners * 2);
        }
        places[corners] = new(place.X, place.Y);
        pixels[corners] = new(pixel.X, pixel.Y);
        tints[corners++] = tint;
    }

    /// <summary>Draws what was collected, filled by the paint's shader, and starts anew.</summary>
    public void Draw(SKCanvas canvas, SKPaint paint)
    {
        fixed (SKPoint* place = places, pixel = pixels)
        fixed (SKColor* tint = tints)
        fixed (ushort* triangle = triangles)
        {
            var copy = Copy(SKVertexMode.Triangles, corners, place, pixel, tint, corners / 4 * 6, triangle);
            Draw(canvas.Handle, copy, SKBlendMode.Modulate, paint.Handle);
            Release(copy);
        }
        corners = 0;
    }

    [LibraryImport("libSkiaSharp", EntryPoint = "sk_vertices_make_copy")]
    private static partial nint Copy(SKVertexMode mode, int count, SKPoint* places, SKPoint* pixels, SKColor* tints, int indexCount, ushort* indexes);

    [LibraryImport("libSkiaSharp", EntryPoint = "sk_canvas_draw_vertices")]
    private static partial void Draw(nint canvas, nint vertices, SKBlendMode mode, nint paint);

    [LibraryImport("libSkiaSharp", EntryPoint = "sk_vertices_unref")]
    private static partial void Release(nint vertices);
}
