namespace RizizeZUZ;

public static partial class TovraCache
{
    /// <summary>
    /// The picture at an address, decoded for this caller alone. If a file can't be read as a picture it may be downloaded once
    /// more; one that is named by its digest is what it should be and fails at once.
    /// </summary>
    public static async Task<Texture> DownloadTextureAsync(string url, bool allowRetryOnCorruption)
    {
        var file = await DownloadAsync(url);
        if (await Task.Run(() => Decode(file)) is { } texture) return texture;
        var corrupt = new CorruptTextureException(file, url);
        if (corrupt.HasHash || !allowRetryOnCorruption || !File.Exists(file.FullName)) throw corrupt;
        Logger.LogWarning($"'{file.Name}' ({file.Length} bytes) might be a corrupt texture, removing it and trying again");
        await Remove(file);
        texture = await DownloadTextureAsync(url, allowRetryOnCorruption: false);
        Logger.Log($"Retry of corrupt texture '{file.Name}' successful");
        return texture;
    }

    static Texture? Decode(FileInfo file)
    {
        using var stream = file.OpenRead();
        return Texture.Decode(stream, file.Name);
    }

    /// <summary>A cached file is no picture.</summary>
    public sealed class CorruptTextureException(FileInfo info, string url)
        : Exception($"could not create texture from '{url}' with {info.Length} bytes")
    {
        /// <summary>The address that was asked for.</summary>
        public string URL { get; } = url;

        /// <summary>The cached file.</summary>
        public FileInfo Info { get; } = info;

        /// <summary>Whether the file is named by its digest.</summary>
        public bool HasHash { get; } = Sha256Hash.IsHash(Path.GetFileNameWithoutExtension(info.Name), out _);
    }
}
