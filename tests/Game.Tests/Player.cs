namespace Game.Tests;

/// <summary>Plays the real game without a window.</summary>
static class Player
{
    /// <summary>Starts the application in the game, at a stage.</summary>
    public static Headless Start(int stage = 1, int seed = 1)
    {
        var app = new Headless(seed);
        AppScenes.AddAll();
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
            if (Aim.IsGood) app.Tap(Key.Space);
            else app.Step();
        }
        Assert.Fail($"Stage {GameManager.Stage}, score {GameManager.score}: what was waited for didn't come.");
    }

    /// <summary>Throws one knife at another: the target stands still for it.</summary>
    public static void Fail(this Headless app)
    {
        for (var throws = 0; throws < 2; throws++)
        {
            Wait(app, () => GamePlayManager.instance is { currentKnife.isFire: false });
            if (throws == 0) Timeline.KillAll(GamePlayManager.instance!.currentCircle!.Object);
            app.Tap(Key.Space);
        }
        Wait(app, () => GameManager.isGameOver);
    }

    static void Wait(Headless app, Func<bool> until)
    {
        for (var left = 600; left > 0 && !until(); left--) app.Step();
        Assert.True(until());
    }
}
