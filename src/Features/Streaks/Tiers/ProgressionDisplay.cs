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
    Routine? telling;

    public required StreakRewardReceptacle streakRewardReceptacle { get; init; }

    public required CurrentTierDisplay currentTierDisplay { get; init; }

    public required DelayedProgressBar progressBar { get; init; }

    public required Label progressionHeaderText { get; init; }

    /// <summary>Holds the badges; it is as wide as the bar.</summary>
    public required SceneObject progressionBadgeContainer { get; init; }

    public required SceneObject mascotContainer { get; init; }

    public required StreakTheme theme { get; init; }

    public required Template<BadgeLoader> badgeLoaderTemplate { get; init; }

    /// <summary>Shows how the player rises to a higher tier, and calls what it is given when the new one is to be seen.</summary>
    public Func<Action, Timeline> Rise { get; init; } = static change => new Timeline().Then(change);

    /// <summary>Whether more rewards may come at any moment.</summary>
    public Func<bool> ExpectsMore { get; set; } = static () => false;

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

    /// <summary>Shows what has changed; another tier not before all else has been told that the latest rewards have brought.</summary>
    public void UpdateProgress(StreakConfig updatedConfig)
    {
        _streakConfig = updatedConfig;
        streakRewardReceptacle.TokenTotal = updatedConfig.Tokens;
        progressBar.Progress = (float)updatedConfig.Tokens / MostTokens(updatedConfig);
        if (telling is null or { IsDone: true }) ShowTier();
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
        if (telling is null or { IsDone: true }) telling = Run(Tell());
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

    protected override void Destroyed()
    {
        Timeline.KillAll(this);
        ReleaseMascot();
    }

    static int MostTokens(StreakConfig config) => Math.Max(config.Levels[^1].RequiredTokens, 1);

    // One after the other, or they would cover each other: rewards land, a popup comes and goes, the tier changes, and last comes that there can't be more tokens.
    IEnumerator<Wait> Tell()
    {
        streakRewardReceptacle.HoldsMaxBack = true;
        while (ExpectsMore() || streakRewardReceptacle.IsReceiving || streakRewardReceptacle.Popup is not null) yield return Wait.NextFrame;
        if (_streakConfig!.CurrentLevel.Level > _currentStreakLevel?.Level) yield return Rise(ShowTier).OwnedBy(this).InRealTime().Play();
        else ShowTier();
        streakRewardReceptacle.HoldsMaxBack = false;
    }

    void ShowTier()
    {
        var level = _streakConfig!.CurrentLevel;
        if (_currentStreakLevel != level)
        {
            ReplaceBackgroundFireAndForget();
            streakRewardReceptacle.ShowTier(level.Level);
        }
        _currentStreakLevel = level;
        progressionHeaderText.Text = theme.GetProgressionHeadingText(level.Level);
        currentTierDisplay.UpdateProgress(_streakConfig);
        for (var i = 0; i < _badgeLoaders.Count; i++) _badgeLoaders[i].GetBadgeInstance()?.SetHighlighted(i == level.Level, transitionInstantly: false);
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

    // The old mascot stays until the new one is there.
    async Task CreateBackgroundAsync()
    {
        var level = Tier;
        if (level == _mascotLevel) return;
        using var life = this.DestroyedOrExitedCancellationToken(out var token);
        var handle = theme.InstantiateMascotAsync(level, mascotContainer);
        var mascot = await handle;
        if (token.IsCancellationRequested || level != Tier || level == _mascotLevel)
        {
            handle.ReleaseInstantiatedAsset(); // The window is gone, or another mascot came first.
            return;
        }
        ReleaseMascot();
        (_mascotHandle, _mascot, _mascotLevel) = (handle, mascot, level);
    }

    void ReleaseMascot()
    {
        _mascotHandle.ReleaseInstantiatedAsset();
        (_mascotHandle, _mascot, _mascotLevel) = (null, null, -1);
    }

    async void ReplaceBackgroundFireAndForget()
    {
        try { await CreateBackgroundAsync(); }
        catch (OperationCanceledException) { }
        catch (Exception e) { log.Log(e, nameof(ReplaceBackgroundFireAndForget)); }
    }
}
