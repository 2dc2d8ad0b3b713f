namespace Pelmora.Bench;

/// <summary>What a screen on which nobody does anything costs, in a window that shows a picture for each refresh of the display.</summary>
static class AtRest
{
    const int SecondsToSettle = 4, Seconds = 12;

    /// <summary>How much more of a core than a bare window a scene of the app keeps busy, in percent.</summary>
    public static double Load(string scene) => Stage.In(scene, stage =>
    {
        var (app, bare) = SideBySide.Load(Process.GetCurrentProcess(), pictures: 0, seconds => Run(stage, seconds), SecondsToSettle, Seconds);
        return app - bare;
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
