namespace Foundation.Tests;

public class ChannelTests
{
    [Fact]
    public void Listeners_are_called_by_priority_lowest_first()
    {
        using var app = new Headless();
        var channel = new T1T2EventChannel<int, string> { Name = "Hits", ErrorOnNoListeners = true };
        channel.Raise(1, "");
        Assert.Equal(["Hits has no listeners"], app.Said(LogLevel.Error));
        List<string> heard = [];
        void Twice(int number, string text) => heard.Add("twice");
        channel.Subscribe((number, text) => heard.Add(text + number), 10);
        channel.Subscribe(Twice);
        channel.Subscribe(Twice);
        channel.Subscribe((_, _) =>
        {
            heard.Add("first");
            channel.Unsubscribe(Twice);
        }, -5);
        channel.Raise(1, "last");
        Assert.Equal(["first", "twice", "twice", "last1"], heard);
        Assert.Equal(3, channel.ListenerCount);
        channel.Unsubscribe((_, _) => { });
        channel.Raise(2, "last");
        Assert.Equal(["first", "twice", "last2"], heard[4..]);
    }

    [Fact]
    public void A_late_listener_hears_the_last_value()
    {
        var channel = new T1EventChannelCached<int>();
        List<int> heard = [];
        channel.SubscribeCached(heard.Add);
        Assert.Throws<InvalidOperationException>(() => channel.LastEvent);
        channel.Raise(7);
        channel.OnEventRaised -= heard.Add;
        channel.OnEventRaised += _ => heard.Add(-channel.LastEvent);
        channel.SubscribeCached(heard.Add, 1);
        channel.Publish(8);
        Assert.Equal([7, 7, -7, 8], heard);
        Assert.Equal(8, channel.LastEvent);
    }

    sealed class Doubler : IRequestResponder<int, int>
    {
        public Task<int> RequestAsync(int requestData) => Task.FromResult(Request(requestData));
        public int Request(int requestData) => requestData * 2;
    }

    [Fact]
    public void One_answers_all_requests()
    {
        var (channel, doubler) = (new RequestReplyChannel<int, int>(), new Doubler());
        void Refused(string message, Action call) => Assert.Equal(message, Assert.Throws<InvalidOperationException>(call).Message);
        Refused("Responder not bound", () => channel.Request(1));
        Refused("Responder not bound", () => channel.UnbindResponder(doubler));
        channel.BindResponder(doubler);
        Assert.Equal(8, channel.Request(1) + channel.RequestAsync(3).Ended());
        Refused("Responder already bound", () => channel.BindResponder(null!));
        Refused("Responder mismatch", () => channel.UnbindResponder(new Doubler()));
        channel.UnbindResponder(doubler);
        channel.BindResponder(new Doubler());
    }
}
