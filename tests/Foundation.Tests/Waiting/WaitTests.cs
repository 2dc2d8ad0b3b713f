namespace Foundation.Tests;

public class WaitTests
{
    [Fact]
    public void Unscaled_seconds_count_neither_speed_nor_pauses()
    {
        using var app = new Headless();
        Time.Scale = 0;
        var wait = new WaitForSecondsUnscaled(1).AsTaskAsync();
        app.Run(0.5);
        app.Pause(true);
        app.Frame(600);
        app.Pause(false);
        app.Run(0.4);
        Assert.False(wait.IsCompleted);
        app.Run(0.2);
        Assert.True(wait.IsCompletedSuccessfully);
        Assert.Throws<ArgumentOutOfRangeException>("seconds", () => new WaitForSecondsUnscaled(-1));
    }

    [Fact]
    public void A_wait_that_begins_while_the_app_ends_keeps_none_of_the_next_run_from_ending()
    {
        using (new Headless()) Linger();
        using var app = new Headless();
        var wait = Wait.NextFrame.AsTaskAsync();
        app.Step(2);
        Assert.True(wait.IsCompletedSuccessfully);

        static async void Linger()
        {
            await Task.Delay(Timeout.InfiniteTimeSpan, App.Clock, App.Exit).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing | ConfigureAwaitOptions.ContinueOnCapturedContext);
            await Wait.NextFrame.AsTaskAsync();
        }
    }

    [Theory]
    [InlineData(TimeScale.ScaledTime, 4)]
    [InlineData(TimeScale.UnscaledTime, 2)]
    [InlineData(TimeScale.Realtime, 2)]
    public void A_wait_with_a_limit_times_out_once_on_its_clock(TimeScale clock, double seconds)
    {
        using var app = new Headless();
        Time.Scale = 0.5f;
        List<float> told = [];
        var wait = new WaitUntilWithTimeout(() => false, told.Add, 2, clock);
        for (var use = 0; use < 2; use++)
        {
            var task = wait.AsTaskAsync();
            app.Run(seconds - 0.1);
            Assert.False(task.IsCompleted || wait.TimedOut);
            app.Run(0.2);
            Assert.True(task.IsCompleted && wait.TimedOut);
            Assert.False(wait.KeepWaiting);
            Assert.InRange(Assert.Single(told), 2, 2.1);
            told.Clear();
            wait.ClearForReuse();
        }
    }

    [Theory]
    [InlineData(true, 0, false)]
    [InlineData(false, 0, true)]
    [InlineData(true, 5, false)]
    public void What_holds_wins_over_the_limit(bool holds, float limit, bool timedOut)
    {
        using var app = new Headless();
        var wait = new WaitUntilWithTimeout(() => holds, null, limit, TimeScale.Realtime);
        Assert.False(wait.KeepWaiting);
        Assert.Equal(timedOut, wait.TimedOut);
    }

    [Fact]
    public void A_routine_takes_the_result_of_a_task()
    {
        using var app = new Headless();
        var work = new TaskCompletionSource<int>();
        var wait = new WaitForTask<int>(work.Task);
        var ended = wait.AsTaskAsync();
        app.Step(2);
        Assert.Equal("task isn't completed", Assert.Throws<InvalidOperationException>(() => wait.Result).Message);
        Assert.False(ended.IsCompleted);
        work.SetResult(7);
        app.Step();
        Assert.True(ended.IsCompleted && wait.Success);
        Assert.Equal(7, wait.Result);
        var failed = new WaitForTask<int>(Task.FromException<int>(new FormatException()));
        var cancelled = new WaitForTask<int>(Task.FromCanceled<int>(new(true)));
        Assert.False(failed.KeepWaiting || failed.Success || cancelled.KeepWaiting || cancelled.Success);
        Assert.Throws<AggregateException>(() => failed.Result);
        Assert.Throws<InvalidOperationException>(() => cancelled.Result);
        Setup.Elsewhere(() => Assert.Throws<InvalidOperationException>(() => new WaitForTask(Task.CompletedTask)));
    }

    [Fact]
    public void A_wait_as_a_task_ends_in_the_frame_in_which_it_is_over()
    {
        using var app = new Headless();
        var asked = 0;
        var ended = 0L;
        async void Await()
        {
            await Wait.Until(() => ++asked == 4).AsTaskAsync();
            ended = Time.Frame;
        }
        Await();
        app.Step(5);
        Assert.Equal(4, ended);
    }
}
