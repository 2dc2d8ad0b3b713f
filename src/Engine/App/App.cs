using System.Runtime.InteropServices;

namespace Pelmora.Engine;

/// <summary>The running application: one a process.</summary>
public static class App
{
#if DEBUG
    const bool BuiltForDebugging = true;
#else
    const bool BuiltForDebugging = false;
#endif

    static readonly List<Action> resets = [];
    static CancellationTokenSource exit = new();

    static App() => OnReset(() =>
    {
        exit = new();
        (Paused, Focused, Cover, Quitting, LoopClock, IsDebugBuild) = (false, true, null, false, new(), BuiltForDebugging);
    });

    /// <summary>Whether the application runs; false from the moment it begins to end.</summary>
    public static bool Running { get; internal set; }

    /// <summary>Whether the application is minimised or suspended; no frame runs then.</summary>
    public static bool Paused { get; internal set; }

    /// <summary>Whether the application's window has the keyboard.</summary>
    public static bool Focused { get; internal set; } = true;

    /// <summary>A token that is cancelled when the application begins to end.</summary>
    public static CancellationToken Exit => exit.Token;

    /// <summary>The clock of the frame; every delay and time-out of the client is made with it.</summary>
    public static TimeProvider Clock => LoopClock;

    /// <summary>A moment as the player's clock shows it.</summary>
    public static DateTime LocalTime(DateTimeOffset moment) => TimeZoneInfo.ConvertTime(moment, Clock.LocalTimeZone).DateTime;

    /// <summary>Whether this build is for developers, who see more in the log; a test can try the other kind.</summary>
    public static bool IsDebugBuild { get; set; } = BuiltForDebugging;

    /// <summary>The version of the program.</summary>
    public static string Version { get; } = typeof(App).Assembly.GetName().Version!.ToString(3);

    /// <summary>
    /// An object that covers the whole screen, such as an ad. While it lives only it and its children step; the rest is told that
    /// the application paused, and game time stands still.
    /// </summary>
    public static SceneObject? Cover { get => field.Alive(); set; }

    internal static LoopClock LoopClock { get; set; } = new();

    internal static bool Quitting { get; private set; }

    /// <summary>Opens the window and runs the application in it until it ends.</summary>
    /// <param name="window">How the window opens.</param>
    /// <param name="start">Makes the scenes known and loads the first one.</param>
    public static void Run(WindowSettings window, Action start)
    {
        using var terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, QuitOn);
        using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, QuitOn);
        using var hangUp = PosixSignalRegistration.Create(PosixSignal.SIGHUP, QuitOn); // The terminal was closed.
        NativeMemory.Spare();
        Preferences.Prepare();
        using var host = new WindowHost(window);
        using var loop = new FrameLoop(host, new LoopClock());
        start();
        loop.Run();
    }

    /// <summary>Ends the application after this frame.</summary>
    public static void Quit() => Quitting = true;

    /// <summary>
    /// Registers what puts a class's static state back. Call it once, beside the fields: a test run ends as the
    /// application does, and the next one must find a clean process.
    /// </summary>
    public static void OnReset(Action reset)
    {
        lock (resets) resets.Add(reset);
    }

    internal static bool Runs(SceneObject thing) => thing.RunsUnder(Cover);

    static void QuitOn(PosixSignalContext signal)
    {
        signal.Cancel = true;
        Quit();
    }

    internal static void BeginExit()
    {
        Running = false;
        exit.End();
    }

    internal static void Reset()
    {
        // A reset may be the first to touch another class, which then registers its own.
        Action[] all;
        lock (resets) all = [.. resets];
        foreach (var reset in all) reset();
    }
}
