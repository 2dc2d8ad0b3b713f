namespace TovraSDK;

/// <summary>Holds the badge of one tier, and exchanges it for that of another.</summary>
public sealed class BadgeLoader : Component
{
    static readonly ITovraCustomLogger log = ULogPrefixer.Get<BadgeLoader>();
    readonly SemaphoreSlim _loadSemaphore = new(1, 1);
    Task<BadgeDisplay>? _badgeDisplayHandle;
    int _currentLevel = -1;

    public required SceneObject badgeContainer { get; init; }
    public required StreakTheme theme { get; init; }

    /// <summary>Whether a badge that has just come flashes.</summary>
    public bool flashOnNewLevel { get; init; } = true;

    /// <summary>The badge, once it is there.</summary>
    public BadgeDisplay? GetBadgeInstance() => _badgeDisplayHandle is { IsCompletedSuccessfully: true } handle ? handle.Result.Alive() : null;

    /// <summary>Shows the badge of a tier; <paramref name="setup"/> is called for a new badge only.</summary>
    public async Task<BadgeDisplay> LoadAsync(StreakLevel forLevel, Action<BadgeDisplay, StreakLevel>? setup = null)
    {
        var isMine = false;
        try
        {
            await _loadSemaphore.WaitAsync(Life);
            isMine = true;
            if (forLevel.Level == _currentLevel && GetBadgeInstance() is { } same) return same;
            var before = _badgeDisplayHandle;
            var handle = _badgeDisplayHandle = theme.InstantiateBadgeAsync(forLevel.Level, badgeContainer);
            before.ReleaseInstantiatedAsset();
            badgeContainer.DestroyPlaceholderChildren();
            var badge = await handle ?? throw new InvalidOperationException($"failed to load badge for tier {forLevel.Level}");
            if (Life.IsCancellationRequested) throw new OperationCanceledException("badge load canceled");
            _currentLevel = forLevel.Level;
            (setup ?? DefaultBadgeSetup)(badge, forLevel);
            return badge;
        }
        catch (Exception e)
        {
            Release();
            if (e is not OperationCanceledException) log.Log(e, "StreakDashboardDisplay:LoadBadge");
            throw;
        }
        finally
        {
            if (isMine) _loadSemaphore.Release();
        }
    }

    /// <inheritdoc cref="LoadAsync"/>
    public async void LoadFireAndForget(StreakLevel level, Action<BadgeDisplay, StreakLevel>? onBadgeLoaded = null)
    {
        try { await LoadAsync(level, onBadgeLoaded); }
        catch (OperationCanceledException) { Log.Warning("badge load was cancelled"); }
        catch (Exception e) { log.Log(e, "StreakDashboardDisplay:LoadFireAndForget"); }
    }

    /// <summary>Shows a badge without what it takes; the lowest tier has none to be proud of.</summary>
    public void DefaultBadgeSetup(BadgeDisplay badge, StreakLevel streakLevel)
    {
        badge.Setup(isHighlighted: false, streakLevel.RewardPercentage, showRequiredTokens: false, 0);
        if (streakLevel.Level < 1) badge.Object.Active = false;
        else if (Object.ActiveInScene && flashOnNewLevel) badge.Flash();
    }

    protected override void Destroyed() => Release();

    void Release()
    {
        _badgeDisplayHandle.ReleaseInstantiatedAsset();
        (_badgeDisplayHandle, _currentLevel) = (null, -1);
        badgeContainer.DestroyPlaceholderChildren();
    }
}
