/*
 * Does the cache's work on the disk: mapping an address to a path, storing and finding files,
 * measuring them and clearing leftovers. A download is written to its final path plus the
 * unfinished ending; DeletePrevious clears that spot beforehand, and Keep then moves the file into
 * place. Find and Keep stamp the access time through Touch, and trimming deletes in the order of
 * that time. Methods that return no task block the calling thread.
 */
namespace RizizeZUZ;

public static partial class TovraCache
{
    const string UnfinishedEnding = ".temp";

    static string GetCacheDirPath() => Path.GetFullPath(Path.Combine(Storage.Folder, "__cache"));

    /// <summary>Where the file of an address lies: always below the folder of the cache, whatever the address says.</summary>
    internal static string GetFullFilenameCachePath(Uri uri)
    {
        var folder = GetCacheDirPath();
        var path = Path.GetFullPath(FileNames.Here.PathOf(uri), folder);
        // GetFullPath has already resolved any '..', so the test sees the real target. The
        // separator belongs to the prefix because '/data/__cache2/a.png' also begins with
        // '/data/__cache'. A path with the unfinished ending is refused, since DeleteTempFiles
        // would take such a file for a leftover.
        return path.StartsWith(folder + Path.DirectorySeparatorChar, StringComparison.Ordinal) && !IsUnfinished(path)
            ? path
            : throw new ArgumentException($"'{uri}' has no place in the cache", nameof(uri));
    }

    static bool IsUnfinished(string name) => name.EndsWith(UnfinishedEnding, StringComparison.OrdinalIgnoreCase);

    static Task<FileInfo?> Find(string path) => Task.Run(() => File.Exists(path) ? Touch(path) : null);

    static void DeletePrevious(string tempPath, string warning)
    {
        if (!File.Exists(tempPath)) return;
        Logger.LogWarning(warning);
        File.Delete(tempPath);
    }

    /// <summary>Puts a finished download in its place, at once; also after a power cut there is a whole file or none.</summary>
    static FileInfo Keep(string tempPath, string path)
    {
        // The flush has to come before the move, or the final name could point to bytes that are
        // not on the disk yet.
        using (var file = File.OpenHandle(tempPath, access: FileAccess.ReadWrite)) RandomAccess.FlushToDisk(file);
        File.Move(tempPath, path, overwrite: true);
        return Touch(path);
    }

    // Trimming goes by the last access, which most file systems don't write down by themselves.
    static FileInfo Touch(string path)
    {
        File.SetLastAccessTimeUtc(path, App.Clock.GetUtcNow().UtcDateTime);
        var file = new FileInfo(path);
        file.Refresh();
        return file;
    }

    static void EnsureCacheDirExists()
    {
        try
        {
            if (Directory.Exists(GetCacheDirPath())) return;
            Logger.Log("cache directory does not exist, creating");
            Directory.CreateDirectory(GetCacheDirPath());
            Logger.Log("cache directory created");
        }
        catch (Exception e)
        {
            Logger.Log(e, "CacheInitialize/ClearPersistentDir");
        }
    }

    static IEnumerable<FileInfo> GetFilesInCacheDir() => new DirectoryInfo(GetCacheDirPath()).EnumerateFiles("*", SearchOption.AllDirectories);

    static IEnumerable<FileInfo> GetFilesInCacheDirExcludingTemp() => GetFilesInCacheDir().Where(file => !IsUnfinished(file.Name));

    static async Task<long> ComputeCacheSizeAsync()
    {
        var sum = 0L;
        try
        {
            await Task.Run(() =>
            {
                EnsureCacheDirExists();
                // Read-only files don't count because trimming skips them. If the walk fails, the
                // sum reached so far is returned.
                foreach (var file in GetFilesInCacheDirExcludingTemp().Where(file => !file.IsReadOnly)) sum += file.Length;
            });
        }
        catch (Exception e)
        {
            Logger.Log(e, "CacheInitialize/UsedBytes");
        }
        return sum;
    }

    /// <summary>Removes what downloads of the last run have left behind.</summary>
    static void DeleteTempFiles()
    {
        // Goes by the name alone and can't tell a leftover from a running download, so it must not
        // run while one is being written. Each deletion has its own try, so one failure doesn't
        // stop the rest.
        foreach (var file in GetFilesInCacheDir().Where(file => IsUnfinished(file.Name) && !file.IsReadOnly))
        {
            try
            {
                file.Delete();
            }
            catch (Exception e)
            {
                Logger.Log(e, "InitialTrim/temp");
                Logger.LogError("could not delete " + file.Name);
            }
        }
    }

    static void DeleteUnusedCacheDirectories()
    {
        try
        {
            Logger.LogVerbose($"deleted {DeleteEmptySubdirectories(GetCacheDirPath())} unused directories in cache");
        }
        catch (Exception e)
        {
            Logger.Log(e, "DeleteUnusedCacheDirectories");
        }
    }

    /// <summary>
    /// Works from the deepest folder upwards, so a folder that held only empty folders is empty
    /// itself when its turn comes: for a/b/c without files it deletes c, b and a and returns 3. The
    /// starting folder stays.
    /// </summary>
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
}
