namespace RizizeZUZ;

/// <summary>The cached files on the disk. Whatever touches them is for other threads than the main one.</summary>
sealed class CacheFolder(string folder)
{
    /// <summary>How the name of a file ends that isn't whole yet.</summary>
    public const string UnfinishedEnding = ".temp";

    static readonly ICustomLogger log = DebugLogPrefixer.Get(nameof(TovraCache));

    /// <summary>The finished files.</summary>
    public IEnumerable<FileInfo> GetFilesInCacheDirExcludingTemp() => GetFilesInCacheDir().Where(file => !IsUnfinished(file.Name));

    IEnumerable<FileInfo> GetFilesInCacheDir() => new DirectoryInfo(folder).EnumerateFiles("*", SearchOption.AllDirectories);

    /// <summary>Where the file of an address lies: always below the folder of the cache, whatever the address says.</summary>
    public string GetFullFilenameCachePath(Uri uri)
    {
        var path = Path.GetFullPath(FileNames.Here.PathOf(uri), folder);
        return path.StartsWith(folder + Path.DirectorySeparatorChar, StringComparison.Ordinal) && !IsUnfinished(path)
            ? path
            : throw new ArgumentException($"'{uri}' has no place in the cache", nameof(uri));
    }

    /// <summary>The file at a path, which counts as used from now on.</summary>
    public static FileInfo? Find(string path) => File.Exists(path) ? Touch(path) : null;

    /// <summary>Removes what the last download of a file has left behind.</summary>
    public static void DeletePrevious(string tempPath, string warning)
    {
        if (!File.Exists(tempPath)) return;
        log.LogWarning(warning);
        File.Delete(tempPath);
    }

    /// <summary>Puts a finished download in its place, at once; also after a power cut there is a whole file or none.</summary>
    public static FileInfo Keep(string tempPath, string path)
    {
        using (var file = File.OpenHandle(tempPath, access: FileAccess.ReadWrite)) RandomAccess.FlushToDisk(file);
        File.Move(tempPath, path, overwrite: true);
        return Touch(path);
    }

    public void EnsureCacheDirExists()
    {
        try
        {
            if (Directory.Exists(folder)) return;
            log.Log("cache directory does not exist, creating");
            Directory.CreateDirectory(folder);
            log.Log("cache directory created");
        }
        catch (Exception e)
        {
            log.Log(e, "CacheInitialize/ClearPersistentDir");
        }
    }

    /// <summary>How many bytes the files take, without those that are read-only.</summary>
    public Task<long> ComputeCacheSizeAsync() => Task.Run(() =>
    {
        var sum = 0L;
        try
        {
            foreach (var file in GetFilesInCacheDirExcludingTemp().Where(file => !file.IsReadOnly)) sum += file.Length;
        }
        catch (Exception e)
        {
            log.Log(e, "CacheInitialize/UsedBytes");
        }
        return sum;
    });

    /// <summary>Removes what downloads of the last run have left behind.</summary>
    public void DeleteTempFiles()
    {
        foreach (var file in GetFilesInCacheDir().Where(file => IsUnfinished(file.Name) && !file.IsReadOnly))
        {
            try
            {
                file.Delete();
            }
            catch (Exception e)
            {
                log.Log(e, "InitialTrim/temp");
                log.LogError("could not delete " + file.Name);
            }
        }
    }

    public void DeleteUnusedCacheDirectories()
    {
        try
        {
            log.LogVerbose($"deleted {DeleteEmptySubdirectories(folder)} unused directories in cache");
        }
        catch (Exception e)
        {
            log.Log(e, "DeleteUnusedCacheDirectories");
        }
    }

    static int DeleteEmptySubdirectories(string directoryPath)
    {
        var count = 0;
        foreach (var folder in Directory.GetDirectories(directoryPath))
        {
            count += DeleteEmptySubdirectories(folder);
            if (Directory.EnumerateFileSystemEntries(folder).Any()) continue;
            Directory.Delete(folder);
            count++;
        }
        return count;
    }

    // Trimming goes by the last access, which most file systems don't write down by themselves.
    static FileInfo Touch(string path)
    {
        File.SetLastAccessTimeUtc(path, App.Clock.GetUtcNow().UtcDateTime);
        var file = new FileInfo(path);
        file.Refresh();
        return file;
    }

    static bool IsUnfinished(string name) => name.EndsWith(UnfinishedEnding, StringComparison.OrdinalIgnoreCase);
}
