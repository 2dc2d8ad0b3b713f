/*
 * Checks the order in which scenes are loaded, activated and unloaded, and that failures don't
 * spread. Add registers a scene of two objects whose Recorders write their life events to the
 * shared log under the scene's name. A test asks for scenes, steps the Headless application, which
 * carries out the requests, and compares the log. Requests made through Scenes take effect in a
 * later step, so many checks depend on exactly how many steps have run.
 */
namespace Engine.Tests.SceneFlow;

public class SceneTests
{
    readonly List<string> log = [];

    void Add(string name) => Scenes.Add(new(name, () => [new("Root") { Components = [new Recorder(log, $"{name} ")] }, new("Second") { Components = [new Recorder(log, $"{name}2 ")] }]));

    [Fact]
    public void The_old_scene_lives_until_the_next_frame_and_ends_before_the_new_one_is_created()
    {
        using var app = new Headless();
        Add("menu");
        Add("game");
        app.Load("menu");
        log.Clear();
        Scenes.Loaded += (scene, _) => log.Add($"loaded {scene}");
        var work = Scenes.Load("game");
        work.Done += () => log.Add("done");
        // Asking alone changes nothing; the work is done by the next step.
        Assert.Empty(log);
        app.Step();
        // Each object is created and enabled before the next one, but none starts until all are
        // there and Loaded and Done have been told.
        Assert.Equal([
            "menu disabled", "menu destroyed", "menu2 disabled", "menu2 destroyed",
            "game created", "game enabled", "game2 created", "game2 enabled",
            "loaded game", "done", "game started", "game2 started", "game step", "game2 step", "game late", "game2 late",
        ], log);
        Assert.Equal("game", Scenes.Active.Name);
    }

    [Fact]
    public void An_added_scene_joins_and_another_takes_over_when_the_active_one_goes()
    {
        using var app = new Headless();
        Add("game");
        Add("loading");
        var kept = Scenes.Active.Add(new("Kept"));
        // Kept before the load, which would otherwise end the object together with the scene it
        // was added to.
        kept.Keep();
        app.Load("game");
        var work = Scenes.LoadAsync("loading", SceneMode.Added);
        while (!work.IsDone) app.Step();
        // An added scene doesn't become active by itself, only when the active one goes.
        Assert.Equal("game", Scenes.Active.Name);
        Scenes.Unload(Scenes.Get("game")!);
        app.Step();
        Assert.Equal("loading", Scenes.Active.Name);
        Assert.NotNull(kept.Alive());
        Assert.Same(Scenes.Kept, kept.Scene);
    }

    [Fact]
    public void A_scene_that_fails_to_build_is_reported_and_the_application_goes_on()
    {
        using var app = new Headless();
        Scenes.Add(new("broken", () => throw new InvalidOperationException("no art")));
        var work = Scenes.Load("broken");
        app.Step(2);
        // An error while building ends up in the task and the steps go on, whereas an unknown name
        // throws at the call.
        Assert.True(work.Task.IsFaulted);
        Assert.Throws<ArgumentException>(() => Scenes.Load("unknown"));
    }

    [Fact]
    public void What_is_asked_for_during_a_load_waits_for_the_next_frame()
    {
        using var app = new Headless();
        Scenes.Add(new("boot", () => [new("Boot") { Components = [new Recorder(log, "boot ") { OnCreated = () => Scenes.Load("menu") }] }]));
        Add("menu");
        app.Load("boot");
        // The load asked for in the created callback doesn't cut the first frame of the boot scene
        // short.
        Assert.Equal(["boot created", "boot enabled", "boot started", "boot step", "boot late"], log);
        app.Step();
        Assert.Equal("menu", Scenes.Active.Name);
    }

    [Fact]
    public void The_last_one_asked_for_stays()
    {
        using var app = new Headless();
        Add("menu");
        var decoding = new TaskCompletionSource();
        // Waits for a task that the test never completes, so only a later request can push it
        // through.
        var slow = Scenes.Ask(new(_ => log.Add("slow"), decoding.Task));
        app.Step();
        Scenes.Load("menu", SceneMode.Added);
        app.Step();
        // An added scene overtakes the waiting work.
        Assert.Equal((false, "menu created"), (slow.IsDone, log[0]));
        log.Clear();
        Scenes.Load("menu");
        app.Step();
        // A load that replaces everything first runs what still waits, unfinished task or not.
        // Otherwise the slow work could come later and act on the new scene.
        Assert.Equal(["slow", "menu disabled"], log[..2]);
    }

    [Fact]
    public void All_objects_of_a_scene_can_be_found_by_the_first_that_is_created()
    {
        using var app = new Headless();
        SceneObject? found = null;
        // The search runs while the first object is being created, so the whole scene has to be
        // searchable before any callback.
        Scenes.Add(new("game", () => [new("First") { Components = [new Recorder(log) { OnCreated = () => found = Scenes.FindByName("Last") }] }, new("Last")]));
        app.Load("game");
        Assert.NotNull(found);
    }

    [Fact]
    public void Failing_listeners_hold_up_no_load()
    {
        using var app = new Headless();
        Add("menu");
        Add("game");
        app.Load("menu");
        Scenes.Unloaded += _ => throw new InvalidOperationException();
        Scenes.ActiveChanged += (_, _) => throw new InvalidOperationException();
        Scenes.Loaded += (_, _) => throw new InvalidOperationException();
        var work = Scenes.Load("game");
        work.Done += () => log.Add("done");
        app.Step();
        Assert.True(work.Task.IsCompletedSuccessfully);
        Assert.Contains("done", log);
        // One error for each of the three failing listeners; none of them keeps Done from being
        // called.
        Assert.Equal(3, app.Lines.Count(line => line.Level == LogLevel.Error));
    }

    [Fact]
    public void The_active_scene_changes_once_its_objects_are_there()
    {
        using var app = new Headless();
        Add("menu");
        Add("game");
        app.Load("menu");
        log.Clear();
        Scenes.ActiveChanged += (before, now) => log.Add($"{before} to {now}, {now.Roots.Count} roots");
        app.Load("game");
        // Four lines for the end of the menu and four for the creation of the game come before it,
        // so index 8 proves that the change is told after the objects exist.
        Assert.Equal("menu to game, 2 roots", log[8]);
        Scenes.Load("menu", SceneMode.Added, activate: true);
        app.Step();
        Scenes.Unload(Scenes.Active);
        app.Step();
        // Skips the change already checked. Unloading the active menu hands over to the game,
        // which is told as a change as well.
        Assert.Equal(["game to menu, 2 roots", "menu to game, 2 roots"], log.Where(line => line.Contains("roots")).Skip(1));
        Assert.Throws<ArgumentException>(() => Scenes.Active = Scenes.Kept);
    }

    [Fact]
    public void A_scene_that_fails_halfway_leaves_nothing()
    {
        using var app = new Headless();
        IEnumerable<SceneObject> Build()
        {
            // The first object is already handed out when the exception comes, so the loader has
            // to drop it again without calling its component.
            yield return new("First") { Components = [new Recorder(log)] };
            throw new InvalidOperationException("no art");
        }
        Scenes.Add(new("broken", Build));
        Add("game");
        app.Load("game");
        log.Clear();
        Scenes.Load("broken", SceneMode.Added, activate: true);
        app.Step();
        Assert.Equal(["game step", "game2 step", "game late", "game2 late"], log);
        Assert.Equal("game", Assert.Single(Scenes.All).Name);
        // The load asked to be activated, but a failed scene must not take over.
        Assert.Equal("game", Scenes.Active.Name);
    }

    sealed class Hydra : Component
    {
        /// <summary>
        /// Every end makes a successor, so destroying objects until none is left would never
        /// finish.
        /// </summary>
        protected override void Destroyed() => Scenes.Active.Add(new("Head")).Add(new Hydra());
    }

    [Fact]
    public void What_is_made_at_the_end_of_a_scene_ends_with_it()
    {
        // The block closes inside the test because disposing the application is part of it: that
        // too must come to an end with a Hydra among the kept objects.
        using (var app = new Headless())
        {
            Scenes.Add(new("hydra", () => [new("Head") { Components = [new Hydra()] }]));
            Add("game");
            app.Load("hydra");
            app.Load("game");
            // The successor was born while the old scene ended and must not slip into the new one.
            Assert.Null(Scenes.Find<Hydra>());
            Scenes.Kept.Add(new("Head")).Add(new Hydra());
        }
    }
}
