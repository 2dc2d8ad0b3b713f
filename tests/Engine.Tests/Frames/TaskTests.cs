namespace Engine.Tests;

public class TaskTests
{
    [Fact]
    public void Minutes_of_delays_pass_in_frames_and_resume_on_the_main_thread()
    {
        using var app = new Headless();
        var done = 0.0;
        async Task Retry()
        {
            for (var i = 0; i < 5; i++) await Task.Delay(TimeSpan.FromSeconds(60), App.Clock);
            Assert.True(MainThread.IsCurrent);
            done = Time.SinceStart;
        }
        var task = Retry();
        app.Run(290);
        Assert.False(task.IsCompleted);
        app.Run(20);
        Assert.True(task.IsCompletedSuccessfully);
        Assert.InRange(done, 300, 300.1);
    }

    [Fact]
    public void A_bare_yield_costs_a_frame()
    {
        using var app = new Headless();
        var frames = 0;
        async void Spin()
        {
            while (frames < 3)
            {
                await Task.Yield();
                frames++;
            }
        }
        Spin();
        app.Step();
        Assert.Equal(1, frames);
        app.Step(2);
        Assert.Equal(3, frames);
    }

    [Fact]
    public void Work_elsewhere_comes_back_and_the_exit_lets_finally_blocks_run()
    {
        var closed = false;
        using (var app = new Headless())
        {
            async void Work()
            {
                await Task.Run(() => Assert.False(MainThread.IsCurrent));
                Assert.True(MainThread.IsCurrent);
                try { await Task.Delay(Timeout.InfiniteTimeSpan, App.Clock, App.Exit); }
                finally { closed = true; }
            }
            Log.On = false;
            Work();
            while (!MainThread.IsCurrent) app.Step();
            Thread.Sleep(50);
            app.Step(2);
            Assert.False(closed);
        }
        Assert.True(closed);
    }
}
