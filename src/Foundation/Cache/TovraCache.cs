namespace RizizeZUZ;

/// <summary>
/// Downloaded pictures and videos, kept across starts in files named by the path of their address. Files named by their digest
/// are verified. For the main thread; the work on files runs elsewhere.
/// </summary>
public static partial class TovraCache
{
    static readonly ICustomLogger Logger = DebugLogPrefixer.Get(nameof(TovraCache));

    static Task? initialization;
    static long maximumSizeBytes = -1;

    static TovraCache() => App.OnReset(Reset);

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
        Logger.LogVerbose($"maximum cache size set to {sizeBytes} bytes");
        TrimFireAndForget();
    }

    /// <summary>Clears up after the last run, once; whoever comes meanwhile waits for it.</summary>
    static Task InitializeIfNeededAsync() =>
        initialization ??= App.Running ? Initialize() : throw new OperationCanceledException("Application is not playing");

    static async Task Initialize()
    {
        UsedBytes = await ComputeCacheSizeAsync();
        try
        {
            await Task.Run(DeleteTempFiles);
            await Erase();
            Logger.Log(maximumSizeBytes <= 0
                ? $"initialized, {UsedBytes} bytes used, no maximum size set"
                : $"initialized, {(float)UsedBytes / maximumSizeBytes * 100:F2}% used, {FreeBytes} bytes free");
            await Task.Run(DeleteUnusedCacheDirectories);
        }
        catch (Exception e)
        {
            Logger.Log(e, "CacheInitialize");
        }
    }

    /// <summary>Counts a new file and makes room for it.</summary>
    static async Task Count(FileInfo file, string name)
    {
        UsedBytes += file.Length;
        if (FreeBytes > 0 || file.Length >= maximumSizeBytes) return;
        await Trim();
        if (!File.Exists(file.FullName))
            throw new FileNotFoundException("oops, deleted a file that was just downloaded. Cache bug, maybe cache is too small", name);
    }

    static Task Remove(FileInfo file)
    {
        UsedBytes = Math.Max(0, UsedBytes - file.Length);
        return Task.Run(file.Delete);
    }

    static void Reset()
    {
        (initialization, maximumSizeBytes, UsedBytes, trimming) = (null, -1, 0, new(1));
        VerifiedHashes.Clear();
        DownloadsInProgress.Clear();
        PathsInProgress.Clear();
    }
}
