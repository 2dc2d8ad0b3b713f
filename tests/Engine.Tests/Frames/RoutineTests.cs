/*
 * Checks routines, which are iterators that yield a Wait and are moved on by the frames of a
 * Headless app. Run carries a routine to its first wait at once; after that, Step and Run decide
 * when it goes on. The iterators write to the shared log, mostly with the frame or time, so the
 * expected lists fix both the order and the moment of each resumption. The handle that Run or
 * Every returns tells by IsDone whether the routine has ended, and can stop it or be waited for.
 */
namespace Engine.Tests;

public class RoutineTests
{
    readonly List<string> log = [];

    sealed class Host : Component;

    static Host NewHost() => Scenes.Active.Add(new("Host")).Add<Host>();

    [Fact]
    public void Waits_last_as_long_as_they_say()
    {
        using var app = new Headless();
        IEnumerator<Wait> Story()
        {
            log.Add("start");
            yield return Wait.EndOfFrame;
            log.Add($"end {Time.Frame}");
            yield return Wait.NextFrame;
            log.Add($"next {Time.Frame}");
            yield return Wait.Seconds(0);
            log.Add($"zero {Time.Frame}");
            yield return Wait.Seconds(0.5f);
            log.Add($"half {Time.Now:0.00}");
            Time.Scale = 0;
            yield return Wait.RealSeconds(1);
            log.Add($"real {Time.RealNow:0.00} game {Time.Now:0.00}");
        }
        app.Step();
        NewHost().Run(Story());
        // Run has already carried the story to its first wait, with no frame in between.
        Assert.Equal(["start"], log);
        app.Run(3);
        // Seconds(0) still costs a frame, from 3 to 4. Four frames are about 0.07 seconds, so half
        // a second more gives 0.57. With the scale at 0 the game's time stays there while real
        // time reaches 1.57.
        Assert.Equal(["start", "end 2", "next 3", "zero 4", "half 0.57", "real 1.57 game 0.57"], log);
    }

    [Fact]
    public void A_part_that_never_waits_costs_no_frame_and_waiters_go_on_in_the_frame_of_the_end()
    {
        using var app = new Headless();
        var host = NewHost();
        IEnumerator<Wait> Short() { yield break; }
        IEnumerator<Wait> Long() { yield return Wait.NextFrame; yield return Wait.NextFrame; }
        IEnumerator<Wait> Story()
        {
            yield return Wait.For(Short());
            yield return host.Run(Short());
            log.Add($"short {Time.Frame}");
            yield return host.Run(Long());
            log.Add($"long {Time.Frame}");
            yield return Wait.For(Long());
            log.Add($"part {Time.Frame}");
        }
        var story = host.Run(Story());
        app.Step(10);
        // Both short parts are over before the first frame, hence 0. Long waits for two frames,
        // and its waiter goes on in that same frame 2, not in 3; the second Long, run as a part,
        // adds two more.
        Assert.Equal(["short 0", "long 2", "part 4"], log);
        Assert.True(story.IsDone);
    }

    [Theory]
    [InlineData("deactivate")]
    [InlineData("destroy")]
    [InlineData("stop")]
    [InlineData("destroy component")]
    [InlineData("switch off")]
    public void It_ends_with_its_object_or_by_its_handle_but_not_with_its_component(string how)
    {
        using var app = new Headless();
        var host = NewHost();
        IEnumerator<Wait> Story()
        {
            try
            {
                while (true) yield return Wait.NextFrame;
            }
            finally { log.Add("closed"); }
        }
        var story = host.Run(Story());
        app.Step(2);
        // Tuple assignment works from left to right: off, then on again. The routine ends though
        // the object is active again before the next frame.
        if (how == "deactivate") (host.Object.Active, host.Object.Active) = (false, true);
        if (how == "destroy") host.Object.DestroyNow();
        if (how == "stop") story.Stop();
        if (how == "destroy component") host.DestroyNow();
        // Switching the component off is the one case here that leaves the routine running;
        // destroying the component ends it.
        if (how == "switch off") host.Active = false;
        app.Step();
        Assert.Equal(how == "switch off" ? [] : ["closed"], log);
        Assert.Equal(how != "switch off", story.IsDone);
    }

    [Fact]
    public void It_can_stop_itself_and_an_error_ends_only_it()
    {
        using var app = new Headless();
        var host = NewHost();
        Routine? own = null;
        // The wait before Stop is needed: the body runs inside Run up to there, when own is not
        // yet assigned. After Stop the body still goes on to its next yield, but not past it.
        IEnumerator<Wait> Stopping() { yield return Wait.NextFrame; own!.Stop(); log.Add("on to the next wait"); yield return Wait.NextFrame; log.Add("never"); }
        IEnumerator<Wait> Failing() { yield return Wait.Until(() => throw new InvalidOperationException()); log.Add("never"); }
        own = host.Run(Stopping());
        var failed = host.Run(Failing());
        var repeated = host.Every(0.1f, () => log.Add("tick"));
        app.Run(0.25);
        Assert.Equal(["on to the next wait", "tick", "tick"], log);
        Assert.True(own.IsDone && failed.IsDone && !repeated.IsDone);
    }

    [Fact]
    public void A_wait_can_be_used_again()
    {
        using var app = new Headless();
        IEnumerator<Wait> Story()
        {
            var (game, real) = (Wait.Seconds(0.5f), Wait.RealSeconds(0.5f));
            // Each wait is yielded twice in a row, and must count its half second anew instead of
            // being over at once the second time.
            foreach (var wait in new[] { game, game, real, real })
            {
                yield return wait;
                log.Add($"{Time.Now:0.0}");
            }
        }
        NewHost().Run(Story());
        app.Run(3);
        Assert.Equal(["0.5", "1.0", "1.5", "2.0"], log);
    }

    [Fact]
    public void A_condition_must_still_hold_when_the_routine_goes_on()
    {
        using var app = new Headless();
        var isFree = true;
        IEnumerator<Wait> Taking(string who)
        {
            yield return Wait.Until(() => isFree);
            isFree = false;
            log.Add($"{who} {Time.Frame}");
        }
        NewHost().Run(Taking("first"));
        NewHost().Run(Taking("second"));
        app.Step(3);
        isFree = true;
        app.Step();
        // Both conditions hold at the start of frame 1, but the first routine takes the place
        // before the second is asked. If all conditions were asked in advance, both would go on in
        // frame 1.
        Assert.Equal(["first 1", "second 4"], log);
    }

    [Theory]
    [InlineData("stop")]
    [InlineData("end under a cover")]
    public void Who_waits_for_one_that_ends_goes_on_in_its_own_turn(string how)
    {
        using var app = new Headless();
        var (host, other) = (NewHost(), NewHost());
        // In the stop case this runs for good; otherwise it ends by itself once a cover is there.
        IEnumerator<Wait> Long() { while (how == "stop" || App.Cover is null) yield return Wait.NextFrame; }
        var story = other.Run(Long());
        IEnumerator<Wait> Waiting()
        {
            yield return story;
            log.Add("on");
        }
        host.Run(Waiting());
        app.Step();
        if (how == "stop") story.Stop();
        else
        {
            // The cover is the object of the awaited routine, so that one runs to its end while
            // the waiter's object is stilled.
            App.Cover = other.Object;
            app.Step(3);
        }
        Assert.True(story.IsDone);
        // The waiter is not resumed from within Stop, nor while it is covered, but in the next
        // frame that it takes part in.
        Assert.Empty(log);
        App.Cover = null;
        app.Step();
        Assert.Equal(["on"], log);
    }

    [Fact]
    public void A_repeated_call_rests_while_its_object_is_off()
    {
        using var app = new Headless();
        var host = NewHost();
        var repeated = host.Every(1, () => log.Add("tick"));
        app.Run(1.5);
        host.Object.Active = false;
        app.Run(5);
        // One tick from the 1.5 seconds before; the five seconds off add none.
        Assert.Single(log);
        host.Object.Active = true;
        app.Step(); // What is due is made up for.
        // A single tick makes up for the whole rest, not one for each second missed.
        Assert.Equal(2, log.Count);
        app.Run(2);
        Assert.Equal(4, log.Count);

        host.Object.Destroy();
        app.Run(2);
        Assert.Equal((4, true), (log.Count, repeated.IsDone));
    }

    [Fact]
    public void A_repeated_call_that_fails_is_made_again()
    {
        using var app = new Headless();
        NewHost().Every(0.1f, () =>
        {
            log.Add("tick");
            throw new InvalidOperationException();
        });
        app.Run(0.25);
        // The handler throws after logging, so the second tick at 0.2 shows that the repetition
        // survived the first.
        Assert.Equal(["tick", "tick"], log);
    }

    [Fact]
    public void The_end_of_the_application_closes_all_and_starts_no_more()
    {
        IEnumerator<Wait> Story()
        {
            try { yield return Wait.NextFrame; }
            finally { log.Add("closed"); }
        }
        using (var app = new Headless())
        {
            var host = NewHost();
            host.Run(Story());
            // Tries to start the story again while the app is quitting. Had it started, its
            // finally block would add a second "closed".
            host.Object.Add(new Quitting(() => host.Run(Story())));
        }
        Assert.Equal(["closed"], log);
    }

    sealed class Quitting(Action last) : Component
    {
        protected override void AppQuitting() => last();
    }
}
