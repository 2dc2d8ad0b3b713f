using System.Diagnostics;
using System.Globalization;
using System.Runtime.CompilerServices;

namespace Pelmora.Bench;

/// <summary>The game as players get it: published, which takes a minute, and played by <see cref="StartupHook"/>.</summary>
static class PlayerBuild
{
    /// <summary>What the environment calls the task, and what a figure's line begins with.</summary>
    public const string Task = "PELMORA_BENCH", Mark = "bench: ";

    /// <summary>The tasks: twenty stages, of which the memory is told, and a way through all screens, with the worst frame of each step.</summary>
    public const string Stages = "stages", Screens = "screens";

    const int Tours = 5;
    static readonly Lazy<string> program = new(() => Publish());
    static readonly Lazy<(string Name, double Worst)> slowest = new(FindSlowest);

    /// <summary>The program's file.</summary>
    public static string Program => program.Value;

    /// <summary>What the game needs after twenty stages, against a bare window.</summary>
    public static double Memory()
    {
        var played = Play(Stages)[Stages];
        return played / FirstPicture.BareMemory;
    }

    /// <summary>The longest frame of any change of the screen; the middle one of several starts.</summary>
    public static double WorstFrame() => slowest.Value.Worst;

    static (string, double) FindSlowest()
    {
        var tours = Enumerable.Range(0, Tours).Select(_ => Play(Screens)).ToList();
        return tours[0].Keys.Select(step => (step, Median.Of(tours.Select(tour => tour[step])))).MaxBy(step => step.Item2);
    }

    static Dictionary<string, double> Play(string task)
    {
        var storage = Directory.CreateTempSubdirectory("pelmora-");
        var start = new ProcessStartInfo(Program, "--log") { RedirectStandardOutput = true, RedirectStandardError = true };
        start.Environment["XDG_DATA_HOME"] = storage.FullName;
        start.Environment["DOTNET_STARTUP_HOOKS"] = typeof(PlayerBuild).Assembly.Location;
        start.Environment[Task] = task;
        start.Environment["PELMORA_ADS"] = "NA"; // The player here closes none.
        using var process = Process.Start(start)!;
        process.ErrorDataReceived += static (_, _) => { };
        process.BeginErrorReadLine();
        Dictionary<string, double> figures = [];
        while (process.StandardOutput.ReadLine() is { } line)
        {
            if (line.StartsWith(Mark, StringComparison.Ordinal) && line[Mark.Length..].Split('=') is [var name, var value])
                figures[name] = double.Parse(value, CultureInfo.InvariantCulture);
        }
        process.WaitForExit();
        storage.Delete(recursive: true);
        return figures.Count > 0 ? figures : throw new PlatformNotSupportedException("The game can't be played here.");
    }

    static string Publish([CallerFilePath] string here = "")
    {
        var bench = Path.GetDirectoryName(here)!;
        var folder = Path.Combine(bench, "obj", "player");
        using var publish = Process.Start("dotnet", ["publish", Path.Combine(bench, "../src/App"), "-o", folder, "--nologo", "-v", "q"]);
        publish.WaitForExit();
        return publish.ExitCode == 0 ? Path.Combine(folder, "Pelmora") : throw new InvalidOperationException("The game can't be published.");
    }
}
