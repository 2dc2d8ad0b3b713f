using System.Diagnostics;
using System.Text.Json;

namespace Pelmora.Platform;

/// <content>The other apps that this machine can start.</content>
public static partial class Device
{
    /// <summary>
    /// Where the settings say which program an app is: a JSON object from bundle ids to full paths, without which no other app is
    /// known. Ids come from outside, so nothing is ever made of one: it is only looked up here.
    /// </summary>
    public static string ProgramsFile => Path.Combine(Family.Folder, "programs.json");

    /// <summary>The program that an app is on this machine, or none when the app isn't installed.</summary>
    public static string? FindProgram(string bundleId) =>
        Storage.Read(ProgramsFile) is { } settings
        && JsonSerializer.Deserialize(settings, ProgramsFormat.Default.DictionaryStringString)?.GetValueOrDefault(bundleId) is { } program
        && Path.IsPathFullyQualified(program) && File.Exists(program) ? program : null;

    /// <summary>Starts a program that <see cref="FindProgram"/> has found; it outlives this app.</summary>
    public static void StartProgram(string program) =>
        Process.Start(new ProcessStartInfo(program) { WorkingDirectory = Path.GetDirectoryName(program) })?.Dispose();
}

[System.Text.Json.Serialization.JsonSerializable(typeof(Dictionary<string, string>))]
sealed partial class ProgramsFormat : System.Text.Json.Serialization.JsonSerializerContext;
