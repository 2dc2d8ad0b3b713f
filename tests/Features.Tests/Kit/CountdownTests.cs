namespace Features.Tests;

public class CountdownTests
{
    [Theory]
    [InlineData("1.02:05:09", "1d 2h 5min ")]
    [InlineData("03:00:10", "3h ")]
    [InlineData("00:59:59", "59min ")]
    [InlineData("00:00:42.9", "42s")]
    public void The_time_left_is_told_in_its_largest_parts(string left, string text) => Assert.Equal(text, Countdown.Format(TimeSpan.Parse(left)));

    [Fact]
    public void It_follows_the_clock_until_the_moment_has_come()
    {
        using var app = new Headless();
        var label = new Label();
        var countdown = new Countdown();
        var moment = Pelmora.Engine.App.Clock.GetUtcNow().AddSeconds(61).ToUnixTimeMilliseconds();
        Assert.True(countdown.Show(moment, label));
        Assert.Equal("1min ", label.Text);
        app.Frame(60);
        Assert.True(countdown.Show(moment, label));
        Assert.Equal("1s", label.Text);
        app.Frame(2);
        Assert.False(countdown.Show(moment, label));
    }
}
