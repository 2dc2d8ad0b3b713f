namespace Pelmora.Server;

/// <summary>The last good copy of the database, for the day on which the file itself turns out to be damaged.</summary>
sealed class SafeCopy(string path, Action<Exception>? failed)
{
    static readonly TimeSpan age = TimeSpan.FromMinutes(10);
    static readonly string[] ends = ["", "-wal"];

    readonly string copy = path + ".copy";
    Task making = Task.CompletedTask;
    DateTime triedInVain;

    /// <summary>Whether the database has vanished or is empty, though it was there once.</summary>
    public bool IsAllThatIsLeft => File.Exists(copy) && new FileInfo(path) is not { Exists: true, Length: > 0 };

    bool IsOld => IsLongAgo(File.GetLastWriteTimeUtc(copy));

    /// <summary>Makes a new copy beside the running work when the last one is old.</summary>
    public void MakeNowAndThen()
    {
        if (making.IsCompleted && IsOld && IsLongAgo(triedInVain)) making = Task.Run(() =>
        {
            InTurn(() =>
            {
                if (IsOld && !IsAllThatIsLeft) DatabaseFile.Copy(path, copy); // Another game may have been faster, or somebody has deleted the database.
            });
            if (IsOld) triedInVain = DateTime.UtcNow;
        });
    }

    /// <summary>Makes a new copy at once, and leaves nothing on the disk that could tell of what was deleted or bring it back.</summary>
    public void Renew() => InTurn(() =>
    {
        DatabaseFile.Clean(path);
        DatabaseFile.Copy(path, copy);
        foreach (var end in ends) File.Delete(path + ".damaged" + end);
    });

    /// <summary>Waits for a copy that is just being made.</summary>
    public void Finish() => making.Wait();

    /// <summary>Puts the damaged file aside and the copy in its place. Without a copy that can be read, nothing is there afterwards.</summary>
    public Repair Restore()
    {
        foreach (var end in ends)
        {
            if (File.Exists(path + end)) File.Move(path + end, path + ".damaged" + end, overwrite: true);
        }
        File.Delete(path + "-shm");
        var madeAt = File.GetLastWriteTimeUtc(copy);
        return new(File.Exists(copy) && DatabaseFile.Copy(copy, path) ? madeAt : null);
    }

    static bool IsLongAgo(DateTime time) => (DateTime.UtcNow - time).Duration() > age;

    void InTurn(Action work)
    {
        try
        {
            using var turn = FolderLock.Take(Path.GetDirectoryName(path)!);
            work();
        }
        catch (Exception e)
        {
            failed?.Invoke(new IOException("The database has no new copy.", e)); // Whatever was in the way: the database itself is saved.
        }
    }
}

/// <summary>What was done about a damaged database.</summary>
/// <param name="CopyOf">When the copy was made that has taken its place; null when there was none, and everything has begun anew.</param>
public sealed record Repair(DateTimeOffset? CopyOf);
