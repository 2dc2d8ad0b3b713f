namespace TovraSDK;

/// <summary>The way to a page of ours, with the points that a visit brings.</summary>
public sealed class FollowButton : Component
{
    public required Label rewardAmount { get; init; }
    public required Button button { get; init; }
    public required Image icon { get; init; }

    /// <summary>What has the colour of the page.</summary>
    public required Image fillColor { get; init; }

    /// <summary>Names a page that can only be visited.</summary>
    public required Label followText { get; init; }

    /// <summary>Shows the way to a page that the player can follow.</summary>
    public void CreateFollowButton(int rewardAmount, Sprite? icon, string url, Color color)
    {
        button.Clicked.Replace(() => FollowButtonManager.Instance?.PopUpMessage(url));
        Log.Info("FollowButton: Added listener");
        this.rewardAmount.Text = $"{rewardAmount}";
        (this.icon.Sprite, fillColor.Color) = (icon, color);
    }

    /// <summary>Shows the way to a page that can only be visited.</summary>
    public void CreateFollowButton(int rewardAmount, Sprite? icon, string url, Color color, string followText)
    {
        CreateFollowButton(rewardAmount, icon, url, color);
        this.followText.Text = followText;
    }
}
