// There is one application a process, so tests that run one can't run side by side.
[assembly: Xunit.v3.Parallelization(Mode = Xunit.Sdk.ParallelMode.None)]

namespace Foundation.Tests;

static class Setup
{
    /// <summary>Runs something on another thread and waits for it.</summary>
    public static void Elsewhere(Action work)
    {
        var thread = new Thread(() => work());
        thread.Start();
        thread.Join();
    }

    /// <summary>Runs the first frames, after which the main thread's queue is run each frame.</summary>
    public static void StartQueue(this Headless app)
    {
        ThreadHelper.Poller.EnsureCreated();
        app.Step(7);
    }

    /// <summary>The result of a task that must have ended by now.</summary>
    public static T Ended<T>(this Task<T> task)
    {
        Assert.True(task.IsCompleted);
        return task.Result;
    }

    /// <summary>The texts of the log at a level.</summary>
    public static IEnumerable<string> Said(this Headless app, LogLevel level) =>
        app.Lines.Where(line => line.Level == level).Select(line => line.Text);
}

/// <summary>A component that does nothing but live.</summary>
sealed class Idle : Component;
