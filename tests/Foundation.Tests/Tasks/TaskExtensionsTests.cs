namespace Foundation.Tests;

public class TaskExtensionsTests
{
    [Fact]
    public void The_failure_of_an_unawaited_task_is_told_once_on_the_main_thread()
    {
        using var app = new Headless();
        app.StartQueue();
        List<Exception> told = [];
        void Tell(Exception error)
        {
            ThreadDetect.ThrowIfNotMainThread();
            told.Add(error);
        }
        Task.FromException(new FormatException()).FireAndForget(Tell);
        Assert.Empty(told);
        Task.FromCanceled(new(true)).FireAndForget(Tell);
        Task.CompletedTask.FireAndForget(Tell);
        Task.FromException(new FormatException()).FireAndForget();
        app.Step(3);
        Assert.IsType<FormatException>(Assert.IsType<AggregateException>(told[0]).InnerException);
        Assert.IsType<TaskCanceledException>(told[1]);
        Assert.Equal(2, told.Count);

        using var begun = new ManualResetEventSlim();
        Setup.Elsewhere(() => Task.Run(() => begun.Wait()).ContinueWith(_ => throw new FormatException()).FireAndForget(Tell));
        begun.Set();
        app.Until(() => told.Count == 3);
    }

    [Fact]
    public void A_handler_that_fails_is_logged_and_none_runs_when_the_app_ends()
    {
        var told = 0;
        using (var app = new Headless())
        {
            Task.FromException(new FormatException()).FireAndForget(_ => throw new FormatException("in the handler"));
            app.Step(3);
            Assert.Contains("in the handler", Assert.Single(app.Said(LogLevel.Error)));
            Task.Delay(Timeout.InfiniteTimeSpan, App.Exit).FireAndForget(_ => told++);
            Task.FromException(new FormatException()).FireAndForget(_ => told++);
        }
        Assert.Equal(0, told);
    }

    [Fact]
    public void Measuring_writes_how_long_a_task_took_and_passes_on_its_end()
    {
        using var app = new Headless();
        App.IsDebugBuild = true;
        var work = new TaskCompletionSource<int>();
        var several = new TaskCompletionSource();
        several.SetException([new FormatException(), new FormatException()]);
        var measured = work.Task.MeasureTime("Load");
        var failed = Task.FromException(new FormatException()).MeasureTime("");
        var failedTwice = several.Task.MeasureTime("");
        var cancelled = Task.FromCanceled(new(true)).MeasureTime("");
        app.Run(0.25);
        work.SetResult(7);
        app.Step();
        Assert.Equal(7, measured.Ended());
        Assert.Matches(@"^\[PERF\] Load: 2\d\d ms \(start 0\.00s, end 0\.2\ds\)$", app.Said(LogLevel.Info).Last());
        Assert.IsType<FormatException>(failed.Exception!.InnerException);
        Assert.Equal(2, Assert.IsType<AggregateException>(failedTwice.Exception!.InnerException).InnerExceptions.Count);
        Assert.Equal("Task failed", cancelled.Exception!.InnerException!.Message);

        App.IsDebugBuild = false;
        Assert.Same(work.Task, work.Task.MeasureTime("Load"));
        RizizeZUZ.TaskExtensions.DebugTiming = true;
        Assert.NotSame(work.Task, work.Task.MeasureTime("Load"));
    }

    [Fact]
    public void A_token_as_a_task_ends_only_cancelled()
    {
        using var source = new CancellationTokenSource();
        var task = source.Token.AsTask();
        Assert.False(task.IsCompleted);
        source.Cancel();
        Assert.True(task.IsCanceled);
        Assert.True(source.Token.AsTask().IsCanceled);
    }
}
