namespace Platform.Tests.Ads;

public class AttributionTests
{
    [Fact]
    public void Every_event_is_answered_as_long_as_the_service_may_work()
    {
        using var app = new Headless();
        List<string> heard = [];
        var service = new Attribution();
        Scenes.Kept.Add(new SceneObject { Components = [service] });
        service.Begin(new("app", told => heard.Add($"{told.EventToken} taken"), told => heard.Add($"{told.EventToken} refused, again: {told.WillRetry}")));

        service.Track("one");
        Assert.Empty(heard);
        app.Run(1);
        (service.EventAnswer, service.WillRetry) = (new(2, IsYes: false), true);
        service.Track("two");
        app.Run(2.1);
        service.IsOn = false;
        service.Track("three");
        app.Run(3);

        Assert.Equal(["one taken", "two refused, again: True"], heard);
    }

    [Fact]
    public void An_installation_keeps_its_id()
    {
        using var app = new Headless();
        List<string?> ids = [];
        foreach (var answer in new[] { Answer.Soon, Answer.Soon, Answer.Soon with { IsYes = false } })
        {
            new Attribution { DeviceIdAnswer = answer }.AskForDeviceId(ids.Add);
            app.Step();
        }
        Assert.Equal((32, ids[0], null), (ids[0]!.Length, ids[1], ids[2]));
    }
}
