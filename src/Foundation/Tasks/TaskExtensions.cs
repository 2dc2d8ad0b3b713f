using System.Runtime.CompilerServices;

namespace RizizeZUZ;

/// <summary>Tasks that nobody awaits, and how long the others took.</summary>
public static class TaskExtensions
{
    const ConfigureAwaitOptions EndOnly = ConfigureAwaitOptions.SuppressThrowing | ConfigureAwaitOptions.ContinueOnCapturedContext;

    static bool debugTimingOverride;

    static TaskExtensions() => App.OnReset(() => debugTimingOverride = false);

    /// <summary>Whether <see cref="MeasureTime{T}"/> measures: always in builds for developers, elsewhere when set.</summary>
    public static bool DebugTiming
    {
        get => debugTimingOverride || App.IsDebugBuild;
        set => debugTimingOverride = value;
    }

    /// <summary>
    /// Hands the failure of a task that nobody awaits to a handler: once, on the main thread, never inside this call, and no
    /// more when the application ends. Without a handler it is nobody's concern.
    /// </summary>
    public static async void FireAndForget(this Task task, Action<Exception>? errorHandler = null)
    {
        await task.ConfigureAwait(EndOnly | ConfigureAwaitOptions.ForceYielding);
        if (errorHandler is null || task.IsCompletedSuccessfully) return;
        Exception error = task.IsCanceled ? new TaskCanceledException(task) : task.Exception!;
        ThreadHelper.RunOnMainThread(() =>
        {
            if (!App.Exit.IsCancellationRequested) errorHandler(error);
        });
    }

    /// <summary>Waits until a task has ended, in whatever way; look at the task for that.</summary>
    public static ConfiguredTaskAwaitable End(this Task task) => task.ConfigureAwait(EndOnly);

    /// <summary>Writes how long a task took, if that is wanted, and ends as it does; only a cancelled task then ends as a failure, while the app runs.</summary>
    public static Task MeasureTime(this Task task, string taskName)
    {
        ThreadDetect.ThrowIfNotMainThread();
        return DebugTiming ? Measure(task, taskName) : task;
    }

    /// <inheritdoc cref="MeasureTime"/>
    public static Task<T> MeasureTime<T>(this Task<T> task, string taskName)
    {
        ThreadDetect.ThrowIfNotMainThread();
        return DebugTiming ? Measured() : task;

        async Task<T> Measured()
        {
            await Measure(task, taskName);
            return await task;
        }
    }

    /// <summary>A task that is cancelled with the token and never ends otherwise.</summary>
    public static Task AsTask(this CancellationToken cancellationToken) => Task.Delay(Timeout.InfiniteTimeSpan, cancellationToken);

    static async Task Measure(Task task, string name)
    {
        var start = Time.SinceStart;
        await task.End();
        var end = Time.SinceStart;
        Log.Info($"[PERF] {name}: {(long)((end - start) * 1000)} ms (start {start:F2}s, end {end:F2}s)");
        if (task.IsCanceled && App.Running) throw new Exception("Task failed");
        if (task.Exception is { InnerExceptions.Count: > 1 } several) throw several;
        await task;
    }
}
