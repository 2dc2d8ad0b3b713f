namespace Pelmora.Bench;

/// <summary>A try at a stage of the real game, without a window.</summary>
static class Try
{
    const double Longest = 60;

    /// <summary>Whether the player clears the stage without a clash, and the seconds that the try takes.</summary>
    public static (bool IsCleared, double Seconds) At(int stage, SimulatedPlayer player, Headless app)
    {
        Preferences.SetInt("OpenLevel", stage);
        app.Load("game");
        var (game, start) = (GamePlayManager.instance!, Time.Now);
        while (true)
        {
            var (target, now) = (game.currentCircle!, Time.Now - start);
            if (GameManager.isGameOver || now > Longest) return (false, now);
            if (target.hitedKnife.Count == target.totalKnife) return (true, now);
            Go(player, now, app);
        }
    }

    /// <summary>Lets the player throw or watch for a frame.</summary>
    /// <param name="player">Who plays.</param>
    /// <param name="now">The seconds since the player first saw the target.</param>
    /// <param name="app">The game.</param>
    public static void Go(SimulatedPlayer player, double now, Headless app)
    {
        Span<float> knives = stackalloc float[64];
        var game = GamePlayManager.instance!;
        if (game is { currentKnife.isFire: false, currentCircle: { } target } && player.Throws((float)now, target.Object.Angle, knives[..Look(target, knives)]))
            app.Tap(Key.Space);
        else app.Step();
    }

    static int Look(Circle target, Span<float> knives)
    {
        var count = 0;
        foreach (var child in target.Object.Children)
        {
            if (child.Tag != "Knife") continue;
            var way = child.LocalPosition; // In the world a hit squashes the target for a moment, which misleads nobody.
            knives[count++] = float.RadiansToDegrees(MathF.Atan2(way.X, -way.Y)) + target.Object.Angle;
        }
        return count;
    }
}
