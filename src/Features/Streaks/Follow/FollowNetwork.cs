namespace TovraSDK;

/// <summary>A page of ours that brings points to whoever visits it.</summary>
/// <param name="Network">The name by which the back end knows the page; empty for none.</param>
/// <param name="RewardAmount">The points that a visit brings.</param>
/// <param name="Icon">The picture on the way there.</param>
/// <param name="Url">The address of the page.</param>
/// <param name="Color">The colour of the way there.</param>
/// <param name="AllowFollow">Whether the player can follow the page, and not only visit it.</param>
public sealed record FollowNetwork(string Network, int RewardAmount, Sprite? Icon, string Url, Color Color, bool AllowFollow)
{
    /// <summary>No page.</summary>
    public FollowNetwork() : this("", 0, null, "", Color.White, false) { }
}
