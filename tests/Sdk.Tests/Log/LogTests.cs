namespace Sdk.Tests;

public class LogTests
{
    static readonly string Long = string.Concat(Enumerable.Range(0, 25).Select(i => $"{i,9};"));

    sealed class Shop;

    [Fact]
    public void EachWayToLogWritesItsLineAndSendsItsCopy()
    {
        using var app = new Headless();
        var copies = Copies();
        Tracking.SetAnalyticsEnabled(true);
        (Action Log, LogLevel Level, string Line, string[] Copies)[] cases =
        [
            (() => ULog.Log(Long), LogLevel.Info, Long, [Long]),
            (() => ULog.LogLong(Long), LogLevel.Info, Long, [Long[..100], Long[100..200], Long[200..]]),
            (() => ULog.LogLong(Long[..100]), LogLevel.Info, Long[..100], [Long[..100]]),
            (() => ULog.LogWarning("w"), LogLevel.Warning, "w", ["[WARNING]: w"]),
            (() => ULog.LogWarning(""), LogLevel.Warning, "", []),
            (() => ULog.LogError("e"), LogLevel.Error, "e", ["[ERROR]: e"]),
            (() => ULog.LogErrorFormat("e"), LogLevel.Error, "e", ["ERROR: e"]),
            (() => ULog.LogFormat("{0} {1} {2:F2} {0}", 3, null, 5), LogLevel.Info, "3 <null> {2:F2} 3", ["3 <null> {2:F2} 3"]),
            (() => ULog.LogTagged("done", "EndBattle"), LogLevel.Info, "[EndBattle] done", ["[EndBattle] done"]),
            (() => ULog.LogTagged("done"), LogLevel.Info, "done", ["done"]),
            (() => ULog.LogVerbose("v"), LogLevel.Info, "[VERBOSE (muted)] v", []),
            (() => ULog.LogThreadSafeQueued("q"), LogLevel.Info, "q", ["q"]),
            (() => ULogPrefixer.Get<Shop>().LogError("closed"), LogLevel.Error, "Shop: closed", ["[ERROR]: Shop: closed"]),
        ];
        foreach (var (log, level, line, sent) in cases)
        {
            copies.Clear();
            log();
            Assert.Equal((level, line), app.Lines[^1]);
            Assert.Equal(sent, copies);
        }
    }

    [Theory]
    [InlineData("Signing in user 'o'neil+games@example.com'.", "Signing in user …")]
    [InlineData("email: ann@example.com; action: none", "email: …; action: none")]
    [InlineData("http://here/new?email=ann%40example.com&token=1", "http:…")]
    [InlineData("3 @ 2 knives", "3 @ 2 knives")]
    public void NoCopyCarriesAnAddress(string line, string copy)
    {
        using var app = new Headless();
        var copies = Copies();
        Tracking.SetAnalyticsEnabled(true);
        copies.Clear();
        ULog.Log(line);
        ULog.LogThreadSafeQueued(line);
        ULog.LogLong(new string('.', 90) + ' ' + line); // It is cut where the address is.
        Assert.Equal(line, app.Lines[^2].Text);
        Assert.Equal([copy, copy, new string('.', 90) + ' ' + copy], [copies[0], copies[1], string.Concat(copies[2..])]);
    }

    [Fact]
    public void WhatIsLoggedBeforeAnalyticsMayStartIsSentWhenTheyDo()
    {
        using var app = new Headless();
        BareWindows.Register();
        var copies = Copies();
        CloudManager.EnsureCreated();

        ULog.Log("dropped");
        ULog.LogEvent("score", "points", 7);
        Elsewhere(() =>
        {
            for (var i = 0; i < 597; i++) ULog.LogThreadSafeQueued($"{i}");
            ULog.LogWarningThreadSafeQueued("w");
            ULog.LogErrorThreadSafeQueued("e");
            ULog.LogVerboseThreadSafeQueued("v");
        });
        Assert.Equal([(LogLevel.Warning, "w"), (LogLevel.Error, "e"), (LogLevel.Info, "[VERBOSE] v")], app.Lines.TakeLast(3));
        app.Step();
        Assert.Empty(copies);

        Tracking.SetAnalyticsEnabled(true);
        app.Step();

        // The five hundred newest lines, without the verbose one; events come after them.
        Assert.Equal([.. Enumerable.Range(101, 496).Select(i => $"{i}"), "w", "e", "Tracking: crash reports and analytics enabled", "score"], copies);
    }

    [Fact]
    public void AnEventThatFailsDoesNotHoldUpTheOthers()
    {
        using var app = new Headless();
        BareWindows.Register();
        var copies = Copies();
        CloudManager.EnsureCreated();
        ULog.QueuedLogMessages.Add(() => throw new InvalidOperationException("no"));
        ULog.QueuedLogMessages.Add(() => ULog.LogEvent("next"));

        Tracking.SetAnalyticsEnabled(true);
        app.Step();

        Assert.Contains("QueuedLogMessages: failed to invoke action: no", app.Said(LogLevel.Error));
        Assert.Contains("next", copies);
    }

    [Fact]
    public void ExceptionsReadByTheirKind()
    {
        using var app = new Headless();
        App.IsDebugBuild = false;
        Exception wrong = new ArgumentException("no"), offline = new FunctionException(FunctionError.Internal, "The Internet connection appears to be offline.");
        (Exception? Error, string Text)[] cases =
        [
            (null, "Auth: <null exception>"),
            (wrong, "Auth: exception type ArgumentException: no; "),
            (new Exception("call", new FunctionException(FunctionError.Aborted, "late")), "Auth: functions exception code Aborted; late; "),
            (offline, "Auth: user is offline; "),
            (new CloudException(17, "bad"), "Auth: cloud exception code 17; bad; "),
            (new AggregateException(wrong, wrong), """
                --- agg exception (Auth) ---
                Auth/inner: exception type ArgumentException: no; 
                Auth/inner: exception type ArgumentException: no; 
                --- end aggregate exception ---

                """),
        ];
        foreach (var (error, text) in cases) Assert.Equal(text, ULog.BuildMessage(error, "Auth"));
    }

    [Fact]
    public void TheDevicesLibraryLogsFromItsOwnThreads()
    {
        using var app = new Headless();
        AndroidEngineLogProxy.Initialize();

        Elsewhere(() => DeviceLog.Proxy!.warn("w"));

        Assert.Equal((LogLevel.Warning, "Android: w"), app.Lines[^1]);
        Elsewhere(() => Assert.Throws<InvalidOperationException>(() => ULog.Log("not here")));
    }

    /// <summary>The copies of lines that the analytics get, and the names of all other events.</summary>
    static List<string> Copies()
    {
        List<string> copies = [];
        Analytics.Logged += (name, parameters) => copies.Add(name == "debug_log" ? (string)parameters[0].Value : name);
        return copies;
    }

    static void Elsewhere(Action work)
    {
        var thread = new Thread(() => work());
        thread.Start();
        thread.Join();
    }
}
