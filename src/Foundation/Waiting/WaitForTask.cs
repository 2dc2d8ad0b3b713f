namespace RizizeZUZ;

/// <summary>Lets a frame routine wait for a task, however it ends.</summary>
public class WaitForTask : Waitable
{
    /// <summary>Waits for a task; on the main thread only.</summary>
    public WaitForTask(Task task)
    {
        ArgumentNullException.ThrowIfNull(task);
        ThreadDetect.ThrowIfNotMainThread();
        AwaitedTask = task;
    }

    /// <summary>The task that is waited for.</summary>
    public Task AwaitedTask { get; }

    /// <summary>Whether the task has succeeded.</summary>
    public bool Success => AwaitedTask.IsCompletedSuccessfully;

    public override bool KeepWaiting => !AwaitedTask.IsCompleted;
}

/// <summary>Lets a frame routine wait for a task and take its result.</summary>
public class WaitForTask<TTaskResult>(Task<TTaskResult> task) : WaitForTask(task)
{
    /// <summary>The task that is waited for.</summary>
    public new Task<TTaskResult> AwaitedTask => (Task<TTaskResult>)base.AwaitedTask;

    /// <summary>The result; the task's failure if it failed, and another one if it was cancelled or still runs.</summary>
    public TTaskResult Result => Success ? AwaitedTask.Result
        : throw AwaitedTask.Exception as Exception ?? new InvalidOperationException("task isn't completed");
}
