namespace RizizeZUZ;

public static partial class TovraCache
{
    /// <summary>Names of the files whose digest was found right in this run.</summary>
    static readonly HashSet<string> VerifiedHashes = [];

    /// <summary>The downloads that run, by the address as it was asked for.</summary>
    static readonly Dictionary<string, Task<FileInfo>> DownloadsInProgress = [];

    // Different addresses can share a file, on some systems even if they differ in upper and lower case.
    static readonly HashSet<string> PathsInProgress = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>
    /// The file of an http or https address, from the cache or else downloaded; who asks for the same address meanwhile shares the
    /// download. Addresses with the same path share a file. The file may be removed when others need the room.
    /// </summary>
    public static async Task<FileInfo> DownloadAsync(string url)
    {
        ThreadDetect.ThrowIfNotMainThread();
        ArgumentNullException.ThrowIfNull(url);
        await InitializeIfNeededAsync();
        var uri = ValidateUrl(url, out var fileNameWithoutExtension);
        if (DownloadsInProgress.TryGetValue(url, out var download)) Logger.LogVerbose($"already downloading '{url}'");
        else DownloadsInProgress.Add(url, download = DownloadAlone(uri, Sha256Hash.IsHash(fileNameWithoutExtension, out var hash) ? hash : null));
        try
        {
            return await download;
        }
        finally
        {
            // Another one who waited for it may have begun a new download already.
            if (DownloadsInProgress.GetValueOrDefault(url) == download) DownloadsInProgress.Remove(url);
        }
    }

    static Uri ValidateUrl(string url, out string fileNameWithoutExtension)
    {
        var uri = new Uri(url, UriKind.Absolute);
        if (uri.Scheme is not ("http" or "https")) throw new ArgumentException($"'{url}' is no web address", nameof(url));
        fileNameWithoutExtension = Path.GetFileNameWithoutExtension(uri.Segments[^1]);
        return fileNameWithoutExtension != "" ? uri : throw new ArgumentException("filename without extension is null or empty", nameof(url));
    }

    /// <summary>Finds or fetches a file as soon as nobody else works on it.</summary>
    static async Task<FileInfo> DownloadAlone(Uri uri, Sha256Hash? hash)
    {
        var path = GetFullFilenameCachePath(uri);
        while (!PathsInProgress.Add(path)) await Task.Yield();
        try
        {
            return hash is null ? await DownloadWithoutHashAsync(uri, path) : await DownloadWithHashAsync(uri, path, hash);
        }
        finally
        {
            PathsInProgress.Remove(path);
        }
    }

    static async Task<FileInfo> DownloadWithoutHashAsync(Uri uri, string path)
    {
        var name = uri.Segments[^1];
        if (await Find(path) is { } cached)
        {
            Logger.LogVerbose($"{name} found in cache, {cached.Length} bytes");
            return cached;
        }
        Logger.Log($"downloading {name} from {uri}");
        var start = Time.SinceStart;
        var file = await Task.Run(async () =>
        {
            var tempPath = path + UnfinishedEnding;
            DeletePrevious(tempPath, $"deleting previous temporary file '{tempPath}'");
            using (var sink = new FileSink(tempPath)) await Fetch(uri, sink);
            return Keep(tempPath, path);
        });
        Logger.Log($"downloaded '{file.Name}' ({file.Length} bytes, {Time.SinceStart - start:F2} s)");
        await Count(file, name);
        return file;
    }

    static async Task<FileInfo> DownloadWithHashAsync(Uri uri, string path, Sha256Hash hash)
    {
        var serverFilename = uri.Segments[^1];
        var diskFilename = $"{hash}.{Path.GetExtension(serverFilename).Trim('.', '/')}";
        if (await Find(path) is { } cached)
        {
            if (VerifiedHashes.Contains(diskFilename) || await Task.Run(() => Sha256Hash.CreateFromFile(path)) == hash)
            {
                VerifiedHashes.Add(diskFilename);
                Logger.LogVerbose($"found {serverFilename} in cache");
                return cached;
            }
            Logger.LogWarning($"file '{serverFilename}' failed hash verification!");
            await Remove(cached);
        }
        Logger.Log("DL: " + serverFilename);
        var start = Time.SinceStart;
        var file = await Task.Run(async () =>
        {
            var tempPath = path + UnfinishedEnding;
            DeletePrevious(tempPath, $"found temp file for {diskFilename}; deleting it");
            using (var sink = await DownloadHandlerFileHash.CreateAsync(tempPath, 1024))
            {
                await Fetch(uri, sink);
                if (sink.Hash != hash) Logger.LogWarning($"'{serverFilename}' streamed hash {sink.Hash} does not match expected {hash}");
            }
            var stored = Sha256Hash.CreateFromFile(tempPath);
            if (stored == hash) return Keep(tempPath, path);
            File.Delete(tempPath);
            throw new InvalidDataException($"'{serverFilename}' download failed: on-disk hash of {stored} does not match expected hash of {hash}");
        });
        Logger.Log($"downloaded {serverFilename} {file.Length} bytes {Time.SinceStart - start:F2}s");
        VerifiedHashes.Add(diskFilename);
        await Count(file, diskFilename);
        return file;
    }

    static Task Fetch(Uri uri, WebSink sink) => new HttpRequestMessage(HttpMethod.Get, uri).SendWebRequestAsync(sink, App.Exit);
}
