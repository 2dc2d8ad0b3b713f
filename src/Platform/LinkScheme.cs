using System.Diagnostics;
using System.Text;
using Microsoft.Win32;

namespace Pelmora.Platform;

/// <summary>
/// Tells the system, for its current user, that links with a scheme of our own lead into this program. On a Mac only an installed app bundle can do that.
/// </summary>
public static class LinkScheme
{
    /// <summary>Stands before a link from the system. Whatever else such a link brings along is no argument of ours.</summary>
    public const string Argument = "--link";

    /// <summary>Makes the program that runs now the one for a scheme. Can be called from any thread.</summary>
    /// <param name="scheme">The scheme: letters and digits.</param>
    /// <param name="name">The app's name.</param>
    public static void Claim(string scheme, string name)
    {
        if (Environment.ProcessPath is not { } program || Path.GetFileNameWithoutExtension(program) is "dotnet") return;
        try
        {
            if (OperatingSystem.IsWindows()) Register(scheme, name, program);
            else if (OperatingSystem.IsLinux()) WriteEntry(scheme, name, program);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or System.Security.SecurityException or System.ComponentModel.Win32Exception)
        {
            Log.Warning($"Links don't lead into the app: {e.Message}");
        }
    }

    [System.Runtime.Versioning.SupportedOSPlatform("windows")]
    static void Register(string scheme, string name, string program)
    {
        using var key = Registry.CurrentUser.CreateSubKey($@"Software\Classes\{scheme}");
        key.SetValue("", $"URL:{name}");
        key.SetValue("URL Protocol", "");
        using var command = key.CreateSubKey(@"shell\open\command");
        command.SetValue("", $"\"{program}\" {Argument} \"%1\"");
    }

    // An entry whose program is gone counts for nothing, so nobody has to clean up after a game that was deleted.
    static void WriteEntry(string scheme, string name, string program)
    {
        if (program.AsSpan().IndexOfAny("\"`$\\%\n") >= 0) return; // They mean something in an entry.
        var folder = Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create), "applications");
        var command = program.All(letter => char.IsAsciiLetterOrDigit(letter) || "/._-+".Contains(letter)) ? program : $"\"{program}\""; // Not all that read entries know quotes.
        var (file, type) = (Path.Combine(folder, scheme + ".desktop"), "x-scheme-handler/" + scheme);
        var entry = $"""
            [Desktop Entry]
            Type=Application
            Name={name}
            TryExec={program}
            Exec={command} {Argument} %u
            MimeType={type};
            NoDisplay=true

            """;
        if (File.Exists(file) && File.ReadAllText(file) == entry) return;
        if (!Storage.Write(file, Encoding.UTF8.GetBytes(entry))) return;
        using var choice = Process.Start(new ProcessStartInfo("xdg-mime", ["default", Path.GetFileName(file), type]) { RedirectStandardError = true });
    }
}
