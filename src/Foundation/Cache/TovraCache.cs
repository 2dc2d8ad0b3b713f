namespace RizizeZUZ;

/// <summary>
/// Downloaded pictures and videos, kept across starts in files named by the path of their address. Files named by their digest
/// are verified. For the main thread; the work on files runs elsewhere.
/// </summary>
public static class TovraCache
{
    static readonly ICustomLogger log = DebugLogPrefixer.Get(nameof(TovraCache));

    /// <summary>Names of the files whose digest was found right in this run.</summary>
    static readonly HashSet<string> VerifiedHashes = [];

    /// <summary>The downloads that run, by the address as it was asked for.</summary>
    static readonly Dictionary<string, Task<FileInfo>> DownloadsInProgress = [];

    // Different addresses can share a file, on some systems even if they differ in upper and lower case.
    static readonly HashSet<string> PathsInProgress = new(StringComparer.OrdinalIgnoreCase);

    // One trimming at a time: two would count the same files as removed.
    static SemaphoreSlim trimming = new(1);
    static Task? initialization;
    static long maximumSizeBytes = -1;

    static TovraCache() => App.OnReset(() =>
    {
        (initialization, maximumSizeBytes, UsedBytes, trimming) = (null, -1, 0, new(1));
        VerifiedHashes.Clear();
        DownloadsInProgress.Clear();
        PathsInProgress.Clear();
    });

    static CacheFolder Folder => new(Path.GetFullPath(Path.Combine(Storage.Folder, "__cache")));

    // Downloads.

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
        if (DownloadsInProgress.TryGetValue(url, out var download)) log.LogVerbose($"already downloading '{url}'");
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
        log.LogWarning($"'{file.Name}' ({file.Length} bytes) might be a corrupt texture, removing it and trying again");
        await Remove(file);
        texture = await DownloadTextureAsync(url, allowRetryOnCorruption: false);
        log.Log($"Retry of corrupt texture '{file.Name}' successful");
        return texture;
    }

    static Texture? Decode(FileInfo file)
    {
        using var stream = file.OpenRead();
        return Texture.Decode(stream, file.Name);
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
        var path = Folder.GetFullFilenameCachePath(uri);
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
        if (await Task.Run(() => CacheFolder.Find(path)) is { } cached)
        {
            log.LogVerbose($"{name} found in cache, {cached.Length} bytes");
            return cached;
        }
        log.Log($"downloading {name} from {uri}");
        var (start, exit) = (Time.SinceStart, App.Exit);
        var file = await Task.Run(async () =>
        {
            var tempPath = path + CacheFolder.UnfinishedEnding;
            CacheFolder.DeletePrevious(tempPath, $"deleting previous temporary file '{tempPath}'");
            using (var sink = new FileSink(tempPath)) await Fetch(uri, sink, exit);
            return CacheFolder.Keep(tempPath, path);
        });
        log.Log($"downloaded '{file.Name}' ({file.Length} bytes, {Time.SinceStart - start:F2} s)");
        await Count(file, name);
        return file;
    }

    static async Task<FileInfo> DownloadWithHashAsync(Uri uri, string path, Sha256Hash hash)
    {
        var serverFilename = uri.Segments[^1];
        var diskFilename = $"{hash}.{Path.GetExtension(serverFilename).Trim('.', '/')}";
        if (await Task.Run(() => CacheFolder.Find(path)) is { } cached)
        {
            if (VerifiedHashes.Contains(diskFilename) || await Task.Run(() => Sha256Hash.CreateFromFile(path)) == hash)
            {
                VerifiedHashes.Add(diskFilename);
                log.LogVerbose($"found {serverFilename} in cache");
                return cached;
            }
            log.LogWarning($"file '{serverFilename}' failed hash verification!");
            await Remove(cached);
        }
        log.Log("DL: " + serverFilename);
        var (start, exit) = (Time.SinceStart, App.Exit);
        var file = await Task.Run(async () =>
        {
            var tempPath = path + CacheFolder.UnfinishedEnding;
            CacheFolder.DeletePrevious(tempPath, $"found temp file for {diskFilename}; deleting it");
            using (var sink = await DownloadHandlerFileHash.CreateAsync(tempPath, 1024))
            {
                await Fetch(uri, sink, exit);
                if (sink.Hash != hash) log.LogWarning($"'{serverFilename}' streamed hash {sink.Hash} does not match expected {hash}");
            }
            var stored = Sha256Hash.CreateFromFile(tempPath);
            if (stored == hash) return CacheFolder.Keep(tempPath, path);
            File.Delete(tempPath);
            throw new InvalidDataException($"'{serverFilename}' download failed: on-disk hash of {stored} does not match expected hash of {hash}");
        });
        log.Log($"downloaded {serverFilename} {file.Length} bytes {Time.SinceStart - start:F2}s");
        VerifiedHashes.Add(diskFilename);
        await Count(file, diskFilename);
        return file;
    }

    static Task Fetch(Uri uri, WebSink sink, CancellationToken exit) => new HttpRequestMessage(HttpMethod.Get, uri).SendWebRequestAsync(sink, exit);

    // Room.

    /// <summary>How many bytes the cached files take, without those that are read-only.</summary>
    public static long UsedBytes { get; private set; }

    /// <summary>How many bytes are left below the maximum; without a maximum there is no end of them.</summary>
    public static long FreeBytes => maximumSizeBytes <= 0 ? long.MaxValue : Math.Max(0, maximumSizeBytes - UsedBytes);

    /// <summary>Sets how many bytes the cached files may take, 0 or less for any amount, and begins to remove what is too much.</summary>
    public static void SetMaximumSizeBytes(long sizeBytes)
    {
        ThreadDetect.ThrowIfNotMainThread();
        sizeBytes = Math.Max(-1, sizeBytes);
        if (sizeBytes == maximumSizeBytes) return;
        maximumSizeBytes = sizeBytes;
        log.LogVerbose($"maximum cache size set to {sizeBytes} bytes");
        TrimFireAndForget();
    }

    /// <summary>Clears up after the last run, once; whoever comes meanwhile waits for it.</summary>
    static Task InitializeIfNeededAsync() =>
        initialization ??= App.Running ? Initialize() : throw new OperationCanceledException("Application is not playing");

    static async Task Initialize()
    {
        var folder = Folder;
        await Task.Run(folder.EnsureCacheDirExists);
        UsedBytes = await folder.ComputeCacheSizeAsync();
        try
        {
            await Task.Run(folder.DeleteTempFiles);
            await Erase();
            log.Log(maximumSizeBytes <= 0
                ? $"initialized, {UsedBytes} bytes used, no maximum size set"
                : $"initialized, {(float)UsedBytes / maximumSizeBytes * 100:F2}% used, {FreeBytes} bytes free");
            await Task.Run(folder.DeleteUnusedCacheDirectories);
        }
        catch (Exception e)
        {
            log.Log(e, "CacheInitialize");
        }
    }

    /// <summary>Counts a new file and makes room for it.</summary>
    static async Task Count(FileInfo file, string name)
    {
        UsedBytes += file.Length;
        if (FreeBytes > 0 || file.Length >= maximumSizeBytes) return;
        await Erase();
        if (!File.Exists(file.FullName))
            throw new FileNotFoundException("oops, deleted a file that was just downloaded. Cache bug, maybe cache is too small", name);
    }

    static Task Remove(FileInfo file)
    {
        UsedBytes = Math.Max(0, UsedBytes - file.Length);
        return Task.Run(file.Delete);
    }

    static async void TrimFireAndForget()
    {
        try
        {
            await InitializeIfNeededAsync();
            await Erase();
        }
        catch (Exception e)
        {
            log.Log(e, nameof(TrimFireAndForget));
        }
    }

    /// <summary>Removes the files that were not used for the longest time until there is room again.</summary>
    static async Task Erase()
    {
        await trimming.WaitAsync();
        try
        {
            if (maximumSizeBytes <= 0) log.LogVerbose("no maximum size set, not trimming cache");
            else if (App.Running && FreeBytes == 0) await EraseLeastRecentlyUsed();
        }
        catch (Exception e)
        {
            log.Log(e, "CacheTrim");
        }
        finally
        {
            trimming.Release();
        }
    }

    static async Task EraseLeastRecentlyUsed()
    {
        log.LogVerbose($"{UsedBytes} exceeds {maximumSizeBytes} byte maximum, trimming");
        var folder = Folder;
        var files = await Task.Run(() => folder.GetFilesInCacheDirExcludingTemp().OrderBy(file => file.LastAccessTimeUtc).ToList());
        List<FileInfo> erased = [];
        foreach (var file in files)
        {
            if (FreeBytes > 0) break;
            if (file.IsReadOnly)
            {
                log.LogError("found read-only file in cache: " + file.Name);
                continue;
            }
            var age = App.Clock.GetUtcNow() - file.LastAccessTimeUtc;
            log.LogVerbose($"erasing '{file.Name}', last used {(age.TotalDays < 1 ? $"{age.TotalMinutes:F2} minutes" : $"{age.TotalDays:F2} days")} ago");
            UsedBytes = Math.Max(0, UsedBytes - file.Length);
            VerifiedHashes.Remove(file.Name);
            erased.Add(file);
        }
        await Task.Run(() => erased.ForEach(file => file.Delete()));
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
