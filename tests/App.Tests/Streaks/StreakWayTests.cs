namespace Pelmora.Tests;

public class StreakWayTests
{
    const double Frame = 1 / 60.0;

    static StreakWindow? Window => Scenes.Find<StreakWindow>();

    [Fact]
    public void Whoever_can_collect_streak_points_is_led_to_the_window_once()
    {
        using var run = new DashboardRun(isReal: true);
        run.App.End(UserDataManager.Instance.ReportLevelCompleted());
        run.App.Run(2);
        Assert.Null(Window);

        run.App.Frame(TimeSpan.FromDays(15).TotalSeconds);
        run.App.End(UserDataManager.Instance.UpdateUserRewardConfig(forceUpdate: true));
        run.App.Until(() => Window is not null);
        run.App.Run(1);
        Window!.Close();
        run.App.End(UserDataManager.Instance.UpdateUserRewardConfig(forceUpdate: true));
        run.App.Run(6);
        Assert.Null(Window);
        Assert.DoesNotContain(run.App.Lines, line => line.Text.Contains("timed out"));
    }

    [Fact]
    public void The_panel_a_page_and_a_notification_open_the_window()
    {
        using var run = new DashboardRun(isReal: true);
        run.App.Until(() => Scenes.Find<StreakPointPanelDisplay>() is not null);
        UIController.Instance!.ToSettings();
        run.App.Run(1);
        UIController.Instance.ToDashboard();
        run.App.Run(1);
        Assert.Equal(1, Scenes.Find<StreakPointPanelDisplay>()!.Object.Alpha);
        run.App.ClickOn(Scenes.Find<StreakPointPanelDisplay>()!.Object);
        Opens();

        UIController.Instance.ToSettings(); // Messages come over any view.
        run.App.Run(1);
        List<bool> changes = [];
        Scenes.Active.Add(new() { Components = [new StreakWindowVisibilityEventSource { onVisibilityChanged = new(changes.Add) }] });
        Assert.True(run.App.End(new OpenStreakWindowFromPushHandler().Handle(new("openStreakWindow", null), null), Frame));
        Opens();
        Assert.True(run.App.End(new OpenStreakWindowFromNcHandler().HandleAction("", "", new(null!)), Frame));
        Opens();
        Assert.Equal([true, false, true, false], changes);

        void Opens()
        {
            run.App.Until(() => Window is not null);
            run.App.Run(1);
            Window!.Close();
            run.App.Run(1);
            Assert.Null(Window);
        }
    }
}
