using Game.Tests;
using Pelmora.Start;

namespace Pelmora.Bench;

/// <summary>The game itself, played as a patient player does.</summary>
static class GameRun
{
    const int Runs = 3, MostRuns = 20, Stages = 20, MostFrames = 20_000, SteadyFrames = 600, RehearsalFrames = 40;

    /// <summary>By how many milliseconds the worst frame of twenty stages, bosses included, is longer than the middle one; in the best run.</summary>
    public static double Hitch() => Enumerable.Range(0, MostRuns).Select(_ => Stage.In("game", Play)).Where(double.IsFinite).Take(Runs).Min();

    /// <summary>Plays twenty stages. Who loses has to load the game anew, which is another matter: then there is no figure.</summary>
    static double Play(Stage stage)
    {
        Scenes.Active.Add(Rehearsal.Build()); // Players have seen the splash.
        for (var i = 0; i < RehearsalFrames; i++) stage.Frame();
        var times = new List<double>(MostFrames);
        for (var reached = 0; GameManager.Stage <= Stages && times.Count < MostFrames; reached = GameManager.Stage)
        {
            Act();
            var start = Stopwatch.GetTimestamp();
            stage.Frame();
            times.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
            if (GameManager.Stage < reached) return double.NaN;
        }
        return times.Max() - Median.Of(times);
    }

    /// <summary>What a frame leaves to the garbage collector while the target turns and the player aims.</summary>
    public static double Bytes() => Stage.In("game", static stage => stage.BytesOfFrame(SteadyFrames, SteadyFrames));

    /// <summary>What the player does in a frame.</summary>
    public static void Act()
    {
        var game = GamePlayManager.instance!;
        if (Scenes.Find<StreakWindow>() is { } streak) streak.Close();
        else if (Aim.IsGood())
        {
            game.currentKnife!.ThrowKnife();
            game.Run(game.GenerateKnife());
        }
        else if (game.adsShowView.Active) game.ExtraLifeUse();
        else if (game.continueView.IsShown || game.gameOverView.IsShown)
        {
            Scenes.Find<EarlyRatingRequestTrigger>()?.OnCloseButtonPressed();
            PlatformGameManager.Instance!.GameContinue();
        }
    }
}
