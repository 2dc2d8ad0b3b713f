namespace Engine.Tests.Frames;

public class FrameTests
{
    readonly List<string> log = [];

    sealed class Watcher(List<string> log, string name = "") : Component
    {
        public int Steps { get; private set; }
        protected override void Step() => Steps++;
        protected override void AppPaused(bool paused) => log.Add($"{name}paused {paused} {Time.Frame}");
        protected override void AppQuitting() => log.Add($"{name}quitting {App.Running}");
        protected override void Destroyed() => log.Add($"{name}destroyed");
    }

    [Fact]
    public void No_frame_runs_while_paused_and_the_time_is_dropped()
    {
        using var app = new Headless();
        Scenes.Active.Add(new()).Add(new Watcher(log));
        app.Step(3);
        app.Pause(true);
        app.Run(300);
        app.Pause(false);
        Assert.Equal(["paused True 4", "paused False 4"], log);
        Assert.Equal((5, 0f), (Time.Frame, Time.RealDelta));
        Assert.InRange(Time.SinceStart, 300, 301);
        Assert.InRange(Time.RealNow, 0, 0.1);
    }

    [Fact]
    public void A_cover_stills_everything_but_itself()
    {
        using var app = new Headless();
        var game = Scenes.Active.Add(new("Game")).Add(new Watcher(log, "game "));
        var ad = Scenes.Active.Add(new("Ad")).Add(new Watcher(log, "ad "));
        var ticks = 0;
        game.Every(0.1f, () => ticks++);
        app.Step(2);
        var (now, steps) = (Time.Now, game.Steps);
        App.Cover = ad.Object;
        app.Run(5);
        Assert.Equal((now, steps, 0), (Time.Now, game.Steps, ticks));
        Assert.Equal(steps + 300, ad.Steps);
        ad.Object.Destroy();
        app.Step(2);
        Assert.InRange(Time.Now - now, 0.01, 0.04);
        Assert.Equal(["game paused True 2", "ad destroyed", "game paused False 303"], log);
    }

    [Fact]
    public void The_end_is_told_before_anything_is_destroyed()
    {
        using (var app = new Headless())
        {
            Scenes.Active.Add(new()).Add(new Watcher(log));
            app.Step();
        }
        Assert.Equal(["quitting False", "destroyed"], log);
    }

    [Fact]
    public void A_long_frame_is_capped_for_the_game_only()
    {
        using var app = new Headless();
        Time.Scale = 0.5f;
        app.Frame(2);
        Assert.Equal((0.05f, 2f), (Time.Delta, Time.RealDelta));
    }
}
