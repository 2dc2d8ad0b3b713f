namespace Pelmora.Engine;

/// <summary>
/// The thread of the frame. An await begun on it resumes on it, later in the same frame at the earliest: the waiting continuations are
/// taken as one batch a frame, so that "yield until ready" never holds up the application.
/// </summary>
public static class MainThread
{
    const int LastBatches = 10;

    static Context loop = new();
    static SynchronizationContext? before;
    static Thread? thread;

    /// <summary>Whether the caller runs on the main thread.</summary>
    public static bool IsCurrent => Thread.CurrentThread == thread;

    /// <summary>Runs something on the main thread, in the next batch; can be called from any thread.</summary>
    public static void Post(Action call) => loop.Post(static call => ((Action)call!)(), call);

    /// <summary>A completion source whose waiters never run inside the call that completes it.</summary>
    public static TaskCompletionSource<T> Completion<T>() => new(TaskCreationOptions.RunContinuationsAsynchronously);

    internal static void Begin()
    {
        thread = Thread.CurrentThread;
        before = SynchronizationContext.Current;
        SynchronizationContext.SetSynchronizationContext(loop);
        TaskScheduler.UnobservedTaskException += LogForgotten;
    }

    internal static void RunContinuations() => loop.Run();

    /// <summary>Runs what is left at the exit, so that <c>finally</c> blocks complete.</summary>
    internal static void RunLast()
    {
        for (var i = 0; i < LastBatches && loop.Run(); i++) { }
    }

    /// <summary>Closes the queue: what comes back from now on belongs to no application and never runs.</summary>
    internal static void End()
    {
        // A failure that nobody awaited shows when its task is collected.
        GC.Collect();
        GC.WaitForPendingFinalizers();
        TaskScheduler.UnobservedTaskException -= LogForgotten;
        SynchronizationContext.SetSynchronizationContext(before);
        loop = new();
        thread = null;
    }

    static void LogForgotten(object? sender, UnobservedTaskExceptionEventArgs failed)
    {
        foreach (var error in failed.Exception.InnerExceptions) Log.Exception(error);
    }

    sealed class Context : SynchronizationContext
    {
        readonly Lock gate = new();
        List<(SendOrPostCallback Call, object? State)> waiting = [], batch = [];

        public override void Post(SendOrPostCallback call, object? state)
        {
            lock (gate) waiting.Add((call, state));
        }

        public override void Send(SendOrPostCallback call, object? state)
        {
            if (IsCurrent)
            {
                call(state);
                return;
            }
            using var done = new ManualResetEventSlim();
            Post(_ =>
            {
                try { call(state); }
                finally { done.Set(); }
            }, null);
            done.Wait();
        }

        public override SynchronizationContext CreateCopy() => this;

        /// <summary>Runs all that waits now; answers whether there was any.</summary>
        public bool Run()
        {
            lock (gate) (waiting, batch) = (batch, waiting);
            if (batch.Count == 0) return false;
            foreach (var (call, state) in batch)
            {
                try { call(state); }
                catch (Exception error) { Log.Exception(error); }
            }
            batch.Clear();
            return true;
        }
    }
}
