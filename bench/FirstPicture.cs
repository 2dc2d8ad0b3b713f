namespace Pelmora.Bench;

/// <summary>A build of the game, from the start of its process to its first picture, and a bare window beside it.</summary>
sealed class FirstPicture
{
    const int Pairs = 11;

    public FirstPicture(string program)
    {
        var storage = Directory.CreateTempSubdirectory("pelmora-");
        (double Time, double Memory, double Bare)[] pairs = [.. Enumerable.Range(0, Pairs).Select(_ =>
        {
            var bare = Start(Path.Combine(AppContext.BaseDirectory, "Bench"), "bare", storage.FullName) ?? throw new PlatformNotSupportedException("No window can be opened.");
            var app = Start(program, "--log", storage.FullName) ?? throw new InvalidOperationException("The application shows no picture.");
            return (app.Time / bare.Time, app.Memory / bare.Memory, bare.Memory);
        })];
        storage.Delete(recursive: true);
        Time = Median.Of(pairs.Select(pair => pair.Time));
        Memory = Median.Of(pairs.Select(pair => pair.Memory));
        BareMemory = Median.Of(pairs.Select(pair => pair.Bare));
    }

    /// <summary>How many times longer than a bare window's it takes.</summary>
    public double Time { get; }

    /// <summary>How many times more memory than a bare window the game needs by then.</summary>
    public double Memory { get; }

    /// <summary>What a bare window needs, in MB.</summary>
    public double BareMemory { get; }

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
            var result = (watch.Elapsed.TotalSeconds, process.WorkingSet64 / (1024.0 * 1024));
            process.Kill();
            process.WaitForExit();
            return result;
        }
        return null;
    }
}
