/*
 * Checks when a component hears that it was created, enabled, started, stepped, disabled and
 * destroyed, and that trees, templates and failures keep that order. Tests put objects into a
 * scene of a Headless app, change or destroy them, and let frames pass with Step. A recorder on
 * the object writes its callbacks into the shared log, some with a prefix, and can run a hook
 * inside one of them to change things midway. The log is then compared with the expected order.
 */
namespace Engine.Tests.Objects;

public class LifeTests
{
    readonly List<string> log = [];

    /// <summary>
    /// Empties the log as it answers, so the next check sees only what came since.
    /// </summary>
    string[] Taken()
    {
        var taken = log.ToArray();
        log.Clear();
        return taken;
    }

    [Fact]
    public void Callbacks_come_in_order_and_destruction_waits_for_the_end_of_the_frame()
    {
        using var app = new Headless();
        var thing = Scenes.Active.Add(new("Thing") { Components = [new Recorder(log)] });
        Assert.Equal(["created", "enabled"], Taken());
        app.Step();
        Assert.Equal(["started", "step", "late"], Taken());

        // Off and on again is told as both, not as nothing, and started doesn't come a second
        // time.
        thing.Active = false;
        thing.Active = true;
        app.Step();
        Assert.Equal(["disabled", "enabled", "step", "late"], Taken());

        // Only marks the object: it still gets the step and late calls of the coming frame and is
        // gone after them.
        thing.Destroy();
        Assert.NotNull(thing.Alive());
        app.Step();
        Assert.Equal(["step", "late", "disabled", "destroyed"], Taken());
        Assert.Null(thing.Alive());
    }

    [Fact]
    public void Parents_come_first_and_inactive_ones_wait_for_their_first_activation()
    {
        using var app = new Headless();
        var late = new SceneObject("Late") { Active = false, Components = [new Recorder(log, "late ")] };
        Scenes.Active.Add(new("Parent") { Components = [new Recorder(log, "parent ")], Children = [new("Child") { Components = [new Recorder(log, "child ")] }, late] });
        // The parent is enabled before its child is created. The inactive child hears nothing, not
        // even created, until it is switched on.
        Assert.Equal(["parent created", "parent enabled", "child created", "child enabled"], Taken());
        late.Active = true;
        Assert.Equal(["late created", "late enabled"], Taken());
    }

    [Fact]
    public void What_was_never_active_is_never_told_that_it_ends_but_its_token_ends()
    {
        using var app = new Headless();
        var component = new Recorder(log);
        var thing = Scenes.Active.Add(new("Thing") { Active = false, Components = [component] });
        var token = component.Life;
        thing.DestroyNow();
        Assert.Empty(log);
        Assert.True(token.IsCancellationRequested);
    }

    [Fact]
    public void One_that_destroys_itself_while_created_is_never_enabled()
    {
        using var app = new Headless();
        var twin = new Recorder(log);
        // Destroy waits for the end of the frame, but the object isn't enabled meanwhile, and so
        // it isn't disabled either.
        twin.OnCreated = () => twin.Object.Destroy();
        Scenes.Active.Add(new("Twin") { Components = [twin] });
        app.Step();
        Assert.Equal(["created", "destroyed"], Taken());
    }

    [Fact]
    public void A_failing_callback_ends_only_itself()
    {
        using var app = new Headless();
        var errors = new List<string>();
        Log.Written += (level, text) => { if (level == LogLevel.Error) errors.Add(text); };
        var component = new Recorder(log) { OnStarted = () => throw new InvalidOperationException("broken") };
        Scenes.Active.Add(new("Thing") { Components = [component] });
        app.Step();
        // The failing started still stands in the log, and step and late follow in the same frame;
        // the failure itself is only logged, once.
        Assert.Equal(["created", "enabled", "started", "step", "late"], Taken());
        Assert.Contains("broken", Assert.Single(errors));
    }

    [Fact]
    public void The_tree_may_change_while_it_comes_alive()
    {
        using var app = new Headless();
        var second = new SceneObject("Second") { Components = [new Recorder(log, "second ")] };
        var first = new Recorder(log, "first ");
        first.OnCreated = () =>
        {
            second.Parent = null;
            first.Object.Parent!.Add(new SceneObject("Third") { Components = [new Recorder(log, "third ")] });
        };
        Scenes.Active.Add(new("Parent") { Children = [new("First") { Components = [first] }, second] });
        // What the hook moves or adds comes alive inside the hook, so it stands between first's
        // created and enabled. The second object isn't created again when the rest of the parent's
        // children follow.
        Assert.Equal(["first created", "second created", "second enabled", "third created", "third enabled", "first enabled"], Taken());
    }

    [Fact]
    public void A_copy_has_its_fields_set_before_it_is_created_and_refers_to_itself()
    {
        using var app = new Headless();
        var template = new Template<Recorder>(() => new("Copy") { LocalPosition = new(1, 2), Components = [new Recorder(log)] });
        var parent = Scenes.Active.Add(new("Parent") { LocalPosition = new(10, 0) });
        var name = "";
        // The set callback runs on the copy before it is created; otherwise this hook would come
        // too late and the name would stay empty.
        var copy = template.Spawn(parent, set: copy => copy.OnCreated = () => name = copy.Object.Name);
        Assert.Equal("Copy", name);
        // Without at, the copy keeps its local place below the parent, 10 + 1 and 0 + 2; at is a
        // place in the world, whatever the parent's.
        Assert.Equal(new(11, 2), copy.Object.Position);
        Assert.Equal(new(5, 5), template.Spawn(parent, at: new(5, 5)).Object.Position);
        Assert.False(template.Sample.Object.ActiveInScene);
    }

    [Fact]
    public void Started_follows_the_asked_order()
    {
        using var app = new Headless();
        Scenes.Active.Add(new("Things") { Components = [new Recorder(log, "a "), new First(log)] });
        app.Step();
        Assert.True(log.IndexOf("first started") < log.IndexOf("a started"));
    }

    [Fact]
    public void One_that_moves_while_it_is_created_is_enabled_afterwards()
    {
        using var app = new Headless();
        var service = new Recorder(log);
        service.OnCreated = () =>
        {
            // Neither the move to the kept scene nor the switching enables it while created still
            // runs, which is why kept is logged first and enabled comes once.
            service.Object.Keep();
            (service.Object.Active, service.Object.Active) = (false, true);
            log.Add("kept");
        };
        Scenes.Active.Add(new("Service") { Components = [service] });
        Assert.Equal(["created", "kept", "enabled"], log);
    }

    /// <summary>
    /// Acts after logging in both callbacks, so each way of meddling is tried while the component
    /// is being disabled and again while it is being destroyed.
    /// </summary>
    sealed class Last(List<string> log, Action<Component> atTheEnd) : Component
    {
        protected override void Enabled() => log.Add("enabled");
        protected override void Disabled()
        {
            log.Add("disabled");
            atTheEnd(this);
        }
        protected override void Destroyed()
        {
            log.Add("destroyed");
            atTheEnd(this);
        }
    }

    [Theory]
    [InlineData("destroy it all")]
    [InlineData("destroy this")]
    [InlineData("switch")]
    [InlineData("move")]
    public void Nothing_comes_back_to_life_by_what_it_does_at_its_end(string last)
    {
        using var app = new Headless();
        void AtTheEnd(Component component)
        {
            if (last == "destroy it all") component.Object.DestroyNow();
            if (last == "destroy this") component.DestroyNow();
            // A tuple assignment sets from left to right, so this switches off and then on.
            if (last == "switch") (component.Object.Active, component.Object.Active) = (false, true);
            if (last == "move") component.Object.Keep();
        }
        Scenes.Active.Add(new("Part")).Add(new Last(log, AtTheEnd)).DestroyNow();
        Assert.Equal(["enabled", "disabled", "destroyed"], Taken());
        var thing = Scenes.Active.Add(new("Whole") { Components = [new Last(log, AtTheEnd)] });
        thing.DestroyNow();
        Assert.Equal(["enabled", "disabled", "destroyed"], Taken());
        Assert.False(thing.ActiveInScene);
        Assert.DoesNotContain(thing, Scenes.Kept.Roots);
    }

    [Fact]
    public void A_destroyed_object_takes_no_place_in_a_scene()
    {
        using var app = new Headless();
        var (gone, other) = (Scenes.Active.Add(new("Gone")), Scenes.Active.Add(new("Other")));
        gone.DestroyNow();
        Assert.Throws<InvalidOperationException>(() => gone.Parent = other);
        Assert.Throws<InvalidOperationException>(gone.Keep);
        Assert.Throws<InvalidOperationException>(() => other.Parent = gone);
        Assert.True(other.ActiveInScene);
    }

    [Fact]
    public void A_failure_of_those_who_hold_its_token_ends_nothing_else()
    {
        using var app = new Headless();
        var thing = Scenes.Active.Add(new("Thing") { Components = [new Recorder(log, "a "), new Recorder(log, "b ")] });
        // Cancelling a token runs what is registered on it and passes on what that throws, so this
        // fails in the midst of the destruction.
        thing.Components[0].Life.Register(() => throw new InvalidOperationException("broken"));
        thing.Destroy();
        app.Step();
        Assert.Contains("b destroyed", log);
        Assert.Contains(app.Lines, line => line.Text.Contains("broken"));
    }

    [Fact]
    public void What_goes_below_an_inert_object_leaves_its_scene()
    {
        using var app = new Headless();
        var thing = Scenes.Active.Add(new("Thing") { Components = [new Recorder(log)] });
        var shelf = new SceneObject("Shelf");
        // The shelf is in no scene, so the thing leaves its own and is disabled but not destroyed.
        // Coming back with the shelf it is only enabled, as created comes once in a life.
        shelf.Add(thing);
        Assert.Null(thing.Scene);
        Scenes.Active.Add(shelf);
        Assert.Equal(["created", "enabled", "disabled", "enabled"], log);
    }

    [Fact]
    public void A_copy_that_fails_halfway_leaves_nothing_and_one_that_ends_at_once_is_still_answered()
    {
        using var app = new Headless();
        var template = new Template<Recorder>(() => new("Copy") { Components = [new Recorder(log)] });
        // Fails before the copy is created, so neither the scene nor the log, checked at the end,
        // keeps a trace of it.
        Assert.Throws<InvalidOperationException>(() => template.Spawn(set: _ => throw new InvalidOperationException()));
        Assert.Empty(Scenes.Active.Roots);
        Assert.True(template.Spawn(set: copy => copy.OnCreated = () => copy.Object.DestroyNow()).IsDestroyed);
        Assert.Equal(["created", "destroyed"], log);
    }

    [Fact]
    public void A_sample_lasts_as_long_as_the_application()
    {
        var template = new Template<Recorder>(() => new("Copy") { Components = [new Recorder(log)] });
        Recorder first;
        using (new Headless())
        {
            first = template.Sample;
            Assert.Same(first, template.Sample);
        }
        using (new Headless()) Assert.NotSame(first, template.Sample);
    }

    sealed class First(List<string> log) : Recorder(log, "first ")
    {
        /// <summary>
        /// Lower comes earlier: this lets it start before the recorder that was added ahead of it.
        /// </summary>
        protected internal override int StartOrder => -1;
    }
}
