namespace TovraSDK;

/// <summary>The tier that the player is on: its badge, its name, what it brings and what a missed day costs.</summary>
public sealed class CurrentTierDisplay : Component
{
    static readonly ITovraCustomLogger log = ULogPrefixer.Get<CurrentTierDisplay>();
    StreakLevel? _currentLevel;

    public required Label currentLevelNameText { get; init; }
    public required BonusPanelDisplay bonusPanelDisplay { get; init; }
    public required ConsumptionPanelDisplay consumptionPanelDisplay { get; init; }

    /// <summary>What the next missed day costs.</summary>
    public required SceneObject costLine { get; init; }

    /// <summary>Takes its place when missed days have cost tokens.</summary>
    public required SceneObject lossLine { get; init; }
    public required ConsumptionPanelDisplay lossPanelDisplay { get; init; }
    public required BadgeLoader badgeLoader { get; init; }
    public required StreakTheme theme { get; init; }

    /// <summary>Shows what a missed day costs.</summary>
    public Task SetupAsync(int dailyConsumptionRate) => consumptionPanelDisplay.SetupAsync(dailyConsumptionRate);

    /// <summary>Shows the player's tier, if it is another one.</summary>
    public async void UpdateProgress(StreakConfig config)
    {
        ShowLoss(config.LostTokens);
        var level = config.CurrentLevel;
        if (_currentLevel?.Level == level.Level) return;
        _currentLevel = level;
        try
        {
            await SetupAsync(level.TokenConsumptionRate);
            // The player may have come further meanwhile.
            if (_currentLevel == level) await CreateCurrentProgressionBadgeAsync(level);
        }
        catch (OperationCanceledException) { } // The window is gone.
        catch (Exception e)
        {
            log.Log(e, nameof(UpdateProgress));
        }
    }

    /// <summary>Shows the badge of the player's tier anew.</summary>
    public async void ReplaceCurrentTierBadgeFireAndForget()
    {
        if (_currentLevel is not { } level) return;
        try
        {
            await CreateCurrentProgressionBadgeAsync(level);
        }
        catch (OperationCanceledException) { }
        catch (Exception e)
        {
            log.Log(e, nameof(ReplaceCurrentTierBadgeFireAndForget));
        }
    }

    void ShowLoss(int tokens)
    {
        (costLine.Active, lossLine.Active) = (tokens == 0, tokens > 0);
        if (tokens > 0) _ = lossPanelDisplay.SetupAsync(tokens);
    }

    async Task CreateCurrentProgressionBadgeAsync(StreakLevel level)
    {
        currentLevelNameText.Text = theme.GetTierTitle(level.Level);
        bonusPanelDisplay.Setup(level);
        await badgeLoader.LoadAsync(level);
    }
}
