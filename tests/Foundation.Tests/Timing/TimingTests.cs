namespace Foundation.Tests;

public class TimingTests
{
    [Fact]
    public void The_clock_leaves_out_pauses_and_ads()
    {
        using var app = new Headless();
        TimeEx.Install();
        app.Run(1);
        app.Pause(true);
        app.Frame(300);
        app.Pause(false);
        Assert.Equal(0, TimeEx.unscaledDeltaTime);
        app.Step();
        Assert.InRange(TimeEx.unscaledDeltaTime, 0.01f, 0.02f);
        App.Cover = Scenes.Kept.Add(new("Ad"));
        app.Run(30);
        App.Cover = null;
        app.Run(1);
        Assert.InRange(TimeEx.unscaledTime, 1.9f, 2.1f);
    }

    [Theory]
    [InlineData(0, 1)]
    [InlineData(1, 1)]
    [InlineData(3, 3)]
    public void A_scene_hears_of_pauses(int delay, int resumedInFrame)
    {
        using var app = new Headless();
        List<string> told = [];
        Scenes.Active.Add(new("Events")
        {
            Components =
            [
                new AppPausedEventSource
                {
                    ResumeDelayFrames = delay,
                    OnPauseStateChanged = new(paused => told.Add(paused.ToString())),
                    OnPaused = new(() => told.Add("paused")),
                    OnResumed = new(() => told.Add("resumed")),
                },
            ],
        });
        app.Step();
        app.Pause(true);
        app.Pause(false);
        var frames = 1;
        for (; told.Count < 4 && frames < 9; frames++) app.Step();
        Assert.Equal(resumedInFrame, frames);
        Assert.Equal(["True", "paused", "False", "resumed"], told);
        Assert.Equal(["pausing Events", "resuming Events"], app.Said(LogLevel.Info));
    }

    [Fact]
    public void A_pause_or_the_end_of_the_object_calls_off_a_late_resume()
    {
        using var app = new Headless();
        var resumed = 0;
        var source = new AppPausedEventSource { ResumeDelayFrames = 3, OnResumed = new(() => resumed++) };
        Scenes.Active.Add(new("Events") { Components = [source] });
        source.InvokeResume();
        app.Step();
        source.InvokePause();
        app.Step(5);
        source.InvokeResume();
        source.Object.Destroy();
        app.Step(5);
        Assert.Equal(0, resumed);
        Assert.Equal(Enumerable.Repeat("delayed resume cancelled", 2), app.Said(LogLevel.Error));
    }

    [Fact]
    public void A_profile_writes_its_time_once()
    {
        using var app = new Headless();
        using (SimpleProfile.Create("never", startNow: false)) { }
        using (SimpleProfile.Create("Named", DebugLogPrefixer.Get("Log"))) { }
        using (var profile = SimpleProfile.Create(null))
        {
            Thread.Sleep(20);
            profile.Stop();
        }
        Assert.Collection(app.Said(LogLevel.Info),
            line => Assert.Matches(@"^Log: Named: \d+ ms$", line),
            line => Assert.Matches(@"^SimpleProfile: \d{2,} ms$", line));
    }
}
