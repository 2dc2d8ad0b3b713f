namespace Velkard;

/// <summary>
/// What the app around the game may want to do at certain moments. All of it is optional, and this game never asks for it.
/// </summary>
public sealed class JobWorker : Component
{
    /// <summary>The component of this kind in the latest scene.</summary>
    public static JobWorker? instance { get => field.Alive(); private set; }

    /// <summary>What to do when a scene was entered; gets the scene's name.</summary>
    public Action<string>? onEnterScene { get; set; }

    /// <summary>What to do when the player wants to see the game in the store.</summary>
    public Action? onLink2Store { get; set; }

    /// <summary>What to do when the daily gift was taken.</summary>
    public Action? onDailyGiftReceived { get; set; }

    /// <summary>What to do when there is room for a banner.</summary>
    public Action? onShowBanner { get; set; }

    /// <summary>What to do when the room for a banner is needed.</summary>
    public Action? onCloseBanner { get; set; }

    /// <summary>What to do when there is room for a banner that stays.</summary>
    public Action? onShowFixedBanner { get; set; }

    /// <summary>What to do when a pause in the game is long enough for an ad.</summary>
    public Action? onShowInterstitial { get; set; }

    protected override void Created() => instance = this;
}
