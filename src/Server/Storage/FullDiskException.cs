using Microsoft.Data.Sqlite;

namespace Pelmora.Server;

/// <summary>There is no room left where everything is kept.</summary>
public sealed class FullDiskException(Exception cause) : IOException("The disk is full.", cause)
{
    // SQLite has a number of its own for a full disk, and one for the little file in which its users meet. The others are those of Linux and macOS, and of Windows.
    const int Full = 13, NoRoomToMeet = 10 | 19 << 8, NoSpace = 28, NoSpaceOnWindows = unchecked((int)0x80070070);

    /// <summary>Whether it is the reason why something failed.</summary>
    public static bool IsBehind(Exception error) =>
        error is SqliteException { SqliteExtendedErrorCode: Full or NoRoomToMeet } or IOException { HResult: NoSpace or NoSpaceOnWindows };
}
