using Microsoft.Data.Sqlite;

namespace Pelmora.Server;

/// <summary>Nothing can be kept where everything is kept, and only the user of this machine can change that.</summary>
public sealed class DiskException : IOException
{
    // SQLite has a number of its own for a full disk, and one for the little file in which its users meet. The others are those of Linux and macOS, and of Windows.
    const int Full = 13, NoRoomToMeet = 10 | 19 << 8, NoSpace = 28, NoSpaceOnWindows = unchecked((int)0x80070070);

    // The same for files, folders and disks that may only be read, or not even that.
    const int ReadOnly = 8, CantOpen = 14, ReadOnlyDisk = 30, ReadOnlyDiskOnWindows = unchecked((int)0x80070013);

    DiskException(string message, Exception cause, bool isFull) : base(message, cause) => IsFull = isFull;

    /// <summary>Whether there is no room left; otherwise something may not be read or written.</summary>
    public bool IsFull { get; }

    /// <summary>What is wrong with the disk, if that is the reason why something failed.</summary>
    public static DiskException? Behind(Exception error) => error switch
    {
        SqliteException { SqliteExtendedErrorCode: Full or NoRoomToMeet } or IOException { HResult: NoSpace or NoSpaceOnWindows } =>
            new("The disk is full.", error, isFull: true),
        SqliteException { SqliteErrorCode: ReadOnly or CantOpen } or IOException { HResult: ReadOnlyDisk or ReadOnlyDiskOnWindows } or UnauthorizedAccessException =>
            new($"What is kept here may not be read and written. {error.Message}", error, isFull: false),
        _ => null,
    };
}
