namespace TovraSDK;

/// <summary>Counts down to the next gift.</summary>
public sealed class DailyGiftInactiveButton : Component
{
    public required Button button { get; init; }
    public required Label timeRemainingText { get; init; }

    /// <summary>Lets a press tell that there is nothing yet.</summary>
    public void CreateDailyGiftInactiveButton()
    {
        button.Clicked.Replace(() => Alert.Tell("Holiday Gift", "Your gift is not available right now. Please wait until the timer runs out and try again."));
    }
}
