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

    [Theory]
    [InlineData("00:00:59.9", "00H 00M 59S ", "59 seconds", "0m 59s ")]
    [InlineData("00:01:00", "00H 01M 00S ", "1 minute", "1m 0s ")]
    [InlineData("01:00:00", "01H 00M 00S ", "1 hour", "1h 0m ")]
    [InlineData("1.00:00:00", "24H 00M 00S ", "1 day", "1d 0h ")]
    [InlineData("100.05:00:00", "2405H 00M 00S ", "100 days", "100d 5h ")]
    public void A_timer_writes_in_three_styles(string left, params string[] texts)
    {
        using var app = new Headless();
        foreach (var style in Enum.GetValues<CountdownTimer.Style>())
        {
            var timer = Timer(style);
            timer.SetEndTime(Now + TimeSpan.Parse(left), notifyStart: false);
            Assert.Equal(texts[(int)style], timer.countdownText.Text);
        }
    }

    [Fact]
    public void A_timer_tells_once_that_its_time_is_over()
    {
        using var app = new Headless();
        var told = 0;
        var timer = Timer(CountdownTimer.Style.TwoMostSignificant, new(() => told++));
        Assert.Equal((true, "0m 0s "), (timer.IsEnded, timer.countdownText.Text));
        timer.SetEndTime(Now.AddSeconds(3), notifyStart: false);
        app.Run(1.5);
        Assert.Equal((false, "0m 1s ", 0), (timer.IsEnded, timer.countdownText.Text, told));
        app.Run(2);
        timer.SetEnded(notify: true);
        Assert.Equal((true, "0m 0s ", 1), (timer.IsEnded, timer.countdownText.Text, told));
        timer.SetEndTime(Now.AddSeconds(-1), notifyStart: false);
        Assert.False(timer.IsEnded);
        app.Step();
        Assert.Equal(2, told);
    }

    static DateTime Now => Pelmora.Engine.App.Clock.GetUtcNow().UtcDateTime;

    static CountdownTimer Timer(CountdownTimer.Style style, Signal? ended = null)
    {
        var timer = new CountdownTimer { timerStyle = style, countdownText = new(), onTimerEnd = ended ?? new() };
        Scenes.Active.Add(new SceneObject("Timer") { Components = [timer.countdownText, timer] });
        return timer;
    }
}
