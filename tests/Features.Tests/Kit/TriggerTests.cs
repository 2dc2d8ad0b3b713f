namespace Features.Tests;

public class TriggerTests
{
    [Theory]
    [InlineData(false, 1)]
    [InlineData(true, 3)]
    public void A_delayed_event_counts_triggers_once_or_each(bool concurrent, int heard)
    {
        using var app = new Headless();
        var count = 0;
        var late = new DelayedEvent { delaySeconds = 0.5f, allowConcurrentPendingEvents = concurrent, onDelayComplete = new(() => count++) };
        Scenes.Active.Add(new SceneObject("Late") { Components = [late] });
        for (var i = 0; i < 3; i++) late.Trigger();
        app.Run(0.4);
        Assert.Equal(0, count);
        app.Run(0.2);
        Assert.Equal(heard, count);
        late.Object.Active = false;
        late.Trigger();
        Assert.Equal(["Late cannot trigger event because it is inactive"], app.Said(LogLevel.Error));
    }

    [Fact]
    public void A_pause_holds_against_others_and_gives_the_speed_back()
    {
        using var app = new Headless();
        var pause = new PauseTimeControl();
        Scenes.Active.Add(new SceneObject("Pause") { Components = [pause] });
        Assert.Equal((false, 1f), (pause.IsPaused, Time.Scale));
        Time.Scale = 0.5f;
        pause.Pause();
        app.Step();
        Time.Scale = 1;
        app.Step();
        Assert.Equal(0, Time.Scale);
        pause.Resume();
        Assert.Equal(0.5f, Time.Scale);
        pause.Pause();
        app.Step();
        pause.Object.DestroyNow();
        Assert.Equal(0.5f, Time.Scale);
    }

    [Fact]
    public void Copies_come_below_the_chosen_parent_and_once_if_wanted()
    {
        using var app = new Headless();
        var template = new Template(() => new("Copy"));
        var once = new SpawnTrigger { singleUse = true, thingToSpawn = template, parentType = SpawnTrigger.ParentType.ParentToThis };
        var top = new SpawnTrigger { triggerType = SpawnTrigger.TriggerType.SpawnOnTrigger, thingToSpawn = template, parentType = SpawnTrigger.ParentType.ParentToRoot };
        var inner = new SceneObject("Inner") { Components = [once, top] };
        var root = Scenes.Active.Add(new SceneObject("Root") { Children = [inner] });
        inner.Active = false;
        inner.Active = true;
        Assert.Single(inner.Children);
        top.Trigger();
        Assert.Equal(2, root.Children.Count);
        once.Trigger();
        Assert.Equal(["Trigger called, but trigger type is not SpawnOnTrigger"], app.Said(LogLevel.Error));
    }
}
