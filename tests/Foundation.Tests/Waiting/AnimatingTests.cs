namespace Foundation.Tests;

public class AnimatingTests
{
    static Timeline Clip(float seconds) => Timeline.Change(() => 0, _ => { }, 1, seconds);

    [Theory]
    [InlineData(-1, 1)]
    [InlineData(1, 0.5)]
    [InlineData(2, 1)]
    public void It_lasts_as_long_as_the_states_of_its_layers(int layers, double seconds)
    {
        using var app = new Headless();
        var animator = Scenes.Active.Add(new("Animated")).Add(new Animator { Layers = [[new State("Short", Clip(0.5f).Repeat(Timeline.Endless))], [new State("Long", Clip(1))]] });
        var wait = animator.WaitForAnimationAsync(layers);
        app.Run(seconds - 0.1);
        Assert.False(wait.IsCompleted);
        app.Run(0.2);
        Assert.True(wait.IsCompleted);
    }

    [Fact]
    public void It_is_over_without_an_active_animator_after_the_one_frame_it_gives()
    {
        using var app = new Headless();
        var animator = Scenes.Active.Add(new("Animated")).Add(new Animator { States = [new State("Only", Clip(9))] });
        Assert.True(animator.IsPlaying());
        animator.Object.Active = false;
        var finished = 0;
        var wait = new WaitWhileAnimating(animator, onFinished: () => finished++);
        Assert.Equal([true, false, false], new[] { wait.KeepWaiting, wait.KeepWaiting, wait.KeepWaiting });
        Assert.False(new WaitWhileAnimating(animator, waitAtLeastOneFrame: false).KeepWaiting);
        Assert.Equal(1, finished);
        animator.Object.DestroyNow();
        Assert.False(animator.IsPlaying() || new WaitWhileAnimating(animator, waitAtLeastOneFrame: false).KeepWaiting);
    }
}
