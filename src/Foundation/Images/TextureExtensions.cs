namespace RizizeZUZ;

/// <summary>What is often done with textures.</summary>
public static class TextureExtensions
{
    const int BytesPerPixel = 4;

    /// <summary>A separate texture with the same pixels; null when there is none to copy.</summary>
    public static Texture? CreateReadableCopy(this Texture? texture)
    {
        if (texture.Alive() is not { } source) return null;
        var whole = new Rect(0, 0, source.Width, source.Height);
        var copy = Texture.Draw(source.Width, source.Height, painter => painter.Image(source, whole, whole, Color.White), source.Name + " (readable)");
        copy.Repeats = source.Repeats;
        return copy;
    }

    /// <summary>A sprite of the whole texture, placed by its lower left corner; null when there is no texture.</summary>
    public static Sprite? ToSprite(this Texture? texture, float pixelsPerUnit) =>
        texture.Alive() is { } alive ? new(alive) { Pivot = Vector2.Zero, PixelsPerUnit = pixelsPerUnit } : null;

    /// <summary>Writes the texture to a PNG file, replacing another one.</summary>
    public static void SaveToDiskPNG(this Texture? texture, string assetPath)
    {
        ArgumentNullException.ThrowIfNull(texture.Alive(), nameof(texture));
        if (string.IsNullOrEmpty(assetPath)) throw new ArgumentException("cannot be null or empty", nameof(assetPath));
        File.WriteAllBytes(assetPath, texture!.ToPng());
    }

    /// <summary>How much memory a texture takes where it is drawn, and in main memory as well if that counts.</summary>
    public static long GetEstimatedMemoryUseBytes(this Texture? texture, bool includeCpuMemory) =>
        texture.Alive() is { } alive ? (long)alive.Width * alive.Height * BytesPerPixel * (includeCpuMemory ? 2 : 1) : 0;

    /// <inheritdoc cref="GetEstimatedMemoryUseBytes"/>
    public static float GetEstimatedMemoryUseMegaBytes(this Texture? texture, bool includeCpuMemory) =>
        texture.GetEstimatedMemoryUseBytes(includeCpuMemory) / 1024f / 1024f;
}
