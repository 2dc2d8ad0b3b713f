namespace Sdk.Tests;

public sealed class ExitReportTests : IDisposable
{
    readonly Headless app = new();

    public ExitReportTests() => BareWindows.Register();

    public void Dispose() => app.Dispose();

    string[] Reported(params PastExit[] exits)
    {
        var before = app.Said(LogLevel.Warning).Count();
        AndroidExitReasonReporter.Report(exits);
        return [.. app.Said(LogLevel.Warning).Skip(before).Where(line => line.StartsWith("Exit "))];
    }

    [Fact]
    public void EveryUnusualExitIsReportedOnceAcrossRuns()
    {
        PastExit crash = new(4, null, 812), asked = new(10, "by the player", 813), frozen = new(6, "slow", 9);
        Assert.Equal(["Exit Crash  812"], Reported(crash, asked));
        Assert.Equal("812", Preferences.GetText("__exitReasonReportedPids"));
        Assert.Equal(["Exit ANR slow 9"], Reported(frozen, crash, asked));
        Assert.Equal("812;9", Preferences.GetText("__exitReasonReportedPids"));
        Assert.Empty(Reported(frozen, crash, asked));
    }

    [Fact]
    public void OnlyTheDevicesUnusualReasonsCount() =>
        Assert.Equal([3, 4, 5, 6, 7, 9, 12], Enumerable.Range(-1, 40).Where(code => AndroidExitReasonReporter.IsUnusualExitReason((ExitReason)code)));
}
