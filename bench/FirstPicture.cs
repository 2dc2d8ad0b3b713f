using System.Diagnostics;

namespace Pelmora.Bench;

/// <summary>The game as players get it, from the start of its process to its first picture, and a bare window beside it.</summary>
static class FirstPicture
{
    const int Pairs = 11;
    static readonly Lazy<(double Time, double Memory, double Bare)> measured = new(Measure);

    public static double Time() => measured.Value.Time;

    public static double Memory() => measured.Value.Memory;

    /// <summary>What a bare window needs, in bytes.</summary>
    public static double BareMemory => measured.Value.Bare;

    static (double, double, double) Measure()
    {
        var storage = Directory.CreateTempSubdirectory("pelmora-");
        (double Time, double Memory, double Bare)[] pairs = [.. Enumerable.Range(0, Pairs).Select(_ =>
        {
            var bare = Start(Path.Combine(AppContext.BaseDirectory, "Bench"), "bare", storage.FullName) ?? throw new PlatformNotSupportedException("No window can be opened.");
            var app = Start(PlayerBuild.Program, "--log", storage.FullName) ?? throw new InvalidOperationException("The application shows no picture.");
            return (app.Time / bare.Time, app.Memory / bare.Memory, bare.Memory);
        })];
        storage.Delete(recursive: true);
        return (Median.Of(pairs.Select(pair => pair.Time)), Median.Of(pairs.Select(pair => pair.Memory)), Median.Of(pairs.Select(pair => pair.Bare)));
    }

    /// <summary>Starts a program and measures it until its first picture; null when it ends without one.</summary>
    static (double Time, double Memory)? Start(string program, string argument, string storage)
    {
        var start = new ProcessStartInfo(program, argument) { RedirectStandardOutput = true, RedirectStandardError = true };
        start.Environment["XDG_DATA_HOME"] = storage;
        var watch = Stopwatch.StartNew();
        using var process = Process.Start(start)!;
        while (process.StandardOutput.ReadLine() is { } line)
        {
            if (line != FrameLoop.FirstPicture) continue;
            var result = (watch.Elapsed.TotalSeconds, (double)process.WorkingSet64);
            process.Kill();
            process.WaitForExit();
            return result;
        }
        return null;
    }
}
