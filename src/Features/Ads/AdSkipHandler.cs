namespace TovraSDK;

/// <summary>Gives the player the buttons back after an ad that was left before its end.</summary>
public sealed class AdSkipHandler : Component
{
    static readonly ITovraCustomLogger log = ULogPrefixer.Get<AdSkipHandler>();

    /// <summary>
    /// Whether the game begins anew when the player has left the ad. Leave it off in the loading scene, which leads back to the
    /// dashboard.
    /// </summary>
    public bool reloadGameScene { get; init; }

    /// <summary>The buttons that were switched off for the ad.</summary>
    public IReadOnlyList<Button?> buttonsToEnable { get; init; } = [];

    protected override void Enabled() => PlayHandler.OnAdDismissed += OnAdDismissed;

    protected override void Disabled() => PlayHandler.OnAdDismissed -= OnAdDismissed;

    void OnAdDismissed()
    {
        log.Log("OnAdDismissed: re-enabling buttons");
        foreach (var button in buttonsToEnable) button.Alive()?.Interactable = true;
        if (!reloadGameScene) return;
        log.Log("OnAdDismissed: reloading game scene");
        Scenes.LoadAsync("game");
    }
}
