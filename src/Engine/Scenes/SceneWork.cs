namespace Pelmora.Engine;

/// <summary>Whether a loaded scene takes the place of all others or joins them.</summary>
public enum SceneMode
{
    /// <summary>All other scenes end first; only kept objects stay.</summary>
    Single,
    /// <summary>The scene joins those that are there.</summary>
    Added,
}

/// <summary>A scene on its way in or out. Wait for it in a routine, await its <see cref="Task"/>, or listen to <see cref="Done"/>.</summary>
public sealed class SceneWork : Waitable
{
    readonly TaskCompletionSource<bool> completion = MainThread.Completion<bool>();
    readonly Action<SceneWork> perform;
    readonly Task[] preparations;
    long builtIn = long.MinValue / 2;

    internal SceneWork(Action<SceneWork> perform, params Task[] preparations) => (this.perform, this.preparations) = (perform, preparations);

    /// <summary>Raised when the scene is there or gone, before anything of it has started.</summary>
    public event Action? Done;

    /// <summary>Whether the work has ended, well or not.</summary>
    public bool IsDone { get; private set; }

    /// <summary>A task that ends with the work, and fails if that fails.</summary>
    public Task Task => completion.Task;

    /// <summary>The scene, once it is loaded.</summary>
    public Scene? Scene { get; internal set; }

    public override bool KeepWaiting => !IsDone;

    internal bool Replaces { get; init; }

    /// <summary>Builds a scene's objects, in a frame of its own; another one lies between it and that of the work.</summary>
    internal Func<object>? Build { get; set; }

    internal bool IsReady => IsPrepared && Build is null && Time.Frame > builtIn + 1;

    bool IsPrepared => Array.TrueForAll(preparations, static task => task.IsCompleted);

    internal void BuildIfPrepared()
    {
        if (!IsPrepared || Build is not { } build) return;
        (Build, builtIn) = (null, Time.Frame);
        try { build(); }
        catch { } // The work itself fails the same way, and tells it.
    }

    internal void Perform()
    {
        try
        {
            perform(this);
        }
        catch (Exception error)
        {
            IsDone = true;
            completion.SetException(error);
            _ = Task.Exception; // Reported here, whether or not somebody awaits it.
            Log.Exception(error);
            return;
        }
        IsDone = true;
        completion.SetResult(true);
        Scenes.Tell(() => Done?.Invoke());
    }
}
