using System.Diagnostics;
using System.Globalization;

namespace Pelmora.Bench;

/// <summary>How often players of each kind fail at each stage: the figures by which the stages are tuned.</summary>
static class Difficulty
{
    static readonly (string Name, Func<int, SimulatedPlayer> Make)[] players =
    [
        .. new[] { 0.15f, 0.3f, 0.5f, 0.8f }.Select(pause => ($"blind {pause} s", (Func<int, SimulatedPlayer>)(seed => new BlindPlayer(seed, pause)))),
        .. new[] { 0.12f, 0.08f, 0.05f, 0.025f }.Select(error => ($"±{error * 1000:0} ms", (Func<int, SimulatedPlayer>)(seed => new AimingPlayer(seed, error)))),
    ];

    /// <summary>Writes the table. There is one application a process, so each core gets a process with a part of the tries.</summary>
    public static void Print(int tries, int first, int last)
    {
        var all = Enumerable.Range(0, Environment.ProcessorCount).AsParallel().WithDegreeOfParallelism(Environment.ProcessorCount)
            .SelectMany(part => Ask(tries, first, last, part)).ToLookup(line => line.Stage);
        Console.WriteLine("Of 100 tries fail  " + string.Concat(players.Select(player => $"{player.Name,13}")) + "   seconds that a stage takes");
        foreach (var stage in all.OrderBy(stage => stage.Key))
        {
            var shares = players.Select((_, player) => stage.Where(line => line.Player == player).Average(line => line.IsCleared ? 0 : 100));
            var seconds = stage.Where(line => line.IsCleared && line.Player >= players.Length - 2).Select(line => line.Seconds).DefaultIfEmpty().Average();
            Console.WriteLine($"{(stage.Key % 5 == 0 ? "boss " : "stage")} {stage.Key,3}          " + string.Concat(shares.Select(share => $"{share,13:0}")) + $"{seconds,9:0.0}");
        }
    }

    /// <summary>Plays a part of the tries and writes what became of each.</summary>
    public static void Play(int tries, int first, int last, int part)
    {
        for (var stage = first; stage <= last; stage++)
        {
            using var app = new Headless();
            Log.On = false;
            AppScenes.AddAll();
            for (var player = 0; player < players.Length; player++)
            {
                for (var i = part; i < tries; i += Environment.ProcessorCount)
                {
                    Chance.Seed(SimulatedPlayer.Spread(stage * 10_000 + i));
                    var (isCleared, seconds) = Try.At(stage, players[player].Make(i), app);
                    Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{stage} {player} {isCleared} {seconds}"));
                }
            }
        }
    }

    static IEnumerable<(int Stage, int Player, bool IsCleared, double Seconds)> Ask(int tries, int first, int last, int part)
    {
        using var process = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, ["players", $"{tries}", $"{first}", $"{last}", $"{part}"]) { RedirectStandardOutput = true })!;
        while (process.StandardOutput.ReadLine()?.Split(' ') is { } line)
            yield return (int.Parse(line[0]), int.Parse(line[1]), bool.Parse(line[2]), double.Parse(line[3], CultureInfo.InvariantCulture));
    }
}
