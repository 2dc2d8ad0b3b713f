namespace Game.Tests;

/// <summary>Plays the real game without a window, as a patient player does: throws where there is room.</summary>
static class Player
{
    const float Room = 25;

    static GamePlayManager Play => GamePlayManager.instance!;

    /// <summary>Whether a knife waits to be thrown.</summary>
    public static bool IsReady => Play is { currentKnife.isFire: false, currentCircle: not null } && !GameManager.isGameOver;

    /// <summary>Whether it would stick: no other knife is near the lowest point of the target.</summary>
    public static bool HasRoom => Play.currentCircle!.Object.Children.All(child =>
    {
        if (child.Tag != "Knife") return true;
        var (x, y) = (child.Position - Play.currentCircle.Object.Position) switch { var way => (way.X, way.Y) };
        return MathF.Abs(float.RadiansToDegrees(MathF.Atan2(x, -y))) > Room;
    });

    /// <summary>Starts the application in the game, at a stage.</summary>
    public static Headless Start(int stage = 1, int seed = 1)
    {
        var app = new Headless(seed);
        AppScenes.AddAll();
        Preferences.SetInt("OpenLevel", stage);
        app.Load("game");
        return app;
    }

    /// <summary>Plays until something is so; too long a wait is a failure.</summary>
    public static void PlayUntil(this Headless app, Func<bool> end, double seconds = 60)
    {
        for (var left = seconds * 60; left > 0; left--)
        {
            if (end()) return;
            if (IsReady && HasRoom) app.Tap(Key.Space);
            else app.Step();
        }
        Assert.Fail($"Stage {GameManager.Stage}, score {GameManager.score}: what was waited for didn't come.");
    }

    /// <summary>Throws two knives at the same place.</summary>
    public static void Fail(this Headless app)
    {
        for (var tries = 0; tries < 600 && !GameManager.isGameOver; tries++)
        {
            if (IsReady) app.Tap(Key.Space);
            else app.Step();
        }
        Assert.True(GameManager.isGameOver);
    }
}
