/*
 * Holds the status check open until either Connect or GiveUp has been called, then expects the
 * same status for checks begun before and after.
 */
namespace Platform.Tests;

public class HostedAppTests
{
    [Theory]
    [InlineData(true, HostedStatus.Available)]
    [InlineData(false, HostedStatus.NotStarted)]
    public void The_check_waits_until_it_is_known_whether_there_is_a_back_end(bool connects, HostedStatus status)
    {
        using var app = new Headless();
        var check = HostedApp.CheckAsync();
        app.Run(seconds: 100);
        Assert.False(check.IsCompleted);
        if (connects) HostedApp.Connect(new("http://127.0.0.1:9/api"), "SECRET");
        else HostedApp.GiveUp();
        var second = HostedApp.CheckAsync();
        // Even a check begun after the decision isn't complete at once; both finish while app.End
        // runs frames.
        Assert.False(check.IsCompleted || second.IsCompleted);
        Assert.Equal((status, status), (app.End(check), app.End(second)));
        // "health" is appended to the whole path: "/api" becomes "/api/health", although the
        // address has no slash at its end.
        Assert.Equal(connects ? "http://127.0.0.1:9/api/health" : null, HostedApp.HealthAddress?.AbsoluteUri);
        Assert.True(Device.HasNetwork);
    }
}
