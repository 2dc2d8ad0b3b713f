/*
 * Checks the frame loop: pausing, covers, the order at the end, long frames, failing listeners and
 * allocations. Each test drives a Headless app by hand with Step, Run or Frame, so time moves by
 * known amounts. Watcher components write what they are told into the shared list, often with the
 * frame number, and the tests compare that list and the Time values with what is expected.
 */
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
        // Both notices carry frame 4 and the frame after them is 5, so the 300 seconds ran no
        // frame. They count in SinceStart, but not in RealDelta or RealNow.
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
        // Two frames last about 0.03 seconds, so this is not yet due when the cover comes, and
        // ticks must stay 0 under it.
        game.Every(0.1f, () => ticks++);
        app.Step(2);
        var (now, steps) = (Time.Now, game.Steps);
        App.Cover = ad.Object;
        app.Run(5);
        Assert.Equal((now, steps, 0), (Time.Now, game.Steps, ticks));
        // Five seconds at 60 frames each make 300 steps for the cover's own object.
        Assert.Equal(steps + 300, ad.Steps);
        // Destroying the covering object lifts the cover without App.Cover being set.
        ad.Object.Destroy();
        app.Step(2);
        Assert.InRange(Time.Now - now, 0.01, 0.04);
        // The frame number goes on under the cover: 2 before it, 300 under it and 1 in which the
        // ad is destroyed make 303.
        Assert.Equal(["game paused True 2", "ad destroyed", "game paused False 303"], log);
    }

    [Fact]
    public void Each_is_told_only_of_its_own_pauses_when_covers_follow_each_other()
    {
        using var app = new Headless();
        Scenes.Active.Add(new()).Add(new Watcher(log, "game "));
        var first = Scenes.Active.Add(new()).Add(new Watcher(log, "first "));
        var second = Scenes.Active.Add(new()).Add(new Watcher(log, "second "));
        // Makes one change, lets a frame pass and returns the notices without their frame numbers,
        // which are cut off at the last space.
        string[] Told(Action change)
        {
            log.Clear();
            change();
            app.Step();
            return [.. log.Select(line => line[..line.LastIndexOf(' ')])];
        }
        Assert.Equal(["game paused True", "second paused True"], Told(() => App.Cover = first.Object));
        // The others are already still under the cover, so the pause of the app is news to the
        // first alone.
        Assert.Equal(["first paused True", "first paused False"], Told(() => { app.Pause(true); app.Pause(false); }));
        Assert.Equal(["first paused True", "second paused False"], Told(() => App.Cover = second.Object));
        Assert.Equal(["game paused False", "first paused False"], Told(() => App.Cover = null));
        // A cover that comes and goes between two frames is told to nobody.
        Assert.Empty(Told(() => (App.Cover, App.Cover) = (first.Object, null)));
    }

    [Fact]
    public void The_end_is_told_before_anything_is_destroyed()
    {
        // The block ends the app before the log is read; App.Running is already false when
        // quitting is told.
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
        // Without the cap the game's delta would be 2 × 0.5 = 1; the real delta keeps the full 2
        // seconds.
        Assert.Equal((0.05f, 2f), (Time.Delta, Time.RealDelta));
    }

    [Fact]
    public void A_failing_listener_of_the_log_ends_nothing()
    {
        using var app = new Headless();
        Log.Written += (_, _) => throw new InvalidOperationException();
        // The exception gets logged, which calls the throwing listener; the component must still
        // go through its later stages.
        Scenes.Active.Add(new()).Add(new Recorder(log) { OnCreated = () => throw new InvalidOperationException() });
        app.Step();
        Assert.Equal(["created", "enabled", "started", "step", "late"], log);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_steady_frame_allocates_nothing(bool covered)
    {
        using var app = new Headless();
        var thing = Scenes.Active.Add(new()).Add(new Watcher(log));
        var ticks = 0;
        thing.Every(0.05f, () => ticks++);
        thing.Run(Story());
        // Keeps a destruction pending through all the measured frames, which end after about two
        // seconds.
        thing.Object.Destroy(after: 1000);
        using var timer = App.Clock.CreateTimer(_ => ticks++, null, TimeSpan.FromSeconds(0.1), TimeSpan.FromSeconds(0.1));
        if (covered) App.Cover = thing.Object;
        // Lets first-time work such as compiling and growing lists happen before the count starts.
        app.Step(20);
        var before = GC.GetAllocatedBytesForCurrentThread();
        app.Step(100);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);

        static IEnumerator<Wait> Story()
        {
            while (true)
            {
                // One wait of each kind in turn, so that each is passed many times in the 100
                // frames. The static lambda captures nothing and is created once.
                yield return Wait.NextFrame;
                yield return Wait.EndOfFrame;
                yield return Wait.Until(static () => true);
            }
        }
    }
}
