using System.Security.Cryptography;

namespace Foundation.Tests;

/// <summary>The application with a server of its own and a folder that can outlive it.</summary>
sealed class CacheRun : IDisposable
{
    readonly bool ownsFolder;

    public CacheRun(string? folder = null)
    {
        Folder = folder ?? Directory.CreateTempSubdirectory("pelmora-").FullName;
        ownsFolder = folder is null;
        App = new(storage: Folder);
        App.StartQueue();
    }

    public string Folder { get; }

    public Headless App { get; }

    public FileServer Server { get; } = new();

    /// <summary>The files of the cache by their path in it.</summary>
    public string[] Files => Directory.Exists(PathOf(""))
        ? [.. Directory.GetFiles(PathOf(""), "*", SearchOption.AllDirectories).Select(file => Path.GetRelativePath(PathOf(""), file).Replace('\\', '/')).Order()]
        : [];

    public string PathOf(string file) => Path.Combine(Folder, "__cache", file);

    public FileInfo Download(string path, string host = "127.0.0.1") => End(TovraCache.DownloadAsync(Server.Url(path, host)));

    public Exception Failure(string path) => Failure(TovraCache.DownloadAsync(Server.Url(path)));

    public Exception Failure(Task task) => Record.Exception(() => End(task)) ?? throw new InvalidOperationException("It succeeded.");

    /// <summary>Runs frames until a task has ended. The clock stands still meanwhile, so nothing runs into its limit.</summary>
    public T End<T>(Task<T> task) => App.End(task);

    public void End(Task task) => App.End(task);

    public static string HashName(byte[] content) => Convert.ToHexStringLower(SHA256.HashData(content));

    public void Dispose()
    {
        App.Dispose();
        Server.Dispose();
        if (ownsFolder) Directory.Delete(Folder, recursive: true);
    }
}
