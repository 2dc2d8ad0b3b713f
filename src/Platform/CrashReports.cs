namespace Pelmora.Platform;

/// <summary>Failures that the makers of the app should hear of. Without the player's consent nothing of them is kept.</summary>
public static class CrashReports
{
    const int MostPerRun = 100, LongestText = 20_000;

    static readonly Outbox outbox = new("crashes");
    static readonly Dictionary<string, string> keys = [];
    static readonly HashSet<string> told = [];

    static CrashReports() => App.OnReset(() =>
    {
        outbox.Close();
        keys.Clear();
        told.Clear();
        (ReportsUncaught, UserId, Reported) = (false, "", null);
    });

    /// <summary>Raised for each failure that the app survived and reports, also without consent.</summary>
    public static event Action<Exception>? Reported;

    /// <summary>Whether the player has agreed: from then on reports go to the back end. Off at each start.</summary>
    public static bool Enabled { get => outbox.Takes; set => outbox.Takes = value; }

    /// <summary>Whether failures that nobody caught are reported, as fatal ones.</summary>
    public static bool ReportsUncaught
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            if (value)
            {
                Log.Caught += AddFatal;
                AppDomain.CurrentDomain.UnhandledException += AddLast;
            }
            else
            {
                Log.Caught -= AddFatal;
                AppDomain.CurrentDomain.UnhandledException -= AddLast;
            }
        }
    }

    /// <summary>The user who has the trouble; empty for nobody known.</summary>
    public static string UserId { get; set; } = "";

    /// <summary>Sets a value that goes with every report from now on.</summary>
    public static void SetKey(string name, string value)
    {
        lock (keys) keys[name] = value;
    }

    /// <summary>Reports a failure that the app survived; the same one counts once a run.</summary>
    public static void Report(Exception error)
    {
        Reported?.Invoke(error);
        Add(error, fatal: false);
    }

    static void AddFatal(Exception error) => Add(error, fatal: true);

    static void AddLast(object sender, UnhandledExceptionEventArgs end)
    {
        if (end.ExceptionObject is Exception error) AddFatal(error);
        outbox.Save();
    }

    // From any thread. A callback that fails every frame must not fill the disk.
    static void Add(Exception error, bool fatal)
    {
        if (!Enabled) return;
        var text = error.ToString();
        lock (keys)
        {
            if (told.Count == MostPerRun || !told.Add(text)) return;
            outbox.Add(new()
            {
                ["time"] = App.Clock.GetUtcNow().ToString("O"),
                ["version"] = App.Version,
                ["user"] = UserId,
                ["fatal"] = fatal,
                ["error"] = text[..Math.Min(text.Length, LongestText)],
                ["keys"] = keys,
            });
        }
    }
}
