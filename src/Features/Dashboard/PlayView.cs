namespace TovraSDK;

/// <summary>The way into the game, or the time until there is something to earn again.</summary>
public sealed record PlayView
{
    readonly Countdown untilPlay = new();

    /// <summary>Leads to a game after an ad.</summary>
    public required SceneObject PlayButtonAd { get; init; }

    /// <summary>Leads to a game at once.</summary>
    public required SceneObject PlayButtonFree { get; init; }

    /// <summary>Takes the place of the play button while there is nothing to earn.</summary>
    public required SceneObject PlayResetTimer { get; init; }

    /// <summary>The time until there is something to earn again.</summary>
    public required Label TimerText { get; init; }

    /// <summary>The apps that lead to the maker's games; in them play is never locked.</summary>
    public IReadOnlyList<string> HubApps { get; init; } = [];

    /// <summary>The play button that is offered; none before the first time.</summary>
    public SceneObject? PlayButton { get; private set; }

    /// <summary>Chooses the play button: it shows whether the next play begins with an ad.</summary>
    public void ConfigurePlayButton() => SetPlayButtonToWatchAd(AdMediator.IsAdDue);

    /// <summary>Locks play, or opens it; true when a new period has opened it, which brings new party power.</summary>
    public bool CountDown(UserRewardConfig? rewards)
    {
        if (HubApps.Contains(Device.BundleId)) return false;
        var (wasLocked, isLocked) = (PlayResetTimer.Active, IsPlayLocked(rewards));
        if (PlayButton is null || (PlayButton == PlayButtonAd) != AdMediator.IsAdDue) ConfigurePlayButton();
        PlayButton!.Active = !isLocked;
        PlayResetTimer.Active = isLocked;
        return wasLocked && !isLocked && rewards is { HasEarnedMaxLoyaltyPoints: true };
    }

    bool IsPlayLocked(UserRewardConfig? rewards) => rewards is { IsWaitingForNextPeriod: true }
        && untilPlay.Show(rewards.NextRewardPeriodResetAt, TimerText);

    void SetPlayButtonToWatchAd(bool on)
    {
        Log.Info($"SetPlayButtonToWatchAd() {on}");
        PlayButton = on ? PlayButtonAd : PlayButtonFree;
        (PlayButtonAd.Active, PlayButtonFree.Active) = (on && !PlayResetTimer.Active, !on && !PlayResetTimer.Active);
    }
}
