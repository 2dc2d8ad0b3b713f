using System.Runtime.CompilerServices;

namespace Foundation.Tests;

public class TaskUtilTests
{
    [Theory]
    [InlineData(4, 2, TaskUtil.BackoffType.Exponential, new[] { 0.0, 2, 6, 14 })]
    [InlineData(3, 0.5, TaskUtil.BackoffType.Linear, new[] { 0, 0.5, 1.5 })]
    [InlineData(3, -1, TaskUtil.BackoffType.Exponential, new[] { 0.0, 0, 0 })]
    [InlineData(0, 1, TaskUtil.BackoffType.Exponential, new[] { 0.0 })]
    public void Failed_attempts_are_repeated_after_growing_waits(int attempts, float backoff, TaskUtil.BackoffType type, double[] starts)
    {
        using var app = new Headless();
        List<double> begun = [];
        List<int> failed = [];
        AggregateException? told = null;
        var task = TaskUtil.CreateRetryableTask<int>(async () =>
        {
            begun.Add(Time.SinceStart);
            await Task.Yield();
            throw new FormatException();
        }, "Terms", attempts, default, backoff, (i, _) => failed.Add(i), all => told = all, type);
        app.Run(20);
        Assert.Equal(starts.Length, begun.Count);
        Assert.All(starts.Zip(begun), pair => Assert.InRange(pair.Second - pair.First, 0, 0.2));
        Assert.Equal(Enumerable.Range(0, starts.Length), failed);
        Assert.Same(told, task.Exception!.InnerException);
        Assert.Equal(starts.Length, told!.InnerExceptions.Count);
        Assert.Equal(Enumerable.Range(2, starts.Length - 1).Select(i => $"retrying Terms: {i} of {attempts}"), app.Said(LogLevel.Info));
    }

    [Fact]
    public void The_first_success_ends_it()
    {
        using var app = new Headless();
        var attempts = 0;
        var task = TaskUtil.CreateRetryableTask(() => ++attempts < 2 ? Task.FromException<int>(new FormatException()) : Task.FromResult(attempts),
            "", 5, default, onRetriesExhausted: _ => Assert.Fail());
        app.Run(2);
        Assert.Equal(2, task.Ended());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_cancelled_attempt_cancels_the_whole(bool withoutResult)
    {
        using var app = new Headless();
        var attempts = 0;
        Task<int> Attempt()
        {
            attempts++;
            return Task.FromCanceled<int>(new(true));
        }
        Task task = withoutResult ? TaskUtil.CreateRetryableTask((Func<Task>)Attempt, "", 3, default) : TaskUtil.CreateRetryableTask(Attempt, "", 3, default);
        app.Run(5);
        Assert.True(task.IsCanceled);
        Assert.Equal(1, attempts);
    }

    [Fact]
    public void The_token_ends_waits_and_running_attempts_without_a_result()
    {
        using var app = new Headless();
        using var before = new CancellationTokenSource();
        using var during = new CancellationTokenSource();
        before.Cancel();
        var attempts = 0;
        var never = TaskUtil.CreateRetryableTask(() => Task.FromResult(attempts++), "", 3, before.Token);
        var waiting = TaskUtil.CreateRetryableTask(() => Task.FromException<int>(new FormatException()), "", 3, during.Token, backoffBaseSeconds: 60);
        var running = TaskUtil.CreateRetryableTask(() => (Task)new TaskCompletionSource().Task, "", 3, during.Token);
        app.Run(1);
        Assert.True(never.IsCanceled);
        Assert.Equal(0, attempts);
        Assert.False(waiting.IsCompleted || running.IsCompleted);
        during.Cancel();
        app.Step(2);
        Assert.True(waiting.IsCanceled && running.IsCanceled);

        using var within = new CancellationTokenSource();
        var second = TaskUtil.CreateRetryableTask(() =>
        {
            if (++attempts == 2) within.Cancel();
            return Task.FromException<int>(new FormatException());
        }, "", 3, within.Token);
        app.Run(5);
        Assert.True(second.IsCanceled);
        Assert.Empty(app.Said(LogLevel.Info));
    }

    [Fact]
    public void A_factory_that_fails_ends_it_at_once()
    {
        using var app = new Headless();
        var same = Task.FromException<int>(new FormatException());
        foreach (var (factory, cause) in new (Func<Task<int>>, string)[]
        {
            (() => throw new FormatException("oops"), "oops"),
            (() => null!, "factory returned null"),
            (() => same, "factory returned the same task instance. They must be new instances"),
        })
        {
            var plain = TaskUtil.CreateRetryableTask(factory, "", 9, default, 0.1f, onRetriesExhausted: _ => Assert.Fail());
            app.Run(1);
            Assert.Equal("factory threw an exception", plain.Exception!.InnerException!.Message);
            Assert.Equal(cause, plain.Exception.InnerException.InnerException!.Message);
        }
    }

    [Fact]
    public void A_task_may_take_its_time_and_no_more()
    {
        using var app = new Headless();
        using var cancelled = new CancellationTokenSource();
        cancelled.Cancel();
        async Task<int> After(double seconds)
        {
            await Task.Delay(TimeSpan.FromSeconds(seconds), App.Clock);
            return 7;
        }
        var late = 0;
        var slow = After(1);
        var tooLate = slow.WithTimeout(default, TimeSpan.FromMilliseconds(100), () => late++);
        var inTime = After(0.05).WithTimeout(default, TimeSpan.FromMilliseconds(100), () => late++);
        var unlimited = After(1).WithTimeout(default, TimeSpan.Zero, () => late++);
        var done = Task.FromResult(7).WithTimeout(cancelled.Token, TimeSpan.FromSeconds(1));
        var refused = After(1).WithTimeout(cancelled.Token, TimeSpan.FromSeconds(1));
        app.Run(0.3);
        Assert.Equal("The operation has timed out after 100 ms.", Assert.IsType<TimeoutException>(tooLate.Exception!.InnerException).Message);
        Assert.Equal(7, inTime.Ended());
        Assert.Equal(7, done.Ended());
        Assert.True(refused.IsCanceled);
        Assert.False(slow.IsCompleted || unlimited.IsCompleted);
        app.Run(1);
        Assert.Equal(7, slow.Ended() + unlimited.Ended() - 7);
        Assert.Equal(1, late);
    }

    [Fact]
    public void A_wait_for_frames_lasts_them_unless_cancelled()
    {
        using var app = new Headless();
        using var source = new CancellationTokenSource();
        var whole = TaskUtil.WaitForFramesTask(5, default);
        var part = TaskUtil.WaitForFramesTask(5, source.Token);
        Assert.True(TaskUtil.WaitForFramesTask(0, default).IsCompletedSuccessfully);
        app.Step(2);
        source.Cancel();
        app.Step(2);
        Assert.True(part.IsCanceled);
        Assert.False(whole.IsCompleted);
        app.Step();
        Assert.True(whole.IsCompletedSuccessfully);
    }

    [Fact]
    public void A_token_ends_when_its_scene_has_loaded()
    {
        using var app = new Headless();
        foreach (var name in new[] { "game", "dashboard" }) Scenes.Add(new(name, () => []));
        using var hook = TaskUtil.CreateSceneLoadedCancellationToken("game", out var token);
        var unhooked = TaskUtil.CreateSceneLoadedCancellationToken("game", out var silent);
        app.Load("dashboard");
        Assert.False(token.IsCancellationRequested);
        unhooked.Dispose();
        app.Load("game");
        app.Load("game");
        Assert.True(token.IsCancellationRequested);
        Assert.False(silent.IsCancellationRequested);
        Assert.Equal(["scene 'game' loaded, cancelling token"], app.Said(LogLevel.Warning));
    }

    [Fact]
    public void After_a_pause_an_answer_that_is_there_beats_its_time_out()
    {
        using var app = new Headless();
        var answer = MainThread.Completion<int>();
        var task = Ask().WithTimeout(default, TimeSpan.FromSeconds(10));
        app.Step();
        app.Pause(true);
        answer.SetResult(7);
        app.Run(60);
        app.Pause(false);
        app.Step(2);
        Assert.Equal(7, task.Ended());

        async Task<int> Ask() => await answer.Task;
    }

    [Fact]
    public void How_a_task_fails_after_its_time_out_or_cancellation_is_nobody_s_concern()
    {
        using var app = new Headless();
        Begin();
        app.Run(3);
        GC.Collect();
        GC.WaitForPendingFinalizers();
        Assert.Empty(app.Said(LogLevel.Error));

        [MethodImpl(MethodImplOptions.NoInlining)]
        static void Begin()
        {
            var end = new CancellationTokenSource(TimeSpan.FromSeconds(1), App.Clock);
            _ = Fail().WithTimeout(default, TimeSpan.FromSeconds(1)).ContinueWith(late => late.Exception);
            _ = TaskUtil.CreateRetryableTask((Func<Task>)Fail, "", 1, end.Token);
        }

        static async Task<int> Fail()
        {
            await Task.Delay(TimeSpan.FromSeconds(2), App.Clock);
            throw new FormatException();
        }
    }
}
