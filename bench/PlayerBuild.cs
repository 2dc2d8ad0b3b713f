using System.Runtime.CompilerServices;

namespace Pelmora.Bench;

/// <summary>A build of the game as players get it: published, which takes a minute or two.</summary>
sealed class PlayerBuild
{
    /// <summary>The one that needs .NET, and the one that doesn't.</summary>
    public static readonly PlayerBuild Usual = new("player"), Native = new("native", "-p:Native=true");

    readonly Lazy<string> program;
    readonly Lazy<FirstPicture> firstPicture;
    readonly Lazy<SelfPlay> selfPlay;

    PlayerBuild(string folder, params string[] options)
    {
        program = new(() => Publish(folder, options));
        firstPicture = new(() => new(Program));
        selfPlay = new(() => new(Program));
    }

    public string Program => program.Value;

    public FirstPicture FirstPicture => firstPicture.Value;

    public SelfPlay SelfPlay => selfPlay.Value;

    static string Publish(string name, string[] options, [CallerFilePath] string here = "")
    {
        var bench = Path.GetDirectoryName(here)!;
        var folder = Path.Combine(bench, "obj", name);
        using var publish = Process.Start("dotnet", ["publish", Path.Combine(bench, "../src/App"), "-o", folder, "--nologo", "-v", "q", .. options]);
        publish.WaitForExit();
        return publish.ExitCode == 0 ? Path.Combine(folder, "Pelmora") : throw new PlatformNotSupportedException("The game can't be published.");
    }
}
