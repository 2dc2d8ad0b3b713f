using System.Diagnostics;

/// <summary>Waiting for answers that come from outside the frame, while the app's clock stands still.</summary>
static class Waits
{
    /// <summary>Runs frames until something holds.</summary>
    /// <param name="app">The app.</param>
    /// <param name="condition">What must hold.</param>
    /// <param name="frame">The seconds that each frame takes for the app.</param>
    public static void Until(this Headless app, Func<bool> condition, double frame = 0)
    {
        // However fast the app's time runs, an answer must have a chance to come before its time-out.
        for (var watch = Stopwatch.StartNew(); !condition(); Thread.Sleep(Math.Max(1, (int)(frame * 20))))
        {
            if (watch.Elapsed.TotalSeconds > 60) Assert.Fail($"It takes too long. The log ends with:\n{string.Join('\n', app.Lines.TakeLast(9).Select(line => line.Text))}");
            app.Frame(frame);
        }
    }

    /// <summary>The result that a task ends with.</summary>
    public static T End<T>(this Headless app, Task<T> task, double frame = 0)
    {
        app.End((Task)task, frame);
        return task.Result;
    }

    /// <inheritdoc cref="End{T}"/>
    public static void End(this Headless app, Task task, double frame = 0)
    {
        app.Until(() => task.IsCompleted, frame);
        task.GetAwaiter().GetResult();
    }

    /// <summary>The failure that a task ends with.</summary>
    public static T Failure<T>(this Headless app, Task task, double frame = 0) where T : Exception => Assert.Throws<T>(() => app.End(task, frame));
}
