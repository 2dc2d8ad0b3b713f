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
            Assert.DoesNotContain(app.Lines, line => line.Level != LogLevel.Info);
        }
    }
}
