using TovraSDK.Constants;

namespace Game.Tests;

/// <summary>Plays the real game without a window.</summary>
static class Player
{
    /// <summary>Starts the application in the game, at a stage.</summary>
    public static Headless Start(int stage = 1, int seed = 1, int width = 540, int height = 960)
    {
        var app = new Headless(seed, width, height);
        AppScenes.AddAll();
        Prefs.IsFirstRun = false; // New players are asked a question after some bosses.
        Preferences.SetInt("OpenLevel", stage);
        app.Load("game");
        return app;
    }

    /// <summary>Plays well until something is so; too long a wait is a failure.</summary>
    public static void PlayUntil(this Headless app, Func<bool> end, double seconds = 60)
    {
        for (var left = seconds * 60; left > 0; left--)
        {
            if (end()) return;
            if (Aim.IsGood()) app.Tap(Key.Space);
            else app.Step();
        }
        Assert.Fail($"Stage {GameManager.Stage}, score {GameManager.score}: what was waited for didn't come.");
    }

    /// <summary>Throws knives at one place of the target, which stands still for it, until one hits another.</summary>
    public static void Fail(this Headless app)
    {
        app.Run(0.5);
        Timeline.KillAll(GamePlayManager.instance!.currentCircle!.Object);
        for (var left = 300; left > 0 && !GameManager.isGameOver; left--) app.Tap(Key.Space);
        Assert.True(GameManager.isGameOver);
    }
}
