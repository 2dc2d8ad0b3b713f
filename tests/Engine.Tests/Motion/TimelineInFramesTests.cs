/*
 * Plays timelines inside a Headless app and checks how they get along with objects, components,
 * routines and each other. A test calls Start first, which puts the shared object into the active
 * scene, then plays timelines and lets frames pass with Step or Run before it looks at values, at
 * IsPlaying or at the counter that Count raises. xUnit makes a new instance per test, so object
 * and counter start fresh.
 */
namespace Engine.Tests.Motion;

public class TimelineInFramesTests
{
    readonly SceneObject thing = new("Thing");
    int calls;

    Headless Start()
    {
        var app = new Headless();
        Scenes.Active.Add(thing);
        return app;
    }

    void Count() => calls++;

    [Fact]
    public void What_is_played_meanwhile_joins_in_the_next_frame()
    {
        using var app = Start();
        var next = thing.MoveToX(1, 1);
        // Has no length, so its callback comes in the first frame and restarts a move that is
        // already playing. The move joins in only in the second frame: after two steps X is 1/60,
        // not 2/60.
        new Timeline().Then(() => next.Rewind().Play()).Play();
        next.Play();
        app.Step(2);
        Assert.Equal(1 / 60f, thing.LocalPosition.X, 1e-5f);
        app.Run(1);
        Assert.Equal(1, thing.LocalPosition.X);
        Assert.False(next.IsPlaying);
    }

    [Fact]
    public void It_ends_silently_with_what_it_moves_or_with_its_owner()
    {
        using var app = Start();
        var owner = Scenes.Active.Add(new("Owner"));
        var single = thing.FadeTo(0, 1).Then(Count).Play();
        // Moves two objects, so it outlives the first one destroyed and ends only when the owner
        // goes as well.
        var both = thing.MoveToX(1, 1).At(0, owner.MoveToX(1, 1)).Then(Count).Play();
        var owned = new Timeline().Wait(1).Then(Count).OwnedBy(owner).Play();
        app.Step();
        thing.DestroyNow();
        app.Step();
        Assert.Equal((false, true, true), (single.IsPlaying, both.IsPlaying, owned.IsPlaying));
        owner.Destroy();
        app.Run(2);
        Assert.Equal(0, calls);
        Assert.False(both.IsPlaying || owned.IsPlaying);
    }

    [Fact]
    public void What_a_component_shows_is_led_too_and_killed_with_its_object()
    {
        using var app = Start();
        var (sprite, image) = (new SpriteRenderer(), new Image());
        thing.Add(sprite);
        Scenes.Active.Add(new("Bar") { Area = Area.Center(100, 10), Components = [image] });
        sprite.TintTo(Color.Black, 1).Play();
        image.FillTo(0.5f, 0.5f, from: 0).At(0, image.TintTo(Color.Clear, 0.25f)).Play();
        app.Run(0.5);
        // Stops the sprite's tint halfway to black, through the object its component sits on. The
        // image belongs to another object and has reached its end by then.
        Timeline.KillAll(thing);
        app.Run(0.5);
        Assert.Equal((0.5f, Color.Clear), (image.Fill, image.Color));
        Assert.Equal(0.5f, sprite.Color.R, 1e-4f);
    }

    [Fact]
    public void One_that_fails_is_told_and_ends_and_the_others_go_on()
    {
        using var app = Start();
        var errors = 0;
        Log.Written += (level, _) => errors += level == LogLevel.Error ? 1 : 0;
        // The setter throws on its first call. A single logged error in a whole second shows that
        // the timeline ends then, instead of failing again in each frame.
        var failing = Timeline.Change(() => 0, _ => throw new InvalidOperationException(), 1, 1).Play();
        thing.FadeTo(0, 0.5f).Play();
        app.Run(1);
        Assert.Equal((1, false, 0), (errors, failing.IsPlaying, thing.Alpha));
    }

    [Fact]
    public void All_of_an_owner_an_id_or_a_moved_object_are_killed_together()
    {
        using var app = Start();
        var ids = new Timeline().Wait(1).Then(Count).OwnedBy("crystals").Play();
        var moved = thing.TurnBy(90, 1).Repeat().Play();
        var paused = thing.FadeTo(0, 1).Then(Count).Play();
        var other = new Timeline().Wait(1).Then(Count).Play();
        app.Step();
        paused.Pause();
        Timeline.KillAll("crystals");
        Timeline.KillAll(thing);
        // A killed timeline can't be played again, even one that was paused when it was killed, so
        // the single call counted comes from the fourth timeline.
        paused.Play();
        app.Run(2);
        Assert.Equal(1, calls);
        Assert.False(ids.IsPlaying || moved.IsPlaying || paused.IsPlaying || other.IsPlaying);
    }

    [Fact]
    public void Game_time_can_stand_still_while_real_time_goes_on()
    {
        using var app = Start();
        var game = thing.MoveToX(1, 1).Play();
        var real = thing.MoveToY(1, 1).InRealTime().Play();
        Time.Scale = 0;
        app.Run(1);
        Assert.Equal(new(0, 1), thing.LocalPosition);
        Assert.True(game.IsPlaying);

        App.Cover = Scenes.Active.Add(new("Cover"));
        // With a cover set, the real-time move outside it stands still though 1.1 seconds would be
        // enough for it, while the one on the cover ends.
        real.Play();
        var ad = App.Cover!.MoveToY(1, 1).InRealTime().Play();
        app.Run(1.1);
        Assert.Equal((true, false), (real.IsPlaying, ad.IsPlaying));
    }

    [Fact]
    public void Routines_wait_for_its_end_through_pauses_or_for_its_death()
    {
        using var app = Start();
        var host = thing.Add(new Host());
        var first = thing.MoveToX(1, 0.5f).Play();
        var second = thing.MoveToY(1, 5).Play();
        host.Go(Routine());
        app.Step(10);
        first.Pause();
        app.Run(1);
        Assert.Equal(0, calls);
        first.Play();
        app.Run(0.5);
        Assert.Equal(1, calls);
        // This move lasts 5 seconds and is far from its end, so only the kill can let the routine
        // go on.
        second.Kill();
        app.Step(3);
        Assert.Equal(2, calls);

        IEnumerator<Wait> Routine()
        {
            yield return first;
            calls++;
            yield return second;
            calls++;
        }
    }

    [Fact]
    public void A_thousand_in_loops_and_animators_allocate_nothing()
    {
        using var app = Start();
        for (var i = 0; i < 250; i++)
        {
            var part = new SceneObject();
            part.MoveTo(new(3, 3), 0.05f, Ease.OutBack).AndBack().Then(Count).Repeat().Play();
            part.TurnBy(90, 0.03f).Repeat().Play();
            part.ScaleTo(2, 0.04f).Then(part.FadeTo(0, 0.04f)).Repeat().Play();
            part.PunchPosition(new(1, 0), 0.5f).Repeat().Play();
        }
        Scenes.Active.Add(new("Animated")
        {
            Components =
            [
                new Animator { States = [State.Any.To("Off", "off"), new State("Off").To("On", "on"), new State("On", thing.TurnBy(360, 0.1f).Repeat())] },
                new Animator { States = [new State("A", thing.MoveToX(1, 0.1f)).To("B"), new State("B", thing.MoveToX(0, 0.1f)).To("A")] },
            ],
        });
        // The first frames are left out of the measurement, so that what is allocated once at the
        // start doesn't count.
        for (var i = 0; i < 20; i++) Frame();
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 100; i++) Frame();
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
        // 120 frames are 2 seconds, about 20 rounds of 0.1 seconds out and back for each of the
        // 250, so the loops did run.
        Assert.True(calls > 250 * 10);

        static void Frame()
        {
            Time.Advance(1 / 60f);
            Timeline.StepAll();
            Animator.StepAll();
        }
    }

    sealed class Host : Component
    {
        public void Go(IEnumerator<Wait> routine) => Run(routine);
    }
}
