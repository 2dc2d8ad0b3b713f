/*
 * Makes room in the cache by deleting the files with the oldest access time. TrimFireAndForget
 * starts Trim without making its caller wait; Trim initializes the cache and calls Erase, which
 * admits one run at a time and goes on to EraseLeastRecentlyUsed only if a maximum is set and no
 * free bytes remain. Failures while erasing are logged, not thrown.
 */
namespace RizizeZUZ;

public static partial class TovraCache
{
    // One trimming at a time: two would count the same files as removed.
    static SemaphoreSlim trimming = new(1);

    /// <summary>
    /// A caller can't catch what escapes an async void method, so exceptions have to end here.
    /// </summary>
    static async void TrimFireAndForget()
    {
        try
        {
            await Trim();
        }
        catch (Exception e)
        {
            Logger.Log(e, nameof(TrimFireAndForget));
        }
    }

    static async Task Trim()
    {
        await InitializeIfNeededAsync();
        await Erase();
    }

    /// <summary>Removes the files that were not used for the longest time until there is room again.</summary>
    static async Task Erase()
    {
        await trimming.WaitAsync();
        try
        {
            if (maximumSizeBytes <= 0) Logger.LogVerbose("no maximum size set, not trimming cache");
            else if (App.Running && FreeBytes == 0) await EraseLeastRecentlyUsed();
        }
        catch (Exception e)
        {
            Logger.Log(e, "CacheTrim");
        }
        finally
        {
            trimming.Release();
        }
    }

    static async Task EraseLeastRecentlyUsed()
    {
        Logger.LogVerbose($"{UsedBytes} exceeds {maximumSizeBytes} byte maximum, trimming");
        // ToList makes the walk and the sort run inside the worker task instead of in the loop
        // below.
        var files = await Task.Run(() => GetFilesInCacheDirExcludingTemp().OrderBy(file => file.LastAccessTimeUtc).ToList());
        List<FileInfo> erased = [];
        foreach (var file in files)
        {
            if (FreeBytes > 0) break;
            if (file.IsReadOnly)
            {
                Logger.LogError("found read-only file in cache: " + file.Name);
                continue;
            }
            var age = App.Clock.GetUtcNow() - file.LastAccessTimeUtc;
            Logger.LogVerbose($"erasing '{file.Name}', last used {(age.TotalDays < 1 ? $"{age.TotalMinutes:F2} minutes" : $"{age.TotalDays:F2} days")} ago");
            // Stops at zero: with 10 bytes counted, a file of 25 leaves 0. The deletions follow
            // together after the loop.
            UsedBytes = Math.Max(0, UsedBytes - file.Length);
            VerifiedHashes.Remove(file.Name);
            erased.Add(file);
        }
        await Task.Run(() => erased.ForEach(file => file.Delete()));
    }
}
