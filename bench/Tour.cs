using System.Globalization;

namespace Pelmora.Bench;

/// <summary>A way through all screens of the game that players get. <see cref="StartupHook"/> goes it.</summary>
static class Tour
{
    /// <summary>What the line of a figure begins with.</summary>
    public const string Mark = "bench: ";

    const int Tours = 5;

    /// <summary>The longest frame of any change of the screen; the middle one of several starts.</summary>
    public static double WorstFrame()
    {
        var tours = Enumerable.Range(0, Tours).Select(_ => Go()).ToList();
        return tours[0].Keys.Max(step => Median.Of(tours.Select(tour => tour[step])));
    }

    static Dictionary<string, double> Go()
    {
        var storage = Directory.CreateTempSubdirectory("pelmora-");
        var start = new ProcessStartInfo(PlayerBuild.Usual.Program, "--log") { RedirectStandardOutput = true, RedirectStandardError = true };
        start.Environment["XDG_DATA_HOME"] = storage.FullName;
        start.Environment["DOTNET_STARTUP_HOOKS"] = typeof(Tour).Assembly.Location;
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
}
