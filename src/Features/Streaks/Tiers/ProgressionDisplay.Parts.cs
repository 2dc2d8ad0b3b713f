/*
 * Places a badge for each streak level along the bar and swaps the mascot when the tier changes.
 * The badge loaders are kept between calls and added or removed to match the number of levels; the
 * badges load together and appear once the last load has ended, failed or not. The mascot's load
 * is remembered in a field, so that one overtaken by a later load notices this after its await and
 * gives up its result.
 */
namespace TovraSDK;

// The badges along the bar, and the mascot.
public sealed partial class ProgressionDisplay
{
    readonly List<BadgeLoader> _badgeLoaders = [];
    Task<MascotDisplay>? _mascotHandle;
    MascotDisplay? _mascot;
    /// <summary>
    /// Stays -1 until a mascot has finished loading, so a call for the same tier during the load
    /// starts a new one.
    /// </summary>
    int _mascotLevel = -1;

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
            // If the most tokens are 200, a level that requires 50 gets the anchor x 0.25, a
            // quarter of the width.
            var place = _badgeLoaders[i].Object.Area!;
            // A part of the container's width: that can still change.
            place.AnchorMin = place.AnchorMax = new((float)levels[i].RequiredTokens / most, 0.5f);
            place.Position = default;
            _badgeLoaders[i].Object.Active = false;
            loads[i] = _badgeLoaders[i].LoadAsync(levels[i], static (_, _) => { });
        }
        // One failed load must not keep the other badges away, so nothing is thrown here and
        // SetUpBadge checks each task. The cast is needed because a Task with a result rejects
        // SuppressThrowing.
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
        // A level that requires 0 tokens lies at the very start of the bar and shows no badge.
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
