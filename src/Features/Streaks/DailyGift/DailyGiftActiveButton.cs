namespace TovraSDK;

/// <summary>Opens the gift of the day.</summary>
public sealed class DailyGiftActiveButton : Component
{
    /// <summary>Which day of the season it is.</summary>
    public required Label currentDay { get; init; }
    public required Button button { get; init; }

    /// <summary>Shows the day; how much there is stays a surprise.</summary>
    public void CreateDailyGiftActiveButton(int currentDay, int rewardAmount)
    {
        button.Clicked.Replace(() => DailyGiftManager.Instance?.OpenRewardWindow());
        this.currentDay.Text = $"{currentDay}";
    }
}
