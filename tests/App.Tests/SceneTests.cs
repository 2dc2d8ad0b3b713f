namespace Pelmora.Tests;

public class SceneTests
{
    [Fact]
    public void Every_scene_runs_without_a_complaint()
    {
        foreach (var scene in AppScenes.All)
        {
            using var app = new Headless();
            AppScenes.AddAll();
            app.Load(scene.Name);
            app.Run(1);
            // A first run asks for the terms and waits for them, and says so, if the back end answers within this second.
            Assert.DoesNotContain(app.Lines, line => line.Level != LogLevel.Info && !line.Text.Contains("terms agree"));
        }
    }

    [Fact]
    public void Every_food_and_boss_that_chance_may_draw_can_be_built()
    {
        using var app = new Headless();
        Assert.All(Game.FoodTable.All, food => Assert.NotNull(food.FoodSprite));
        Assert.All(Game.BossTable.All, boss => Assert.NotNull(boss.BossTemplate.Sample));
    }
}
