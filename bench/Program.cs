using Pelmora.Bench;

if (args is ["bare"]) BareWindow.Run();
if (args is ["players" or "runs", .. var numbers])
{
    // How many tries, at which stages; a part of them for one of the processes.
    switch (args[0], numbers.Select(int.Parse).ToArray())
    {
        case ("players", [var tries, var first, var last, var part]): Difficulty.Play(tries, first, last, part); break;
        case ("players", [var tries, var first, var last]): Difficulty.Print(tries, first, last); break;
        case ("runs", [var tries, var part]): Difficulty.PlayRuns(tries, part); break;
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
    ("A window in which nothing moves keeps a core busy", 3, "%", () => AtRest.Load("gallery")),
    ("The dashboard at rest keeps a core busy", 20, "%", () => AtRest.Load("dashboard")),
    ("The worst frame of twenty stages takes longer than the middle one by", 16, "ms", GameRun.Hitch),
    ("The first picture takes, against a bare window", 1.5, "times", FirstPicture.Time),
    ("The first picture needs memory, against a bare window", 1.5, "times", FirstPicture.Memory),
    ("Twenty stages of the game need memory, against a bare window", 1.7, "times", PlayerBuild.Memory),
    ("The worst frame of all changes of the screen takes", 33, "ms", PlayerBuild.WorstFrame),
    ("A stored level completion takes, against a bare commit", 3, "times", LevelCompletion.Time),
];

using var display = new Display();
var missed = 0;
foreach (var (name, goal, unit, measure) in figures)
{
    try
    {
        var value = measure();
        if (value > goal) missed++;
        Console.WriteLine($"{(value > goal ? "MISSED" : "ok"),-6}  {name,-54} {value,6:0.##} {unit,-5}  goal {goal}");
    }
    catch (PlatformNotSupportedException)
    {
        Console.WriteLine($"skipped {name}: there is no display, and no Xvfb to make one");
    }
}
return missed == 0 ? 0 : 1;
