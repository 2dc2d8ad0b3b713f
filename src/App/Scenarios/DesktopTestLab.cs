using Pelmora.Platform;

namespace Pelmora.Scenarios;

/// <summary>
/// Lets a scenario play the app on a desktop: "--scenario NUMBER" names it, "--results FILE" takes its results, and "--data FOLDER"
/// what the app stores. Without a folder the run gets a new one, gone at the end; the player's own is never touched.
/// </summary>
sealed class DesktopTestLab : TestLabManager, IDisposable
{
    readonly TextWriter results;
    readonly string? ownFolder;
    bool hasSucceeded;

    public DesktopTestLab(string[] options)
    {
        ScenarioNumber = (int)uint.Parse(Option("--scenario") ?? "");
        results = Option("--results") is { } file ? new StreamWriter(file) { AutoFlush = true } : Console.Out;
        Storage.Folder = Path.GetFullPath(Option("--data") ?? (ownFolder = Directory.CreateTempSubdirectory("pelmora-").FullName));
        Family.Folder = Path.Combine(Storage.Folder, "family"); // Also where the folder lies beside the player's.
        Current = this;

        string? Option(string name) => options.SkipWhile(option => option != name).ElementAtOrDefault(1);
    }

    /// <summary>What the process ends with: 0 only if the scenario has told its end, and was successful.</summary>
    public int ExitCode => hasSucceeded ? 0 : 1;

    public override void LogToResults(string s) => results.WriteLine(s);

    public override void NotifyHarnessTestIsComplete()
    {
        hasSucceeded = Scenes.Find<BaseScenario>(inactiveToo: true) is { State: BaseScenario.ScenarioState.Successful };
        App.Quit();
    }

    public void Dispose()
    {
        results.Dispose();
        if (ownFolder is not null) Directory.Delete(ownFolder, recursive: true);
    }
}
