namespace Pelmora.Engine;

/// <summary>
/// The application without a window, for tests and for looking at a screen while it is made: step it by frames or seconds,
/// press, drag and type, save the picture of any frame. One at a time, all on one thread.
/// </summary>
public sealed class Headless : IDisposable
{
    const double FrameLength = 1.0 / 60;
    static readonly TimeSpan longestWork = TimeSpan.FromMinutes(1); // Only a machine that does much else needs more than a moment.
    readonly MemoryHost host;
    readonly FrameLoop loop;
    readonly string? ownStorage;
    readonly List<(LogLevel, string)> lines = [];

    /// <summary>Starts the application with a set clock and seed.</summary>
    /// <param name="seed">The start of the random sequence.</param>
    /// <param name="width">Width of the surface in pixels.</param>
    /// <param name="height">Height of the surface in pixels.</param>
    /// <param name="now">The time of day at the start; its offset is the time zone.</param>
    /// <param name="storage">The folder for what the application stores; none gives it one of its own, gone at the end.</param>
    public Headless(int seed = 1, int width = 540, int height = 960, DateTimeOffset? now = null, string? storage = null)
    {
        AwaitsAnswers = AwaitsThreads = true;
        Storage.Folder = storage ?? (ownStorage = Directory.CreateTempSubdirectory("pelmora-").FullName);
        host = new(width, height);
        loop = new(host, new(now ?? new(2026, 7, 1, 12, 0, 0, TimeSpan.Zero)));
        Chance.Seed(seed);
        Log.Written += (level, text) =>
        {
            lock (lines) lines.Add((level, text));
        };
    }

    /// <summary>Whether time waits for answers that are on their way. Where one stays away on purpose, it mustn't.</summary>
    public static bool AwaitsAnswers { get; set; }

    /// <summary>Whether time waits for anything at all: for other threads, too. Where one of them holds still on purpose, it mustn't.</summary>
    public static bool AwaitsThreads { get; set; }

    /// <summary>What the log has said since the start, on any thread.</summary>
    public IReadOnlyList<(LogLevel Level, string Text)> Lines
    {
        get
        {
            lock (lines) return [.. lines];
        }
    }

    /// <summary>The addresses that were opened outside the application.</summary>
    public IReadOnlyList<string> OpenedAddresses => host.OpenedAddresses;

    /// <summary>Whether the system lets texts be copied.</summary>
    public bool CanCopy { get => host.CanCopy; set => host.CanCopy = value; }

    /// <summary>Runs some frames of a sixtieth of a second.</summary>
    public void Step(int frames = 1)
    {
        for (var i = 0; i < frames; i++) Frame(FrameLength);
    }

    /// <summary>Runs frames for some seconds.</summary>
    public void Run(double seconds) => Step((int)Math.Ceiling(seconds / FrameLength - 1e-6));

    /// <summary>Runs one frame of any length.</summary>
    public void Frame(double seconds)
    {
        // Time flies here, but answers and other threads take as long as in a window.
        if (seconds > 0 && !SpinWait.SpinUntil(static () => !AwaitsThreads || !(AwaitsAnswers && Web.IsBusy) && AreThreadsIdle, longestWork)) AwaitsThreads = false;
        // Rounded, where TimeSpan.FromSeconds cuts off: sixty frames must not fall short of a second.
        loop.Frame(new((long)Math.Round(seconds * TimeSpan.TicksPerSecond)));
    }

    /// <summary>Loads a scene and runs its first frame.</summary>
    public Scene Load(string name)
    {
        var work = Scenes.Load(name);
        Step();
        return work.Scene ?? throw new InvalidOperationException($"The scene \"{name}\" didn't load.");
    }

    /// <summary>Presses the pointer at a point of the picture (pixels, y upwards) and runs a frame.</summary>
    public void Press(Vector2 point) => Point(InputKind.PointerDown, point);

    /// <summary>Moves the pointer and runs a frame.</summary>
    public void Move(Vector2 point) => Point(InputKind.PointerMove, point);

    /// <summary>Lets the pointer go and runs a frame.</summary>
    public void Release(Vector2 point) => Point(InputKind.PointerUp, point);

    /// <summary>Presses and releases at a point.</summary>
    public void Click(Vector2 point)
    {
        Press(point);
        Release(point);
    }

    /// <summary>Presses and releases in the middle of an element of the interface. Fails when something lies over it, which would take the press.</summary>
    public void ClickOn(SceneObject element)
    {
        if (Canvas.IsCovered(element))
        {
            var cover = Canvas.At(MiddleOf(element))!;
            while (cover.Parent is { } whole && !element.IsUnder(whole)) cover = whole; // Not the sign in a window, but the window.
            throw new InvalidOperationException($"\"{element.Name}\" can't be pressed there, \"{cover.Name}\" lies over it.");
        }
        ClickAt(element);
    }

    /// <summary>Presses and releases where the middle of an element is, whatever lies over it.</summary>
    public void ClickAt(SceneObject element) => Click(MiddleOf(element));

    /// <summary>Presses, moves in ten frames and releases.</summary>
    public void Drag(Vector2 from, Vector2 to)
    {
        Press(from);
        for (var i = 1; i <= 10; i++) Move(Vector2.Lerp(from, to, i / 10f));
        Release(to);
    }

    /// <summary>Puts fingers on the glass, side by side, moves them together and lifts them.</summary>
    public void Swipe(int fingers, Vector2 from, Vector2 to)
    {
        All(InputKind.FingerDown, from);
        for (var i = 1; i <= 10; i++) All(InputKind.FingerMove, Vector2.Lerp(from, to, i / 10f));
        All(InputKind.FingerUp, to);

        void All(InputKind kind, Vector2 point)
        {
            for (var finger = 0; finger < fingers; finger++)
                host.Send(new(kind) { Finger = finger, Position = Screen.ToWindow(point + new Vector2(30 * finger, 0)) / host.Size });
            Step();
        }
    }

    /// <summary>Turns the wheel over a point: to the right and upwards are positive.</summary>
    public void Wheel(Vector2 point, Vector2 notches) => Send(new(InputKind.Wheel) { Position = Screen.ToWindow(point), Wheel = notches });

    /// <summary>Presses and releases a key.</summary>
    public void Tap(Key key, Modifiers modifiers = Modifiers.None)
    {
        Send(new(InputKind.KeyDown) { Key = key, Modifiers = modifiers });
        Send(new(InputKind.KeyUp) { Key = key, Modifiers = modifiers });
    }

    /// <summary>Types a text and runs a frame.</summary>
    public void Type(string text) => Send(new(InputKind.Text) { Text = text });

    /// <summary>Minimises or suspends the application, or brings it back.</summary>
    public void Pause(bool paused) => Send(new(paused ? InputKind.Paused : InputKind.Resumed));

    /// <summary>Gives the window another size, as the player does at its edge.</summary>
    public void Resize(int width, int height) => host.Resize(width, height);

    /// <summary>Gives the window the keyboard, as when the player turns to it, or takes it away.</summary>
    public void FocusWindow(bool focused) => Send(new(focused ? InputKind.FocusGained : InputKind.FocusLost));

    /// <summary>Saves the picture of the last frame.</summary>
    public void SavePng(string path) => host.SavePng(path);

    /// <summary>Ends the application as closing its window does, and leaves a clean process.</summary>
    public void Dispose()
    {
        loop.Dispose();
        host.Dispose();
        SpinWait.SpinUntil(static () => AreThreadsIdle, longestWork); // They may still write into the folder.
        if (ownStorage is not null) Directory.Delete(ownStorage, recursive: true);
    }

    // Work that runs counts as much as work that waits for a thread. The caller may itself run on one of the pool.
    static bool AreThreadsIdle
    {
        get
        {
            ThreadPool.GetMaxThreads(out var all, out _);
            ThreadPool.GetAvailableThreads(out var free, out _);
            return ThreadPool.PendingWorkItemCount == 0 && all - free <= (Thread.CurrentThread.IsThreadPoolThread ? 1 : 0);
        }
    }

    static Vector2 MiddleOf(SceneObject element) => Canvas.ToPicture(element, element.Area!.Bounds.Center);

    void Point(InputKind kind, Vector2 point) => Send(new(kind) { Position = Screen.ToWindow(point), Time = Time.SinceStart });

    void Send(InputEvent input)
    {
        host.Send(input);
        Step();
    }
}
