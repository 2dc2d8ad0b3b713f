using System.Runtime.ExceptionServices;

namespace RizizeZUZ;

/// <summary>
/// The way back to the main thread for callbacks from elsewhere. Once a frame everything that waits is run, in order, also
/// what is queued meanwhile; so an action must not queue itself again.
/// </summary>
public static class ThreadHelper
{
    static readonly Queue<Action> QueuedActions = [];

    static ThreadHelper() => App.OnReset(() =>
    {
        lock (QueuedActions) QueuedActions.Clear();
    });

    /// <summary>Runs something at once on the main thread, and from elsewhere the next time the queue is run.</summary>
    public static void RunOnMainThread(Action callback)
    {
        if (MainThread.IsCurrent) callback();
        else QueueForMainThread(callback);
    }

    /// <summary>Runs something at once on the main thread, and from elsewhere the next time the queue is run; its failure is that of the task.</summary>
    public static Task<TResult> RunOnMainThread<TResult>(Func<TResult> callback)
    {
        if (MainThread.IsCurrent) return RunAsyncNow(callback);
        var result = MainThread.Completion<TResult>();
        QueueForMainThread(() => result.SetFromTask(RunAsyncNow(callback)));
        return result.Task;
    }

    /// <summary>Runs something at once, on any thread; the task has ended and holds its result or failure.</summary>
    public static Task<TResult> RunAsyncNow<TResult>(Func<TResult> callback)
    {
        try { return Task.FromResult(callback()); }
        catch (Exception e) { return Task.FromException<TResult>(e); }
    }

    /// <summary>A task that ends in the frame in which a wait ends; never, if the wait fails.</summary>
    public static Task RunCoroutineAsTask(Waitable cyi)
    {
        ArgumentNullException.ThrowIfNull(cyi);
        return RunCoroutineAsTask((Wait)cyi);
    }

    /// <inheritdoc cref="RunCoroutineAsTask(Waitable)"/>
    public static Task RunCoroutineAsTask(Wait cyi)
    {
        var end = MainThread.Completion<bool>();
        CoroutineHost.Start(Run());
        return end.Task;

        IEnumerator<Wait> Run()
        {
            yield return cyi;
            end.SetResult(true);
        }
    }

    /// <summary>Runs something the next time the queue is run, from any thread.</summary>
    public static void QueueForMainThread(Action action)
    {
        lock (QueuedActions) QueuedActions.Enqueue(action);
    }

    /// <summary>Runs all that waits; only then the failures come out, several as one.</summary>
    static void Drain()
    {
        List<Exception>? failures = null;
        while (Next() is { } action)
        {
            try { action(); }
            catch (Exception e) { (failures ??= []).Add(e); }
        }
        if (failures is [var only]) ExceptionDispatchInfo.Throw(only);
        if (failures is not null) throw new AggregateException(failures);
    }

    static Action? Next()
    {
        lock (QueuedActions) return QueuedActions.TryDequeue(out var action) ? action : null;
    }

    /// <summary>
    /// Runs the queue of the main thread once a frame, in all scenes. What was queued before the poller exists waits for it.
    /// </summary>
    public sealed class Poller : Component
    {
        const int FramesBefore = 5;

        static Poller() => App.OnReset(() => Instance = null);

        /// <summary>The one poller, from the call that makes it on.</summary>
        public static Poller? Instance { get; private set; }

        /// <summary>Call it when a scene has loaded: the first frames belong to the scene, then the one poller is made.</summary>
        public static async void EnsureCreated()
        {
            if (Instance is not null) return;
            Instance = new();
            try
            {
                await TaskUtil.WaitForFramesTask(FramesBefore, App.Exit);
                Scenes.Kept.Add(new SceneObject("ThreadHelper.Poller") { Components = [Instance] });
            }
            catch (OperationCanceledException)
            {
                Log.Warning("ThreadHelper: app is exiting, not creating poller");
            }
        }

        protected override void Step() => Drain();
    }
}
