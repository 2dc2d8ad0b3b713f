namespace Features.Tests;

public class BridgeTests
{
    [Fact]
    public void Only_a_change_of_the_state_is_told()
    {
        using var app = new Headless();
        var bridge = Place(new PlatformGameManager());
        var told = new List<(PlatformGameState, PlatformGameState)>();
        PlatformGameManager.OnGameStateChanged += (state, before) => told.Add((state, before));
        foreach (var state in new[] { PlatformGameState.Playing, PlatformGameState.Playing, PlatformGameState.PrePlay }) bridge.GameStatus = state;
        Assert.Equal([(PlatformGameState.Playing, PlatformGameState.None), (PlatformGameState.PrePlay, PlatformGameState.Playing)], told);
        Assert.Equal(2, app.Said(LogLevel.Info).Count(line => line.Contains("GameState => Playing")));
    }

    [Fact]
    public void The_newest_bridge_counts_and_listeners_outlive_it()
    {
        using var app = new Headless();
        var wins = 0;
        PlatformGameManager.OnGameWin += () => wins++;
        var first = Place(new PlatformGameManager());
        first.GameWin();
        var second = Place(new PlatformGameManager());
        app.Step();
        Assert.True(first.IsDestroyed && !first.Object.IsDestroyed);
        Assert.Same(second, PlatformGameManager.Instance);
        second.GameWin();
        Assert.Equal(2, wins);
        Assert.Throws<NotImplementedException>(second.BattleComplete);
    }

    [Fact]
    public void A_failing_listener_ends_the_event_and_is_heard_by_who_raised_it()
    {
        using var app = new Headless();
        var later = false;
        PlatformGameManager.OnGameLeave += () => throw new InvalidOperationException("no");
        PlatformGameManager.OnGameLeave += () => later = true;
        Assert.Throws<InvalidOperationException>(Place(new PlatformGameManager()).GameLeave);
        Assert.False(later);
    }

    static T Place<T>(T component) where T : Component
    {
        Scenes.Active.Add(new SceneObject(typeof(T).Name) { Components = [component] });
        return component;
    }
}
