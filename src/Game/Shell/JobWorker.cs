namespace Velkard;

/// <summary>What the app around the game may want to do at certain moments; all of it is optional.</summary>
public sealed class JobWorker : Component
{
    /// <summary>The one of the latest scene.</summary>
    public static JobWorker? instance { get => field.Alive(); private set; }

    /// <summary>A scene was entered, by name.</summary>
    public Action<string>? onEnterScene { get; set; }

    /// <summary>The player wants to see the game in the store.</summary>
    public Action? onLink2Store { get; set; }

    /// <summary>The daily gift was taken.</summary>
    public Action? onDailyGiftReceived { get; set; }

    /// <summary>There is room for a banner.</summary>
    public Action? onShowBanner { get; set; }

    /// <summary>The room for a banner is needed.</summary>
    public Action? onCloseBanner { get; set; }

    /// <summary>There is room for a banner that stays.</summary>
    public Action? onShowFixedBanner { get; set; }

    /// <summary>A pause in the game is long enough for an ad.</summary>
    public Action? onShowInterstitial { get; set; }

    /// <inheritdoc/>
    protected override void Created() => instance = this;
}
