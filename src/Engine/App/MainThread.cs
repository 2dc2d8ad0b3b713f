namespace Pelmora.Engine;

/// <summary>
/// The thread of the frame. An await begun on it resumes on it, in the next frame at the earliest: the waiting
/// continuations are taken as one batch a frame, so that "yield until ready" never holds up the application.
/// </summary>
public static class MainThread
{
    static readonly Context Loop = new();
    static SynchronizationContext? before;
    static Thread? thread;

    /// <summary>Whether the caller runs on it.</summary>
    public static bool IsCurrent => Thread.CurrentThread == thread;

    /// <summary>Runs something on it, in the next batch; from any thread.</summary>
    public static void Post(Action call) => Loop.Post(static call => ((Action)call!)(), call);

    /// <summary>A completion source whose waiters never run inside the call that completes it.</summary>
    public static TaskCompletionSource<T> Completion<T>() => new(TaskCreationOptions.RunContinuationsAsynchronously);

    internal static void Begin()
    {
        thread = Thread.CurrentThread;
        before = SynchronizationContext.Current;
        SynchronizationContext.SetSynchronizationContext(Loop);
    }

    internal static void End()
    {
        Loop.Clear();
        SynchronizationContext.SetSynchronizationContext(before);
        thread = null;
    }

    internal static void RunContinuations() => Loop.Run();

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

        public void Run()
        {
            lock (gate) (waiting, batch) = (batch, waiting);
            foreach (var (call, state) in batch)
            {
                try { call(state); }
                catch (Exception error) { Log.Exception(error); }
            }
            batch.Clear();
        }

        public void Clear()
        {
            lock (gate) waiting.Clear();
        }
    }
}
