namespace RizizeZUZ;

public static partial class TaskUtil
{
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
