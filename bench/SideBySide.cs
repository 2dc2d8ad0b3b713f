namespace Pelmora.Bench;

/// <summary>A program and a bare window beside it, watched over the same time: what slows the machine down slows both.</summary>
static class SideBySide
{
    /// <summary>How much of a core each keeps busy, in percent.</summary>
    /// <param name="program">The program, which runs already.</param>
    /// <param name="pictures">The pictures that the bare window draws each second; without any it stands still.</param>
    /// <param name="run">Lets so many seconds pass.</param>
    /// <param name="toSettle">The seconds before both are watched.</param>
    /// <param name="seconds">The seconds for which they are.</param>
    public static (double Program, double Bare) Load(Process program, int pictures, Action<int> run, int toSettle, int seconds)
    {
        using var bare = Process.Start(new ProcessStartInfo(Path.Combine(AppContext.BaseDirectory, "Bench"), ["bare", $"{pictures}"]) { RedirectStandardOutput = true })!;
        run(toSettle);
        var (programBefore, bareBefore) = (Busy(program), Busy(bare));
        run(seconds);
        var load = ((Busy(program) - programBefore) / seconds * 100, (Busy(bare) - bareBefore) / seconds * 100);
        bare.Kill();
        bare.WaitForExit();
        return load;
    }

    static double Busy(Process process)
    {
        process.Refresh();
        return process.TotalProcessorTime.TotalSeconds;
    }
}
