using System.Diagnostics;

// There is one application a process, so tests that run one can't run side by side.
[assembly: Xunit.v3.Parallelization(Mode = Xunit.Sdk.ParallelMode.None)]

namespace Platform.Tests;

static class Setup
{
    /// <summary>Runs frames while the clock stands still, so that nothing runs into its limit.</summary>
    public static void Until(this Headless app, Func<bool> condition)
    {
        for (var watch = Stopwatch.StartNew(); !condition(); Thread.Sleep(1))
        {
            Assert.True(watch.Elapsed.TotalSeconds < 20, "It takes too long.");
            app.Frame(0);
        }
    }

    public static T End<T>(this Headless app, Task<T> task)
    {
        app.End((Task)task);
        return task.Result;
    }

    public static void End(this Headless app, Task task)
    {
        app.Until(() => task.IsCompleted);
        task.GetAwaiter().GetResult();
    }

    /// <summary>The failure that a task ends with.</summary>
    public static T Failure<T>(this Headless app, Task task) where T : Exception => Assert.Throws<T>(() => app.End(task));
}
