using Pelmora.Dashboard;

namespace Pelmora.Streaks;

/// <summary>Where the card of the streak comes on the dashboard. The room is always there, so that nothing jumps when it does.</summary>
static class StreakPlace
{
    /// <param name="window">What a press on the card opens.</param>
    public static SceneObject Build(StreakWindowLoader window)
    {
        var place = new SceneObject("Streak") { Area = Area.Center(CardColumn.Half, CardColumn.Low) };
        place.Add(new LayoutElement { MinWidth = CardColumn.Half, PreferredHeight = CardColumn.Low });
        place.Add(new DashboardPanelLoader { dashboardRightBar = place, windowLoader = window, streakDashboardDisplay = StreakPanel.Reference });
        place.Add(new("Daily gift") { Active = false }); // The place of a DailyGiftManager's button, should there be a season again.
        return place;
    }
}
