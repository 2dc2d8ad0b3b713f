namespace Features.Tests;

public class ProgressBarTests
{
    const float Empty = 0.24f;

    [Fact]
    public void Thirty_five_knives_fill_it_once_and_it_starts_over()
    {
        using var app = new Headless();
        var (bar, rewards) = (Place(), 0);
        PlatformGameManager.OnGameReward += () => rewards++;
        for (var knife = 0; knife < 34; knife++) Hit(app, bar);
        Assert.Equal(0, rewards);
        Hit(app, bar);
        Assert.Equal((1, Empty, Empty), (rewards, bar.slider!.Fill, Preferences.GetFloat("currRewardProgress")));
    }

    [Theory]
    [InlineData(0.5f, 0.5f)]   // goes on where it was left
    [InlineData(1f, Empty)]    // full, but left before its reward: starts over
    [InlineData(3f, Empty)]
    [InlineData(-1f, 0f)]
    public void It_begins_at_the_stored_level(float stored, float shown)
    {
        using var app = new Headless();
        Preferences.SetFloat("currRewardProgress", stored);
        Assert.Equal(shown, Place().slider!.Fill);
    }

    static void Hit(Headless app, ProgressBar bar)
    {
        bar.Increment();
        app.Run(0.1);
    }

    static ProgressBar Place()
    {
        var bar = new ProgressBar();
        Scenes.Active.Add(new SceneObject("Game") { Components = [new PlatformGameManager()] });
        Scenes.Active.Add(new SceneObject("Bar") { Components = [new Image(), bar] });
        return bar;
    }
}
