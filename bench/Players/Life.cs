using TovraSDK.Constants;

namespace Pelmora.Bench;

/// <summary>A run of the real game from the first stage on, past bosses and the first miss, until the second one ends it.</summary>
static class Life
{
    // Who gets as far as this has seen every stage.
    const double Longest = 900;

    /// <summary>The seconds until the first miss, and until the run ends; popups are answered at once.</summary>
    /// <param name="make">Makes the player for each target, who looks at it afresh.</param>
    /// <param name="app">The game.</param>
    public static (double FirstMiss, double End) Of(Func<int, SimulatedPlayer> make, Headless app)
    {
        Prefs.IsFirstRun = false; // New players are asked a question after a boss.
        Preferences.SetInt("OpenLevel", 1);
        app.Load("game");
        var (game, start) = (GamePlayManager.instance!, Time.Now);
        var (player, seenAt, firstMiss) = (make(0), start, Longest);
        Circle? seen = null;
        while (true)
        {
            var now = Time.Now - start;
            if (GameManager.isGameOver) firstMiss = Math.Min(firstMiss, now);
            if (game.gameOverView.IsShown || now >= Longest) return (firstMiss, now);
            if (game.currentCircle != seen) (seen, player, seenAt) = (game.currentCircle, make(GameManager.Stage), Time.Now);
            if (game.adsShowView.Active)
            {
                game.ExtraLifeUse();
                seen = null;
            }
            else if (game.continueView.IsShown) game.PostAd();
            else Try.Go(player, Time.Now - seenAt, app);
        }
    }
}
