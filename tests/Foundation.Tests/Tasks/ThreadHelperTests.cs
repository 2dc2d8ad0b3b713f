namespace Foundation.Tests;

public class ThreadHelperTests
{
    [Fact]
    public void Calls_from_elsewhere_wait_for_the_first_frames_then_run_in_one_frame_in_order()
    {
        using var app = new Headless();
        List<int> ran = [];
        Setup.Elsewhere(() =>
        {
            Assert.Throws<InvalidOperationException>(ThreadDetect.ThrowIfNotMainThread);
            ThreadHelper.RunOnMainThread(() =>
            {
                ThreadDetect.ThrowIfNotMainThread();
                ran.Add(1);
                ThreadHelper.QueueForMainThread(() => ran.Add(3));
            });
            ThreadHelper.RunOnMainThread(() => ran.Add(2));
        });
        ThreadHelper.Poller.EnsureCreated();
        ThreadHelper.Poller.EnsureCreated();
        app.Step(4);
        Assert.Empty(ran);
        app.Step(3);
        Assert.Equal([1, 2, 3], ran);
        Assert.Single(Scenes.FindAll<ThreadHelper.Poller>());

        ThreadHelper.RunOnMainThread(() => ran.Add(4));
        Assert.Equal(4, ran[^1]);
        ThreadHelper.QueueForMainThread(() => ran.Add(5));
        Assert.Equal(4, ran[^1]);
        app.Step();
        Assert.Equal(5, ran[^1]);
    }

    [Theory]
    [InlineData(1, "System.FormatException: 1")]
    [InlineData(2, "System.AggregateException: One or more errors occurred. (1) (2)")]
    public void Failures_come_out_after_all_has_run(int failures, string report)
    {
        using var app = new Headless();
        app.StartQueue();
        var ran = 0;
        for (var i = 1; i <= 3; i++)
        {
            var number = i;
            ThreadHelper.QueueForMainThread(() =>
            {
                ran++;
                if (number <= failures) throw new FormatException(number.ToString());
            });
        }
        app.Step(2);
        Assert.Equal(3, ran);
        Assert.StartsWith(report, Assert.Single(app.Said(LogLevel.Error)));
    }

    [Fact]
    public void A_result_or_failure_goes_to_the_caller()
    {
        using var app = new Headless();
        app.StartQueue();
        Assert.Equal(1, ThreadHelper.RunOnMainThread(() => 1).Ended());
        Task<int>? good = null, bad = null;
        Setup.Elsewhere(() =>
        {
            good = ThreadHelper.RunOnMainThread(() => MainThread.IsCurrent ? 42 : 0);
            bad = ThreadHelper.RunOnMainThread<int>(() => throw new FormatException());
        });
        Assert.False(good!.IsCompleted);
        app.Step();
        Assert.Equal(42, good.Ended());
        Assert.IsType<FormatException>(bad!.Exception!.InnerException);
        Assert.Empty(app.Said(LogLevel.Error));
    }

    [Fact]
    public void An_app_that_ends_in_its_first_frames_gets_no_queue()
    {
        List<string> said = [];
        using (var app = new Headless())
        {
            Log.Written += (_, line) => said.Add(line);
            ThreadHelper.Poller.EnsureCreated();
            app.Step();
        }
        Assert.Equal(["ThreadHelper: app is exiting, not creating poller"], said);
    }
}
