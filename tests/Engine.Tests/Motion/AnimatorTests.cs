/*
 * Checks an animator that moves between named states, each with an optional timeline, when
 * switches, numbers or triggers allow it. A helper puts one panel under an object with the
 * animator, the tests set values and advance a headless app, then compare the state's name, its
 * progress, the panel's properties and a log of callbacks. The first state listed is the one in
 * which a layer starts.
 */
namespace Engine.Tests.Motion;

public class AnimatorTests
{
    /// <summary>
    /// The test framework makes a new instance of the class for each test, so the panel and the log
    /// start fresh.
    /// </summary>
    readonly SceneObject panel = new("Panel") { LocalPosition = new(0, 160) };
    readonly List<string> log = [];

    /// <summary>
    /// Adding the object to the scene enters the first state at once, so its first moment can be
    /// checked without a frame.
    /// </summary>
    Animator Enter(params State[] states)
    {
        var animator = new Animator { States = states };
        Scenes.Active.Add(new("Toast") { Children = [panel], Components = [animator] });
        return animator;
    }

    /// <summary>
    /// The two ways ask for opposite values of one switch, so the state follows it and rests while
    /// it stays the same.
    /// </summary>
    Animator Toast() => Enter(
        new State("Hidden", panel.MoveToY(160, 0.2f)).To("Shown", "show"),
        new State("Shown", panel.MoveToY(-60, 0.5f)).To("Hidden", "show", false));

    [Fact]
    public void A_switch_leads_to_another_state_by_the_next_frame_and_back_from_wherever_it_is()
    {
        using var app = new Headless();
        var toast = Toast();
        app.Step();
        Assert.Equal(("Hidden", 160), (toast.StateName(), panel.LocalPosition.Y));
        toast.Set("show", true);
        app.Step();
        Assert.Equal("Shown", toast.StateName());
        app.Run(0.25);
        // Half of the 0.5 seconds brings the panel about half the way from 160 to -60, near 50.
        Assert.InRange(panel.LocalPosition.Y, 40, 60);
        toast.Set("show", false);
        app.Step();
        // The way back starts from where the panel is now; a jump to either end would fall outside
        // this range.
        Assert.InRange(panel.LocalPosition.Y, 40, 65);
        app.Run(0.2);
        Assert.Equal((160, 1), (panel.LocalPosition.Y, toast.Progress()));
    }

    [Fact]
    public void Switching_it_off_puts_everything_back_and_what_is_set_meanwhile_counts()
    {
        using var app = new Headless();
        var toast = Toast();
        toast.Set("show", true);
        app.Run(1);
        Assert.Equal(-60, panel.LocalPosition.Y);

        toast.Object.Active = false;
        // Switching the object off undoes the panel's move and clears the switch as well, which is
        // why it comes back as Hidden.
        Assert.Equal(("Hidden", 160, 0, 0), (toast.StateName(), panel.LocalPosition.Y, toast.Progress(), toast.Value("show")));
        toast.Object.Active = true;
        app.Step(2);
        Assert.Equal("Hidden", toast.StateName());

        toast.Object.Active = false;
        // A value set while the object is off is kept and takes effect as it is switched on,
        // before any frame.
        toast.Set("show", true);
        toast.Object.Active = true;
        Assert.Equal("Shown", toast.StateName());

        toast.Object.DestroyNow();
        Assert.Equal("Hidden", toast.StateName());
    }

    [Fact]
    public void The_first_moment_shows_at_once_but_its_callbacks_wait_for_their_phase()
    {
        using var app = new Headless();
        var glow = new SceneObject("Glow");
        panel.Add(glow);
        // The scale begins to move only at 0.5, but its starting value of 0 shows from the first
        // moment. The callback at 0 has to wait for a step and then runs once.
        Enter(new State("In", panel.FadeTo(0.25f, 0).At(0, glow.SwitchTo(false)).At(0, () => log.Add("in")).At(0.5f, panel.ScaleTo(1, 1, from: 0))));
        Assert.Equal((0.25f, false, Vector2.Zero), (panel.Alpha, glow.Active, panel.LocalScale));
        Assert.Empty(log);
        app.Step(2);
        Assert.Equal(["in"], log);
    }

    [Fact]
    public void A_trigger_waits_until_it_is_taken_or_reset()
    {
        using var app = new Headless();
        var door = Enter(
            new State("Closed").To("Opening", "open"),
            new State("Opening", new Timeline().Wait(0.1f)).To("Open"),
            new State("Open").To("Closed", "close").To("Locked", "lock"),
            new State("Locked"));
        // Closed has no way that asks for these two triggers, so they wait. After the reset only
        // close is left, and it is taken as soon as the door has passed through Opening to Open.
        door.Fire("close");
        door.Fire("lock");
        app.Step(5);
        Assert.Equal("Closed", door.StateName());
        door.Reset("lock");
        door.Fire("open");
        app.Step();
        Assert.Equal("Opening", door.StateName());
        app.Run(0.2);
        Assert.Equal("Closed", door.StateName());
        // A trigger is used up by the way that takes it, so both read 0 again.
        Assert.Equal(0, door.Value("open") + door.Value("close"));
    }

    [Fact]
    public void Ways_out_of_any_state_and_several_conditions()
    {
        using var app = new Headless();
        // Ways from State.Any apply in whichever state the layer is; And adds a condition to the
        // last way, so Two needs both the number and the switch.
        var pages = Enter(
            State.Any.To("One", "step", 1).To("Two", "step", 2).And("ready").To("Bounce", "bounce"),
            new State("None"), new State("One"), new State("Two", new Timeline().Wait(1)), new State("Bounce", new Timeline().Wait(1)));
        pages.Set("step", 2);
        app.Step();
        Assert.Equal("None", pages.StateName());
        pages.Set("ready", true);
        app.Step(10);
        // The conditions for Two still hold in every frame, yet it must not be entered again and
        // again, or its progress would stay near 0.
        Assert.Equal(("Two", true), (pages.StateName(), pages.Progress() > 0.1f));
        // Any other number than 2 keeps the way to Two from pulling the animator out of Bounce.
        pages.Set("step", 3);
        pages.Fire("bounce");
        app.Step(30);
        pages.Fire("bounce");
        app.Step();
        // Unlike a lasting condition, a trigger restarts the state that is already playing: 30
        // frames of progress are gone.
        Assert.Equal(("Bounce", true), (pages.StateName(), pages.Progress() < 0.1f));
    }

    [Fact]
    public void Clip_events_come_at_their_times_and_may_switch_the_object_off()
    {
        using var app = new Headless();
        // The last scaling runs from 0.3 to 0.4, so the next callback sees 0. The one after it
        // switches off the object with the animator, which drops the remaining callback and
        // returns to Idle.
        var points = Enter(
            new State("Idle").To("Appear", "appear"),
            new State("Appear", panel.ScaleTo(1, 0.1f, from: 0)
                .At(0.2f, () => log.Add("tick"))
                .At(0.3f, panel.ScaleTo(0, 0.1f))
                .Then(() => log.Add($"done {panel.LocalScale.X}"))
                .Then(() => panel.Parent!.Active = false)
                .Then(() => log.Add("never"))).To("Idle"));
        points.Fire("appear");
        app.Run(0.25);
        Assert.Equal(["tick"], log);
        app.Run(0.5);
        Assert.Equal(["tick", "done 0"], log);
        Assert.Equal("Idle", points.StateName());
    }

    [Fact]
    public void A_state_ends_only_after_its_last_event_however_near_a_frame_comes()
    {
        using var app = new Headless();
        Enter(new State("Open", panel.MoveToY(0, 0.5f).At(1.1f, () => log.Add("coins"))).To("Flying"), new State("Flying"));
        // Steps of 0.1 do not add up to exactly 1.1 in binary, so a frame may land just before or
        // after the event. It must run once either way, before the state without conditions moves
        // on.
        for (var i = 0; i < 13; i++) app.Frame(0.1);
        Assert.Equal(["coins"], log);
    }

    [Fact]
    public void Layers_go_their_own_ways_and_a_state_can_be_entered_in_the_middle()
    {
        using var app = new Headless();
        var crystal = new Animator
        {
            Layers =
            [
                [new State("Still"), new State("Spin", panel.TurnBy(360, 2).Repeat())],
                [new State("Dim"), new State("Bright", panel.FadeTo(1, 1))],
            ],
        };
        // Played before the object is in a scene, this does not last: entering starts each layer
        // in its first state.
        crystal.Play("Spin");
        Scenes.Active.Add(new("Crystal") { Children = [panel], Components = [crystal] });
        Assert.Equal("Still", crystal.StateName());
        // Starting at 0.75 of a full turn shows 270 degrees at once. One more second of the two
        // adds a half, so the progress of a repeating state goes on past 1, to 1.25, and the angle
        // to 450.
        crystal.Play("Spin", 0.75f);
        Assert.Equal(270, panel.LocalAngle);
        app.Run(1);
        Assert.Equal(1.25f, crystal.Progress(), 1e-4f);
        Assert.Equal(450, panel.LocalAngle, 1e-2f);
        Assert.Equal(("Spin", "Dim", 2), (crystal.StateName(), crystal.StateName(1), crystal.Layers.Count));
    }

    [Fact]
    public void A_way_to_nowhere_is_told_where_it_is_written() =>
        Assert.Throws<ArgumentException>(() => new Animator { States = [new State("Idle").To("Shwon", "show")] });
}
