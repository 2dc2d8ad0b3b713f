using SkiaSharp;

namespace Game.Tests;

public class WallTests
{
    [Fact]
    public void Behind_each_boss_lies_another_wall_which_the_dashboard_shows_too()
    {
        using var app = Player.Start();
        app.Step();
        var walls = new List<SKColor> { Corner(app) };
        foreach (var stage in new[] { 6, 11, 16 })
        {
            GameManager.Stage = stage - 1; // The boss.
            app.Run(0.5);
            Assert.Equal(walls[^1], Corner(app));

            GameManager.Stage = stage;
            app.Until(() => Corner(app) != walls[^1], frame: 1 / 60.0); // It is painted on another thread.
            app.Run(0.5);
            walls.Add(Corner(app));
        }
        Assert.Distinct(walls);

        app.Load("dashboard");
        app.Step();
        Assert.Equal(walls[^1], Corner(app));

        GameManager.Stage = 21;
        app.Load("game");
        app.Step();
        Assert.Equal(walls[0], Corner(app));
    }

    static SKColor Corner(Headless app)
    {
        var file = Path.GetTempFileName();
        try
        {
            app.SavePng(file);
            using var picture = SKBitmap.Decode(file);
            return picture.GetPixel(1, picture.Height - 2);
        }
        finally
        {
            File.Delete(file);
        }
    }
}
