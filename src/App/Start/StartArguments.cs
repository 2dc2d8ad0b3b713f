namespace Pelmora.Start;

/// <summary>Something that was typed behind the program's name and that it can't use. The message is for whoever typed it.</summary>
sealed class WrongArgumentException(string message) : Exception(message);

/// <summary>What the program was started with. A second start hands its own to the <see cref="OneWindow"/> that is open, and ends.</summary>
sealed class StartArguments
{
    readonly Queue<string> waiting;
    readonly Dictionary<string, string> extras = [];
    string link = "";

    /// <summary>Fails with a <see cref="WrongArgumentException"/> at the first argument that makes no sense.</summary>
    public StartArguments(IEnumerable<string> arguments)
    {
        waiting = new(arguments);
        while (waiting.TryDequeue(out var argument)) Read(argument);
        if (Results is not null && Scenario is null) throw new WrongArgumentException("--results goes with --scenario.");
    }

    /// <summary>Whether the console stays on.</summary>
    public bool KeepsLog { get; private set; }

    /// <summary>The picture to take, in place of a run with a window.</summary>
    public Shot? Shot { get; private set; }

    /// <summary>Where the app keeps its things, in place of the player's own folder.</summary>
    public string? Data { get; private set; }

    /// <summary>The number of the scenario that plays the app.</summary>
    public int? Scenario { get; private set; }

    /// <summary>The file for the scenario's results.</summary>
    public string? Results { get; private set; }

    /// <summary>Leads what came along into the app: a link, or else the data of a notification.</summary>
    public void Deliver()
    {
        if (link != "") Links.Take(link);
        else if (extras.Count > 0) Device.TakeExtras(extras);
    }

    void Read(string argument)
    {
        switch (argument)
        {
            case "--log":
                KeepsLog = true;
                break;
            case "--shot":
                Shot = Shot.Read([.. waiting]);
                waiting.Clear();
                break;
            case "--data":
                Data = Path.GetFullPath(Next("a folder"));
                break;
            case "--scenario":
                Scenario = int.TryParse(Next("a number"), out var number) && number >= 0 ? number : throw new WrongArgumentException("--scenario needs a number.");
                break;
            case "--results":
                Results = Next("a file");
                break;
            case LinkScheme.Argument:
                TakeLink(waiting.FirstOrDefault(""));
                break;
            case var text when Links.IsLink(text):
                TakeLink(text);
                break;
            case var text when text.IndexOf('=') > 0 && !text.StartsWith('-'):
                var pair = text.Split('=', 2);
                extras.TryAdd(pair[0], pair[1]);
                break;
            default:
                throw new WrongArgumentException($"Pelmora doesn't know the argument \"{argument}\".");
        }

        string Next(string what) => waiting.TryDequeue(out var value) && value is not ("" or ['-', '-', ..]) ? value : throw new WrongArgumentException($"{argument} needs {what}.");
    }

    // It comes from outside, so whatever stands behind it counts for nothing.
    void TakeLink(string text)
    {
        if (Links.IsLink(text)) link = text;
        waiting.Clear();
    }
}
