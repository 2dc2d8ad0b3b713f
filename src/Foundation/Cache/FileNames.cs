using System.Text.RegularExpressions;

namespace RizizeZUZ;

/// <summary>How the path of a web address becomes a path of files, by the rules of a file system.</summary>
/// <param name="Separator">What stands between folders.</param>
/// <param name="Reserved">Finds the characters that can't stay as they are; they are percent-encoded.</param>
sealed partial record FileNames(char Separator, Regex? Reserved = null)
{
    public static readonly FileNames Unix = new('/');

    public static readonly FileNames Windows = new('\\', ReservedOnWindows());

    public static FileNames Here => OperatingSystem.IsWindows() ? Windows : Unix;

    /// <summary>The path below whatever folder. Host and query play no part in it.</summary>
    public string PathOf(Uri address)
    {
        var path = address.AbsolutePath.TrimStart('/');
        return (Reserved?.Replace(path, character => Uri.HexEscape(character.Value[0])) ?? path).Replace('/', Separator);
    }

    // Characters with a meaning of their own; a dot at the end of a name, which would be dropped; the first letter of a device's name.
    [GeneratedRegex("""["*:<>?\\|]|\.(?=/|$)|(?<![^/])(?=(con(in\$|out\$)?|prn|aux|nul|com[0-9]|lpt[0-9])([./:]|$))[a-z]""",
        RegexOptions.IgnoreCase | RegexOptions.CultureInvariant)]
    private static partial Regex ReservedOnWindows();
}
