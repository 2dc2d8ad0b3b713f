using System.Diagnostics;
using System.Globalization;

namespace Pelmora.Start;

/// <summary>A picture of what a scene looks like after some seconds, taken without a window.</summary>
sealed record Shot(string Scene, double Seconds, string File, int Width, int Height)
{
    const int LargestSide = 8192;
    const double Frame = 1 / 60.0;

    static readonly TimeSpan Patience = TimeSpan.FromSeconds(10);

    /// <summary>Reads what stands behind "--shot".</summary>
    public static Shot Read(string[] arguments) =>
        arguments is [var scene, var length, var file, .. var more] && AppScenes.All.Any(recipe => recipe.Name == scene)
        && double.TryParse(length, CultureInfo.InvariantCulture, out var seconds) && seconds is >= 0 and < double.PositiveInfinity
        && (more is [] ? "540x960" : more is [var size] ? size : "").Split('x') is [var across, var up]
        && int.TryParse(across, out var width) && int.TryParse(up, out var height) && width is > 0 and <= LargestSide && height is > 0 and <= LargestSide
            ? new(scene, seconds, file, width, height)
            : throw new WrongArgumentException(
                $"--shot needs a scene ({string.Join(", ", AppScenes.All.Select(recipe => recipe.Name))}), seconds and a file; a size such as 540x960 can follow.");

    public void Save()
    {
        using var app = new Headless(width: Width, height: Height);
        Log.StaysOn ??= false;
        if (!Log.On) Log.Written += TellError;
        AppScenes.AddAll();
        if (Scene != AppScenes.First) Connect(app); // The first scene does so itself.
        var isBuilt = Scene != "dashboard";
        DashboardManager.OnUIConfigured += () => isBuilt = true;
        app.Load(Scene);
        Wait(app, () => isBuilt);
        for (var left = Seconds; left > Frame / 2; left -= Frame)
        {
            app.Frame(Frame);
            Thread.Sleep(1); // What the scene still asks for arrives meanwhile.
        }
        app.SavePng(File);
    }

    static void TellError(LogLevel level, string text)
    {
        if (level == LogLevel.Error) Console.Error.WriteLine(text);
    }

    /// <summary>Gives the scene a player who has just begun, with a back end and data of its own.</summary>
    static void Connect(Headless app)
    {
        TermsAgreement.Instance.SaveTermsAgreementTimeAndVersion();
        LocalBackEnd.Start();
        CloudManager.EnsureCreated();
        var rewards = UserDataManager.Instance.GetUserRewardConfig();
        Wait(app, () => rewards.IsCompleted);
    }

    /// <summary>Lets the app go on without its time passing; a back end that doesn't answer ends the wait.</summary>
    static void Wait(Headless app, Func<bool> isOver)
    {
        for (var watch = Stopwatch.StartNew(); !isOver() && watch.Elapsed < Patience; Thread.Sleep(1)) app.Frame(0);
    }
}
