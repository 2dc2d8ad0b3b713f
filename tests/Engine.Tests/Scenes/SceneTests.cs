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
        Assert.Empty(log);
        app.Step();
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
        kept.Keep();
        app.Load("game");
        var work = Scenes.LoadAsync("loading", SceneMode.Added);
        while (!work.IsDone) app.Step();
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
        Log.On = false;
        Scenes.Add(new("broken", () => throw new InvalidOperationException("no art")));
        var work = Scenes.Load("broken");
        app.Step(2);
        Assert.True(work.Task.IsFaulted);
        Assert.Throws<ArgumentException>(() => Scenes.Load("unknown"));
    }
}
