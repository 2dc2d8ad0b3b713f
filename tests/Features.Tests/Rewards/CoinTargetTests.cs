/*
 * Checks the two sides of a counter for coins: how one is chosen as the target and how it swells
 * when hit. Counters register through their place in the active scene, and TargetList then hands
 * out the one of the lowest order.
 */
namespace Features.Tests;

public class CoinTargetTests
{
    /// <summary>
    /// With onlyWhenActive the counter drops out of the choice while its object is inactive;
    /// without it, it remains a target even then.
    /// </summary>
    static (SceneObject Thing, TovraCoinTarget Target) Counter(int order, bool onlyWhenActive = false)
    {
        var pulse = new ScaleOnEventEffect();
        var target = new TovraCoinTarget { order = order, trackOnlyWhenActive = onlyWhenActive, scaleOnEventEffect = pulse };
        var thing = new SceneObject("Counter") { Components = [pulse, target] };
        Scenes.Active.Add(thing);
        return (thing, target);
    }

    static TovraCoinTarget? First => TargetList.GetTargetTovraPointCoin(out var target) ? target : null;

    [Fact]
    public void CoinsFlyToTheCounterOfTheLowestOrder()
    {
        using var app = new Headless();
        Assert.Null(First);
        var (high, low) = (Counter(5), Counter(2, onlyWhenActive: true));
        // Same order as high but added later, so it is chosen only once high has gone.
        var second = Counter(5);
        Assert.Equal(low.Target, First);
        low.Thing.Active = false;
        Assert.Equal(high.Target, First);
        low.Thing.Active = true;
        Assert.Equal(low.Target, First);
        low.Thing.DestroyNow();
        high.Thing.Active = false;
        // high is inactive here and still chosen, since it does not track by activity.
        Assert.Equal(high.Target, First);
        high.Target.StopTracking();
        // Stopping twice must do no harm; in particular it must not take second off the list.
        high.Target.StopTracking();
        Assert.Equal(second.Target, First);
        // Streak coins have their own targets, and a counter for points is not offered for them.
        Assert.False(TargetList.GetTargetStreakCoin(out _));
        Assert.Empty(app.Said(LogLevel.Error));
    }

    [Fact]
    public void ACounterSwellsWithEveryHitAndShrinksBack()
    {
        using var app = new Headless();
        List<bool> changes = [];
        var other = new SceneObject("Other") { LocalScale = new(2) };
        var pulse = new ScaleOnEventEffect { onScaleStateChanged = new(changes.Add), additionalTargets = [new(other, new(2))] };
        var thing = new SceneObject("Counter") { Components = [pulse] };
        Scenes.Active.Add(thing);
        app.Step();
        for (var i = 0; i < 3; i++) pulse.Hit();
        // Each hit adds 0.05, so three give 1.15. The other object rests at 2 and grows in
        // proportion to 2.3.
        Assert.Equal((1.15f, 2.3f), (thing.LocalScale.X, other.LocalScale.X), Near);
        // The swelling holds for a moment before it shrinks: almost nothing is lost after 0.05 s,
        // and all of it is gone 0.2 s later.
        app.Run(0.05);
        Assert.Equal(1.15f, thing.LocalScale.X, 0.02f);
        app.Run(0.2);
        Assert.Equal((Vector2.One, false), (thing.LocalScale, pulse.IsScaled));
        // Thirty hits would add 1.5 and give 2.5, but the scale stops at 2.
        for (var i = 0; i < 30; i++) pulse.Hit();
        Assert.Equal(2, thing.LocalScale.X);
        thing.Active = false;
        // Switching off resets the scale at once, and a hit on an inactive counter is ignored.
        pulse.Hit();
        Assert.Equal(Vector2.One, thing.LocalScale);
        // The event marks only the change between rest and swelling, so 33 counted hits give just
        // two true entries.
        Assert.Equal([true, false, true, false], changes);
    }

    static bool Near((float, float) a, (float, float) b) => MathF.Abs(a.Item1 - b.Item1) < 0.001f && MathF.Abs(a.Item2 - b.Item2) < 0.001f;
}
