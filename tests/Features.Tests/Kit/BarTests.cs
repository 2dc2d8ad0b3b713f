namespace Features.Tests;

public class BarTests
{
    readonly List<string> told = [];

    [Theory]
    [InlineData(0.2f, 0.7f)]
    [InlineData(0.7f, 0.2f)]
    public void One_fill_jumps_to_the_progress_and_the_other_follows(float from, float to)
    {
        using var app = new Headless();
        var bar = Delayed();
        bar.SetProgress(from, instant: true, invokeEvents: false);
        bar.SetProgress(to, instant: false, invokeEvents: true);
        var (first, later) = to > from ? (bar.deltaFill, bar.currentFill) : (bar.currentFill, bar.deltaFill);
        app.Run(0.45);
        Assert.Equal((to, from), (first.Fill, later.Fill));
        app.Run(0.3);
        Assert.InRange(later.Fill, MathF.Min(from, to) + 0.01f, MathF.Max(from, to) - 0.01f);
        Assert.Empty(told);
        app.Run(1);
        Assert.Equal(to, later.Fill);
        bar.SetProgress(to, instant: false, invokeEvents: true);
        Assert.Equal([$"{to}"], told);
        Assert.False(bar.Resume());
        bar.Progress = to;
        Assert.Equal([$"{to}", $"{to}"], told);
    }

    [Fact]
    public void A_change_out_of_sight_is_shown_when_the_bar_comes_and_given_up_when_it_goes()
    {
        using var app = new Headless();
        var bar = Delayed();
        bar.Object.Active = false;
        bar.Progress = 0.5f;
        app.Run(3);
        Assert.Equal(0, bar.currentFill.Fill);
        bar.Object.Active = true;
        app.Run(0.8);
        Assert.InRange(bar.currentFill.Fill, 0.01f, 0.49f);
        bar.Object.Active = false;
        bar.Object.Active = true;
        Assert.Equal(0.5f, bar.currentFill.Fill);
        app.Run(3);
        Assert.Empty(told);
    }

    [Theory]
    [InlineData(0.2f, 0.6f, false, true, 0.2f, 0.6f, "changed 0.6")]
    [InlineData(0.7f, 0.4f, false, true, 0.4f, 0.4f, "changed 0.4")]
    [InlineData(0.5f, 1.2f, false, true, 0.5f, 1, "changed 1", "filled")]
    [InlineData(0.5f, 1.2f, true, true, 0.5f, 1, "changed 1", "filled")]
    [InlineData(0.5f, 1.2f, true, false, 0.5f, 1)]
    public void A_gain_is_shown_beside_what_was_there(float from, float to, bool instant, bool tells, float before, float now, params string[] events)
    {
        using var app = new Headless();
        var bar = Delta();
        bar.SetProgress(from, to, instant, tells);
        if (!instant)
        {
            Assert.Equal((before, before), (bar.previousProgressFill.Fill, bar.updatedProgressFill.Fill));
            Assert.Empty(told);
            app.Run(1.6);
        }
        Assert.Equal((before, now), (bar.previousProgressFill.Fill, bar.updatedProgressFill.Fill));
        Assert.Equal(events, told);
        Assert.Equal(now < 1, bar.divider!.Object.Active);
        Assert.Equal(bar.previousProgressFill.Object.ToWorld(new(-100 + 200 * before, 0)).X, bar.divider.Object.Position.X, 1e-2f);
    }

    [Fact]
    public void A_gain_waits_while_it_is_held_or_out_of_sight()
    {
        using var app = new Headless();
        var bar = Delta();
        bar.SetProgress(0, 0.5f, instant: false, invokeEvents: true);
        Assert.True(bar.Pause());
        app.Run(3);
        Assert.Equal(0, bar.updatedProgressFill.Fill);
        Assert.True(bar.Resume());
        app.Run(1);
        bar.Object.Active = false;
        app.Run(3);
        Assert.InRange(bar.updatedProgressFill.Fill, 0.1f, 0.4f);
        bar.Object.Active = true;
        app.Run(1);
        Assert.Equal(["changed 0.5"], told);
        Assert.False(bar.Resume());
    }

    DelayedProgressBar Delayed()
    {
        var bar = new DelayedProgressBar { deltaFill = new(), currentFill = new(), onProgressFinishedChanged = new(progress => told.Add($"{progress}")) };
        Place(bar, bar.deltaFill, bar.currentFill);
        return bar;
    }

    DeltaProgressBar Delta()
    {
        var bar = new DeltaProgressBar
        {
            previousProgressFill = new(), updatedProgressFill = new(), divider = new(), deltaFillAnimation = new LegacyDeltaAnimation(),
            completedAnimation = new OverlaySolidColorAnimation { overlayFill = new() },
            finishedChanging = new(progress => told.Add($"changed {progress}")), filled = new(() => told.Add("filled")),
        };
        Place(bar, bar.updatedProgressFill, bar.previousProgressFill, bar.divider, ((OverlaySolidColorAnimation)bar.completedAnimation).overlayFill);
        return bar;
    }

    static void Place(Component bar, params Image[] parts) => Scenes.Active.Add(new SceneObject("Canvas")
    {
        Components = [new Canvas()],
        Children = [new("Bar") { Area = Area.Center(200, 20), Components = [bar], Children = [.. parts.Select(part => new SceneObject("Part") { Area = Area.Center(200, 20), Components = [part] })] }],
    });
}
