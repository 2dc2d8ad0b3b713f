using System.Diagnostics;
using System.Runtime.CompilerServices;

/// <summary>Waiting for answers that come from outside the frame, while the app's clock stands still.</summary>
[StackTraceHidden]
static class Waits
{
    static readonly TimeSpan longest = TimeSpan.FromMinutes(1); // Only a machine that does much else needs more than a moment.

    /// <summary>Runs frames until something holds.</summary>
    /// <param name="app">The app.</param>
    /// <param name="condition">What must hold.</param>
    /// <param name="frame">The seconds that each frame takes for the app.</param>
    /// <param name="what">What a failure says was waited for; by default the condition as it is written.</param>
    public static void Until(this Headless app, Func<bool> condition, double frame = 0, [CallerArgumentExpression(nameof(condition))] string what = "")
    {
        // However fast the app's time runs, an answer must have a chance to come before its time-out.
        for (var watch = Stopwatch.StartNew(); !condition(); Thread.Sleep(Math.Max(1, (int)(frame * 20))))
        {
            if (watch.Elapsed > longest) Assert.Fail($"It takes too long: {what}\n{Errors(app)}The screen reads: {Texts()}");
            app.Frame(frame);
        }
    }

    /// <summary>Waits for what comes about on another thread, without a frame.</summary>
    public static void For(Func<bool> condition, [CallerArgumentExpression(nameof(condition))] string what = "") =>
        Assert.True(SpinWait.SpinUntil(condition, longest), $"It takes too long: {what}");

    /// <summary>The result that a task ends with.</summary>
    public static T End<T>(this Headless app, Task<T> task, double frame = 0, [CallerArgumentExpression(nameof(task))] string what = "")
    {
        app.End((Task)task, frame, what);
        return task.Result;
    }

    /// <inheritdoc cref="End{T}"/>
    public static void End(this Headless app, Task task, double frame = 0, [CallerArgumentExpression(nameof(task))] string what = "")
    {
        app.Until(() => task.IsCompleted, frame, what);
        task.GetAwaiter().GetResult();
    }

    /// <summary>The failure that a task ends with.</summary>
    public static T Failure<T>(this Headless app, Task task, double frame = 0, [CallerArgumentExpression(nameof(task))] string what = "") where T : Exception =>
        Assert.Throws<T>(() => app.End(task, frame, what));

    static string Errors(Headless app) =>
        string.Concat(app.Lines.Where(line => line.Level == LogLevel.Error).TakeLast(3).Select(line => $"The log has an error: {line.Text.Split('\n')[0]}\n"));

    static string Texts() => string.Join(" | ", Scenes.FindAll<Label>().Select(label => label.Text.ReplaceLineEndings(" ").Trim()).Where(text => text != ""));
}
