namespace Pelmora.Bench;

/// <summary>
/// The game while it plays itself, going back and forth between its dashboard and the game, and afterwards at rest on the dashboard, with the back end and
/// all that moves there. It is watched from outside, so it can be any build.
/// </summary>
sealed class SelfPlay
{
    const double Megabyte = 1024 * 1024;
    const string Scenario = "5";
    const int SecondsToSettle = 12, Seconds = 46;

    // So many a second does the dashboard show on average: few, but something moves every fifteen seconds.
    const int Pictures = 11;

    static readonly TimeSpan betweenLooks = TimeSpan.FromMilliseconds(200);

    public SelfPlay(string program)
    {
        var folder = Directory.CreateTempSubdirectory("pelmora-").FullName;
        Memory = Play(program, folder);
        Load = Rest(program, folder);
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>What the game needs while it is played, in MB.</summary>
    public double Memory { get; }

    /// <summary>How many times longer the dashboard keeps the processor busy than a bare window that draws as often.</summary>
    public double Load { get; }

    static double Play(string program, string folder)
    {
        using var game = Start(program, "--data", folder, "--scenario", Scenario, "--results", Path.Combine(folder, "results"));
        List<double> looks = [];
        while (!game.WaitForExit(betweenLooks))
        {
            game.Refresh();
            looks.Add(game.WorkingSet64 / Megabyte);
        }
        return game.ExitCode == 0 ? Median.Of(looks[(looks.Count / 2)..]) : throw new InvalidOperationException("The game can't play itself.");
    }

    static double Rest(string program, string folder)
    {
        using var game = Start(program, "--data", folder);
        var (load, bare) = SideBySide.Load(game, Pictures, static seconds => Thread.Sleep(seconds * 1000), SecondsToSettle, Seconds);
        game.Kill();
        game.WaitForExit();
        return load / bare;
    }

    static Process Start(string program, params string[] arguments)
    {
        var game = Process.Start(new ProcessStartInfo(program, arguments) { RedirectStandardOutput = true, RedirectStandardError = true })!;
        game.BeginOutputReadLine(); // Or it stops when nobody reads what it says.
        game.BeginErrorReadLine();
        return game;
    }
}
