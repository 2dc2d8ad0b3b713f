namespace RizizeZUZ;

/// <summary>Awaited work that may fail, hang or outlive its purpose. All time is that of the app's clock.</summary>
public static class TaskUtil
{
    /// <summary>How the waits between attempts grow.</summary>
    public enum BackoffType
    {
        /// <summary>1, 2, 4, 8 … times the base.</summary>
        Exponential,
        /// <summary>1, 2, 3, 4 … times the base.</summary>
        Linear,
    }

    /// <summary>
    /// Tries something until it succeeds or the attempts are used up; then all failures come as one. A cancelled attempt ends
    /// it cancelled, and a factory that throws ends it at once.
    /// </summary>
    /// <param name="taskFactory">Begins an attempt: a new task each time.</param>
    /// <param name="name">What the log calls it.</param>
    /// <param name="numAttempts">How often it is tried, at least once.</param>
    /// <param name="cancelToken">Ends the waits and further attempts; a running attempt must heed it by itself.</param>
    /// <param name="backoffBaseSeconds">The first wait.</param>
    /// <param name="onAttemptFailed">Told of each failure, with the number of the attempt from 0.</param>
    /// <param name="onRetriesExhausted">Told of all failures when the last attempt has failed.</param>
    /// <param name="backoffType">How the waits grow.</param>
    public static async Task<T> CreateRetryableTask<T>(Func<Task<T>> taskFactory, string name, int numAttempts, CancellationToken cancelToken,
        float backoffBaseSeconds = 1, Action<int, Exception>? onAttemptFailed = null, Action<AggregateException>? onRetriesExhausted = null,
        BackoffType backoffType = BackoffType.Exponential)
    {
        numAttempts = Math.Max(numAttempts, 1);
        List<Exception> failures = [];
        Task<T>? attempt = null;
        for (var i = 0; i < numAttempts; i++)
        {
            if (i > 0) await Task.Delay(Backoff(i - 1, backoffBaseSeconds, backoffType), App.Clock, cancelToken);
            cancelToken.ThrowIfCancellationRequested();
            attempt = Begin(taskFactory, attempt);
            if (i > 0)
            {
                cancelToken.ThrowIfCancellationRequested();
                Log.Info($"retrying {name}: {i + 1} of {numAttempts}");
            }
            try
            {
                return await attempt;
            }
            catch (Exception e) when (e is not OperationCanceledException)
            {
                failures.Add(e);
                onAttemptFailed?.Invoke(i, e);
            }
        }
        var all = new AggregateException(failures);
        onRetriesExhausted?.Invoke(all);
        throw all;
    }

    /// <summary>
    /// <inheritdoc cref="CreateRetryableTask{T}" path="/summary"/> The token also ends the wait for a running attempt, and a
    /// failed attempt is told with all its failures as one.
    /// </summary>
    /// <inheritdoc cref="CreateRetryableTask{T}"/>
    public static Task CreateRetryableTask(Func<Task> taskFactory, string name, int numAttempts, CancellationToken cancelToken,
        float backoffBaseSeconds = 1, Action<int, Exception>? onAttemptFailed = null, Action<AggregateException>? onRetriesExhausted = null,
        BackoffType backoffType = BackoffType.Exponential)
    {
        return CreateRetryableTask(() => Outcome(taskFactory() ?? throw new Exception("factory returned null")),
            name, numAttempts, cancelToken, backoffBaseSeconds, onAttemptFailed, onRetriesExhausted, backoffType);

        async Task<bool> Outcome(Task attempt)
        {
            try
            {
                await attempt.WaitAsync(cancelToken);
            }
            catch when (attempt.Exception is not null)
            {
                throw attempt.Exception;
            }
            catch
            {
                attempt.FireAndForget();
                throw;
            }
            return true;
        }
    }

    static Task<T> Begin<T>(Func<Task<T>> factory, Task<T>? previous)
    {
        try
        {
            var task = factory() ?? throw new Exception("factory returned null");
            return task != previous ? task : throw new Exception("factory returned the same task instance. They must be new instances");
        }
        catch (Exception e)
        {
            throw new Exception("factory threw an exception", e);
        }
    }

    static TimeSpan Backoff(int failed, float baseSeconds, BackoffType type) =>
        TimeSpan.FromSeconds(MathF.Max(baseSeconds, 0) * (type == BackoffType.Exponential ? MathF.Pow(2, failed) : failed + 1));

    // What ends a wait.

    /// <summary>
    /// Fails with a time-out when the task takes too long; the task itself runs on. None or a negative time waits without limit.
    /// The token is only looked at before the wait begins.
    /// </summary>
    public static async Task<T> WithTimeout<T>(this Task<T> task, CancellationToken cancellationToken, TimeSpan timeout, Action? onTimeout = null)
    {
        if (task.IsCompleted) return await task;
        cancellationToken.ThrowIfCancellationRequested();
        if (timeout <= TimeSpan.Zero) return await task;
        using var inTime = new CancellationTokenSource();
        if (await Task.WhenAny(task, Task.Delay(timeout, App.Clock, inTime.Token)) == task)
        {
            inTime.Cancel();
            return await task;
        }
        task.FireAndForget();
        onTimeout?.Invoke();
        throw new TimeoutException($"The operation has timed out after {timeout.TotalMilliseconds} ms.");
    }

    /// <summary>Lets some frames pass. It ends early, and well, when the application ends.</summary>
    public static async Task WaitForFramesTask(int frames, CancellationToken cancelToken)
    {
        for (var i = 0; App.Running && !cancelToken.IsCancellationRequested && i < frames; i++) await Task.Yield();
        cancelToken.ThrowIfCancellationRequested();
    }

    /// <summary>A token that ends when a scene of this name has loaded. Dispose the answer when the work has ended.</summary>
    public static IDisposable CreateSceneLoadedCancellationToken(string sceneName, out CancellationToken token)
    {
        var source = new CancellationTokenSource();
        var released = false;
        token = source.Token;
        Scenes.Loaded += Cancel;
        return new DisposeAction(() =>
        {
            Scenes.Loaded -= Cancel;
            released = true;
            source.Dispose();
        });

        void Cancel(Scene scene, SceneMode mode)
        {
            // Another listener of the same event may have disposed it just now.
            if (scene.Name != sceneName || released) return;
            Scenes.Loaded -= Cancel;
            Log.Warning($"scene '{sceneName}' loaded, cancelling token");
            source.Cancel();
        }
    }
}
