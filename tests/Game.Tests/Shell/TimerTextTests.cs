/*
 * Checks the pace of TimerText in both directions by running the application for slightly more
 * than whole seconds, so that a tick due at the second has surely come.
 */
namespace Game.Tests.Shell;

public class TimerTextTests
{
    [Fact]
    public void A_countdown_ends_a_second_after_it_shows_nothing_left()
    {
        using var app = new Headless();
        var (ended, label) = (0, new Label());
        var timer = new TimerText { countUp = false, timeValue = 2, onCountDownComplete = () => ended++ };
        Scenes.Active.Add(new("Timer") { Components = [label, timer] });
        app.Step(2);
        timer.Run();
        var seen = new List<string>();
        // Starting from 2, the texts show 2, 1 and 0; the callback comes with the third tick, when
        // the text no longer changes.
        for (var i = 0; i < 4; i++)
        {
            seen.Add(label.Text);
            Assert.Equal(i == 3 ? 1 : 0, ended);
            app.Run(1.01);
        }
        Assert.Equal(["00:02", "00:01", "00:00", "00:00"], seen);
    }

    [Fact]
    public void Stopped_and_started_again_it_keeps_its_pace()
    {
        using var app = new Headless();
        var timer = new TimerText { timeValue = 1 };
        Scenes.Active.Add(new("Timer") { Components = [new Label(), timer] });
        app.Step(2);
        // A tick left behind by any of the five starts would push the value past 1 + 3 = 4.
        for (var i = 0; i < 5; i++)
        {
            timer.Run();
            timer.Stop();
        }
        timer.Run();
        app.Run(3.1);
        Assert.Equal(4, timer.timeValue);
    }
}
