namespace TovraSDK;

/// <summary>Where the player is on the way through the tiers: a bar with a badge for each of them, the tokens, the tier and its mascot.</summary>
public sealed class ProgressionDisplay : Component
{
    static readonly ITovraCustomLogger log = ULogPrefixer.Get<ProgressionDisplay>();

    StreakConfig? _streakConfig;
    StreakLevel? _currentStreakLevel;
    readonly List<BadgeLoader> _badgeLoaders = [];
    Task<MascotDisplay>? _mascotHandle;
    MascotDisplay? _mascot;
    int _mascotLevel = -1;

    public required StreakRewardReceptacle streakRewardReceptacle { get; init; }

    public required CurrentTierDisplay currentTierDisplay { get; init; }

    public required DelayedProgressBar progressBar { get; init; }

    public required Label progressionHeaderText { get; init; }

    /// <summary>Holds the badges; it is as wide as the bar.</summary>
    public required SceneObject progressionBadgeContainer { get; init; }

    public required SceneObject mascotContainer { get; init; }

    public required StreakTheme theme { get; init; }

    public required Template<BadgeLoader> badgeLoaderTemplate { get; init; }

    /// <summary>Whether rewards are flying to the tokens.</summary>
    public bool IsCollecting => streakRewardReceptacle.IsReceiving;

    int Tier => _streakConfig is { IsEmpty: false } config ? config.CurrentLevel.Level : 0;

    /// <summary>Builds everything for a streak; the bar then moves to where the player is.</summary>
    public async Task SetupAsync(StreakConfig streakConfig)
    {
        (_streakConfig, _currentStreakLevel) = (streakConfig, null);
        using var life = this.DestroyedOrExitedCancellationToken(out var token);
        if (token.IsCancellationRequested) return;
        await Task.WhenAll(CreateProgressionBadgesAsync(streakConfig), CreateBackgroundAsync(), streakRewardReceptacle.SetupAsync(Tier),
            currentTierDisplay.SetupAsync(streakConfig.IsEmpty ? 0 : streakConfig.CurrentLevel.TokenConsumptionRate));
        if (token.IsCancellationRequested)
        {
            ReleaseMascot();
            return;
        }
        progressBar.SetProgress(0, instant: true, invokeEvents: true);
        UpdateProgress(_streakConfig);
    }

    /// <summary>Shows what has changed.</summary>
    public void UpdateProgress(StreakConfig updatedConfig)
    {
        var level = updatedConfig.CurrentLevel;
        var tierUnchanged = _currentStreakLevel == level;
        (_streakConfig, _currentStreakLevel) = (updatedConfig, level);
        if (!tierUnchanged)
        {
            ReplaceBackgroundFireAndForget();
            UpdateReceptacleFireAndForget(level.Level);
        }
        streakRewardReceptacle.TokenTotal = updatedConfig.Tokens;
        progressionHeaderText.Text = theme.GetProgressionHeadingText(level.Level);
        currentTierDisplay.UpdateProgress(updatedConfig);
        progressBar.Progress = (float)updatedConfig.Tokens / MostTokens(updatedConfig);
        for (var i = 0; i < _badgeLoaders.Count; i++) _badgeLoaders[i].GetBadgeInstance()?.SetHighlighted(i == level.Level, transitionInstantly: false);
    }

    /// <summary>Lets a quest's tokens, or the token of a kept streak, fly to the others.</summary>
    public void CollectReward(QuestRewardDisplay reward, QuestDisplay.QuestCompleteResult result)
    {
        if (_streakConfig is null) return;
        _streakConfig.Tokens = Math.Max(_streakConfig.Tokens, result.TotalTokens);
        streakRewardReceptacle.AcceptRewardIntoReceptacle(reward, result, pending =>
        {
            _mascot.Alive()?.QueueReactionTo(result.Reward);
            if (pending < 1) UpdateProgress(_streakConfig);
            else streakRewardReceptacle.TokenTotal = result.TotalTokens;
        });
    }

    /// <summary>Shows how a tier looks, for developers.</summary>
    public void TestTier(int whichTier)
    {
        if (EnvironmentHelper.IsProduction) throw new InvalidOperationException("can't test tiers in production");
        Log.Warning($"Testing tier: {whichTier} (faked)", this);
        if (_streakConfig is null) return;
        _streakConfig.Tokens = _streakConfig.Levels[whichTier].RequiredTokens;
        UpdateProgress(_streakConfig);
    }

    /// <inheritdoc/>
    protected override void Destroyed()
    {
        Timeline.KillAll(this);
        ReleaseMascot();
    }

    static int MostTokens(StreakConfig config) => Math.Max(config.Levels[^1].RequiredTokens, 1);

    async void UpdateReceptacleFireAndForget(int tier)
    {
        try { await streakRewardReceptacle.SetupAsync(tier); }
        catch (OperationCanceledException) { }
        catch (Exception e) { log.Log(e, nameof(UpdateReceptacleFireAndForget)); }
    }

    // The badges along the bar, and the mascot.

    async Task CreateProgressionBadgesAsync(StreakConfig config)
    {
        var (levels, most) = (config.Levels, MostTokens(config));
        progressionBadgeContainer.DestroyPlaceholderChildren();
        while (_badgeLoaders.Count < levels.Count) _badgeLoaders.Add(badgeLoaderTemplate.Spawn(progressionBadgeContainer));
        while (_badgeLoaders.Count > levels.Count)
        {
            _badgeLoaders[^1].Object.Destroy();
            _badgeLoaders.RemoveAt(_badgeLoaders.Count - 1);
        }

        var loads = new Task<BadgeDisplay>[levels.Count];
        for (var i = 0; i < levels.Count; i++)
        {
            var place = _badgeLoaders[i].Object.Area!;
            // A part of the container's width: that can still change.
            place.AnchorMin = place.AnchorMax = new((float)levels[i].RequiredTokens / most, 0.5f);
            place.Position = default;
            _badgeLoaders[i].Object.Active = false;
            loads[i] = _badgeLoaders[i].LoadAsync(levels[i], static (_, _) => { });
        }
        await ((Task)Task.WhenAll(loads)).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing | ConfigureAwaitOptions.ContinueOnCapturedContext);
        if (Life.IsCancellationRequested) return;

        foreach (var loader in _badgeLoaders) loader.Object.Active = true;
        for (var i = 0; i < levels.Count; i++) SetUpBadge(i, levels[i], loads[i]);
        Layout.Rebuild(progressionBadgeContainer);
    }

    void SetUpBadge(int i, StreakLevel level, Task<BadgeDisplay> load)
    {
        if (!load.IsCompletedSuccessfully)
        {
            log.LogError($"failed to load badge: {i}: {load.Exception?.InnerException?.Message ?? "unknown failure"}");
            return;
        }
        var badge = load.Result;
        badge.Object.Name = $"badge.{i}";
        badge.Setup(isHighlighted: false, level.RewardPercentage, showRequiredTokens: true, level.RequiredTokens);
        badge.Object.Active = level.RequiredTokens > 0;
    }

    async Task CreateBackgroundAsync()
    {
        var level = Tier;
        if (level == _mascotLevel) return;
        ReleaseMascot();
        using var life = this.DestroyedOrExitedCancellationToken(out var token);
        var handle = _mascotHandle = theme.InstantiateMascotAsync(level, mascotContainer);
        var mascot = await handle;
        if (token.IsCancellationRequested || handle != _mascotHandle)
        {
            handle.ReleaseInstantiatedAsset(); // The window is gone, or another tier's mascot is on its way.
            return;
        }
        (_mascot, _mascotLevel) = (mascot, level);
        mascotContainer.Active = true;
    }

    void ReleaseMascot()
    {
        _mascotHandle.ReleaseInstantiatedAsset();
        (_mascotHandle, _mascot, _mascotLevel) = (null, null, -1);
        mascotContainer.DestroyAllChildren();
        mascotContainer.Active = false;
    }

    async void ReplaceBackgroundFireAndForget()
    {
        try { await CreateBackgroundAsync(); }
        catch (OperationCanceledException) { }
        catch (Exception e) { log.Log(e, nameof(ReplaceBackgroundFireAndForget)); }
    }
}
