using System.Text.Json.Nodes;
using static TovraSDK.NotificationHandler;

namespace Features.Tests;

public class EventTests
{
    static readonly DeepLinkInfo Link = new(new("app://go?a=1"));

    /// <summary>Notes what it is asked, and answers as it is told to.</summary>
    sealed class Handler<TEvent>(List<object?> asked, Func<TEvent, Task<bool>> answer) : SequentialEventHandler<TEvent>
    {
        public override Task<bool> Handle(TEvent data, EventArgs? args)
        {
            asked.Add(data);
            return answer(data);
        }
    }

    sealed class PageHandler(List<string?> asked, bool takes = false) : SequentialEventHandler<DeepLinkInfo>, IPageMessageHandler<EventArgs>
    {
        public override Task<bool> Handle(DeepLinkInfo data, EventArgs? args) => Task.FromResult(false);

        public Task<bool> Handle(string? rawJsMessage, JsonNode? message, EventArgs args)
        {
            asked.Add(message?.ToJsonString());
            return Task.FromResult(takes);
        }
    }

    sealed class Pages : PageMessageProcessorConfig<PageHandler, EventArgs, Pages>
    {
        public override string ProcessorDescription => "Pages";
    }

    [Theory]
    [InlineData(1, true, false, true, 0)]
    [InlineData(2, true, false, true, 0)]
    [InlineData(3, true, false, false, 1)]
    [InlineData(3, true, true, false, 0)]
    [InlineData(3, false, false, false, 0)]
    public async Task TheFirstHandlerThatTakesALinkEndsItsWay(int taker, bool reports, bool ignoresReport, bool taken, int complaints)
    {
        using var app = new Headless();
        List<object?> asked = [];
        Assets.Register("Event Config/Deep Link Event Processor Config", new DeepLinkEventProcessorConfig
        {
            handlers = [Taker(1), Taker(2)],
            reportUnhandledEvent = reports,
        });

        Assert.Equal(taken, await DeepLinkEventProcessorConfig.Retrieve()!.Handle(Link, null, ignoresReport));

        Assert.Equal(Math.Min(taker, 2), asked.Count);
        Assert.Equal(complaints, app.Said(LogLevel.Error).Count(line => line.Contains("DeepLinkEventProcessor: did not handle app://go/?a=1")));

        Handler<DeepLinkInfo> Taker(int number) => new(asked, _ => Task.FromResult(number == taker));
    }

    [Fact]
    public void OneNotificationWaitsForTheOther()
    {
        using var app = new Headless();
        List<object?> asked = [];
        var first = new TaskCompletionSource<bool>();
        var processor = new NotificationEventProcessorConfig { handlers = [new Handler<NotificationEventData>(asked, data => data.Action == "first" ? first.Task : Task.FromResult(false))] };
        NotificationEventData one = new("first", null), two = NotificationEventData.Create(CreateBackgroundNotificationData(NotificationId.ComePlayAgain, "Come back", true, null));

        var (failed, ignored) = (processor.Handle(one, null), processor.Handle(two, null));
        app.Step(3);
        Assert.Equal([one], asked);
        first.SetException(new InvalidOperationException("no"));

        Assert.False(app.End(ignored));
        Assert.Equal([one, two], asked);
        app.Failure<InvalidOperationException>(failed);
        Assert.Contains(app.Said(LogLevel.Error), line => line.Contains("NotificationEventProcessorConfig: did not handle Notification: ComePlayAgain; Come back"));
    }

    [Fact]
    public void ANotificationSaysWhatIsToBeDone()
    {
        using var app = new Headless();
        var received = NotificationEventData.Create(NotificationId.RemoteNotification, "Push Notification", false, new Dictionary<string, string> { ["action"] = "open%20it", ["m%69d"] = "5" });

        Assert.Equal(("open%20it", "open it", "5"), (received.Action, received.Data!.RawPayload["action"], received.Data.RawPayload["mid"]));
        Assert.Equal("open it", NotificationEventData.Create(received.Data).Action);
        Assert.Equal(new("", null), NotificationEventData.Create(null));
    }

    [Theory]
    [InlineData("""{"action":"close","id":5}""", """{"action":"close","id":5}""", "did not handle")]
    [InlineData("\"close\"", """{"action":"close"}""", "did not handle")]
    [InlineData("close", """{"action":"close"}""", "did not handle")]
    [InlineData("""{"action":5}""", null, "could not parse")]
    [InlineData("{}", null, "could not parse")]
    [InlineData("{close", "\"{close\"", "couldn't parse")]
    [InlineData("5", null, "could not parse")]
    [InlineData("true", null, "could not parse")]
    [InlineData("[1]", null, "could not parse")]
    public async Task AMessageOfAPageReachesTheHandlersAsAnAction(string message, string? offered, string complaint)
    {
        using var app = new Headless();
        List<string?> asked = [];

        Assert.False(await new Pages { handlers = [new(asked)] }.HandleJsMessage(message, EventArgs.Empty));

        Assert.Equal(offered is null ? [] : [offered], asked);
        Assert.Contains(app.Said(LogLevel.Error), line => line.Contains($"Pages: {complaint} '{message}'"));
        Assert.Equal(offered is not null, await new Pages { handlers = [new(asked, takes: true), new(asked)] }.HandleJsMessage(message, EventArgs.Empty));
    }

    [Fact]
    public void AProcessorWithoutHandlersIsAnError()
    {
        using var app = new Headless();
        _ = new Pages { handlers = [] };
        Assert.Contains("Pages has no handlers", app.Said(LogLevel.Error));
    }
}
