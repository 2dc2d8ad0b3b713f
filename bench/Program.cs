/*
 * Starts the bench as a bare window for another program to be compared with, as a tally from
 * Difficulty, or else as a run through a table of figures. Each row of the table holds a goal and
 * a delegate, so nothing is measured before the loop reaches that row. The exit code is 1 if any
 * value lies above its goal, and 0 otherwise.
 */
using Pelmora.Bench;

if (args is ["bare", .. var rate]) BareWindow.Run(rate is [var pictures] ? int.Parse(pictures) : 0);
if (args is ["players" or "runs", .. var numbers])
{
    // How many tries, at which stages; a part of them for one of the processes.
    switch (args[0], numbers.Select(int.Parse).ToArray())
    {
        case ("players", [var tries, var first, var last, var part]): Difficulty.Play(tries, first, last, part); break;
        case ("players", [var tries, var first, var last]): Difficulty.Print(tries, first, last); break;
        case ("runs", [var tries, var part]): Difficulty.PlayRuns(tries, part); break;
        // Reached with any count of numbers but two, so "runs 5" still plays 80 tries.
        case ("runs", _): Difficulty.PrintRuns(tries: 80); break;
        default:
            Difficulty.Print(tries: 40, first: 1, last: 60);
            Difficulty.PrintRuns(tries: 80);
            break;
    }
    return 0;
}

// What is measured, the most that it may be, and how.
(string Name, double Goal, string Unit, Func<double> Measure)[] figures =
[
    ("A steady frame allocates", 0, "bytes", SteadyFrame.Bytes),
    ("A busy frame takes, against drawing by hand", 1.25, "times", BusyFrame.Time),
    ("A steady frame of the game allocates", 0, "bytes", GameRun.Bytes),
    ("A frame in which the dashboard's cards scroll allocates", 0, "bytes", Scrolling.Bytes),
    ("A window in which nothing moves keeps a core busy, above a bare one", 1.5, "%", () => AtRest.Load("gallery")),
    ("The worst frame of twenty stages takes longer than the middle one by", 16, "ms", GameRun.Hitch),
    .. FiguresOf("The game", PlayerBuild.Usual, mostMemory: 170),
    .. FiguresOf("The native game", PlayerBuild.Native, mostMemory: 110),
    ("The worst frame of all changes of the screen takes", 33, "ms", Tour.WorstFrame),
    ("A stored level completion takes, against a bare commit", 2, "times", LevelCompletion.Time),
];

using var display = new Display();
var missed = 0;
foreach (var (name, goal, unit, measure) in figures)
{
    try
    {
        var value = measure();
        // Only a value above the goal misses it. The printed value is rounded to two places, so
        // 1.254 against a goal of 1.25 reads 1.25 and is still marked as missed.
        if (value > goal) missed++;
        Console.WriteLine($"{(value > goal ? "MISSED" : "ok"),-6}  {name,-70} {value,6:0.##} {unit,-5}  goal {goal}");
    }
    catch (PlatformNotSupportedException e)
    {
        // A skipped figure leaves the exit code alone; an exception of another type ends the whole
        // run.
        Console.WriteLine($"skipped {name}: {e.Message}");
    }
}
return missed == 0 ? 0 : 1;

// Three of the figures are ratios to a bare window, but the memory during play is a difference in
// MB, so only its goal depends on the build.
static (string, double, string, Func<double>)[] FiguresOf(string game, PlayerBuild build, double mostMemory) =>
[
    ($"{game} shows its first picture, against a bare window, after", 1.5, "times", () => build.FirstPicture.Time),
    ($"{game} needs memory by then, against a bare window", 1.5, "times", () => build.FirstPicture.Memory),
    ($"{game} needs memory while it is played, above a bare window", mostMemory, "MB", () => build.SelfPlay.Memory - build.FirstPicture.BareMemory),
    ($"{game} at rest on its dashboard costs, against a bare window", 2, "times", () => build.SelfPlay.Load),
];
