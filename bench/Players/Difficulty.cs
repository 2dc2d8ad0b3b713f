using System.Globalization;

namespace Pelmora.Bench;

/// <summary>How often players of each kind fail at each stage, and how long their runs last: the figures by which the stages are tuned.</summary>
static class Difficulty
{
    static readonly (string Name, Func<int, SimulatedPlayer> Make)[] players =
    [
        .. new[] { 0.15f, 0.3f, 0.5f, 0.8f }.Select(pause => ($"blind {pause} s", (Func<int, SimulatedPlayer>)(seed => new BlindPlayer(seed, pause)))),
        .. new[] { 0.12f, 0.08f, 0.05f, 0.025f }.Select(error => ($"±{error * 1000:0} ms", (Func<int, SimulatedPlayer>)(seed => new AimingPlayer(seed, error)))),
    ];

    /// <summary>Writes the table of stages. There is one application a process, so each core gets a process with a part of the tries.</summary>
    public static void Print(int tries, int first, int last)
    {
        var all = Ask("players", tries, first, last).ToLookup(line => line[0]);
        PrintPlayers("Of 100 tries fail", "   seconds that a stage takes");
        foreach (var stage in all.OrderBy(stage => stage.Key))
        {
            var shares = players.Select((_, player) => 100 * stage.Where(line => line[1] == player).Average(line => line[2]));
            var seconds = stage.Where(line => line[2] == 0 && line[1] >= players.Length - 2).Select(line => line[3]).DefaultIfEmpty().Average();
            PrintFigures($"{(stage.Key % GamePlayManager.StagesToBoss == 0 ? "boss " : "stage")} {stage.Key,3}", shares, $"{seconds,9:0.0}");
        }
    }

    /// <summary>Writes after how many seconds of a run players miss for the first time, and when it ends: in the middle one of all runs.</summary>
    public static void PrintRuns(int tries)
    {
        var all = Ask("runs", tries).ToLookup(line => (int)line[0]);
        PrintPlayers("Seconds of a run");
        PrintFigures("to the first miss", players.Select((_, player) => Median.Of(all[player].Select(line => line[1]))));
        PrintFigures("to its end", players.Select((_, player) => Median.Of(all[player].Select(line => line[2]))));
    }

    /// <summary>Plays a part of the tries and writes what became of each: the stage, the player, whether it failed, its seconds.</summary>
    public static void Play(int tries, int first, int last, int part)
    {
        for (var stage = first; stage <= last; stage++)
        {
            using var app = Start();
            ForEach(tries, part, stage, (player, i) =>
            {
                var (isCleared, seconds) = Try.At(stage, players[player].Make(i), app);
                Tell(stage, player, isCleared ? 0 : 1, seconds);
            });
        }
    }

    /// <summary>Plays a part of the runs and writes what became of each: the player, the seconds to the first miss and to the end.</summary>
    public static void PlayRuns(int tries, int part)
    {
        using var app = Start();
        ForEach(tries, part, stage: 0, (player, i) =>
        {
            var (firstMiss, end) = Life.Of(stage => players[player].Make(stage * tries + i), app);
            Tell(player, firstMiss, end);
        });
    }

    static Headless Start()
    {
        var app = new Headless();
        Log.On = false;
        AppScenes.AddAll();
        return app;
    }

    static void ForEach(int tries, int part, int stage, Action<int, int> play)
    {
        for (var player = 0; player < players.Length; player++)
        {
            for (var i = part; i < tries; i += Environment.ProcessorCount)
            {
                Chance.Seed(SimulatedPlayer.Spread(stage * 10_000 + i));
                play(player, i);
            }
        }
    }

    static void Tell(params double[] figures) => Console.WriteLine(string.Join(' ', figures.Select(figure => figure.ToString(CultureInfo.InvariantCulture))));

    static IEnumerable<double[]> Ask(string what, params int[] numbers) =>
        Enumerable.Range(0, Environment.ProcessorCount).AsParallel().WithDegreeOfParallelism(Environment.ProcessorCount).SelectMany(part => Lines([what, .. numbers.Append(part).Select(number => $"{number}")]));

    static IEnumerable<double[]> Lines(string[] arguments)
    {
        using var process = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, arguments) { RedirectStandardOutput = true })!;
        while (process.StandardOutput.ReadLine()?.Split(' ') is { } line) yield return [.. line.Select(number => double.Parse(number, CultureInfo.InvariantCulture))];
    }

    static void PrintPlayers(string what, string more = "") => Console.WriteLine($"{what,-19}{string.Concat(players.Select(player => $"{player.Name,13}"))}{more}");

    static void PrintFigures(string name, IEnumerable<double> figures, string more = "") =>
        Console.WriteLine($"{name,-19}{string.Concat(figures.Select(figure => $"{figure,13:0}"))}{more}");
}
