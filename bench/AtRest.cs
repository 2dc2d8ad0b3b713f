namespace Pelmora.Bench;

/// <summary>What a screen on which nobody does anything costs, in a window that shows a picture for each refresh of the display.</summary>
static class AtRest
{
    const int SecondsToSettle = 4, Seconds = 12;

    /// <summary>How much of a core a scene of the app keeps busy, in percent.</summary>
    public static double Load(string scene) => Stage.In(scene, stage =>
    {
        Run(stage, SecondsToSettle);
        var process = Process.GetCurrentProcess();
        var before = process.TotalProcessorTime;
        Run(stage, Seconds);
        process.Refresh();
        return (process.TotalProcessorTime - before).TotalSeconds / Seconds * 100;
    }, inRealTime: true);

    static void Run(Stage stage, int seconds)
    {
        var watch = Stopwatch.StartNew();
        for (var last = TimeSpan.Zero; last.TotalSeconds < seconds;)
        {
            var now = watch.Elapsed;
            stage.Frame(now - last);
            last = now;
        }
    }
}
