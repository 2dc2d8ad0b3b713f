namespace Pelmora.Scenarios;

/// <summary>Lets a scenario play the app on a desktop, with a folder of its own for what the app stores. The player's is never touched.</summary>
sealed class DesktopTestLab : TestLabManager, IDisposable
{
    readonly string? results, ownFolder;
    bool hasSucceeded, hasLostResults;

    /// <summary>Fails when the results can't be written from the beginning.</summary>
    /// <param name="scenario">The scenario's number.</param>
    /// <param name="results">The file for its results; without one they go to the console.</param>
    /// <param name="folder">Where the app keeps its things; without one the run gets a new folder, gone at the end.</param>
    public DesktopTestLab(int scenario, string? results, string? folder)
    {
        (ScenarioNumber, this.results) = (scenario, results);
        if (results is not null) File.WriteAllText(results, "");
        Folder = folder ?? (ownFolder = Directory.CreateTempSubdirectory("pelmora-").FullName);
        Current = this;
    }

    /// <summary>Where the app keeps its things.</summary>
    public string Folder { get; }

    /// <summary>What the process ends with: 0 only if the scenario has told its end, was successful, and nothing of that was lost.</summary>
    public int ExitCode => hasSucceeded && !hasLostResults ? 0 : 1;

    public override void LogToResults(string s)
    {
        try
        {
            if (results is null) Console.WriteLine(s);
            else File.AppendAllText(results, s + Environment.NewLine);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            hasLostResults = true;
            Log.Error($"The scenario's results can't be written: {e.Message}");
        }
    }

    public override void NotifyHarnessTestIsComplete()
    {
        hasSucceeded = Scenes.Find<BaseScenario>(inactiveToo: true) is { State: BaseScenario.ScenarioState.Successful };
        App.Quit();
    }

    public void Dispose()
    {
        if (ownFolder is not null) Directory.Delete(ownFolder, recursive: true);
    }
}
