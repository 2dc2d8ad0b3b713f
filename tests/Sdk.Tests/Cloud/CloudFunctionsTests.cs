using System.Text.Json;
using static TovraSDK.CloudFunctions;
using Reply = System.Collections.Generic.Dictionary<string, object?>;

namespace Sdk.Tests;

public class CloudFunctionsTests
{
    static readonly Options Plain = new();

    static bool IsInFlight(string name) => CrashReportCustomKeys.GetCurrentlySetKeys().Contains($"InFlightFunctions = {name}:1");

    [Theory]
    [InlineData("tovrafi/geofencing", "Access Error")]
    [InlineData("tovrafi/vpn", "VPN Detected")]
    [InlineData("tovrafi/other", "Oops!")]
    public void ARefusedCallNeverEndsAndThePlayerLeaves(string code, string title)
    {
        using var run = new CloudRun(instead: name => name == "refused" ? new() { ["serviceUnavailableCode"] = code } : null).Ready();
        var call = CallHttpsFunctionAsync("refused");
        run.App.Until(() => BareWindows.AlertTitle == title);
        run.App.Run(seconds: 5);
        Assert.True(IsInFlight("refused") && !call.IsCompleted);
        BareWindows.PressAlert();
        Assert.Contains("Exiting game", run.App.Said(LogLevel.Info));
    }

    [Fact]
    public void AnAnswerThatSaysMoreIsNoRefusal()
    {
        using var run = new CloudRun(instead: name => name == "busy" ? new() { ["serviceUnavailableCode"] = "tovrafi/vpn", ["more"] = true } : null).Ready();
        Assert.Equal(2, run.Call("busy").Count);
    }

    [Fact]
    public void WhateverTheBackEndDoesTheCallerHearsOfItOnce()
    {
        using var server = new FakeBackEnd();
        using var run = new CloudRun(other: server);
        FunctionException Fails(string name, double frame = 0) =>
            Assert.Throws<FunctionException>(() => run.App.End(CallHttpsFunctionAsync(name, options: Plain), frame));

        server.Answers["functions/rubbish"] = (200, "<html>");
        server.Answers["functions/broken"] = (200, FakeBackEnd.Break);
        server.Answers["functions/slow"] = (200, FakeBackEnd.Silence);
        server.Answers["functions/number"] = (200, """{"result": 5}""");
        server.Answers["functions/nothing"] = (200, """{"result": null}""");
        server.Answers["functions/failed"] = (404, """{"error": {"status": "NOT_FOUND", "message": "Who?"}}""");
        Assert.Equal(FunctionError.Unknown, Fails("rubbish").Code);
        Assert.True(Fails("broken").IsOffline());
        Assert.Equal(FunctionError.DeadlineExceeded, Fails("slow", frame: 1).Code);
        Assert.Equal((FunctionError.NotFound, "Who?"), (Fails("failed").Code, Fails("failed").Message));
        run.App.Failure<InvalidCastException>(CallHttpsFunctionAsync("number", options: Plain));
        Assert.Null(run.App.End(CallHttpsFunctionAsync("nothing", options: Plain)).Data);

        var marked = run.App.Failure<AggregateException>(CallHttpsFunctionAsync("failed", options: new() { DebugInsertUniqueId = true })).InnerExceptions;
        Assert.Matches(@"^failed-\d{1,5} failed$", marked[0].Message);
        Assert.IsType<FunctionException>(marked[1]);
        run.App.Failure<InvalidOperationException>(CallHttpsFunctionAsync(""));
        server.Dispose();
        Assert.True(Fails("stopped").IsOffline());
        Assert.DoesNotMatch("rubbish|slow|stopped", CrashReportCustomKeys.GetCurrentlySetKeys());
    }

    [Fact]
    public void EveryCallTellsAboutTheAppAndIsSigned()
    {
        using var server = new FakeBackEnd();
        using var run = new CloudRun(other: server);
        server.Answers["functions/any"] = (200, """{"result": {}}""");
        Reply Sent(Reply? own = null, Options? options = null)
        {
            run.App.End(CallHttpsFunctionAsync("any", own, options ?? Plain));
            var data = JsonSerializer.Deserialize(server.Requests.Last(request => request.Path == "functions/any").Body, WireJson.Default.FunctionRequest)!.Data!;
            Assert.Equal(data["sig"], Signature.Of(data, options?.OverrideUid ?? "", HostedApp.SignatureSecret));
            return data;
        }

        var plain = Sent(new() { ["bundleid"] = "other" });
        Assert.Equal(["allowtracking", "bundleid", "currenttimeutc", "language", "platform", "sdkversion", "sig", "timezoneoffset", "version"], plain.Keys.Order());
        Assert.Equal(("com.tovra.pelmora", "Android", "false"), (plain["bundleid"], plain["platform"], plain["allowtracking"]));
        Assert.StartsWith("1782907200", (string)plain["currenttimeutc"]!);

        run.App.Until(Auth.IsReady);
        Options As(string uid) => new() { InsertTrackingData = true, InsertUid = true, OverrideUid = uid };
        Assert.Equal(["", "ann", "ann", "bob"], new[] { "ann", "ann", "bob", "ann" }.Select(uid => Sent(options: As(uid))["lastuid"]));
        var tracked = Sent(new() { ["tovradeviceguid"] = "mine", ["luid"] = "mine_L" }, new() { InsertTrackingData = true });
        Assert.Equal(("mine", "mine_L", "True", UserTrackingManager.AppDeviceGuid),
            (tracked["tovradeviceguid"], tracked["luid"], tracked["allowtracking"], tracked["appdeviceguid"]));
        Assert.False(tracked.ContainsKey("lastuid"));
    }
}
