/*
 * Drives timelines by hand, with no app and no scene: Advance lets a chosen time pass, and the
 * objects only hold the values that are moved. Note builds callbacks that write into the shared
 * log where the object is at that moment, so one list shows order, moment and state. The local
 * Play starts a timeline and cuts a span into equal steps. xUnit gives each test, and each row of
 * a theory, its own log and objects.
 */
namespace Engine.Tests.Motion;

public class TimelineTests
{
    readonly List<string> log = [];
    readonly SceneObject thing = new("Thing"), other = new("Other");

    /// <summary>
    /// Reads position and angle when the callback runs, not when it is built. Two decimals at most,
    /// in the invariant culture, keep float noise and local commas out of the text.
    /// </summary>
    Action Note(string what) => () => log.Add(FormattableString.Invariant($"{what} {thing.LocalPosition.X:0.##} {thing.LocalAngle:0.##}"));

    /// <summary>
    /// Rounds to whole steps, so 7.7 seconds in steps of 7 make a single one, and stops early once
    /// the timeline is paused, killed or at its end.
    /// </summary>
    static void Play(Timeline timeline, float step, float seconds)
    {
        timeline.Play();
        for (var i = 0; i < MathF.Round(seconds / step) && timeline.IsPlaying; i++) timeline.Advance(step);
    }

    [Theory]
    [InlineData(0.01f)]
    [InlineData(0.25f)]
    [InlineData(0.7f)]
    [InlineData(7f)]
    public void Whatever_the_step_everything_is_met_in_order_and_at_its_moment(float step)
    {
        var blink = thing.TurnTo(10, 0.5f).Then(Note("blink")).AndBack().Repeat(2);
        // Then begins at the end of all that came before. The blink starts at 0.25 and takes two
        // rounds of a second, so the way back runs from 2.25 to 3.25. With the wait a round takes
        // 3.5 seconds, and the last note comes at 7.
        var whole = thing.MoveTo(new(10, 0), 1)
            .Then(Note("there"))
            .At(0.5f, Note("half"))
            .At(0.25f, blink)
            .Then(thing.MoveToX(0, 1))
            .Then(Note("back"))
            .Wait(0.25f)
            .Repeat(2)
            .Then(Note("end"));
        Play(whole, step, 7.7f);
        string[] round = ["half 5 5", "blink 7.5 10", "there 10 5", "blink 10 10", "back 0 0"];
        Assert.Equal([.. round, .. round, "end 0 0"], log);
        Assert.False(whole.IsPlaying);
    }

    [Fact]
    public void Time_left_at_the_end_of_a_round_goes_into_the_next_one()
    {
        var rounds = 0;
        var turning = thing.TurnBy(90, 1).Then(thing.TurnBy(-30, 0.5f)).Then(() => rounds++).Repeat();
        // Ten steps of 0.4 are 4 seconds: two rounds of 1.5, each turning 60 degrees net, and one
        // second of a third. The first round ends inside the fourth step, whose last 0.1 seconds
        // belong to the second.
        Play(turning, 0.4f, 4);
        Assert.Equal(2, rounds);
        Assert.Equal(2 * 60 + 90, thing.LocalAngle, 1e-3f);
        Assert.Equal(4 / 1.5f, turning.Progress, 1e-5f);
        Assert.True(turning.IsPlaying);
    }

    [Fact]
    public void It_starts_from_where_things_are_at_its_first_step_and_can_be_played_again()
    {
        var move = thing.MoveTo(new(1, 3), 1);
        thing.LocalPosition = new(5, 5);
        move.Play();
        // Set after Play but before the first step, so the move runs from here: halfway from 3 to
        // 1 is 2.
        thing.LocalPosition = new(3, 3);
        move.Advance(0.5f);
        Assert.Equal(new(2, 3), thing.LocalPosition);
        move.Advance(0.7f);
        Assert.Equal(new(1, 3), thing.LocalPosition);

        thing.LocalPosition = new(9, 3);
        move.Play().Advance(0.5f);
        Assert.Equal(new(5, 3), thing.LocalPosition);
        move.Rewind();
        Assert.Equal(new(9, 3), thing.LocalPosition);
        Assert.False(move.IsPlaying);

        move.Kill();
        Assert.False(move.Play().IsPlaying);
    }

    [Fact]
    public void A_given_start_shows_from_the_first_moment_on()
    {
        var late = thing.FadeTo(1, 1).Then(other.ScaleTo(2, 1, from: 0)).Then(other.ScaleTo(5, 1, from: 3));
        late.Play();
        // The given start shows although its part begins a second later. The last scaling's start
        // of 3 doesn't, since an earlier part leads the same value.
        Assert.Equal(Vector2.Zero, other.LocalScale);
        late.Advance(1.5f);
        Assert.Equal(Vector2.One, other.LocalScale);
    }

    [Fact]
    public void Completing_makes_every_callback_and_showing_a_time_makes_none()
    {
        Timeline Build() => thing.MoveTo(new(10, 0), 1, from: default(Vector2)).At(0.5f, Note("half")).Then(Note("there")).Repeat(2).Then(Note("end"));
        var timeline = Build();
        timeline.Complete();
        Assert.Equal(["half 5 0", "there 10 0", "half 5 0", "there 10 0", "end 10 0"], log);

        log.Clear();
        timeline = Build();
        // Half a round into the second one, exactly at the callback's moment. Showing skips the
        // callback and leaves it ahead, so the next step makes it.
        timeline.Show(1.5f);
        Assert.Equal(5, thing.LocalPosition.X);
        Assert.Empty(log);
        timeline.Advance(0.1f);
        Assert.Equal(["half 5 0"], log);
        timeline.Show(0.2f);
        Assert.Equal(2, thing.LocalPosition.X, 1e-5f);

        var endless = thing.TurnBy(1, 1).Repeat();
        endless.Play().Complete();
        Assert.False(endless.IsPlaying);
    }

    [Fact]
    public void What_takes_no_time_is_played_once_even_if_it_repeats_without_end()
    {
        // A round without length would never use up the step, so it is played once and the
        // timeline goes on.
        Play(new Timeline().Then(Note("now")).Repeat().Then(other.FadeTo(0, 0)), 1, 1);
        Assert.Equal(["now 0 0"], log);
        Assert.Equal(0, other.Alpha);
    }

    [Fact]
    public void A_callback_may_do_anything_to_its_own_timeline()
    {
        Timeline timeline = null!;
        Timeline Build(Action act) => timeline = new Timeline().Wait(1).Then(Note("first")).Then(act).Then(Note("then")).Then(thing.MoveToX(1, 1)).Then(Note("end"));

        Play(Build(() => timeline.Kill()), 5, 5);
        Assert.Equal(["first 0 0"], log);

        log.Clear();
        Play(Build(() => timeline.Pause()), 5, 10);
        timeline.Play();
        Assert.Equal(["first 0 0"], log);
        timeline.Advance(5);
        Assert.Equal(["first 0 0", "then 0 0", "end 1 0"], log);

        log.Clear();
        Play(Build(() => timeline.Complete()), 5, 5);
        Assert.Equal(["first 1 0", "then 1 0", "end 1 0"], log);

        log.Clear();
        // The guard makes it start over just once; without it, the callback would restart the
        // timeline each time it is met.
        Play(Build(() => { if (log.Count == 1) timeline.Rewind().Play(); }), 5, 10);
        Assert.Equal(["first 1 0", "first 1 0", "then 1 0", "end 1 0"], log);

        log.Clear();
        Play(Build(() => throw new InvalidOperationException()), 5, 5);
        Assert.Equal(["first 1 0", "then 1 0", "end 1 0"], log);

        var rounds = 0;
        timeline = new Timeline().Wait(1);
        timeline.Then(() => { rounds++; timeline.Play(); });
        Play(timeline, 1, 3);
        Assert.Equal(3, rounds);
        Assert.True(timeline.IsPlaying);
    }

    [Fact]
    public void A_path_leads_through_its_points_at_an_even_speed()
    {
        // The straight legs are 3, 4 and 3 long, so at an even speed the first point is reached
        // after 3 of 10 seconds, at step 30.
        var move = thing.MoveAlong([new(0, 3), new(4, 3), new(4, 0)], 10);
        move.Play();
        var (last, fastest, slowest) = (thing.LocalPosition, 0f, 9f);
        for (var i = 1; i <= 100; i++)
        {
            move.Advance(0.1f);
            var speed = Vector2.Distance(last, thing.LocalPosition);
            (last, fastest, slowest) = (thing.LocalPosition, Math.Max(fastest, speed), Math.Min(slowest, speed));
            if (i == 30) Assert.True(Vector2.Distance(last, new(0, 3)) < 1e-3f);
        }
        Assert.Equal(new(4, 0), last);
        Assert.InRange(fastest / slowest, 1, 1.6f);
    }

    [Fact]
    public void A_punch_swings_and_comes_to_rest_where_it_was()
    {
        thing.LocalScale = new(0.9f);
        var punch = thing.PunchScale(new(0.5f), 1, vibrato: 4, elasticity: 0);
        punch.Play().Advance(0.125f);
        // An eighth of the way in, the swing has 0.875 of its strength.
        Assert.Equal(0.9f + 0.5f * 0.875f, thing.LocalScale.X, 1e-5f);
        punch.Advance(0.25f);
        Assert.Equal(0.9f, thing.LocalScale.X, 1e-5f);
        punch.Advance(1);
        Assert.Equal(new(0.9f), thing.LocalScale);
    }

    [Fact]
    public void Mistakes_in_building_are_told()
    {
        var part = thing.FadeTo(0, 1);
        new Timeline().Then(part);
        Assert.Throws<InvalidOperationException>(() => new Timeline().Then(part));
        var playing = other.FadeTo(0, 1).Play();
        Assert.Throws<InvalidOperationException>(() => playing.Then(Note("late")));
        playing.Kill();
    }
}
