namespace Pelmora.Platform;

/// <summary>
/// The maker's apps on this machine, as far as the same user runs them: who they are and where they meet. Nobody else can open the
/// folder, and no other name ever becomes a part of a path.
/// </summary>
/// <param name="bundleIds">Every app that is trusted; this one is among them.</param>
/// <param name="self">The one that this app is.</param>
public sealed class Family(IReadOnlyList<string> bundleIds, string self)
{
    const UnixFileMode OwnerOnly = UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute;

    static Family() => App.OnReset(() => Folder = null!);

    /// <summary>
    /// Where the apps meet: beside the folders in which they keep their own things. An app that keeps them elsewhere, as in a test,
    /// meets nobody unless this is set.
    /// </summary>
    public static string Folder { get => field ?? UsualFolder; set; } // Not kept in the field: what an ended run still does would settle it for the next.

    /// <summary>Where to look when the apps may not use their folder: there, or around it when it can't even be made.</summary>
    public static string NearestFolder => Directory.Exists(Folder) ? Folder : Path.GetDirectoryName(Folder)!;

    /// <summary>The bundle id of this app.</summary>
    public string Self { get; } = bundleIds.Contains(self) ? self : throw new ArgumentException($"'{self}' is no app of the family.", nameof(self));

    /// <summary>The bundle ids of the other apps, whether they are on this machine or not.</summary>
    public IReadOnlyList<string> Sisters { get; } = [.. bundleIds.Where(id => id != self)];

    static string UsualFolder
    {
        get
        {
            var all = Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify);
            return Path.GetDirectoryName(Storage.Folder) == all ? Path.Combine(all, "Tovra") : Path.Combine(Storage.Folder, "family");
        }
    }

    /// <summary>Whether an id is one of the family's, this app included.</summary>
    public bool Has(string? bundleId) => bundleId == Self || Sisters.Contains(bundleId);

    /// <summary>Whether an app has been started on this machine.</summary>
    public bool IsInstalled(string bundleId) => Has(bundleId) && Directory.Exists(FolderOf(bundleId));

    /// <summary>The folder of one app; fails for an id that isn't one of the family's.</summary>
    internal string FolderOf(string bundleId) =>
        Has(bundleId) ? Path.Combine(Folder, bundleId) : throw new ArgumentException("This is no app of the family.", nameof(bundleId));

    /// <summary>Makes this app's folder and closes the family's to other users, also one that was made too open.</summary>
    internal void Enter()
    {
        Directory.CreateDirectory(FolderOf(Self));
        // On Windows the user's own folder is closed to others already.
        if (!OperatingSystem.IsWindows()) File.SetUnixFileMode(Folder, OwnerOnly);
    }
}
