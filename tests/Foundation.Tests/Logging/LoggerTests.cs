namespace Foundation.Tests;

public class LoggerTests
{
    static readonly FunctionException Offline = new(FunctionError.Internal, "The Internet connection appears to be offline.");

    [Fact]
    public void Lines_begin_with_the_name_of_their_class()
    {
        using var app = new Headless();
        var log = DebugLogPrefixer.Get<Idle>();
        log.Log("a");
        log.LogWarning("b");
        log.LogError(null);
        App.IsDebugBuild = true;
        log.LogVerbose("c");
        App.IsDebugBuild = false;
        log.LogVerbose("only for developers");
        DebugLogPrefixer.Get(null).Log("d");
        Assert.Equal([(LogLevel.Info, "Idle: a"), (LogLevel.Warning, "Idle: b"), (LogLevel.Error, "Idle: "), (LogLevel.Info, "Idle: c"), (LogLevel.Info, ": d")], app.Lines);
    }

    public static TheoryData<Exception?, string[], int> Failures => new()
    {
        { null, [], 0 },
        { new FormatException("bad"), ["Save: exception type FormatException: bad; "], 1 },
        { new FunctionException(FunctionError.NotFound, "none"), ["Save: functions exception code NotFound; none; "], 1 },
        { new CloudException(5, "none"), ["Save: cloud exception code 5; none; "], 1 },
        { new FormatException("", Offline), ["Save: user is offline"], 0 },
        { new FunctionException(FunctionError.Internal, "else"), ["Save: functions exception code Internal; else; "], 1 },
        {
            new AggregateException(new FormatException("1"), new AggregateException(new ArgumentException("2"))),
            ["Save/inner: exception type FormatException: 1; ", "Save/inner/inner: exception type ArgumentException: 2; "], 2
        },
        { new AggregateException(new CloudException(1, "one"), new FormatException()), ["Save: cloud exception code 1; one; "], 1 },
    };

    [Theory]
    [MemberData(nameof(Failures), DisableDiscoveryEnumeration = true)]
    public void Each_failure_is_a_line_and_a_crash_report(Exception? error, string[] lines, int reports)
    {
        using var app = new Headless();
        List<Exception> reported = [];
        CrashReports.Reported += reported.Add;
        DebugLogPrefixer.Get("").Log(error, "Save");
        Assert.Equal(lines, app.Said(LogLevel.Error));
        Assert.Equal(reports, reported.Count);
        DebugLogPrefixer.Get("").Log(error, "Save", logCrashReport: false);
        Assert.Equal(reports, reported.Count);
    }

    [Fact]
    public void Players_builds_write_the_first_line_of_a_trace_unless_asked()
    {
        using var app = new Headless();
        static void Fail() => throw new FormatException();
        var error = Assert.Throws<FormatException>(() => ((Action)Fail)());
        var log = DebugLogPrefixer.Get("");
        App.IsDebugBuild = true;
        log.Log(error, "");
        App.IsDebugBuild = false;
        log.Log(error, "", fullStackTrace: true);
        log.Log(error, "");
        Assert.Equal([true, true, false], app.Said(LogLevel.Error).Select(line => line.Contains('\n')));
        Assert.Contains(nameof(Fail), app.Lines[2].Text);
    }

    [Fact]
    public void Reports_and_events_from_elsewhere_go_out_on_the_main_thread()
    {
        using var app = new Headless();
        app.StartQueue();
        List<string> told = [];
        Analytics.Logged += (name, parameters) =>
        {
            ThreadDetect.ThrowIfNotMainThread();
            told.Add($"{name} {parameters[0].Name}={parameters[0].Value}");
        };
        Setup.Elsewhere(() =>
        {
            var log = DebugLogPrefixer.Get("Any");
            log.LogEvent("opened", new AnalyticsParameter("times", 3));
            log.Log(new FormatException("x"), "Save");
        });
        Assert.Empty(told);
        app.Step();
        Assert.Equal(["opened times=3"], told);
        Assert.Single(app.Said(LogLevel.Error));
    }

    [Fact]
    public void Only_a_failed_load_is_written()
    {
        using var app = new Headless();
        var log = DebugLogPrefixer.Get("Window");
        log.Log((Task?)null, "Open", "no window");
        log.Log(Task.CompletedTask, "Open", "no window");
        log.Log(Task.FromCanceled(new(true)), "Open", "no window");
        log.Log(Task.FromException(new FormatException("bad")), "Open", "no window");
        Assert.Equal(["Window: no window", "Window: no window", "Open: exception type FormatException: bad; "], app.Said(LogLevel.Error));
    }
}
