/*
 * Checks how async code and timers live within the frames of a Headless app. The app supplies a
 * SynchronizationContext that brings continuations back to the main thread, App.Clock for delays
 * and timers, and App.Exit, which is cancelled when the app is disposed. Tests of the end
 * therefore put the app in a using block and look at the results after it.
 */
using System.Runtime.CompilerServices;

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
            // A failed assertion here faults the task, which the check of IsCompletedSuccessfully
            // then reports.
            Assert.True(MainThread.IsCurrent);
            done = Time.SinceStart;
        }
        var task = Retry();
        app.Run(290);
        Assert.False(task.IsCompleted);
        app.Run(20);
        Assert.True(task.IsCompletedSuccessfully);
        // Each of the five delays may end up to a frame late, together 5/60, or about 0.08
        // seconds.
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
        // A continuation posted while the frame runs its queue waits for the next frame; otherwise
        // one Step would bring all three.
        Assert.Equal(1, frames);
        app.Step(2);
        Assert.Equal(3, frames);
    }

    [Fact]
    public void Work_elsewhere_comes_back_and_the_exit_lets_finally_blocks_run()
    {
        bool isBack = false, closed = false;
        using (var app = new Headless())
        {
            async void Work()
            {
                await Task.Run(() => Assert.False(MainThread.IsCurrent));
                isBack = MainThread.IsCurrent;
                // The delay has no end of its own, so the finally block depends on App.Exit being
                // cancelled.
                try { await Task.Delay(Timeout.InfiniteTimeSpan, App.Clock, App.Exit); }
                finally { closed = true; }
            }
            Work();
            app.Until(() => isBack);
            Assert.False(closed);
        }
        Assert.True(closed);
    }

    [Fact]
    public void A_failure_that_nobody_awaits_is_logged()
    {
        List<string> errors = [];
        using (new Headless())
        {
            Log.Written += (_, text) =>
            {
                // An unobserved failure can be reported from another thread, such as the
                // finalizer's.
                lock (errors) errors.Add(text);
            };
            Forget();
        }
        Assert.Contains(errors, text => text.Contains("forgotten"));

        // Kept out of line so that no local of the test holds the task: its failure counts as
        // unobserved only once it is collected.
        [MethodImpl(MethodImplOptions.NoInlining)]
        static void Forget() => _ = Task.FromException(new InvalidOperationException("forgotten"));
    }

    [Fact]
    public void At_the_exit_all_that_was_awaited_comes_to_its_end_whoever_fails()
    {
        List<string> log = [];
        using (new Headless())
        {
            // This failing callback must not keep the other callback of the exit from running.
            App.Exit.Register(() => throw new InvalidOperationException());
            _ = Outer();
        }
        Assert.Equal(["inner", "outer"], log);

        async Task Outer()
        {
            try { await Inner(); }
            finally { log.Add("outer"); }
        }

        async Task<bool> Inner()
        {
            var (asked, answered) = (MainThread.Completion<bool>(), MainThread.Completion<bool>());
            // The exit starts a chain: asked completes, Answer passes it on to answered, Inner
            // ends, then Outer. Each link may be a posted continuation, so running the queue once
            // need not be enough.
            App.Exit.Register(() => asked.SetResult(true));
            _ = Answer();
            try { return await answered.Task; }
            finally { log.Add("inner"); }

            async Task Answer() => answered.SetResult(await asked.Task);
        }
    }

    [Fact]
    public void What_comes_back_after_the_end_is_not_run_by_the_next_application()
    {
        var ran = false;
        SynchronizationContext context;
        using (new Headless()) context = SynchronizationContext.Current!;
        // Posts to the context of an app that is already disposed, before the next one exists.
        context.Post(_ => ran = true, null);
        using (var next = new Headless()) next.Step();
        Assert.False(ran);
    }

    [Fact]
    public void Timers_heed_each_other_and_don_t_make_up_for_a_pause()
    {
        using var app = new Headless();
        List<string> log = [];
        ITimer? second = null;
        // Both timers are due at 1 second. The first disposes the second, which must then not fire
        // though its time has come.
        using var first = App.Clock.CreateTimer(_ => second!.Dispose(), null, TimeSpan.FromSeconds(1), Timeout.InfiniteTimeSpan);
        second = App.Clock.CreateTimer(_ => log.Add("disposed"), null, TimeSpan.FromSeconds(1), Timeout.InfiniteTimeSpan);
        using var repeated = App.Clock.CreateTimer(_ => log.Add($"{Time.SinceStart:0.0}"), null, TimeSpan.FromSeconds(2), TimeSpan.FromSeconds(2));
        app.Run(3);
        app.Frame(10);
        app.Run(2);
        // The frame of 10 seconds goes from 3 to 13 and fires once, not for 4, 6, 8, 10 and 12.
        // The next call comes at 14, so the rhythm of even seconds is kept.
        Assert.Equal(["2.0", "13.0", "14.0"], log);
    }
}
